using Neighbour = Kestrune.LocalServer.Features.CraftingProgress.Neighbour;

namespace Kestrune.LocalServer.Features;

/// <summary>The rules of the village: what the machine brings, what building costs, and how attacks and raids go.</summary>
public sealed class CraftingRules(CraftingPlan plan, Random chance)
{
    private const int Thousand = 1000;
    private const int AttackMark = 111;
    private const int RaidMark = 112;
    private const int NewsKept = 20;

    public static bool IsAttack(Good good) => good is { Code: Good.Marker, Id: AttackMark };

    public static bool IsRaid(Good good) => good is { Code: Good.Marker, Id: RaidMark };

    /// <summary>Lays out the village that the player builds now, and draws the neighbours if there are none yet.</summary>
    public void Begin(CraftingProgress progress, string avatar)
    {
        progress.Buildings = [.. plan.Villages[progress.Village].Prices.Select(_ => new CraftingProgress.Building())];
        if (progress.Neighbours.Count > 0)
            return;
        progress.Neighbours =
        [
            .. Rival.Draw(plan.Others.Count, avatar, chance).Select(person => new Neighbour(person)),
        ];
        foreach (var neighbour in progress.Neighbours)
        {
            neighbour.Village = chance.Next(plan.Villages.Length);
            neighbour.Levels = [.. plan.Villages[neighbour.Village].Prices.Select(_ => chance.Next(1, plan.Top))];
        }
    }

    public bool IsComplete(CraftingProgress progress) =>
        !progress.IsWon && progress.Buildings.TrueForAll(building => building.Level == plan.Top);

    /// <summary>The tokens for a building's next level or its repair; 0 when it is complete.</summary>
    public int PriceOf(CraftingProgress progress, int index)
    {
        var building = progress.Buildings[index];
        return building.IsDamaged ? plan.RepairOf(progress.Village, index, building.Level + 1)
            : building.Level < plan.Top ? plan.PriceOf(progress.Village, index, building.Level + 1)
            : 0;
    }

    /// <summary>Builds or repairs one level of a building.</summary>
    /// <returns>The goods for a new level; none for a repaired one, which has brought them before.</returns>
    public Good[] Build(CraftingProgress progress, int index)
    {
        var building = progress.Buildings[index];
        building.Level++;
        if (building.Level <= building.Reached)
            return [];
        building.Reached = building.Level;
        return plan.Levels[building.Level - 1];
    }

    /// <summary>
    /// Collects the prize of a complete village and begins the next one. After the last village the plan's prize waits.
    /// </summary>
    /// <returns>Null when there is no such prize to collect.</returns>
    public Good[]? CollectTier(CraftingProgress progress, string avatar)
    {
        if (!IsComplete(progress))
            return null;
        var prize = plan.Villages[progress.Village].Prize;
        if (progress.Village + 1 == plan.Villages.Length)
            progress.IsWon = true;
        else
        {
            progress.Village++;
            Begin(progress, avatar);
        }
        return prize;
    }

    /// <summary>Collects the plan's prize. The player can then build all villages again.</summary>
    /// <returns>Null when the prize isn't won.</returns>
    public Good[]? CollectPlan(CraftingProgress progress, string avatar)
    {
        if (!progress.IsWon)
            return null;
        var prize = PrizeOf(progress);
        (progress.IsWon, progress.IsPaid, progress.Village) = (false, true, 0);
        Begin(progress, avatar);
        return prize;
    }

    /// <summary>The plan's prize: the great one the first time, then a smaller one.</summary>
    public Good[] PrizeOf(CraftingProgress progress) => progress.IsPaid ? plan.Again : plan.Prize;

    /// <summary>Draws one of the machine's prizes, and returns its place in the plan.</summary>
    public int Spin() => chance.Draw(plan.Prizes.Select(prize => prize.Chance));

    /// <summary>Gives the player shields. For each one beyond the most that a player can hold, a spin comes back.</summary>
    /// <returns>How many shields the client shows as won: at least one.</returns>
    public int GiveShields(Belongings goods, int count)
    {
        var held = Math.Min(count, plan.MaxShields - (int)goods.Count(CraftingDesk.Shield));
        goods.Give(new Good(CraftingDesk.Shield, held), new Good(CraftingDesk.Spin, count - held));
        return Math.Max(1, held);
    }

    /// <summary>Draws a neighbour to attack or raid, who may have built something since the last time.</summary>
    public Neighbour FindTarget(CraftingProgress progress)
    {
        var neighbour = progress.Neighbours[chance.Next(progress.Neighbours.Count)];
        Grow(neighbour);
        return neighbour;
    }

    /// <summary>Attacks a neighbour's building, which loses a level unless a shield holds the attack off.</summary>
    /// <returns>The tokens for each spin that was staked, and whether a shield held.</returns>
    public (int Tokens, bool WasShielded) Attack(Neighbour neighbour, int building)
    {
        neighbour.HasCome = false;
        if (chance.Next(Thousand) < plan.Attack.Shields)
            return (plan.Attack.Shielded, true);
        neighbour.Levels[building]--;
        return (plan.Attack.Hit, false);
    }

