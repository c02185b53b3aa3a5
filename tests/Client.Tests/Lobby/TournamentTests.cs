using Kestrune.Client.Core;
using Kestrune.Client.Game;
using Kestrune.Client.Lobby;
using Kestrune.Client.Tests.Game;
using Kestrune.Client.UI;
using Pace = Kestrune.LocalServer.Play.Pace;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>A tournament from its table to its prize, against the server's own opponents.</summary>
public sealed class TournamentTests
{
    private const int Cup = 2001;
    private const int Price = 200;

    /// <summary>Quick, but nobody is hurried.</summary>
    private static readonly Pace Quick = new() { Countdown = 1, BetweenSets = 2 };

    [Fact]
    public void Whoever_buys_in_plays_until_he_has_lost_or_won_and_is_paid_for_his_place_once()
    {
        using var room = new Room(Quick);
        var before = Bg.M.player.balance;

        BuyIn(room);
        Assert.Equal(before - Price, Bg.M.player.balance);
        Assert.Equal(Cup, Bg.M.gameCollection.tableId);

        room.Play(_ => Bg.C.popups.activePopup is TournamentSummaryPopupBase);
        var isWinner = Bg.C.popups.activePopup is TournamentWinPopup;
        var isFinalist = isWinner || Bg.M.tournament.activeRound!.CurrentSet(0) == 0;
        var prize =
            isWinner ? 600
            : isFinalist ? 200
            : 0;
        Assert.Equal(before - Price + prize, Bg.M.player.balance);

        Bg.C.popups.activePopup!.OnCloseClick();
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true });
        Bg.V.tourneyLobby!.OnBackButtonClick();
        room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void After_a_broken_connection_the_player_is_back_where_his_tournament_stands()
    {
        using var room = new Room(Quick with { Join = new(2, 3) });
        BuyIn(room);
        var waiting = Bg.V.tourneyWaitingRoom;
        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.tourneyWaitingRoom is { isDisplayed: true } shown && shown != waiting);

        room.Await(_ => Bg.V.HasGame() && Bg.C.popups.activePopup == null);
        var game = Bg.V.game;
        room.Server.Mischief.Play("drop");
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != game);
        room.Play(_ => Bg.C.popups.activePopup is TournamentSummaryPopupBase);
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void All_tournaments_are_listed_and_one_that_is_closed_says_what_opens_it()
    {
        using var room = new Room(Quick);
        var popup = TournamentsPopup.Create();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        room.Live(1);
        var tables = popup.Node.FindAll<TournamentTableView>(includeInactive: true);
        Assert.Equal(8, tables.Count);
        Assert.Equal("LISBON CUP", tables[0].tableModel.touramentName);
        Assert.True(tables[7].tableModel.IsComingSoon());
        Assert.Equal([false, true], tables.Take(2).Select(table => table.IsLevelLocked()));
        Assert.Empty(room.First.Client.Problems);
    }

    private static void BuyIn(Room room)
    {
        room.First.SitDown(Cup);
        room.Await(_ => Bg.V.tourneyLobby is { isDisplayed: true, roundsViews.Count: 1 });
        Assert.True(Seat.Press(Bg.V.tourneyLobby!.Node, "buyInBtn"));
        room.Await(_ => Bg.V.tourneyWaitingRoom is { isDisplayed: true });
    }
}
