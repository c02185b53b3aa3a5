/*
 * Plays the village desk through the helpers of DeskTests, where Ask returns an answer as text and
 * Heard keeps the messages. Tests set goods and progress directly with Set, Owe, Build and Change,
 * and so need no lucky spin to reach an attack or a raid. They then send a request, where J3 also
 * settles what is owed and brings the visits of an absence. Results are read from the start or end
 * of the text and from the goods that the player has afterwards.
 */
using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the village: spins, buildings, attacks and raids, and the visits of others.</summary>
public sealed class CraftingDeskTests : DeskTests<CraftingDesk, CraftingProgress>
{
    private const int Attack = 5;
    private const int Raid = 6;
    /// <summary>
    /// The end of an answer that carries nothing but the refusal, as in J4{3}.
    /// </summary>
    private const string Refused = "{3}";

    private static readonly CraftingPlan Plan = CraftingPlan.Load();

    // The plan is so long that it ends only when a test wants that, and luck is always the same.
    public CraftingDeskTests()
        : base(host => new CraftingDesk(host, Plan with { Days = 10_000 }, new Random(7)))
    {
        Stand.LogIn();
    }

    [Fact]
    public void A_game_brings_spins_once()
    {
        var spins = Count(CraftingDesk.Spin);
        // Ten turns of one game must bring a single JN, whose last two values are the spins won
        // and the new total.
        for (var turn = 0; turn < 10; turn++)
            Stand.Play(new TurnPlayed(Stand.Player, 1, Table, []));
        var told = Assert.Single(Heard, text => text.StartsWith("JN", StringComparison.Ordinal));
        var won = Count(CraftingDesk.Spin) - spins;
        Assert.Equal($"JN{{0,1,{won},{spins + won}}}", told);
        Assert.InRange(won, Plan.Games.Tables[0].Least, Plan.Games.Tables[0].Most);
    }

    [Fact]
    public void What_cannot_be_paid_is_neither_built_nor_spun()
    {
        // One token less than the first building costs, as the same request with 160 tokens goes
        // through below and leaves 0.
        Set(CraftingDesk.Token, 159);
        Set(CraftingDesk.Spin, 4);
        Assert.EndsWith(Refused, Ask("J4", 0));
        Assert.EndsWith(Refused, Ask("J5", 5));
        // Four spins are there, yet a stake of four is refused, so having enough spins is not the
        // only condition.
        Assert.EndsWith(Refused, Ask("J5", 4));
        // Nothing is owed and no village is finished, so attack, raid and both prizes are refused
        // as well.
        Assert.EndsWith(Refused, Ask("J6"));
        Assert.EndsWith(Refused, Ask("J8", 0, 1));
        Assert.EndsWith(Refused, Ask("J9"));
        Assert.EndsWith(Refused, Ask("JA", 1));
        Assert.EndsWith(Refused, Ask("JB"));
        Set(CraftingDesk.Token, 160);
        Assert.StartsWith("J4{0,I,0,{I,1,1,5,320,", Ask("J4", 0));
        Assert.Equal(0, Count(CraftingDesk.Token));
    }

    /// <summary>The prize is multiplied by the spins that were staked, and paid once.</summary>
    [Theory]
    [InlineData(Attack)]
    [InlineData(Raid)]
    public void An_attack_and_a_raid_pay_once_even_when_the_player_leaves_in_the_middle(int slot)
    {
        const int Bet = 2;
        // Chance picks the outcome, so the tokens are compared with all possible prizes, each
        // times the stake of 2.
        long[] prizes =
            slot == Attack
                ? [Plan.Attack.Hit * Bet, Plan.Attack.Shielded * Bet]
                : [.. Plan.Raid.Select(loot => loot.Tokens * Bet)];
        Set(CraftingDesk.Token, 0);
        Owe(slot == Raid, Bet);
        if (slot == Attack)
        {
            Ask("J6");
            Ask("J8", 0, 1);
        }
        else
            Ask("J9");
        Assert.Contains(Count(CraftingDesk.Token), prizes);

        Set(CraftingDesk.Token, 0);
        Owe(slot == Raid, Bet);
        // Here the player leaves before choosing. The first J3 pays the prize without him, and the
        // second must find nothing more to pay.
        Ask("J3");
        Assert.Contains(Count(CraftingDesk.Token), prizes);
        Ask("J3");
        Assert.Contains(Count(CraftingDesk.Token), prizes);
    }