    /// <summary>Draws the prize of a raid.</summary>
    /// <returns>The prize's size: 0 is the smallest.</returns>
    public int Raid() => chance.Draw(plan.Raid.Select(loot => loot.Chance));

    public int SpinsOf(CraftingPlan.TableSpins table) => chance.Next(table.Least, table.Most + 1);

    /// <summary>
    /// Carries out the visits of neighbours that are due: one if the player is there to see it, or else all since the last time,
    /// up to a limit.
    /// </summary>
    /// <param name="isHere">Whether the player is in the village and sees the visit; then only one neighbour comes.</param>
    public List<CraftingProgress.Visit> Receive(
        Belongings goods,
        CraftingProgress progress,
        DateTimeOffset now,
        bool isHere
    )
    {
        var time = now.ToUnixTimeMilliseconds();
        var news = new List<CraftingProgress.Visit>();
        if (progress.NextVisit == 0)
            progress.NextVisit = time + Pause();
        for (var left = isHere ? 1 : plan.Others.Most; left > 0 && progress.NextVisit <= time; left--)
        {
            if (!progress.IsLeftAlone && Visit(goods, progress, progress.NextVisit) is { } done)
                news.Add(done);
            progress.NextVisit += Pause();
        }
        if (progress.NextVisit <= time)
            progress.NextVisit = time + Pause();
        return news;
    }

    /// <summary>Lets a neighbour attack or raid the player's village.</summary>
    /// <returns>Null when there was nothing to take, or no building that can be attacked.</returns>
    public CraftingProgress.Visit? Visit(Belongings goods, CraftingProgress progress, long time)
    {
        var neighbour = progress.Neighbours[chance.Next(progress.Neighbours.Count)];
        return chance.Next(Thousand) < plan.Others.Attacks
            ? Strike(goods, progress, neighbour, DrawBuilding(progress), time)
            : Steal(goods, progress, neighbour, time);
    }

    /// <summary>Lets a neighbour attack a building.</summary>
    /// <returns>
    /// Null when there is nothing to attack: the building doesn't exist, is damaged already or has no level to lose, or the whole
    /// village is complete.
    /// </returns>
    public CraftingProgress.Visit? Strike(
        Belongings goods,
        CraftingProgress progress,
        Neighbour neighbour,
        int index,
        long time
    )
    {
        if (progress.IsWon || IsComplete(progress) || progress.Buildings.ElementAtOrDefault(index) is not { } building)
            return null;
        if (building.Level == 0 || building.IsDamaged)
            return null;
        var wasShielded = goods.Take(CraftingDesk.Shield, 1);
        if (!wasShielded)
        {
            building.Level--;
            building.DamagedBy = neighbour.Person.Id;
        }
        return Note(
            progress,
            neighbour,
            new(
                neighbour.Person.Id,
                time,
                WasShielded: wasShielded,
                Building: index,
                Level: building.Level,
                Price: PriceOf(progress, index)
            )
        );
    }

    /// <summary>Lets a neighbour steal some of the player's tokens.</summary>
    /// <returns>Null when there is too little to steal, or nothing is built yet: the player may not know the village.</returns>
    private CraftingProgress.Visit? Steal(Belongings goods, CraftingProgress progress, Neighbour neighbour, long time)
    {
        if (progress.Buildings.TrueForAll(building => building.Reached == 0))
            return null;
        var stolen = Math.Min(plan.Others.MostTokens, goods.Count(CraftingDesk.Token) * plan.Others.Share / Thousand);
        return stolen > 0 && goods.Take(CraftingDesk.Token, stolen)
            ? Note(progress, neighbour, new(neighbour.Person.Id, time, stolen))
            : null;
    }

    private static CraftingProgress.Visit Note(
        CraftingProgress progress,
        Neighbour neighbour,
        CraftingProgress.Visit news
    )
    {
        neighbour.HasCome = true;
        progress.News = [news, .. progress.News.Take(NewsKept - 1)];
        return news;
    }

    private int DrawBuilding(CraftingProgress progress)
    {
        int[] standing =
        [
            .. Enumerable
                .Range(0, progress.Buildings.Count)
                .Where(index => progress.Buildings[index] is { Level: > 0, IsDamaged: false }),
        ];
        return standing.Length == 0 ? -1 : standing[chance.Next(standing.Length)];
    }

    private void Grow(Neighbour neighbour)
    {
        var building = chance.Next(neighbour.Levels.Length);
        neighbour.Levels[building] = Math.Min(plan.Top, neighbour.Levels[building] + 1);
        // A neighbour who has built everything moves on to the next village.
        if (!neighbour.Levels.All(level => level == plan.Top))
            return;
        neighbour.Village = (neighbour.Village + 1) % plan.Villages.Length;
        neighbour.Levels = [.. neighbour.Levels.Select(_ => 1)];
    }

    private long Pause() => chance.Next(plan.Others.LeastHours * 60, plan.Others.MostHours * 60 + 1) * (long)60 * 1000;
}
