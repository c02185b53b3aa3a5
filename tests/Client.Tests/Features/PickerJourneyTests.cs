using Kestrune.Client.Core;
using Kestrune.Client.Features.Framework;
using Kestrune.Client.Features.Picker;
using Kestrune.Client.Game;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Kestrune.LocalServer.Play;
using Room = Kestrune.Client.Tests.Game.Room;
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
        var coins = Bg.M.player.balance;

        Press(Picker.popup!.Node.FindAll<PickerBoxView>()[4].Node);
        Assert.False(Picker.isInteractable);
        _room.Await(_ => Picker.isInteractable);
        Assert.Equal(0, Picker.progress!.boxesState[4]);
        _room.Live(3);
        Assert.True(Bg.M.player.balance >= coins);

        Picker.ExitFeature();
        _room.Await(_ => !Picker.isLoungeOpen);
    }

    /// <summary>Everything that flew to the balance is what the server has paid, and no more.</summary>
    [Fact]
    public void A_plan_can_be_won_and_each_prize_counts_once()
    {
        _room.Await(_ => Picker.isPlanActive);
        var player = Bg.M.player.user_id;
        _room.Keep(work =>
        {
            Belongings.Give(work, player, [new Good("PR", 500)]);
            return true;
        });
        _room.Await(_ => Picker.currentPicksAmount > 500);
        for (var visits = 0; !IsWon; visits++)
        {
            Assert.True(visits < 20);
            Picker.OpenPopup();
            _room.Await(_ => Picker.popup is { isDisplayed: true });
            _room.Await(_ => IsWon || Picker.popup == null || Smash(), 600);
        }
        Picker.ExitFeature();
        _room.Live(6);
        var (coins, gems) = (Bg.M.player.balance, Bg.M.player.gemBalance);
        var account = _room.Keep(work => Accounts.Read(work, player));
        Assert.Equal((account.Coins, account.Gems), (coins, gems));
        Assert.True(coins > 12_000);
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

    private static bool IsWon => Picker.progress?.planState == PickerProgressModel.TIER_STATE_LOOP;

    /// <summary>Presses whatever the lounge offers; never ends by itself.</summary>
    private static bool Smash()
    {
        if (Picker.popup is not { isDisplayed: true } popup || !Picker.isInteractable)
            return false;
        if (popup.Node.FindAll<LoungeNotice<PickerControllerBase>>().Find(notice => notice.isOn) is { } notice)
            Seat.Press(notice.Node, "button");
        else
            popup.Node.FindAll<PickerBoxView>().Exists(box => Seat.Press(box.Node, "button"));
        return false;
    }

    private static void Press(Node box) => Assert.True(Seat.Press(box, "button"));
}
