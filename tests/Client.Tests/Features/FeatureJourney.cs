using System.Runtime.CompilerServices;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Room = Kestrune.Client.Tests.Game.Room;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>
/// Base of a feature's journey: a whole client stands in the lobby of a server of its own. Every error on the way fails the
/// test.
/// </summary>
public abstract class FeatureJourney : IDisposable
{
    private readonly Room _room;
    private readonly (long Coins, long Gems) _begin;

    /// <param name="experience">The experience with which the player begins; 500 is level 9.</param>
    /// <param name="luck">The seed for everything that the features draw by chance.</param>
    private protected FeatureJourney(double experience = 500, int luck = 5)
    {
        _room = new Room(Pace.Instant, experience: experience, luck: luck);
        _begin = Balances;
    }

    private protected Room Room => _room;

    private static (long Coins, long Gems) Balances => (Bg.M.player.balance, Bg.M.player.gemBalance);

    public void Dispose()
    {
        var problems = _room.First.Client.Problems;
        _room.Dispose();
        GC.SuppressFinalize(this);
        if (problems.Count > 0)
            Assert.Fail(string.Join('\n', problems));
    }

    /// <summary>Lets time pass until the condition holds.</summary>
    protected void Await(
        Func<bool> condition,
        double most = 120,
        [CallerArgumentExpression(nameof(condition))] string what = ""
    ) => _room.Await(_ => condition(), most, what);

    protected void Live(double seconds) => _room.Live(seconds);

    /// <summary>
    /// Returns a function that says whether the connection has broken since this call, even if it was back within the same frame.
    /// </summary>
    protected static Func<bool> WatchConnection()
    {
        var isBroken = false;
        Bg.C.comms.onDisconnected += () => isBroken = true;
        return () => isBroken;
    }

    /// <summary>Closes the popup that is open over the lobby, and returns whether none is left.</summary>
    protected static bool IsLobbyClear()
    {
        if (Bg.V.lobby is { isDisplayed: true } && Bg.C.popups.activePopup is { isDisplayed: true } greeting)
            greeting.OnCloseClick();
        return Bg.V.lobby is { isDisplayed: true } && Bg.C.popups.activePopup == null;
    }

    /// <summary>Moves time on until a plan ends within the given seconds. The player is in the lobby then.</summary>
    /// <param name="work">Changes what the server has stored, while the player is away.</param>
    private protected void GoToEnd(FeatureControllerBase feature, int left, Action<Transaction>? work = null)
    {
        Skip(feature.remainingSeconds - left, work);
        Await(() => Bg.C.comms.isConnected && feature.isPlanActive && feature.remainingSeconds <= left);
        Live(2);
        Await(IsLobbyClear);
    }

    /// <summary>Moves time on by the given seconds, during which the player loses the connection.</summary>
    /// <param name="work">Changes what the server has stored, while the player is away.</param>
    private protected void Skip(long seconds, Action<Transaction>? work = null) =>
        Room.Keep(transaction =>
        {
            work?.Invoke(transaction);
            foreach (var clock in new[] { (ManualTime)Room.Time, Room.First.Client.Stage.Time })
                clock.Advance(TimeSpan.FromSeconds(seconds));
            return true;
        });

    /// <summary>Plays games at the first table until the condition holds, for what not every game brings, such as a hit.</summary>
    protected void PlayUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        _room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        _room.Play(
            _ =>
            {
                if (condition())
                    return true;
                if (Bg.C.game.GetSummary() is { } result)
                    Seat.Press(result.Node, "newGameBtn");
                return false;
            },
            what: what
        );
    }

    /// <summary>Plays a short game at the first table, until the player sees its result.</summary>
    protected void PlayGame()
    {
        _room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        _room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed() && Bg.M.game.lastSeenResult == Bg.M.game.gameId);
    }

    /// <summary>Repeats an action until it has an effect, since a click soon after a lost connection may do nothing.</summary>
    /// <param name="act">Returns whether the action was possible.</param>
    /// <param name="until">Whether the action has had its effect.</param>
    protected void Insist(Func<bool> act, Func<bool> until, [CallerArgumentExpression(nameof(until))] string what = "")
    {
        var again = 0.0;
        Await(
            () =>
            {
                var now = Scene.Current.Clock.RealTime;
                if (now >= again && !until() && act())
                    again = now + 20;
                return until();
            },
            what: what
        );
    }

    /// <summary>Presses a feature's button in the lobby, and waits for what it opens.</summary>
    protected Node OpenLounge(string feature)
    {
        var controller = Bg.C.GetFeature(feature);
        Insist(
            () => controller.popup == null && PressEvent(feature),
            () => controller.popup is { isDisplayed: true, isLeaving: false }
        );
        return controller.popup!.Node;
    }

    /// <summary>
    /// Presses the feature's button in the lobby or, if it isn't there, in the tray with all events. False while the tray
    /// still has to open.
    /// </summary>
    private static bool PressEvent(string feature)
    {
        var walls = Bg.V.lobby!.sideGamesContainer;
        if (Bg.C.popups.activePopup is EventTrayPopup tray)
            return Seat.Press(tray.Node.Descendant(feature)!, "btn");
        if (walls.Descendant(feature)!.Parent!.Name != "others")
            return Seat.Press(walls.Descendant(feature)!, "btn");
        if (Bg.C.popups.activePopup == null)
            Seat.Press(walls.Descendant("allEvents")!, "btn");
        return false;
    }

    /// <summary>Checks that the player's coins or gems have changed, and that client and server agree on them.</summary>
    protected void AssertPaid()
    {
        Live(6);
        var shown = Balances;
        Assert.NotEqual(_begin, shown);
        Assert.Equal(Own(goods => (goods.Count(Good.Coins), goods.Count(Good.Gems))), shown);
    }

    /// <summary>Presses the view's button with the given name, and waits up to a second until that is possible.</summary>
    protected void Press(Node view, string name) => Await(() => Seat.Press(view, name), most: 1, what: name);

    /// <summary>Waits until a button can be pressed, and presses it.</summary>
    protected void AwaitPress(Node view, string name) => Await(() => Seat.Press(view, name), what: name);

    /// <summary>The buttons that can be clicked now: a great moment covers all but its own.</summary>
    protected static Button[] Uncovered(Node lounge) =>
        [.. (lounge.Find<GreatMoment>()?.Node ?? lounge).FindAll<Button>().Where(button => button.IsUsable)];

    /// <summary>Gives the player goods on the server. The connection is lost meanwhile, and comes back.</summary>
    protected void Give(params Good[] goods) =>
        Own(all =>
        {
            all.Give(goods);
            return true;
        });

    /// <summary>Changes or reads what the player owns on the server. The connection is lost meanwhile, and comes back.</summary>
    protected T Own<T>(Func<Belongings, T> work)
    {
        var player = Bg.M.player.user_id;
        return _room.Keep(transaction => work(new Belongings(transaction, player)));
    }
}
