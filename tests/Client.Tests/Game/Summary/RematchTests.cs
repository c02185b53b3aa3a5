/*
 * Runs whole clients against a local server and follows them past the end of a game, through chat,
 * rematch offers and results that arrive while a player is away. A test seats its players, waits
 * with AwaitTurn, ends the game with GiveUp and then works on the summary popup. Bg is static and
 * stands for the client whose scene is current, so At makes a seat's scene current before it
 * looks, and Await asks its condition only for the seat in question. Lines that use Bg directly
 * depend on the scene made current last.
 */
using System.Runtime.CompilerServices;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Game;

/// <summary>What whole clients do around a game: chat, give up, play again, and part.</summary>
public sealed class RematchTests
{
    private const int LisbonTable = 101;

    [Fact]
    public void Two_persons_talk_give_up_play_again_and_part()
    {
        using var room = new Room(Pace.Instant with { Search = new Span(60, 60) }, persons: 2);
        var (one, two) = (room.First, room.Second);
        // Compared again at the end: what one player loses by giving up the other must gain, so
        // the sum stays the same over both games.
        var coins = Coins(one) + Coins(two);
        one.SitDown(LisbonTable);
        two.SitDown(LisbonTable);
        AwaitTurn(room, one, two);

        Press(room, one, () => Bg.V.game!.Node, "chatButton");
        Await(room, one, () => Bg.V.game!.chat.sliderContent.Active);
        room.Live(0.6);
        // This click happens once and isn't tried again as in Press, so the chat has to be open
        // and ready by now.
        At(one, () => Bg.V.game!.chat.Node.FindAll<ChatButtonView>()[0]).button.Click();
        Await(room, two, () => Says(Bg.V.game!.chat.Node, "Hello!"));

        GiveUp(room, one);
        Await(room, two, () => Bg.C.game.GetSummary() is SummaryWinPopup);
        room.Live(1);
        // Read before the rematch, because a changed gameId is the sign that the next game has
        // begun.
        var first = At(one, () => Bg.M.game.gameId);
        Press(room, one, Summary, "rematchBtn");
        Await(room, one, () => Says(Summary(), "Waiting for an answer"));
        Await(room, two, () => Says(Summary(), "LET’S PLAY"));
        Press(room, two, Summary, "rematchBtn");
        Await(room, one, () => Bg.M.game.gameId != first && Summary() == null);
        AwaitTurn(room, one, two);
        // The second game has its own id, but the collection must still remember the first.
        Assert.Equal(first, At(one, () => Bg.M.gameCollection.firstGameId));

        // Now the other player gives up, and the offer is declined: newGameBtn sends the second
        // player on to a new search while the first is told "Maybe later".
        GiveUp(room, two);
        Await(room, one, () => Bg.C.game.GetSummary() is SummaryWinPopup);
        room.Live(1);
        Press(room, one, Summary, "rematchBtn");
        Await(room, two, () => Says(Summary(), "LET’S PLAY"));
        Press(room, two, Summary, "newGameBtn");
        Await(room, one, () => Says(Summary(), "Maybe later"));
        Await(room, two, () => Bg.C.popups.activePopup is FindGamePopup);
        Press(room, one, Summary, "closeButton");
        Await(room, one, () => Bg.V.currentViewState == BgViewState.Lobby);
        Assert.Equal(coins, Coins(one) + Coins(two));
        Assert.Empty(one.Client.Problems.Concat(two.Client.Problems));
    }

    [Fact]
    public void A_rematch_begins_without_the_result_that_waits_behind_another_popup()
    {
        using var room = new Room(Pace.Instant with { Search = new Span(60, 60) }, persons: 2);
        var (loser, winner) = (room.First, room.Second);
        loser.SitDown(LisbonTable);
        winner.SitDown(LisbonTable);
        AwaitTurn(room, loser, winner);
        GiveUp(room, loser);
        Await(room, winner, () => Bg.C.game.GetSummary() is SummaryWinPopup);
        room.Live(1);
        Press(room, loser, Summary, "rematchBtn");
        Await(room, winner, () => Says(Summary(), "LET’S PLAY"));
        var cover = At(loser, () => MessagePopup.Create("lobby quit msg"));
        // Goes to the loser's client, because At has just made that scene current. It must stay
        // ahead of the next Press, which turns to the winner.
        Bg.C.popups.DisplayPopup(cover, PopupDisplayMode.ShowAndKeep);
        Press(room, winner, Summary, "rematchBtn");
        AwaitTurn(room, loser, winner);
        // Gives the old result time to show up wrongly in the new game; the empty queue below
        // proves that it was dropped, not just delayed.
        room.Live(3);
        Assert.Equal((0, BgViewState.Game), At(loser, () => (Bg.C.popups.queueCount, Bg.V.currentViewState!.Value)));
    }