    [Fact]
    public void What_does_not_stand_cannot_be_attacked()
    {
        Owe(isRaid: false, 2);
        Ask("J6");
        // Levels[1] is the building that the first value of J8 names, while the second value names
        // the neighbour. So 1,1 fails and 0,1 works, which also shows that a refused attack
        // doesn't use up the one that is owed.
        Change((_, progress) => progress.Neighbours.ForEach(neighbour => neighbour.Levels[1] = 0));
        Assert.EndsWith(Refused, Ask("J8", 1, 1));
        Assert.StartsWith("J8{0,", Ask("J8", 0, 1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Staked_spins_are_not_lost_with_their_plan(bool isRaid)
    {
        Set(CraftingDesk.Token, 0);
        Owe(isRaid, 2);
        // Just the length that the constructor gives the plan, so the login begins a new one.
        Time.Advance(TimeSpan.FromDays(10_000));
        Stand.LogIn();
        var welcome = Plan.Welcome.Where(good => good.Code == CraftingDesk.Token).Sum(good => good.Quantity);
        // The new plan brings its welcome tokens too. Only a total above them proves that the
        // stake was paid out.
        Assert.InRange(Count(CraftingDesk.Token), welcome + 1, long.MaxValue);
    }

    [Fact]
    public void Villages_follow_one_another_and_each_prize_is_paid_once()
    {
        Set(Good.Coins, 0);
        for (var village = 1; village <= Plan.Villages.Length; village++)
        {
            Change((_, progress) => progress.Buildings.ForEach(building => building.Level = building.Reached = 5));
            // The answer to the last village carries C, those before it I.
            var state = village == Plan.Villages.Length ? "C" : "I";
            Assert.StartsWith($"JA{{0,{state},", Ask("JA", village));
            Assert.EndsWith(Refused, Ask("JA", village));
        }
        Assert.StartsWith("JB{0,A,", Ask("JB"));
        Assert.EndsWith(Refused, Ask("JB"));
        Assert.Equal(
            Stand.CoinsIn([.. Plan.Villages.SelectMany(village => village.Prize), .. Plan.Prize]),
            Count(Good.Coins)
        );
    }

    [Theory]
    [InlineData(0, 1, 1, 0)]
    [InlineData(0, 3, 1, 2)]
    [InlineData(1, 5, 1, 5)]
    [InlineData(3, 1, 1, 3)]
    public void Shields_that_nobody_can_hold_give_their_spins_back(int held, int won, int shields, int spins)
    {
        Set(CraftingDesk.Shield, held);
        Set(CraftingDesk.Spin, 0);
        var rules = new CraftingRules(Plan, new Random(7));
        Change((goods, _) => rules.GiveShields(goods, won));
        Assert.Equal((shields, spins), (Count(CraftingDesk.Shield), Count(CraftingDesk.Spin)));
    }

    /// <summary>No neighbour visits the village in the first hours of an absence, and only a few do so in some days.</summary>
    [Fact]
    public void Others_come_while_the_player_is_away_but_a_shield_holds()
    {
        Build();
        // One hour less than the shortest absence that can bring a visit.
        Time.Advance(TimeSpan.FromHours(Plan.Others.LeastHours - 1));
        Ask("J3");
        Assert.Empty(News());
        var (hits, shielded) = (0, 0);
        for (var absence = 0; absence < 20; absence++)
        {
            // Even rounds have shields and odd ones none. Tokens, news and buildings are renewed
            // as well, so that no round suffers from the visits of the one before.
            Set(CraftingDesk.Shield, absence % 2 == 0 ? 3 : 0);
            Set(CraftingDesk.Token, 1000);
            Change((_, progress) => progress.News.Clear());
            Build();
            Time.Advance(TimeSpan.FromHours(60));
            Ask("J3");
            var news = News();
            Assert.InRange(news.Count, 1, Plan.Others.Most);
            // A visit without Stolen is an attack, and the others are raids, which shields are not
            // tested against here.
            hits += news.Count(visit => visit is { Stolen: null, WasShielded: false });
            shielded += news.Count(visit => visit.WasShielded);
            // With shields no attack gets through, and without them every attack does.
            Assert.DoesNotContain(news, visit => visit.Stolen == null && visit.WasShielded != (absence % 2 == 0));
        }
        // Both kinds must have occurred in the twenty rounds, or the check in the loop would have
        // had nothing to look at.
        Assert.True(hits > 0 && shielded > 0);
    }

    [Theory]
    [InlineData("J4", 0)]
    [InlineData("J5", 1)]
    public void Others_come_while_the_player_builds_or_turns_the_machine(string request, int value)
    {
        Build();
        Set(CraftingDesk.Token, 5000);
        // Makes a visit due at this moment, so the request itself has to bring it and tell of it
        // with one JM.
        Change((_, progress) => progress.NextVisit = Time.GetUtcNow().ToUnixTimeMilliseconds());
        Ask(request, value);
        Assert.Single(Heard, text => text.StartsWith("JM{0,", StringComparison.Ordinal));
    }

    private void Build() =>
        Change((_, progress) => progress.Buildings.ForEach(building => building.Level = building.Reached = 3));

    /// <summary>
    /// Enters the debt that a spin would leave, with the stake that multiplies the prize.
    /// </summary>
    private void Owe(bool isRaid, int bet) => Change((_, progress) => progress.Owed = new(isRaid, bet));

    private List<CraftingProgress.Visit> News() => Change((_, progress) => progress.News);

    private void Set(string code, long quantity) => Change((goods, _) => goods.Set(code, quantity));
}
