/*
 * Plays the mini game on a whole client against the local server, from the lobby's button to the
 * claimed prizes. GiveStars and Open prepare most runs: the first resets the player's plan by a
 * debug command, the second opens the lounge and returns its node. The tests then press start,
 * open chests and claim, and wait on the state and the holds of the controller between the steps.
 * Others lose the connection midway, play without stars, or check which table and which banner the
 * lobby offers.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: mini games, from the lobby to their prizes.</summary>
public sealed class MiniGameJourneyTests() : FeatureJourney(Levels.Start(8))
{
    private static MiniGamesController Games => Bg.C.miniGames;

    [Fact]
    public void A_run_is_played_from_its_entry_to_its_prizes()
    {
        GiveStars();
        var lounge = Open();

        AwaitPress(lounge, "btnStart");
        Await(() => Games is { isInteractable: true, game.state: MiniGameModel.STATE_RUNNING });
        Live(1);
        // The first stage counts as reached before any chest is open.
        Assert.Equal(
            Painters.Create("ivory-checker"),
            lounge.Find<MiniGameStageView>()!.Node.Descendant("disc")!.Get<Panel>()!.Painter
        );
        // The lounge can't be closed now, and the click shows a bubble with the reason.
        Room.First.Tap(lounge.Descendant("closeButton")!.WorldCenter);
        Await(() => Bg.C.tooltipBase.isShown);
        Assert.True(Games.isLoungeOpen);
        var reason = Bg.C.tooltipBase.GetTooltipTemplate().Node.Descendant("bubble")!;
        // The bubble must leave the claim button free, or the player couldn't reach the one way
        // out.
        Assert.False(reason.WorldBounds.IntersectsWith(lounge.Descendant("claimButton")!.WorldBounds));
        // The narrator's words must go, since they would cover the prizes that rise.
        var speech = lounge.Descendant("speech")!;
        Assert.True(speech.IsActiveInTree);
        Press(lounge.FindAll<MiniGamePrizeBox>()[2].Node, "button");
        Assert.False(speech.IsActiveInTree);
        Await(() => Games is { isInteractable: true, game.currentStage: > 0 });
        Assert.NotEmpty(Games.game!.tierGoods.Goods);

        Press(lounge, "claimButton");
        var question = lounge.Descendant("claimPrompt")!;
        // With the question open, the back key closes only the question, so the claim has to be
        // pressed again.
        Games.OnBackClick();
        Assert.False(question.Child("container")!.Active);
        Press(lounge, "claimButton");
        // Whatever its name suggests, "buttonNo" is the press that ends the run here: the game
        // rests afterwards and the prizes are paid.
        Press(question, "buttonNo");
        Await(() => Games.remainingSeconds > 0);
        Assert.Equal(MiniGameModel.STATE_RESTING, Games.game!.state);
        AssertPaid();
        Games.ExitFeature();
        Await(() => !Games.isLoungeOpen);
    }

    [Fact]
    public void A_double_click_on_start_opens_no_chest()
    {
        GiveStars();
        var lounge = Open();
        AwaitPress(lounge, "btnStart");
        Await(() => Games is { isInteractable: true, game.state: MiniGameModel.STATE_RUNNING });
        // Clicks the chest as soon as the run has begun, just as the second half of a double click
        // would. The lounge stays free after 0.3 s, so no chest has opened; the later press does
        // open one and blocks the lounge.
        lounge.FindAll<MiniGamePrizeBox>()[2].Node.Descendant("button")!.Get<Button>()!.Click();
        Live(0.3);
        Assert.True(Games.isInteractable);
        AwaitPress(lounge.FindAll<MiniGamePrizeBox>()[2].Node, "button");
        Assert.False(Games.isInteractable);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lost_connection_gives_the_trail_back(bool hasBegun)
    {
        GiveStars();
        var stars = Own(goods => goods.Count("MS"));
        var lounge = Open();
        if (hasBegun)
            Room.Server.Mischief.Instead["N3"] = "unheard";
        // Taken before the press, so that a cut that follows at once isn't missed.
        var isCut = WatchConnection();
        AwaitPress(lounge, "btnStart");
        if (hasBegun)
        {
            Await(isCut);
            Room.Server.Mischief.Stop();
        }
        else
        {
            Room.RestartServer();
        }
        // The condition acts as well as looks: at each try it opens the lounge again and presses
        // start, using the current popup because the earlier node may belong to a closed one.
        Await(() =>
        {
            // The login closes the lounge, unless the trail had begun before the connection was lost.
            Games.OpenMiniGame(MiniGameModel.PlanType.Lobby);
            if (Games.popup is { isDisplayed: true } shown)
                Seat.Press(shown.Node, "btnStart");
            return Games is { isInteractable: true, game.state: MiniGameModel.STATE_RUNNING };
        });
        // However often start was pressed, the price of the first plan is taken once. A second
        // charge would leave the count lower by the same price again.
        Assert.Equal(stars - MiniGamePlans.Load().Plans[0].Stars, Own(goods => goods.Count("MS")));
    }

    [Fact]
    public void Chests_are_seen_to_their_end_though_the_connection_is_lost()
    {
        GiveStars();
        var lounge = Open();
        AwaitPress(lounge, "btnStart");
        Await(() => Games is { isInteractable: true, game.state: MiniGameModel.STATE_RUNNING });
        Live(1);
        // The number of logins is read before the cut, so a different number proves that the
        // client has come back.
        var (logins, isSeen) = (Bg.M.player.logins, false);
        // A chest can raise the stage or disqualify the player. Either event means that its
        // opening was played to the end.
        Games.game!.onMaxStageUpdated.Add(() => isSeen = true);
        Games.game.onGameDisqualified.Add(() => isSeen = true);
        Press(lounge.FindAll<MiniGamePrizeBox>()[2].Node, "button");
        // Dropping the link before this hold exists would test a lost request instead of chests
        // that are already opening.
        Await(() => Games.holders.Contains("the chests", StringComparison.Ordinal));
        Room.Server.Mischief.Play("drop");
        Await(() => Bg.M.player.logins != logins);
        Await(() => isSeen, most: 10);
    }

    [Fact]
    public void Whoever_lacks_stars_is_led_to_a_game()
    {
        // GiveStars is left out on purpose of the test: without stars the lounge shows "play" and
        // hides "btnStart".
        Await(() => Games.game != null);
        Press(Bg.V.lobby!.Node.Descendant("miniGame")!, "btn");
        Await(() => Games.popup is { isDisplayed: true });
        var lounge = Games.popup!.Node;
        Await(() => lounge.Descendant("play")!.IsActiveInTree);
        Live(1);
        Assert.False(lounge.Descendant("btnStart")!.Active);
        Room.First.Tap(lounge.Descendant("play")!.WorldCenter);
        Await(() => Bg.V.game != null);
    }

    /// <summary>Games in the first room may bring a rich player no stars.</summary>
    [Fact]
    public void Whoever_looks_at_the_first_room_is_still_led_to_the_table_that_suits_them()
    {
        // Changes the account on the server, so the client's balance lags behind until the wait
        // below sees the new coins.
        Room.Keep(work =>
            LocalServer.Accounts.Change(
                work,
                Bg.M.player.user_id,
                account => (account.Coins, account.Games.HighestBet) = (1_000_000, 4_000)
            )
        );
        Await(() => Bg.M.player.balance == 1_000_000 && IsLobbyClear());
        var rooms = Bg.V.lobby!.roomGroupView;
        rooms.GoToRoom(Bg.M.lobby.rooms[0]).DoneQuietly();
        Await(() => rooms.GetCurrentRoom()?.model == Bg.M.lobby.rooms[0]);
        // The bet must follow the player's highest bet of 4,000, even though the lobby now shows
        // the first room.
        Assert.Equal(4_000, Games.FindTable()?.bet);
    }

    [Fact]
    public void A_message_shows_the_mini_game_beside_the_tables()
    {
        var button = Bg.V.lobby!.Node.Descendant("miniGameBanner")!.Child("btnView")!;
        Await(() => Games.game != null);
        var messages = Bg.C.ims.imsHandler;
        // The zone is taken away first to show that the button hides without it. Plans are
        // announced by hand after each change of the map, which makes the banner look again.
        messages.RemoveIzoneFromMap("trail-banner");
        Bg.M.miniGames.onMiniGamePlansChanged.Raise();
        Assert.False(button.Active);

        messages.AddIZone("trail-banner", new() { Location = "L7", Source = "miniGame-icon" });
        Bg.M.miniGames.onMiniGamePlansChanged.Raise();
        Press(button, "btn");
        Await(() => Games.popup is { isDisplayed: true });
    }

    /// <summary>
    /// Needed before a run: with stars "btnStart" can be pressed, without them it is hidden. The
    /// command is created before its message is sent, and no answer is awaited, only half a second.
    /// </summary>
    private void GiveStars()
    {
        Bg.C.commander.Create(new MiniGameDebugCommand());
        Await(() => Games.game != null);
        Bg.C.comms.Send(MiniGameDebugCommand.PurgeUserPlan());
        Live(0.5);
    }

    /// <summary>
    /// The returned node belongs to this popup only. After a login has closed the lounge, take the
    /// node from Games.popup again.
    /// </summary>
    private Node Open()
    {
        Press(Bg.V.lobby!.Node.Descendant("miniGame")!, "btn");
        Await(() => Games.popup is { isDisplayed: true });
        return Games.popup!.Node;
    }
}