    /// <summary>
    /// The news that the opponent has resigned waits behind a popup when the player leaves the window, or the connection breaks.
    /// </summary>
    [Theory]
    [InlineData("minimise")]
    [InlineData("drop")]
    public void The_result_comes_though_the_player_was_away_before_it(string how)
    {
        using var room = new Room(Pace.Instant with { Search = new Span(60, 60) }, persons: 2);
        var (loser, winner) = (room.First, room.Second);
        loser.SitDown(LisbonTable);
        winner.SitDown(LisbonTable);
        AwaitTurn(room, loser, winner);
        winner.Client.Stage.Scene.MakeCurrent();
        Bg.C.popups.ShowPopup(MessagePopup.Create("lobby quit msg"), true, true);
        GiveUp(room, loser);
        // The model knows of the end while the message still covers the result, which is the
        // moment at which the player has to go away.
        Await(room, winner, () => Bg.M.game.showEndGame);
        // Awaiting may have left the other client's scene current, and the lines below use Bg
        // directly.
        winner.Client.Stage.Scene.MakeCurrent();
        if (how == "drop")
            Bg.C.comms.Disconnect();
        else
        {
            Bg.C.game.OnBackFromBackground(TimeSpan.FromMinutes(1));
            Bg.C.popups.ClosePopUp<MessagePopup>();
        }
        Await(room, winner, () => Bg.C.game.GetSummary() is SummaryWinPopup);
    }

    /// <summary>
    /// The opponent gives up while the player's window is minimised, or the connection breaks while the player is told of it.
    /// </summary>
    [Theory]
    [InlineData("minimise", true)]
    [InlineData("drop", false)]
    public void The_result_comes_though_the_player_was_away_at_the_end(string how, bool canPlayAgain)
    {
        using var room = new Room(Pace.Instant with { Search = new Span(60, 60) }, persons: 2);
        var (winner, loser) = (room.First, room.Second);
        winner.SitDown(LisbonTable);
        loser.SitDown(LisbonTable);
        AwaitTurn(room, winner, loser);
        var scene = winner.Client.Stage.Scene;
        scene.MakeCurrent();
        var results = new HashSet<SummaryPopupBase>();
        // Collects the popups themselves, so one that is added twice counts once, but a second
        // result popup makes Assert.Single fail.
        Bg.C.popups.onPopupAdded += popup => _ = popup is SummaryPopupBase result && results.Add(result);
        scene.Pause(how == "minimise");
        GiveUp(room, loser);
        // The connection has to break while the resignation is being told, so "drop" waits for
        // that popup. The minimised client is just left alone for a while.
        if (how == "minimise")
            room.Live(6);
        else
            Await(room, winner, () => Bg.C.popups.activePopup is OpponentResignPopup);
        scene.MakeCurrent();
        if (how == "drop")
            Bg.C.comms.Disconnect();
        scene.Pause(false);
        Await(room, winner, () => Bg.C.game.GetSummary() is SummaryWinPopup);
        // Leaves time for a second result to appear before they are counted.
        room.Live(2);
        Assert.Equal(canPlayAgain, At(winner, () => Summary()!.Descendant("rematchBtn")!.Get<Button>()!.Interactable));
        Assert.Single(results);
    }

    [Fact]
    public void An_offer_without_an_answer_can_be_made_again()
    {
        using var room = new Room(Pace.Instant);
        PlayShortly(room);
        // Leaves the offer without an answer until Stop is called, so the button must close on the
        // press and later open by itself.
        room.Server.Mischief.Instead["L6"] = "silent";
        Press(room, room.First, Summary, "rematchBtn");
        Assert.False(IsRematchOpen());
        Await(room, room.First, IsRematchOpen);

        room.Server.Mischief.Stop();
        var first = Bg.M.game.gameId;
        Press(room, room.First, Summary, "rematchBtn");
        // The opponent may accept, which changes gameId, or decline; the test asks only that an
        // answer comes.
        Await(room, room.First, () => Bg.M.game.gameId != first || Says(Summary(), "Maybe later"));
        Assert.Empty(room.First.Client.Problems);

        static bool IsRematchOpen() => Summary()!.Descendant("rematchBtn")!.Get<Button>()!.Interactable;
    }

