namespace Kestrune.Client.Tracking;

/// <summary>Decides whether an event may be reported to a channel.</summary>
public abstract class ReportFilter
{
    public abstract bool Predicate(BgTrackedEvent eventId, ReportChannel channel);
}

/// <summary>A filter for a group of events, which may change while the program runs.</summary>
public abstract class EventGroupFilter(Func<IEnumerable<BgTrackedEvent>> selector) : ReportFilter
{
    protected bool Contains(BgTrackedEvent eventId) => selector().Contains(eventId);
}

/// <summary>Lets only the events of a group pass.</summary>
public sealed class OnlyTheseEvents(Func<IEnumerable<BgTrackedEvent>> selector) : EventGroupFilter(selector)
{
    public override bool Predicate(BgTrackedEvent eventId, ReportChannel channel) => Contains(eventId);
}

/// <summary>Lets all events pass but those of a group.</summary>
public sealed class ExcludeTheseEvents(Func<IEnumerable<BgTrackedEvent>> selector) : EventGroupFilter(selector)
{
    public override bool Predicate(BgTrackedEvent eventId, ReportChannel channel) => !Contains(eventId);
}

/// <summary>
/// Lets only new players' events pass, until they have finished their first game. The steps of reporting a purchase always pass.
/// </summary>
public sealed class FtueSessionOnly : ReportFilter
{
    private static readonly OnlyTheseEvents _alwaysSend = new(() =>
        [
            BgTrackedEvent.AppsFlyerPurchaseEventAboutToSend,
            BgTrackedEvent.AppsFlyerPurchaseEventSent,
            BgTrackedEvent.AppsFlyerDepositTimesEventTryToSend,
            BgTrackedEvent.AppsFlyerTotalDepositEventTryToSend,
        ]
    );

    public override bool Predicate(BgTrackedEvent eventId, ReportChannel channel) =>
        _alwaysSend.Predicate(eventId, channel) || Bg.M.player.IsActiveFtueSession();
}

/// <summary>
/// Lets reports of a game's beginning, of move hints and of rematches pass only until a new player has finished the first game.
/// </summary>
public sealed class MixPanelFtueEvent : ReportFilter
{
    private static readonly BgTrackedEvent[] ftueEvents =
    [
        BgTrackedEvent.LoadGameAssetsStart,
        BgTrackedEvent.LoadGameQuest,
        BgTrackedEvent.LoadGameAudio,
        BgTrackedEvent.LoadGameDice,
        BgTrackedEvent.LoadGameView,
        BgTrackedEvent.LoadGameBoard,
        BgTrackedEvent.LoadGameAssetsEnd,
        BgTrackedEvent.LoadGameAssetsError,
        BgTrackedEvent.LoadGameAssetsFailure,
        BgTrackedEvent.LoadGameAssetsRetry,
        BgTrackedEvent.ShowGetReadyToRoll,
        BgTrackedEvent.HideGetReadyToRoll,
        BgTrackedEvent.ShowFindOpponentPopup,
        BgTrackedEvent.HideFindOpponentPopup,
        BgTrackedEvent.ShowGame,
        BgTrackedEvent.FtueMoveHintShow,
        BgTrackedEvent.Rematch,
    ];

    private readonly FtueSessionOnly _ftueSessionFilter = new();

    public override bool Predicate(BgTrackedEvent eventId, ReportChannel channel) =>
        !ftueEvents.Contains(eventId) || _ftueSessionFilter.Predicate(eventId, channel);
}
