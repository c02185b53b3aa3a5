/*
 * Takes a whole client through the lobby's banners into rooms with rules of their own, and checks
 * the board, the coins and the popups there. GoTo opens a room by its banner's place and sits down
 * at its first table; after that, Room.Play or Room.Await moves time on until a condition holds.
 * Game and IsOver read the static Bg, which follows the scene made current last, here the only
 * client's.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Game;

/// <summary>Whole clients go to the rooms with rules of their own, and play there.</summary>
public sealed class VariantRoomTests
{
    private static GameModel Game => Bg.M.game;

    private static bool IsOver => Bg.C.game.IsSummaryDisplayed();

    [Fact]
    public void Games_with_three_checkers_go_on_after_a_broken_connection_and_follow_one_another()
    {
        using var room = new Room(Pace.Instant, experience: Levels.Start(20), purse: 100_000);
        GoTo(room, "L14");
        Begin();
        room.Play(_ => Game is { isPlayersTurn: true, globalTurnsCount: > 2, dices.Count: 0 });
        var (view, board) = (Bg.V.game, Game.checkers.ToArray());
        room.Server.Mischief.Play("drop");
        // The old view may still be displayed right after the break, so only a different view
        // proves that the game was loaded again.
        room.Await(_ => Bg.V.game is { isDisplayed: true } shown && shown != view && Bg.C.popups.activePopup == null);
        Assert.Equal(board, Game.checkers);

        room.Play(_ => IsOver);
        Assert.False(IsNotCounted());
        // The entries from 26 on are the trays, signed by colour, so 3 or -3 means that one side
        // has borne off all its checkers.
        Assert.Contains(Game.checkers[26..], tray => Math.Abs(tray) == 3);
        // Pressing is itself the condition: it is tried after each frame until the button is
        // usable, and the wait ends with the first click.
        room.Await(_ => Seat.Press(Bg.C.popups.activePopup!.Node, "newGameBtn"));
        Begin();
        // Only the first of three short games counts for the player's events.
        room.Play(_ => IsNotCounted());
        Assert.Empty(room.First.Client.Problems);

        static bool IsNotCounted() => Bg.V.game!.InGamePanelParentView.Descendant("notCounted")!.IsActiveInTree;

        void Begin()
        {
            // Must be read before the new game arrives, since only a higher id ends the wait.
            var last = Game.gameId;
            room.Await(_ => Game.gameId > last && Bg.V.game is { isDisplayed: true });
            // Checkers on points 22, 23 and 24 have 22 + 23 + 24 = 69 points to go, and the other
            // side's mirror them.
            Assert.Equal((69, 69), (Game.playerPointsToWin, Game.opponentPointsToWin));
            Assert.Equal("1:-1 2:-1 3:-1 22:1 23:1 24:1", Write(Game.checkers));
        }
    }

    [Fact]
    public void Points_bring_the_winner_coins_of_the_loser()
    {
        using var room = new Room(Pace.Instant, experience: Levels.Start(20), purse: 100_000);
        var before = Bg.M.player.balance;
        GoTo(room, "L11");
        room.Await(_ => Game.globalTurnsCount > 0 && Bg.C.popups.activePopup == null);
        Bg.V.game!.board.Node.Descendant("coinsForPointsIndicator")!.Get<Button>()!.Click();
        room.Await(_ => Bg.C.popups.activePopup is CoinsForPointsInfoPopup { isDisplayed: true });
        // Seat.Act makes no move while this popup is open, so play would stand still.
        Bg.C.popups.activePopup!.Close();
        room.PlayShortGame(() => IsOver);
        var (coins, points) = (Game.coinsForPointsDeltaBalance, Game.coinsForPointsDeltaPoints);
        Assert.NotEqual(0, points);
        // The sign comes from the game's result: 5 points at a rate of 10 must give -50 to a
        // loser.
        Assert.Equal(
            Math.Sign(Game.gameBalance)
                * points
                * Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId)!.coinsForPointsRate,
            coins
        );
        Assert.Equal(before + Game.gameBalance, Bg.M.player.balance);
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void A_room_opens_once_although_the_connection_broke_while_it_was_opening()
    {
        using var room = new Room(Pace.Instant, experience: Levels.Start(20), purse: 100_000);
        room.Await(_ => Bg.C.ims.GetIZoneByLocation("L14") != null);
        room.Server.Mischief.Instead["LZ"] = "drop";
        var isLost = false;
        // Remembers the loss, which a look at isConnected between frames could miss if the client
        // reconnects at once.
        Bg.C.onDisconnected += () => isLost = true;
        Open();
        room.Await(_ => isLost);
        room.Server.Mischief.Stop();
        room.Await(_ => Bg.C.comms.isConnected && Bg.M.player.userLogedIn && Bg.C.popups.activePopup == null);
        Open();
        room.Await(_ => Bg.C.popups.activePopup is OpenTablePopup { isDisplayed: true });
        // The interrupted opening must not leave a second popup waiting behind this one.
        Assert.Equal(1, Bg.C.popups.queueCount);

        static void Open() => Bg.C.ims.imsHandler.ExecuteAction(Bg.C.ims.GetIZoneByLocation("L14")!, 0);
    }

    /// <summary>Opens the first table of the room whose banner has this place.</summary>
    private static void GoTo(Room room, string place)
    {
        room.Await(_ => Bg.C.ims.GetIZoneByLocation(place) != null);
        Bg.C.ims.imsHandler.ExecuteAction(Bg.C.ims.GetIZoneByLocation(place)!, 0);
        room.Await(_ => Bg.C.popups.activePopup is OpenTablePopup { isDisplayed: true });
        var table = Bg.C.popups.activePopup!.Node.FindAll<SpecialTableView>()[0];
        table.Node.FindAll<Button>().First(button => button.IsUsable).Click();
    }

    /// <summary>
    /// Numbers places from 1 and leaves out empty ones: -1, 0, 2 becomes "1:-1 3:2".
    /// </summary>
    private static string Write(IEnumerable<int> checkers) =>
        string.Join(' ', checkers.Index().Where(place => place.Item != 0).Select(p => $"{p.Index + 1}:{p.Item}"));
}
