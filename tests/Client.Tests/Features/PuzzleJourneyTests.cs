/*
 * Plays the picture puzzle with a real client against the local server, from the first steps to
 * the great prize and through interruptions. A test usually ends the introduction with Begin, sets
 * the saved progress with Change or the balance with Take, and then works the lounge by its
 * buttons or the controller. Client and server answer each other over time, so each step waits
 * with Await for a visible result before the next. Saved progress counts pictures from zero, while
 * the client's currentTierOrderId counts from one.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player who has just got to the picture puzzle.</summary>
public sealed class PuzzleJourneyTests() : FeatureJourney(experience: Levels.Start(FirstLevel))
{
    /// <summary>
    /// The player starts with the experience at which this level begins.
    /// </summary>
    private const int FirstLevel = 13;
    private const int LastPicture = 6;
    /// <summary>
    /// The id under which the player's goods hold puzzle pieces.
    /// </summary>
    private const string Pieces = "PA";

    private static BgPuzzleController Puzzle => Bg.C.puzzle;

    /// <summary>Opens pieces and collects the prizes with the lounge's own buttons.</summary>
    [Fact]
    public void A_game_brings_pieces_and_the_last_picture_leads_to_the_great_prize()
    {
        Begin();
        // Tier 5 is the sixth and last picture. The seven owed pieces are what the coming game has
        // to bring.
        Change(progress => (progress.Tier, progress.Owed, progress.Game) = (LastPicture - 1, 7, 1));
        var pieces = Puzzle.puzzlePieceBalance;
        PlayGame();
        // At least seven, so that pieces from elsewhere don't break the test.
        Await(() => Puzzle.puzzlePieceBalance >= pieces + 7);
        Await(() => Bg.C.game.GetSummary()!.Node.Find<PuzzleEndGameView>()!.Node.Child("container")!.Active);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        // Enough pieces to open the whole last picture without buying any.
        Take(500);
        var lounge = OpenLounge("puzzle");
        // Press returns false, so !Press is true and the rest decides. Each check of the condition
        // clicks one more button, until the plan is complete and nothing is pending.
        Await(() => !Press(lounge) && Puzzle is { isPlanComplete: true, isInteractable: true });
        Assert.Equal(LastPicture, Puzzle.GetCompletedTiers());
        Puzzle.ExitFeature();
        // Leaving takes a while. The badge is lit again because the pieces left over can be spent.
        Await(() => !Puzzle.isLoungeOpen && Puzzle.indicatorCount == 1);
        AssertPaid();
        Take(1);
        lounge = OpenLounge("puzzle");
        // The second round starts at picture 1 and has no great prize, as that has been paid.
        Assert.Equal((1, true, null), (Puzzle.currentTierOrderId, Puzzle.isInReactivation, Puzzle.GetPlanPrizes()));
        // The player is told once why the pictures are covered again.
        AwaitPress(lounge, "closeBtn");
        Puzzle.ExitFeature();
        Await(() => !Puzzle.isLoungeOpen);
        lounge = OpenLounge("puzzle");
        Live(2);
        // The notice was closed on the visit before and must not come up again.
        Assert.False(lounge.Descendant("errorDialog")!.Active);
    }

    /// <summary>A click while the lounge still opens must not lead away from the pieces. The close button leads away from them.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.4)]
    public void First_steps_begin_where_their_pieces_are(double seconds)
    {
        // Begin is not called here, because the introduction itself is tested.
        Await(() => Puzzle.isPlanActive && IsLobbyClear());
        Take(90);
        Await(IsLobbyClear);
        // Opened directly and not with OpenLounge, so that the tap comes the given time after the
        // popup is displayed.
        Puzzle.OpenPopup();
        Await(() => Puzzle.popup is { isDisplayed: true });
        var lounge = Puzzle.popup!.Node;
        Live(seconds);
        Room.First.Tap(lounge.Find<PuzzleMoveToGalleryButtonView>()!.Node.Find<Button>()!.Node.WorldCenter);
        Await(() => lounge.Find<PuzzleFtueInitializer>()!.isActive);
        // The early tap on the gallery button must have had no effect. The view is searched with
        // inactive ones included, or it wouldn't be found.
        Assert.False(lounge.Find<PuzzleGalleryView>(includeInactive: true)!.Node.IsActiveInTree);
        Await(() => Puzzle.isInteractable);
        Room.First.Tap(Puzzle.popup!.closeButton!.Node.WorldCenter);
        Await(() => !Puzzle.isLoungeOpen);
    }

    /// <summary>The finished picture leads to the gallery, in which the next one is chosen.</summary>
    [Fact]
    public void First_steps_lead_to_a_piece_and_a_finished_picture_to_the_next_one()
    {
        Await(() => Puzzle.isPlanActive);
        Take(90);
        var lounge = OpenLounge("puzzle");
        var guide = lounge.Find<PuzzleFtueInitializer>()!;
        Await(() => guide.isActive);
        // During the introduction, going back puts away the guide's card but leaves the lounge
        // open.
        Puzzle.OnBackClick();
        Assert.True(Puzzle.isLoungeOpen && !guide.isActive && !lounge.Descendant("card")!.Active);
        // Starts the guide again after it was put away, so that the test can follow it to its end.
        guide.TryCreateFtue();
        Press(lounge, "closeFtueButton");
        Await(() => Puzzle.isInFtue);
        var (cheapest, other) = (Puzzle.lowestCostPieceIndex, 0);
        // While the guide points at the cheapest piece, another one can't be opened. The
        // controller stays interactable, which shows that no request is pending.
        Puzzle.TrySendUnlockPuzzlePieceMessage(other);
        Assert.True(Puzzle.isInteractable);
        // The pieces are laid out anew, and the hand must point at one that still exists.
        var progress = Puzzle.progress;
        Puzzle.comms.SendGetPlanProgressCommand();
        // Compares references: a new progress object means that the answer has arrived, even if
        // its values are the same.
        Await(() => Puzzle.progress != progress);
        Live(1);
        // The views are searched anew after the new layout, and their order matches the piece
        // indexes.
        Room.First.Tap(lounge.FindAll<PuzzlePieceView>()[cheapest].Node.WorldCenter);
        Await(() => Puzzle is { isInFtue: false, isInteractable: true });
        Assert.True(Puzzle.IsPieceUnlocked(cheapest));
        // Opens the remaining pieces and takes the prize, one click per check, until the second
        // picture is the current one.
        Await(() => !Press(lounge) && Puzzle is { currentTierOrderId: 2, isInteractable: true });
        Press(lounge.Descendant("second")!, "button");
        Await(() => Puzzle.isInteractable && !Puzzle.isInCompletedView);
        // The second picture has nine pieces and the first has six, so the count tells which one
        // is shown.
        Assert.Equal(9, lounge.FindAll<PuzzlePieceView>().Count);
        // Whoever leaves while looking at a finished picture comes back to the present one.
        Puzzle.ShowMainView(1);
        Await(() => Puzzle is { isInCompletedView: true, isInteractable: true });
        Puzzle.ExitFeature();
        Await(() => !Puzzle.isLoungeOpen);
        Assert.Equal(9, OpenLounge("puzzle").FindAll<PuzzlePieceView>().Count);
    }

    /// <summary>The pieces count once, even if the server tells the total while they are still shown.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Offered_pieces_are_bought_on_the_lounge(bool isToldMeanwhile)
    {
        Begin();
        Change(progress => progress.Tier = 1);
        Own(goods => goods.Take(Pieces, 9));
        // The balance of 1 is too small for a piece, so the click on "wood" below leads to the
        // offers.
        Await(() => Puzzle is { isPlanActive: true, puzzlePieceBalance: 1 });
        var lounge = OpenLounge("puzzle");
        Await(() => Puzzle.isInteractable);
        Press(lounge, "wood");
        // Each name is part of the path of the next button in the purchase. A step waits until
        // such a button is usable, since the dialogs open one after another.
        foreach (var step in new[] { "offers", "internalButton", "continueButton", "payButton" })
            Await(() =>
                Array.Find(
                    [.. Puzzle.popup!.Node.FindAll<Button>()],
                    button => button.IsUsable && button.Node.Path.Contains(step)
                )
                    is { } found
                && Press(found)
            );
        var bought = lounge.Find<FeaturePurchaseSuccessfullView>()!;
        Await(() => bought.isActive);
        // The server's total already contains the bought pieces. It arrives before the success
        // view is closed, which is when they could be counted again.
        if (isToldMeanwhile)
            Puzzle.comms.SendGetPlanProgressCommand();
        Live(2);
        Press(bought.Node, "button");
        Await(() => !bought.isActive);
        // One piece was there and 40 were bought. Counted twice, they would give 81.
        Assert.Equal(41, Puzzle.puzzlePieceBalance);
        AssertPaid();
    }

    /// <summary>The prize is paid with the last piece, however much of it was shown.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(4, false)]
    [InlineData(1, true)]
    [InlineData(4, true)]
    public void Whoever_leaves_a_picture_that_is_just_finished_has_its_prize(double seconds, bool isCut)
    {
        Begin();
        // Five of the first picture's six pieces are open, so opening index 5 below finishes it.
        Change(progress => progress.Open = [0, 1, 2, 3, 4]);
        OpenLounge("puzzle");
        Await(() => Puzzle.isInteractable);
        Puzzle.TrySendUnlockPuzzlePieceMessage(5);
        Await(() => Puzzle.IsAllPuzzlePiecesUnlocked());
        Live(seconds);
        if (isCut)
        {
            // Restarting the server cuts the connection while the prize is being shown.
            Room.RestartServer();
        }
        else
            Puzzle.ExitFeature();
        Await(() => !Puzzle.isLoungeOpen && Puzzle.isInteractable);
        // The lobby's badge counts with the next picture.
        Await(() => !Puzzle.IsAllPuzzlePiecesUnlocked());
        AssertPaid();
        OpenLounge("puzzle");
        // The reopened lounge shows the second picture with no piece opened, so the finished one
        // was not repeated.
        Assert.Equal((2, false), (Puzzle.currentTierOrderId, Puzzle.HasPlayerOpenedAnyPiece()));
    }

    [Fact]
    public void The_next_picture_comes_though_an_answer_is_lost()
    {
        Begin();
        // Eight of the second picture's nine pieces are open, and index 8 is the last.
        Change(progress => (progress.Tier, progress.Open) = (1, [0, 1, 2, 3, 4, 5, 6, 7]));
        OpenLounge("puzzle");
        Await(() => Puzzle.isInteractable);
        Puzzle.TrySendUnlockPuzzlePieceMessage(8);
        var prize = Puzzle.GetSubView<PuzzleTierCompleteView>()!;
        Await(() => prize.isOn);
        // The server keeps silent where it would send the progress message, which is the one that
        // brings the next picture.
        Room.Server.Mischief.Instead["BD"] = "silent";
        AwaitPress(prize.Node, "button");
        Live(20);
        Room.Server.Mischief.Stop();
        // After the silence nothing is pressed any more, so the client has to get to the third
        // picture by itself.
        Await(() => Puzzle is { currentTierOrderId: 3, isInteractable: true, isLoungeOpen: true });
    }

    [Fact]
    public void Whoever_leaves_is_gone_whatever_the_server_tells_meanwhile()
    {
        Begin();
        Await(() => Puzzle.isPlanActive);
        OpenLounge("puzzle");
        Await(() => Puzzle.isInteractable);
        Puzzle.ExitFeature();
        // The lounge is still closing at this moment. The message below must arrive in this gap,
        // or the test would prove nothing.
        Assert.True(Puzzle.isLoungeOpen);
        Puzzle.OnPlanProgressMessageReceived(Puzzle.progress!);
        Await(() => !Puzzle.isLoungeOpen && Puzzle.isInteractable);
    }

    /// <summary>Gives the player more pieces, and waits until the client has counted them.</summary>
    private void Take(int pieces)
    {
        // Both are read before the gift, as the new plan could arrive at once.
        var (before, plan) = (Puzzle.puzzlePieceBalance, Puzzle.activePlan);
        Give(new Good(Pieces, pieces));
        // Waiting for a new plan object as well as the sum makes sure that the server's message,
        // and not another change of the balance, ended the wait.
        Await(() => Puzzle.activePlan != plan && Puzzle.puzzlePieceBalance == before + pieces);
    }

    /// <summary>Ends the introduction for good.</summary>
    private static void Begin()
    {
        // One completion counts as one showing, so it is repeated up to the limit after which the
        // introduction stays away.
        for (var i = 0; i < BasePuzzleController.MAX_FTUE_SHOW_COUNT; i++)
            Puzzle.CompleteFtue();
    }

    /// <summary>Collects a prize, or else opens a piece. Always returns false, for use in the conditions of Await.</summary>
    private static bool Press(Node lounge)
    {
        // A prize's button goes before the next piece, because a finished picture has to be
        // collected first. If neither is usable, nothing is clicked and the next check tries
        // again.
        var buttons = lounge.FindAll<Button>().Where(button => button.IsUsable).ToArray();
        (
            Array.Find(buttons, button => button.Node.Path.Contains("Complete/"))
            ?? Array.Find(buttons, button => button.Node.Name == "wood")
        )?.Click();
        return false;
    }

    /// <summary>
    /// Returns true, unlike the other overload, so that a condition of Await ends with the click.
    /// </summary>
    private static bool Press(Button button)
    {
        button.Click();
        return true;
    }

    /// <summary>
    /// Edits the player's saved progress on the server and returns when the client has received a
    /// plan made after it. It waits for an active plan first, because the saved entry must exist to
    /// be read.
    /// </summary>
    private void Change(Action<PuzzleProgress> change)
    {
        Await(() => Puzzle.isPlanActive);
        var (player, plan) = (Bg.M.player.user_id, Puzzle.activePlan);
        Room.Keep(work =>
        {
            var kept = work.Read<Kept>("Puzzle", player)!;
            change(kept.Progress);
            // Writes the whole entry back, so the values beside the progress stay as they were.
            work.Write("Puzzle", player, kept);
            return true;
        });
        Await(() => Puzzle.activePlan != plan);
    }

    /// <summary>
    /// Has the shape of the server's saved entry, so that it can be read and written under the same
    /// key.
    /// </summary>
    private sealed record Kept(int Plan, PuzzleProgress Progress, int Day, long Measure);
}
