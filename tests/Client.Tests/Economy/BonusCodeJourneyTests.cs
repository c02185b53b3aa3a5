using System.Runtime.CompilerServices;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Room = Kestrune.Client.Tests.Game.Room;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Economy;

/// <summary>Links with bonus codes, opened at any moment: each is paid once, and the player reads what it has brought.</summary>
public sealed class BonusCodeJourneyTests : IDisposable
{
    private const int Welcome = 1000;
    private const int FirstHundred = 2500;

    private readonly Room _room = new(Pace.Instant, newcomers: Teaching.Choice);
    private readonly long _before;

    public BonusCodeJourneyTests() => _before = Bg.M.player.balance;

    private static BgPopupBase? Popup => Bg.C.popups.activePopup;

    public void Dispose()
    {
        var problems = _room.First.Client.Problems;
        _room.Dispose();
        Assert.Empty(problems);
    }

    /// <summary>A code that comes with a login is offered. Whoever closes the offer collects it, too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offered_bonus_is_collected_however_its_popup_closes(bool hasButton)
    {
        LeaveTutorial();
        OpenOffline("WELCOME");
        AwaitPopup(BonusCodePopup.COLLECT_BUTTON);
        Assert.Equal(_before, Bg.M.player.balance);
        if (hasButton)
            Assert.True(Seat.Press(Popup!.Node, "btn"));
        else
            _room.First.Client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        Await(() => Popup == null);
        Assert.Equal(_before + Welcome, Bg.M.player.balance);
    }

    /// <summary>The connection breaks before the first code is collected, and the player opens another link meanwhile.</summary>
    [Fact]
    public void Two_codes_are_paid_one_after_the_other()
    {
        LeaveTutorial();
        OpenOffline("WELCOME");
        AwaitPopup(BonusCodePopup.COLLECT_BUTTON);
        OpenOffline("FIRSTHUNDRED");
        AwaitPopup(BonusCodePopup.COLLECT_BUTTON);
        Popup!.OnCloseClick();
        Await(() => Bg.M.player.balance == _before + Welcome);
        AwaitPopup(BonusCodePopup.KEEP_PLAYING_BUTTON);
        Popup!.OnCloseClick();
        Await(() => Popup == null);
        Assert.Equal(_before + Welcome + FirstHundred, Bg.M.player.balance);
    }

    /// <summary>Codes from links that are opened during a game cover neither the board nor the result.</summary>
    [Fact]
    public void Codes_wait_for_the_end_of_a_game()
    {
        LeaveTutorial();
        _room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        Await(() => Bg.V.HasGame() && Bg.M.game.globalTurnsCount > 0 && Popup == null);
        GeneralTester.OpenLaunchLink("bc=WELCOME");
        _room.Live(1);
        GeneralTester.OpenLaunchLink("bc=FIRSTHUNDRED");
        _room.Live(1);
        Assert.Null(Popup);
        Bg.C.comms.Send(BgMessages.Create("G6"));
        Await(() => Bg.C.game.IsSummaryDisplayed());
        _room.Live(2);
        Assert.False(Bg.C.popups.IsPopupInQueue<BonusCodePopup>());
        Assert.Equal(0, Bg.M.player.coinsOnShow);
        Bg.C.game.GetSummary()!.OnCloseClick();
        AwaitPopup(BonusCodePopup.KEEP_PLAYING_BUTTON);
        Await(() => Bg.M.player.coinsOnShow == Welcome + FirstHundred);
    }

    /// <summary>The program is started through a link, and the tutorial covers the lobby.</summary>
    [Fact]
    public void A_newcomer_gets_the_bonus_at_once_and_reads_of_it_after_the_tutorial()
    {
        _room.ReopenProgram();
        Bg.M.player.bonusCode = "WELCOME";
        Await(() => Popup is SchoolingFirstTimeLoadPopup && Bg.M.bonus.codesForLobby.Count > 0);
        Assert.Equal(_before, Bg.M.player.balance);
        LeaveTutorial();
        AwaitPopup(BonusCodePopup.KEEP_PLAYING_BUTTON);
        Popup!.OnCloseClick();
        Await(() => Popup == null);
        Assert.Equal(_before + Welcome, Bg.M.player.balance);
    }

    private void LeaveTutorial()
    {
        Await(() => Popup is SchoolingFirstTimeLoadPopup);
        Bg.C.schooling.OnClickSkipTutorial(isGame: false);
        Await(() => Popup is not SchoolingFirstTimeLoadPopup && Bg.V.lobby is { isDisplayed: true });
    }

    private void Await(Func<bool> until, [CallerArgumentExpression(nameof(until))] string what = "") =>
        _room.Await(_ => until(), what: what);

    /// <summary>Opens a link with a code while there is no connection.</summary>
    private void OpenOffline(string code)
    {
        var isOpened = false;
        // At once, since the connection can be back within the same frame.
        Bg.C.onDisconnected += Open;
        _room.Server.Mischief.Play("drop");
        Await(() => isOpened && Bg.M.player.userLogedIn);

        void Open()
        {
            Bg.C.onDisconnected -= Open;
            GeneralTester.OpenLaunchLink($"bc={code}");
            isOpened = true;
        }
    }

    private void AwaitPopup(string button)
    {
        var label = Bg.M.text.GetText(button);
        Await(() =>
            Popup is BonusCodePopup { isAddedToHierarchy: true } popup
            && popup.Node.Descendant("btn")!.Get<Button>() is { IsUsable: true }
            && popup.Node.Descendant("btn")!.FindAll<Label>().Exists(text => text.Text == label)
        );
        _room.Live(1);
    }
}
