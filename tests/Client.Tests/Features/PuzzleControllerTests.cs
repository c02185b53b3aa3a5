/*
 * Feeds raw server messages to a client without a server and checks what the puzzle controller
 * makes of them. xUnit builds a new instance for each test case, so each has its own client stage
 * and error list, and Dispose ends the stage. Messages come through Answers or SamplePuzzle. Where
 * views or animations take part, the stage must run until they have caught up. The last test uses
 * the tester's mock data instead.
 */
using Kestrune.Gallery;
using static Kestrune.Client.Features.Puzzle.PuzzleGalleryState;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the picture puzzle's messages.</summary>
public sealed class PuzzleControllerTests : IDisposable
{
    /// <summary>
    /// A plan with a balance of 12 in its fourth place. Several tests need it as the state on which
    /// a later message builds.
    /// </summary>
    private const string Plan = "BA{0,1,500,12,10,{},{5,3,3,-1}}";

    private readonly ClientStage _client = new();
    private readonly List<string> _errors = [];

    /// <summary>
    /// Field initializers run before this body, so the client stage exists when the controller is
    /// looked up. The handler keeps the codes for the test of failing messages.
    /// </summary>
    public PuzzleControllerTests() => Puzzle.onErrorMessage.Add(error => _errors.Add(error.Code));

    private static BgPuzzleController Puzzle => Bg.C.puzzle;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_plan_alone_tells_what_the_badge_needs()
    {
        Assert.False(Puzzle.isPlanActive);
        Answers.Receive(Plan);
        // The plan alone must give the balance, the badge and the cheapest piece, while the values
        // that belong to a picture's progress are still zero.
        Assert.Equal((12, 1, 3, 0), (Puzzle.puzzlePieceBalance, Puzzle.indicatorCount, Puzzle.lowestCostPieceIndex, 0));
        Assert.True(Puzzle.HasPlayerOpenedAnyPiece() && !Puzzle.IsAllPuzzlePiecesUnlocked());
        Assert.Equal((0, 0, 0f), (Puzzle.currentTierOrderId, Puzzle.totalTiers, Puzzle.GetCurrentProgression()));
        // The same plan with a balance of 2 instead of 12, which is too little for a piece and
        // puts the badge out.
        Answers.Receive("BA{0,1,500,2,10,{},{5,3,3,-1}}");
        Assert.Equal(0, Puzzle.indicatorCount);
        // A game has brought five pieces.
        Answers.Receive("BF{5000000000,5}");
        // The five pieces are added to the balance and don't replace it: 2 + 5 = 7, which is
        // enough to light the badge again.
        Assert.Equal((7, 1), (Puzzle.puzzlePieceBalance, Puzzle.indicatorCount));
    }

    /// <summary>The server's new total includes the pieces of the picture's prize, which the client doesn't count yet.</summary>
    [Fact]
    public void The_last_piece_has_its_price_when_it_lies_there()
    {
        SamplePuzzle.Show(5, SamplePuzzle.LastOf(20));
        Assert.True(_client.Stage.RunUntil(() => Puzzle.popup is { isDisplayed: true }, 5));
        _client.Run(2);
        SamplePuzzle.Finish(20);
        _client.Run(0.1);
        // Just after the answer the old balance still stands. It falls by 4, from 27 to 23, once
        // the piece has landed, so a check right away must not expect 23.
        Assert.Equal(27, Puzzle.puzzlePieceBalance);
        Assert.True(_client.Stage.RunUntil(() => Puzzle.puzzlePieceBalance == 23, 5));
    }

    /// <summary>In the second round, the prize for all pictures was already paid.</summary>
    [Theory]
    [InlineData(5, "5/6", "5/6")]
    [InlineData(8, "", "2/6")]
    public void A_finished_picture_counts_towards_the_great_prize_only_until_that_is_won(
        int picture,
        string steps,
        string finished
    )
    {
        SamplePuzzle.Show(picture, SamplePuzzle.LastOf(20));
        Assert.True(_client.Stage.RunUntil(() => Puzzle.popup is { isDisplayed: true }, 5));
        _client.Run(2);
        SamplePuzzle.Finish(20);
        // Picture 8 is the second of the second round, as 8 - 6 = 2. Its card therefore says
        // "2/6", while the line about the great prize stays empty.
        var moment = Puzzle.popup!.Node.Find<PuzzleTierCompleteView>()!;
        Assert.True(_client.Stage.RunUntil(() => moment.isOn, 9));
        Assert.Equal(steps, moment.Node.Descendant("nearerText")!.Get<Label>()!.Text);
        var card = Puzzle.popup.Node.Find<PuzzlePlanPrizeView>()!;
        Assert.Equal(finished, card.Node.Descendant("label")!.Get<Label>()!.Text);
    }

