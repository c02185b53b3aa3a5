/*
 * Puts progress of an earlier kind into the store and checks that the desks still honour the
 * prizes of that time. The first test replaces the milestones' whole record with Stored, then has
 * the rest paid by request or by the end of the plan. The second takes its cases from the keys of
 * Promised; each entry calls Shown, which brings a desk to the right place, removes "began" from
 * the record and reads the goods out of the answer. The clock and the list of messages are shared
 * by the helpers within a test.
 */
using System.Text.Json.Nodes;
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests that players get what a plan showed when they began it, though its prizes have changed since.</summary>
public sealed class EarlierPlanTests
{
    /// <summary>
    /// The stored progress of a player at the end of the milestones, where two stages and all that follows are still to
    /// be paid. The last tier's five stages took 100 to 140 steps each then; now the first alone takes 400.
    /// </summary>
    private const string Stored = """
        {"plan":2972,"progress":{"tier":2,"steps":600,"paid":[0,1,2],"isAtEnd":false,"isOver":false,"game":79,"wedge":0,"factor":3,"planState":"I"},"day":20807,"owed":[]}
        """;

    /// <summary>Prizes that were cut later, each with the place where a lounge shows it.</summary>
    private static readonly Dictionary<string, Func<EarlierPlanTests, List<Good>>> Promised = new()
    {
        ["bingo 1 G"] = test =>
            test.Shown<BingoDesk, BingoProgress>(
                "bingo",
                host => new(host),
                bingo => bingo.Cards[0] = bingo.Cards[0] with { Kind = 5 },
                "H2",
                [7, 0, 10]
            ),
        ["crafting 5 G 20 CP"] = test =>
            test.Shown<CraftingDesk, CraftingProgress>("crafting", host => new(host), at => at.Village = 1, "J3", [10]),
        ["crafting 3 G"] = test =>
            test.Shown<CraftingDesk, CraftingProgress>(
                "crafting",
                host => new(host),
                at => at.IsPaid = true,
                "J1",
                [5]
            ),
        ["monopoly 1 G 2 MR"] = test =>
            test.Shown<DiceBoardDesk, DiceBoardProgress>("monopoly", host => new(host), _ => { }, "Q1", [6, 1, 1]),
        ["monopoly 1 G"] = test =>
            test.Shown<DiceBoardDesk, DiceBoardProgress>("monopoly", host => new(host), at => at.Tier = 4, "Q4", [8]),
        ["Milestone 2 G"] = test =>
            test.Shown<MilestoneDesk, MilestoneProgress>("Milestone", host => new(host), _ => { }, "CC", [10, 3]),
        ["Puzzle 1 G"] = test =>
            test.Shown<PuzzleDesk, PuzzleProgress>("Puzzle", host => new(host), at => at.Tier = 6, "BD", [7]),
        ["SnL 2 G"] = test =>
            test.Shown<SnakesDesk, SnakesProgress>("SnL", host => new(host), at => at.Tier = 6, "Z4", [7]),
        ["SnL 5 G"] = test =>
            test.Shown<SnakesDesk, SnakesProgress>("SnL", host => new(host), at => at.IsInside = true, "Z6", [1]),
        ["SpecialStickers 1000 C"] = test =>
            test.Shown<StickersDesk, StickersProgress>(
                "SpecialStickers",
                host => new(host),
                at => at.Tier = 5,
                "DC",
                [3, 10]
            ),
        ["TileMatching 2 G"] = test =>
            test.Shown<TilesDesk, TilesProgress>("TileMatching", host => new(host), at => at.Tier = 5, "HC", [13]),
        ["topical 2 G"] = test =>
            test.Shown<TopicalDesk, TopicalProgress>("topical", host => new(host), _ => { }, "PD", [5, 2, 2]),
        ["topical 1 G 5 PH"] = test =>
            test.Shown<TopicalDesk, TopicalProgress>("topical", host => new(host), _ => { }, "PA", [4, 3, 1]),
    };

