using System.Globalization;
using Kestrune.Client.Tests.Game;
using SkiaSharp;
using Room = Kestrune.Client.Tests.Game.Room;

namespace Kestrune.Client.Tests.Restless;

/// <summary>Carries out steps. Those that aren't possible now are skipped, so that any part of a run can be played again.</summary>
internal sealed class Deeds(Room room)
{
    private const string Rooms = "rooms";
    private const string MedalStore = "medals";

    /// <summary>The seconds after which the player stops playing a game.</summary>
    private const double LongestGame = 240;

    /// <summary>The usual delay of the server's answers.</summary>
    private static readonly TimeSpan Way = TimeSpan.FromSeconds(0.1);

    /// <summary>Places in the lobby that are no lounge of their own: the rooms with other rules, and the medal store.</summary>
    public static readonly string[] Places = [Rooms, MedalStore];

    private bool _isServerAway;

    /// <summary>The last page that was opened in the browser.</summary>
    public Uri? Page { get; set; }

    private static Pointer Pointer => Scene.Current.System<Pointer>();

    private static double Now => Scene.Current.Clock.RealTime;

    private static bool IsInLobby => Bg.V.lobby is { isDisplayed: true } && Bg.C.popups.activePopup == null;

    public void Do(Step step)
    {
        if (step.Wait > 0)
            room.Live(step.Wait);
        switch (step.Deed)
        {
            case "look":
                break;
            case "click":
                Click(step.On, 1);
                break;
            case "click-twice":
                Click(step.On, 2);
                break;
            case "drag":
                Drag(step.On);
                break;
            case "escape":
                Escape();
                break;
            case "open":
                Open(step.On);
                break;
            case "play":
                Play(step.On);
                break;
            case "cut":
                room.Server.Mischief.Play("drop");
                break;
            case "server-goes":
                SendServerAway();
                room.Live(Number(step.On));
                BringServerBack();
                break;
            case "slow":
                room.Server.Mischief.Delay = TimeSpan.FromSeconds(Number(step.On));
                break;
            case "lose":
                room.Server.Mischief.Instead[step.On] = "silent";
                break;
            case "unheard":
                room.Server.Mischief.Instead[step.On] = "unheard";
                break;
            case "other-login":
                room.Server.Mischief.Play("other-device");
                break;
            case "minimise":
                Scene.Current.Pause(true);
                room.Live(Number(step.On));
                Scene.Current.Pause(false);
                break;
            case "time-up":
                if (Bg.C.GetFeature(step.On) is { isPlanActive: true } feature)
                    feature.onPlanTimerEnd.Raise();
                break;
            case "last-moments":
                GoToLastMoments(step.On);
                break;
            case "pay":
                Pay();
                break;
            case "message":
                MessageTester.instance.Show(step.On);
                break;
            case "language":
                TextTester.ChangeLanguage((int)Number(step.On));
                break;
            case "resize":
                var width = (int)Number(step.On);
                Scene.Current.Resize(new(width, width * 3 / 4));
                break;
            default:
                throw new ArgumentException($"nobody can '{step.Deed}'");
        }
    }

    /// <summary>Ends all disturbances, and waits until the player is logged in.</summary>
    public void Calm()
    {
        BringServerBack();
        room.Server.Mischief.Stop();
        room.Server.Mischief.Delay = Way;
        Scene.Current.Pause(false);
        Try(() => Bg.C.comms.isConnected && Bg.M.player.userLogedIn, 60);
        room.Live(4);
    }

    /// <summary>Lets time pass until the condition holds, or the given seconds are over. Returns whether it holds.</summary>
    public bool Try(Func<bool> condition, double most)
    {
        var end = Now + most;
        room.Await(_ => condition() || Now >= end, most + 10);
        return condition();
    }

    public void Escape()
    {
        Scene.Current.System<Keyboard>().Down(Key.Escape);
        room.Live(0.02);
    }

    public void ClickAt(SKPoint place)
    {
        Pointer.Move(place);
        Pointer.Press(place);
        room.Live(0.04);
        Pointer.Release(place);
        room.Live(0.02);
    }

    private void Click(string target, int times)
    {
        if (Targets.Find(target) is not { } place)
            return;
        for (var i = 0; i < times; i++)
            ClickAt(place);
    }

    private void Drag(string target)
    {
        if (Targets.Find(target) is not { } place)
            return;
        Pointer.Move(place);
        Pointer.Press(place);
        for (var i = 1; i <= 8; i++)
        {
            Pointer.Move(new(place.X - 25 * i, place.Y + 4 * i));
            room.Live(0.02);
        }
        Pointer.Release(new(place.X - 200, place.Y + 32));
        room.Live(0.02);
    }

    /// <summary>Opens one of the <see cref="Places"/> or the lounge of a feature, if the player is in the lobby.</summary>
    private void Open(string place)
    {
        if (!IsInLobby)
            return;
        switch (place)
        {
            case Rooms:
                VariantRoomPopup.OpenPopup(showImmediate: true).Done();
                Try(() => Bg.C.popups.activePopup is VariantRoomPopup { isDisplayed: true }, 5);
                break;
            case MedalStore:
                OpenLounge("achievements");
                OpenMedalStore();
                break;
            default:
                OpenLounge(place);
                break;
        }
    }

    /// <summary>Presses the store's tab in the achievements' lounge, which only some of their plans have.</summary>
    private void OpenMedalStore()
    {
        var achievements = Bg.C.achievements;
        if (achievements.popup?.Node.Descendant("storeRewardsButton")?.Get<Button>() is not { } tab)
            return;
        // At the first visit, an explanation covers the tab.
        if (!Try(() => achievements.isInteractable && Targets.IsOpen(tab), 3))
            Escape();
        room.Live(1);
        ClickAt(tab.Node.WorldCenter);
    }

    private void OpenLounge(string feature)
    {
        if (Bg.C.GetFeature(feature) is not { isPlanActive: true } controller)
            return;
        controller.OpenPopup();
        Try(() => controller.popup is { isDisplayed: true }, 5);
    }

    /// <summary>Plays a whole game at the table with the given id, if the player can go there.</summary>
    private void Play(string table)
    {
        if (!IsInLobby)
            return;
        Bg.C.tables.OnPlayClick(0, (int)Number(table), TableGameType.Cash, true, OpenTableRequestOrigin.Lobby);
        if (!Try(Bg.V.HasGame, 15))
            return;
        var end = Now + LongestGame;
        room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed() || Now >= end);
    }

    private void SendServerAway()
    {
        if (!_isServerAway)
            room.StopServer();
        _isServerAway = true;
    }

    private void BringServerBack()
    {
        if (_isServerAway)
            room.StartServer();
        _isServerAway = false;
    }

    /// <summary>Moves time on until the feature's plan has only 15 seconds left.</summary>
    private void GoToLastMoments(string feature)
    {
        if (Bg.C.GetFeature(feature).remainingSeconds - 15 is not (> 0 and var seconds))
            return;
        SendServerAway();
        foreach (var time in new[] { room.Time, room.First.Client.Stage.Time })
            ((ManualTime)time).Advance(TimeSpan.FromSeconds(seconds));
        Calm();
    }

    /// <summary>
    /// Pays for the purchase whose page was opened last, however long ago that was. The page of a server that has stopped can't be
    /// used any more.
    /// </summary>
    private void Pay()
    {
        if (_isServerAway || Page is not { Scheme: "http", IsLoopback: true } page || page.Port != room.Server.HttpPort)
            return;
        Economy.UnfinishedPurchaseTests.EndPayment(page);
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
