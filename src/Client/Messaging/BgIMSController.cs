using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Asks the message service what to show to the player on which occasion, and shows it then. The service is the part of
/// the server that decides on offers, banners and popups.
/// </summary>
public partial class BgIMSController
{
    private readonly CallbackMap<int, int> _eventTriggeredDispatcher = new();
    private readonly CallbackMap<EventDataRequestId, Result> _eventDataReceviedDispatcher = new();
    private IMSImagePathesController _imagePaths = new();

    public BgIMSHandler imsHandler { get; } =
        new Node(nameof(BgIMSHandler), Bg.initParams.controllersRoot).Add<BgIMSHandler>();

    public BgIMSFactory imsFactory { get; } = new();

    /// <summary>The event that was requested or triggered last. Messages that open belong to it.</summary>
    public IMSEvent? CurrentEvent { get; set; }

    /// <summary>Calls back once, after the next event of this trigger has been handled.</summary>
    public void OnEventTriggered(int triggerId, Action<int> callback) =>
        _eventTriggeredDispatcher.AddCallback(triggerId, callback);

    /// <summary>Calls back once, when the next events for this occasion have arrived or can't be had.</summary>
    public void OnDataReceived(EventDataRequestId eventId, Action<Result> callback) =>
        _eventDataReceviedDispatcher.AddCallback(eventId, callback);

    /// <returns>Whether there is something to show, such as a popup.</returns>
    public bool TriggerEvent(int triggerId, bool deleteAfterTriggering = false, List<int>? excludeDecisionIds = null)
    {
        if (imsHandler.GetEventById(triggerId) is not { } imsEvent)
            return false;
        var hasActed = imsHandler.TriggerEvent(imsEvent, excludeDecisionIds);
        _eventTriggeredDispatcher.Invoke(triggerId, triggerId);
        if (deleteAfterTriggering)
            imsHandler.ClearEvent(imsEvent.Id);
        return hasActed;
    }

    public bool TriggerLogin(List<int>? excludeDecisionIds = null) =>
        TriggerEvent(BgIMSConsts.TRIGGER_LOGIN, false, excludeDecisionIds);

    /// <summary>Asks for the events of an occasion. They can be triggered when the promise resolves.</summary>
    public IPromise RequestEventData(EventDataRequestId eventId, JsonObject? list = null)
    {
        CurrentEvent = new IMSEvent($"{(int)eventId}", []);
        var request = GetImsRequestData((int)eventId);
        foreach (var (key, value) in list ?? [])
            request[key] = value?.DeepClone();
        if (eventId == EventDataRequestId.IMS_END_GAME_EVENT_ID)
            Bg.M.player.isLeveledUp = false;
        var gone = new HashSet<string>();
        _goneMeanwhile.Add(gone);
        return SendPostRequestAsync("ims", request)
            .Finally(() => _goneMeanwhile.Remove(gone))
            .Then(reply =>
            {
                ParseImsResponse(reply, gone);
                _eventDataReceviedDispatcher.Invoke(eventId, Result.Success());
                if (eventId == EventDataRequestId.IMS_LOGIN_EVENT_ID)
                    ReportLoginImsData();
            })
            .Catch(error =>
            {
                Bg.ReportError($" Ims RequestEventData Error:{eventId} {error.Message}");
                _eventDataReceviedDispatcher.Invoke(eventId, error);
                return Promise.Rejected(error);
            });
    }

    /// <summary>
    /// Asks for the events of an occasion, and triggers them. At a table, this also opens the sale that the header shows.
    /// </summary>
    public IPromise HandleRealEventRequestAndTrigger(EventDataRequestId requestId, int eventTrigger) =>
        RequestEventData(requestId)
            .Then(() =>
            {
                TriggerEvent(eventTrigger, true);
                ExecuteSaleBannerAction();
            });

    public IPromise HandleEndGameEvent() =>
        HandleRealEventRequestAndTrigger(EventDataRequestId.IMS_END_GAME_EVENT_ID, BgIMSConsts.TRIGGER_END_GAME);

    /// <summary>
    /// Shows an offer of coins to a player who can't pay a stake. Without one, a popup tells how many coins are missing. While
    /// one of them is open, nothing happens.
    /// </summary>
    public void HandleInsufficiantBalanceEvent(long buyInAmount, bool fifo)
    {
        if (!OutOfPopup.IsOpenFor(GoodCoins.CODE) && !TryOfferCoins())
            Bg.C.store.OpenInsufficiantFundsPopup(buyInAmount, fifo);
    }

    /// <summary>The message that sells coins to a player who can't pay a stake; null when there is none.</summary>
    public IMSInteractionZone? coinOffer =>
        imsHandler
            .GetIZones(
                (imsHandler.GetEventById(BgIMSConsts.TRIGGER_INSUFFICIANT_BALANCE)?.Decisions ?? []).SelectMany(
                    decision => decision.InteractionZoneIds
                )
            )
            .FirstOrDefault();

    /// <returns>Whether there was an offer to show.</returns>
    public bool TryOfferCoins() => TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_BALANCE) || ExecuteSaleBannerAction();

    /// <summary>Opens the sale that the header shows, while the player is at a table.</summary>
    /// <returns>Whether there was a sale.</returns>
    public bool ExecuteSaleBannerAction()
    {
        if (
            !Bg.V.HasGame()
            || GetIZoneByLocation(BgIMSConsts.BANNER_HEADER_RIGHT_BUTTON, getLast: true) is not { } sale
            || sale.ViewLimit == null
            || IMSController.IsIZoneExpired(sale)
            || sale.ActionsList[0].Id is not (BgIMSConsts.ACTION_OPEN_POPUP or BgIMSConsts.ACTION_OPEN_CASHIER)
        )
            return false;
        imsHandler.ExecuteAction(sale, 0);
        return true;
    }

    /// <summary>
    /// Forgets the service's list of pictures, which may have changed, so that it is fetched again when it is needed.
    /// </summary>
    public void InitIMSImagePathes() => _imagePaths = new();

    /// <inheritdoc cref="IMSImagePathesController.LoadBannerVisual"/>
    public IPromise<BannerLoadResult?> LoadBannerVisual(string name) => _imagePaths.LoadBannerVisual(name);

    public bool IsBuyAction(int actionId) => imsHandler.IsBuyAction(actionId);

    public IMSInteractionZone? GetIZoneByLocation(string location, bool getLast = false) =>
        getLast
            ? imsHandler.InteractionZones.LastOrDefault(zone => zone.Location == location)
            : imsHandler.InteractionZones.FirstOrDefault(zone => zone.Location == location);

    /// <summary>Reports how many popups and offers the login event has brought.</summary>
    private void ReportLoginImsData()
    {
        var popups = (imsHandler.GetEventById(BgIMSConsts.TRIGGER_LOGIN)?.Decisions ?? [])
            .Where(decision => decision.Id == BgIMSConsts.DECISION_SHOW_POPUPS)
            .SelectMany(decision => decision.InteractionZoneIds)
            .ToList();
        var offers = imsHandler
            .GetIZones(popups)
            .Count(zone =>
                zone.ActionsList[0].Id is var id && (id == BgIMSConsts.ACTION_CLAIM_BONUS || IsBuyAction(id))
            );
        Bg.ReportEvent(
            BgTrackedEvent.LoginImsDataReceived,
            "",
            new Dictionary<string, object?> { ["Popups Count"] = popups.Count, ["POs Count"] = offers }
        );
    }
}