    /// <summary>
    /// The clock must fit Stored: its day 20807, counted from the start of 1970, is this date.
    /// Another date would put the stored plan into the past or the future.
    /// </summary>
    private readonly FakeTimeProvider _time = new(new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_reached_is_paid_as_promised_at_once_or_when_the_plan_has_ended(bool isCollected)
    {
        // The log-in comes first so that there is a record to rewrite.
        var stand = new DeskStand<MilestoneDesk>(host => new MilestoneDesk(host), _time, _heard.Add);
        stand.LogIn();
        stand.Rewrite<JsonObject>(
            "Milestone",
            kept =>
            {
                kept.Clear();
                // The record is changed in place, as the callback returns nothing. A JsonNode can
                // have just one parent, so without DeepClone the assignment would throw.
                foreach (var (name, value) in JsonNode.Parse(Stored)!.AsObject())
                    kept[name] = value?.DeepClone();
            }
        );
        // Read after the log-in, so that anything it gives isn't taken for a promised prize.
        var (coins, gems) = (stand.Coins, stand.Account.Gems);
        if (isCollected)
        {
            // Stages are asked for by numbers from 1, while "paid" counts from 0: with 0, 1 and 2
            // paid, 4 and 5 are the two that remain. The tier follows with CE and the plan with
            // CF.
            stand.Ask("CD", 4);
            stand.Ask("CD", 5);
            stand.Ask("CE");
            stand.Ask("CF");
            Assert.Equal(["CD", "CD", "CE", "CF"], _heard[^4..].Select(message => message.Code));
        }
        else
        {
            // A step of a plan's full length leaves the stored plan wherever in it the clock
            // stood. What wasn't collected is then paid by the log-in.
            _time.Advance(TimeSpan.FromDays(MilestonePlan.Load().Days));
            stand.LogIn();
        }
        // Both ways must come to the same 5,100 coins and 40 gems.
        Assert.Equal((coins + 350 + 500 + 1250 + 3000, gems + 5 + 10 + 25), (stand.Coins, stand.Account.Gems));

        // The promise ends with its plan: the next one asks for the steps that the first stage
        // takes now.
        _time.Advance(TimeSpan.FromDays(MilestonePlan.Load().Days));
        stand.Ask("CC");
        Assert.Equal(MilestonePlan.Load().Tiers[0].Stages[0].Steps, _heard[^1].GetInt(7));
    }

    /// <summary>
    /// The cases are plain strings, and the test looks up the function by its key. xUnit needs this
    /// member to be public and static.
    /// </summary>
    public static TheoryData<string> Cut => [.. Promised.Keys];

    [Theory]
    [MemberData(nameof(Cut))]
    public void Nothing_that_was_shown_in_a_plan_becomes_less_in_it(string prize)
    {
        var shown = Promised[prize](this);
        // The key is a feature followed by pairs of quantity and code: "crafting 5 G 20 CP" gives
        // 5 G and 20 CP. More than was promised is fine, less is not.
        foreach (var good in prize.Split(' ')[1..].Chunk(2))
            Assert.Contains(shown, now => now.Code == good[1] && now.Quantity >= int.Parse(good[0]));
    }

    /// <summary>The goods that a message shows in a plan that the player began before prizes were cut.</summary>
    /// <param name="feature">The name under which the player's progress is stored.</param>
    /// <param name="reach">Changes the progress so that the prize is shown.</param>
    private List<Good> Shown<TDesk, T>(
        string feature,
        Func<FeatureHost, TDesk> open,
        Action<T> reach,
        string code,
        int[] path
    )
        where TDesk : PlanDesk<T>
        where T : class, new()
    {
        var stand = new DeskStand<TDesk>(open, _time, _heard.Add);
        stand.LogIn();
        // The progress is changed while the record is still a current one; only then is "began"
        // taken away and the desk asked.
        stand.Desk.Do(stand.Player, (_, progress) => reach(progress));
        // Without "began" the plan counts as begun before the cuts. The assertion makes sure that
        // the key was there, as otherwise the test would silently look at today's prizes.
        stand.Rewrite<JsonObject>(feature, kept => Assert.True(kept.Remove("began")));
        stand.Ask(code);
        // The log-in may have sent the same code already, so the last such message is taken. The
        // path gives the index to follow at each depth, down to the list of goods.
        return
        [
            .. _heard.FindLast(message => message.Code == code)!.GetComp(path).Cast<CompositeParam>().Select(Good.Read),
        ];
    }
}
