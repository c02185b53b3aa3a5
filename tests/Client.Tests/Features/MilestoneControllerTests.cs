/*
 * Checks the client side of the milestone road without a server. Some tests feed raw messages
 * through Answers.Receive and read the controller's state; others start a gallery scene on the
 * stage and watch its nodes. A message is a two-letter code with a braced list, whose first number
 * is 0 unless the message is a refusal. The arithmetic of the bar and the wheel, and the text of
 * the cheats, are tested by direct calls. xUnit builds the class anew for each test, so each has
 * its own ClientStage.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the messages of the road with its milestones.</summary>
public sealed class MilestoneControllerTests : IDisposable
{
    /// <summary>
    /// This string isn't interpolated, so its braces are sent as they stand, while the doubled ones
    /// in the messages around it shrink to one. It lists the looks of tier 1 (a) and tier 2 (b).
    /// </summary>
    private const string Looks = "{{{a,a},{a-icon,a-button}},{{b,b},{b-icon,b-button}}}";

    private readonly ClientStage _client = new();

    private static BgMilestoneController Milestone => Bg.C.milestone;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_sign_counts_the_steps_as_they_are_walked()
    {
        Milestones.MilestoneWalk(_client.Stage.Root);
        Assert.True(_client.Stage.RunUntil(() => Milestone.popup is { isDisplayed: true }, 5));
        var seen = new HashSet<string>();
        // Add returns false for a text seen before, so the run ends at the first repeat after at
        // least ten different texts. The balance and the sign are compared at each look, which
        // catches a sign that runs ahead. The result is dropped: if time runs out, the count is
        // checked below.
        _client.Stage.RunUntil(
            () =>
            {
                Assert.StartsWith($"{Text("currencyBalanceText")}/", Text("progressText"), StringComparison.Ordinal);
                return !seen.Add(Text("progressText")) && seen.Count > 9;
            },
            6
        );
        Assert.True(seen.Count > 9);

        static string Text(string name) => Milestone.popup!.Node.Descendant(name)!.Get<Label>()!.Text;
    }

    /// <summary>Something else takes the board's place, such as the lobby after a lost connection.</summary>
    [Fact]
    public void The_wheel_of_a_game_is_gone_when_the_board_was_put_aside()
    {
        Milestones.MilestoneWheel(_client.Stage.Root);
        // Gives null while no wheel view exists, hence the comparison with true further down.
        // Assert.False rejects null too, so at the end the view must still be there with its
        // container inactive.
        var isThere = () =>
            _client.Stage.Root.Find<MilestoneInGameWheelView>(includeInactive: true)?.Node.Child("container")!.Active;
        Assert.True(_client.Stage.RunUntil(() => isThere() == true, 20));
        _client.Run(1);
        var board = Bg.V.game!.Node;
        board.Active = false;
        _client.Run(0.1);
        board.Active = true;
        _client.Run(0.1);
        Assert.False(isThere());
    }

    /// <summary>
    /// From 1,50,100 to 3,20,40, stage 1 is finished from 50 to 100, stage 2 is walked whole with
    /// the present threshold of 40, and stage 3 gets 20/40 = 0.5. In the third row the share stops
    /// at 1 though the steps go to 80 of 60. A step back to an earlier stage gives no segments.
    /// </summary>
    [Theory]
    // Stage, steps and threshold when the player last looked, and those of now; for each stage, the shares and steps walked.
    [InlineData("1,50,100", "1,80,100", "1 0.5-0.8 50-80/100")]
    [InlineData("1,50,100", "3,20,40", "1 0.5-1 50-100/100; 2 0-1 0-40/40; 3 0-0.5 0-20/40")]
    [InlineData("2,0,60", "2,80,60", "2 0-1 0-80/60")]
    [InlineData("3,10,20", "1,10,20", "")]
    public void Whoever_comes_back_walks_from_where_he_has_been(string seen, string now, string way)
    {
        var (from, to) = (Numbers(seen), Numbers(now));
        var progress = new MilestoneProgressModel
        {
            stageStates = ["I", "I", "I"],
            stageOrderId = to[0],
            milestoneCurrencyBalance = to[1],
            currentStageItemsThreshold = to[2],
        };
        var segments = MilestoneProgressBarView.SegmentsBetween(new(from[0], from[1], from[2], 3), progress);
        // The invariant culture keeps the decimal point in 0.5 on machines that would write a
        // comma.
        Assert.Equal(
            way,
            string.Join(
                "; ",
                segments.Select(part =>
                    FormattableString.Invariant(
                        $"{part.Stage} {part.From}-{part.To} {part.FromSteps}-{part.ToSteps}/{part.Threshold}"
                    )
                )
            )
        );
    }

    /// <summary>
    /// The last two numbers are balance and threshold: 30 of 60 is 0.5, and 80 of 60 is cut to
    /// 60/60 and 1. A threshold of 0 gives 0 instead of a division by zero. The row with a C among
    /// its stage states is the one with a prize to collect.
    /// </summary>
    [Theory]
    [InlineData("I,I,{I,I,I},P,2,30,60", 0.5, "30/60", false)]
    [InlineData("I,I,{A,C,I},P,3,80,60", 1, "60/60", true)]
    [InlineData("I,I,{},P,1,0,0", 0, "0/0", false)]
    public void A_progress_says_how_far_the_road_is_walked(string told, float fraction, string text, bool hasPrize)
    {
        Answers.Receive("CA{0,7,I,3600,0,1,{}}");
        Answers.Receive($"CC{{0,{told},{{}},{{}},{{}},{{}}}}");
        var progress = Milestone.progress!;
        Assert.Equal(fraction, MilestoneProgressBarView.FractionOf(progress), precision: 4);
        Assert.Equal(
            text,
            MilestoneProgressBarView.FormatProgressText(
                progress.milestoneCurrencyBalance,
                progress.currentStageItemsThreshold
            )
        );
        Assert.Equal(hasPrize ? 1 : 0, Milestone.indicatorCount);
    }

    [Fact]
    public void Each_tier_has_its_looks_and_a_plan_that_is_over_none()
    {
        // The 2 after the zero is the tier, so the button must come from the second entry of
        // Looks.
        Answers.Receive($"CA{{0,7,I,3600,0,2,{Looks}}}");
        Assert.EndsWith("b-button", Milestone.ResolveButtonImagePath());
        Assert.Equal((true, 3600), (Milestone.isPlanActive, Milestone.remainingSeconds));
        // A refusal changes nothing.
        Answers.Receive("CA{1}");
        Answers.Receive("CB{2}");
        Assert.True(Milestone.isPlanActive);
        Answers.Receive("CA{0,7,A,0,0,2,{}}");
        Assert.Equal(
            (false, 0, ""),
            (Milestone.isPlanActive, Milestone.remainingSeconds, Milestone.ResolveButtonImagePath())
        );
    }

    [Theory]
    // The states of the road and of its tier, and the message that pays the prize.
    [InlineData("I,C", "CE{0,I,{{C,900,0}}}")]
    [InlineData("C,A", "CF{0,A,{{C,900,0}}}")]
    public void A_prize_that_is_told_twice_is_counted_once(string states, string answer)
    {
        Answers.Receive("CA{0,7,I,3600,0,1,{}}");
        Answers.Receive($"CC{{0,{states},{{A,A}},P,2,60,60,{{}},{{}},{{}},{{}}}}");
        var before = Bg.M.player.balance;
        // The same payment arrives twice. Counting both would add 1800 instead of 900.
        for (var i = 0; i < 2; i++)
            Answers.Receive(answer);
        Assert.Equal(before + 900, Bg.M.player.balance);
    }

    [Fact]
    public void The_wheel_of_a_game_is_remembered_until_another_game_begins()
    {
        // Turns are kept for one game at a time. Once the wheel was shown for game 5, its count
        // reads 0 and saving 2 doesn't change that; saving for game 6 drops the mark of game 5 as
        // well.
        Milestone.SaveOpponentTurnsSeen("5", 1);
        Assert.Equal((1, 0, ""), (Turns("5"), Turns("6"), Milestone.lastWheelShownGameId));
        Milestone.MarkWheelShownForGameId("5");
        Milestone.SaveOpponentTurnsSeen("5", 2);
        Assert.Equal((0, "5"), (Turns("5"), Milestone.lastWheelShownGameId));
        Milestone.SaveOpponentTurnsSeen("6", 1);
        Assert.Equal((0, 1, ""), (Turns("5"), Turns("6"), Milestone.lastWheelShownGameId));

        static int Turns(string game) => Milestone.LoadOpponentTurnsSeen(game);
    }

    /// <summary>
    /// Halves go to the even neighbour: 5 × 1.5 = 7.5 gives 8, but 3 × 1.5 = 4.5 gives 4. Rounding
    /// them up would break the second row.
    /// </summary>
    [Theory]
    [InlineData(5, 1.5f, 8)]
    [InlineData(3, 1.5f, 4)]
    [InlineData(10, 2, 20)]
    public void A_wedge_brings_what_the_table_makes_of_it(int amount, float factor, int expected) =>
        Assert.Equal(expected, MilestoneInGameWheelView.Multiply(amount, factor));

    [Fact]
    public void Cheats_are_written_as_the_server_reads_them() =>
        Assert.Equal(
            ["CX{0}", "CX{1,{30}}"],
            new[] { MilestoneDebugCommand.PurgeUserPlan(), MilestoneDebugCommand.SetInGameItems(30) }.Select(cheat =>
                System.Text.Encoding.UTF8.GetString(new Encoder().Encode(cheat))
            )
        );

    /// <summary>
    /// Splits a row such as "1,50,100" into stage, steps and threshold; int.Parse throws on
    /// anything that isn't a number.
    /// </summary>
    private static int[] Numbers(string text) => [.. text.Split(',').Select(int.Parse)];
}