    [Fact]
    public void The_result_stays_over_a_lost_connection_and_then_leads_to_the_lobby()
    {
        using var room = new Room(Pace.Instant);
        PlayShortly(room);
        var (summary, coins, logins) = (Bg.C.game.GetSummary(), Bg.M.player.balance, Bg.M.player.logins);
        room.Server.Mischief.Play("drop");
        // The summary is there from the start, so the higher login count is what proves that the
        // client has lost its connection and come back.
        Await(room, room.First, () => Bg.M.player.logins > logins && Bg.C.game.GetSummary() == summary);
        room.Live(2);
        Assert.Same(summary, Bg.C.popups.activePopup);
        Assert.False(Summary()!.Descendant("rematchBtn")!.Get<Button>()!.Interactable);
        Press(room, room.First, Summary, "closeButton");
        Await(room, room.First, () => Bg.V.lobby is { isDisplayed: true } && Bg.C.popups.activePopup == null);
        // Logging in again must not pay or charge the finished game a second time.
        Assert.Equal(coins, Bg.M.player.balance);
        Assert.Empty(room.First.Client.Problems);
    }

    private static void PlayShortly(Room room)
    {
        room.First.SitDown(LisbonTable);
        AwaitTurn(room, room.First);
        GiveUp(room, room.First);
        room.Live(1);
    }

    /// <summary>
    /// A seat is ready once dice lie on its board and no popup covers it. Whose turn it is isn't
    /// checked, so callers can't count on who moves first.
    /// </summary>
    private static void AwaitTurn(Room room, params Seat[] seats)
    {
        foreach (var seat in seats)
            Await(room, seat, () => Bg.V.HasGame() && Bg.M.game.dices.Count > 0 && Bg.C.popups.activePopup == null);
    }

    /// <summary>
    /// Resigns and confirms, then returns when the loser sees the summary. The winner's may come
    /// later, so tests await it separately.
    /// </summary>
    private static void GiveUp(Room room, Seat loser)
    {
        Press(room, loser, () => Bg.V.game?.Node, "resignButton");
        Await(room, loser, () => Bg.C.popups.activePopup is ExitGamePopup);
        room.Live(0.6);
        Press(room, loser, () => Bg.C.popups.activePopup?.Node, "resignBtn");
        Await(room, loser, () => Bg.C.game.GetSummary() is SummaryLosePopup);
    }

    private static Node? Summary() => Bg.C.game.GetSummary()?.Node;

    /// <summary>
    /// Compares the whole text of a label, and answers false while there is no view, so it can be
    /// awaited before the popup exists.
    /// </summary>
    private static bool Says(Node? view, string text) =>
        view?.FindAll<Label>().Exists(label => label.Text == text) == true;

    private static long Coins(Seat seat) => At(seat, () => Bg.M.player.balance);

    /// <summary>
    /// The seat's scene stays current after the call, and some tests build on that.
    /// </summary>
    private static T At<T>(Seat seat, Func<T> look)
    {
        seat.Client.Stage.Scene.MakeCurrent();
        return look();
    }

    /// <summary>
    /// Tries again until the view exists and Seat.Press succeeds, so the press is itself the
    /// awaited condition. The button's name takes the place of the condition's text.
    /// </summary>
    private static void Press(Room room, Seat seat, Func<Node?> view, string button) =>
        Await(room, seat, () => view() is { } shown && Seat.Press(shown, button), button);

    /// <summary>
    /// The seat is compared first, so the condition never runs for another client, whose Bg would
    /// give the wrong answer. By default the condition's own source text says what was awaited.
    /// </summary>
    private static void Await(
        Room room,
        Seat who,
        Func<bool> condition,
        [CallerArgumentExpression(nameof(condition))] string what = ""
    ) => room.Await(seat => seat == who && condition(), what: what);
}
