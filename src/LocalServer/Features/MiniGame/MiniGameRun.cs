using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// A player's run in one mini-game. The content of the next chest is drawn when the player reaches it, so that leaving and coming
/// back changes nothing.
/// </summary>
public sealed class MiniGameRun
{
    public const string Ready = "P";
    public const string Resting = "L";
    public const string Running = "I";
    public const string Failed = "D";
    public const string Won = "C";

    private const int Fail = 40;
    private const int SkipStages = 41;
    private const int TakeAll = 42;

    /// <summary>The run's state; null when no run is under way.</summary>
    public string? State { get; set; }

    public DateTimeOffset RestsUntil { get; set; }

    /// <summary>The player's measure for prizes when the run began.</summary>
    public long Measure { get; set; }

    /// <summary>The run's present stage, counted from 0.</summary>
    public int Stage { get; set; }

    /// <summary>The farthest stage that the player has reached in any run, counted from 0.</summary>
    public int Farthest { get; set; }

    public int UsedRevivals { get; set; }

    /// <summary>What the player finds in the next chest, whichever is chosen.</summary>
    public List<Good> Next { get; set; } = [];

    public List<List<Good>> Others { get; set; } = [];

    /// <summary>The prizes that the run has brought so far. The player gets them by stopping before the run fails.</summary>
    public List<Good> Prizes { get; set; } = [];

    /// <summary>The prizes that the player keeps even if the run fails.</summary>
    public List<Good> Kept { get; set; } = [];

    [JsonIgnore]
    public bool CanStop => State == Won || State == Running && Prizes.Count > 0;

    public string StateAt(DateTimeOffset now) => State ?? (now < RestsUntil ? Resting : Ready);

    /// <param name="measure">The player's present measure for prizes.</param>
    public void Begin(MiniGamePlan plan, Random chance, long measure)
    {
        Measure = measure;
        (State, Stage, UsedRevivals) = (Running, 0, 0);
        (Prizes, Kept) = ([], []);
        // The player may have paid for not waiting any longer.
        RestsUntil = default;
        Lay(plan, chance);
    }

    /// <summary>Opens the chosen chest. The run then goes on at a later stage, or is won or failed.</summary>
    public void Open(MiniGamePlan plan, Random chance)
    {
        var marker = Next.Find(good => good.Code == Good.Marker);
        if (marker?.Id == Fail)
        {
            State = Failed;
            return;
        }
        Take(Next);
        if (marker?.Id == TakeAll)
            Others.ForEach(Take);
        if (Stage == plan.Stages.Length - 1)
        {
            Take(plan.Jackpot);
            State = Won;
            return;
        }
        var steps = marker?.Id == SkipStages ? 1 + (int)marker.Quantity : 1;
        var (before, isFirst) = (Stage, IsFirst(plan));
        Stage = Math.Min(Stage + steps, plan.Stages.Length - 1);
        Farthest = Math.Max(Farthest, Stage);
        // The special prize in a player's very first chest is safe at once.
        if (isFirst || plan.Safe.Any(safe => safe - 1 > before && safe - 1 <= Stage))
            Kept = [.. Prizes];
        Lay(plan, chance);
    }

    /// <summary>
    /// The price in gems for going on with the failed run; null when the run hasn't failed, or no revival is left.
    /// </summary>
    public int? RevivalPrice(MiniGamePlan plan) =>
        State == Failed && UsedRevivals < plan.Revivals.Length ? plan.Revivals[UsedRevivals] : null;

    public void Revive(MiniGamePlan plan, Random chance)
    {
        UsedRevivals++;
        State = Running;
        Lay(plan, chance);
    }

    /// <summary>Gives up a failed run; the prizes that were safe can then be collected.</summary>
    public void Quit(MiniGamePlan plan, DateTimeOffset now)
    {
        Prizes = Kept;
        if (Prizes.Count > 0)
            State = Won;
        else
            End(plan, now);
    }

    public void End(MiniGamePlan plan, DateTimeOffset now)
    {
        (State, UsedRevivals) = (null, 0);
        (Next, Others, Prizes, Kept) = ([], [], [], []);
        RestsUntil = now.AddMinutes(plan.RestMinutes);
    }

    public void Lay(MiniGamePlan plan, Random chance)
    {
        var stage = plan.Stages[Stage];
        var goods = IsFirst(plan) ? plan.First! : stage.Chests;
        List<List<Good>> chests = [.. goods.Select(chest => chest.ToList())];
        var chosen = chance.Next(chests.Count);
        if (stage.Risk > 0)
            chests.Add([new(Good.Marker, 1, Fail)]);
        if (chance.NextDouble() < stage.Risk)
            chosen = chests.Count - 1;
        Next = chests[chosen];
        chests.RemoveAt(chosen);
        var others = chests.ToArray();
        chance.Shuffle(others);
        Others = [.. others];
    }

    /// <summary>Whether the player has never got past the first chest, and the plan has special contents for it.</summary>
    private bool IsFirst(MiniGamePlan plan) => Farthest == 0 && plan.First != null;

    private void Take(IEnumerable<Good> goods)
    {
        foreach (var good in goods.Where(good => good.Code != Good.Marker))
            if (Prizes.FindIndex(prize => prize.Key == good.Key) is >= 0 and var known)
                Prizes[known] = good with { Quantity = Prizes[known].Quantity + good.Quantity };
            else
                Prizes.Add(good);
    }
}
