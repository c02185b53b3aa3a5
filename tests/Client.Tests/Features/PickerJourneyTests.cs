using Kestrune.Client.Core;
using Kestrune.Client.Features.Picker;
using Kestrune.Client.Game;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer.Play;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: from the button in the lobby to a broken box, and through a game.</summary>
public sealed class PickerJourneyTests : IDisposable
{
    private readonly Room _room = new(Pace.Instant, experience: 500);

    private static BgPickerController Picker => Bg.C.picker;

    public void Dispose()
    {
        Assert.Empty(_room.First.Client.Problems);
        _room.Dispose();
    }

    [Fact]
    public void A_box_is_opened_and_brings_what_the_server_says()
    {
        _room.Await(_ => Picker.isPlanActive);
        Assert.True(Seat.Press(Bg.V.lobby!.sideGamesContainer.Descendant("picker")!, "btn"));
        _room.Await(_ => Picker.popup is { isDisplayed: true });
        _room.Live(1);
        var (hammers, coins) = (Picker.currentPicksAmount, Bg.M.player.balance);

        Press(Picker.popup!.Node.FindAll<PickerBoxView>()[4].Node);
        Assert.False(Picker.isInteractable);
        _room.Await(_ => Picker.isInteractable);
        Assert.Equal(0, Picker.progress!.boxesState[4]);
        Assert.NotEqual(hammers, Picker.currentPicksAmount);
        _room.Live(3);
        Assert.True(Bg.M.player.balance >= coins);

        Picker.ExitFeature();
        _room.Await(_ => !Picker.isLoungeOpen);
    }

    [Fact]
    public void A_lost_connection_gives_the_lounge_back()
    {
        _room.Await(_ => Picker.isPlanActive);
        Picker.OpenPopup();
        _room.Await(_ => Picker.popup is { isDisplayed: true });
        _room.Live(1);
        _room.StopServer();
        Picker.OnBoxClick(2);
        _room.StartServer();
        _room.Await(_ => Picker.isInteractable);
    }

    [Fact]
    public void Doubles_of_a_real_game_fill_the_bar()
    {
        _room.Await(_ => Picker.isPlanActive);
        _room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        _room.Play(_ => Picker.awardData?.awardedItemsAmount > 0);
        var panel = Bg.V.game!.Node.Find<PickerGamePanelView>(includeInactive: true)!;
        Assert.True(panel.isActive);
        Assert.Equal(GameController.IN_GAME_EVENT_ROLL_DOUBLE, Picker.awardData!.gameEvent);
    }

    private static void Press(Node box) => Assert.True(Seat.Press(box, "button"));
}