    /// <summary>After the last picture the first one comes again.</summary>
    [Theory]
    [InlineData(1, 1, false, Current, Locked)]
    [InlineData(6, 6, false, Completed, Completed)]
    [InlineData(7, 1, true, Current, Locked)]
    [InlineData(14, 2, true, Completed, Current)]
    public void Pictures_follow_one_another(
        int told,
        int shown,
        bool isAgain,
        PuzzleGalleryState first,
        PuzzleGalleryState second
    )
    {
        Answers.Receive(Plan);
        // Doubled braces stand for single ones, so told = 7 sends
        // "BD{0,I,I,25,{-1,-1},7,{},{{C,5,0}},6}".
        Answers.Receive($"BD{{0,I,I,25,{{-1,-1}},{told},{{}},{{{{C,5,0}}}},6}}");
        // The told number runs on over the rounds of six: 7 shows picture 1 again, and 14 shows
        // picture 2, as 14 - 12 = 2.
        Assert.Equal((shown, isAgain), (Puzzle.currentTierOrderId, Puzzle.isInReactivation));
        Assert.Equal((first, second), (Puzzle.GetTierState(1), Puzzle.GetTierState(2)));
        Assert.Equal(shown - 1, Puzzle.GetCompletedTiers());
        Assert.True(Puzzle.IsAllPuzzlePiecesUnlocked() && !Puzzle.CanAffordAnyPiece());
        Assert.Null(Puzzle.GetPlanPrizes());
    }

    [Theory]
    [InlineData("BD{1}", "BD")]
    [InlineData("BE{7}", "BE")]
    [InlineData("BA{0,1,500,12,10,{}}", "BA")]
    [InlineData("BC{1}", null)]
    public void What_fails_is_told_and_leaves_nothing_dead(string message, string? told)
    {
        Answers.Receive(Plan);
        // Blocks input as a request under way would. A message that can't be read must lift this
        // hold, or the lounge would stay dead.
        Puzzle.Hold("a request");
        Answers.Receive(message);
        // SingleOrDefault throws if there are two errors, so this also checks that a failure is
        // reported once.
        Assert.Equal(told, _errors.SingleOrDefault());
        // The "BC{1}" case reports no error, and the hold stays.
        Assert.Equal(told != null, Puzzle.isInteractable);
    }

    [Fact]
    public void A_game_tells_which_checkers_carry_pieces()
    {
        Answers.Receive("BB{1,0,16,1,0,3,0,77,3,{{12,4}},{{23,1},{5,4}}}");
        var award = Puzzle.awardData!;
        Assert.Equal([new(12, 4)], award.moveCheckersCollectedThisTurn);
        Assert.Equal([new(23, 1), new(5, 4)], award.moveCheckersNotYetCollected);
        Assert.Equal(("77", 3), (award.gameId, award.awardedGameItemsAmount));
        // This award names points instead of checkers.
        Answers.Receive("BB{1,0,16,1,0,3,0,77,3,{a,b},{}}");
        Assert.Equal(["a", "b"], Puzzle.awardData!.goodsTrianglesPositionsString);
        // The pairs of the earlier award must not linger in the new one.
        Assert.Empty(Puzzle.awardData.moveCheckersCollectedThisTurn);
    }

    /// <summary>Uses the test data that developers have instead of a server.</summary>
    [Fact]
    public void A_whole_plan_can_be_played_without_a_server()
    {
        PuzzleTester.instance.ToggleMockData();
        Assert.True(_client.Stage.RunUntil(() => Puzzle.isPlanActive, 5));
        for (var picture = 1; picture <= 7; picture++)
        {
            // Asks for the next picture. After the sixth, the seventh is expected as number 7
            // here, not as 1.
            PuzzleTester.SendProgressRequest();
            Assert.True(_client.Stage.RunUntil(() => Puzzle.progress?.currentTierOrderId == picture, 5));
            for (var piece = 0; piece < Puzzle.currentPuzzlePieceCount; piece++)
            {
                PuzzleTester.SendUnlockPuzzlePieceCommand(piece);
                _client.Stage.Run(0.1);
            }
        }
        // Accepts any balance from 83,900 to 89,900.
        Assert.Equal(89_900 - 3_000, Puzzle.puzzlePieceBalance, tolerance: 3_000);
        // The tester is reached through a static instance, so its mock data is switched off again
        // for whatever runs next.
        PuzzleTester.instance.ToggleMockData();
    }
}
