namespace Kestrune.Embedding;

/// <summary>
/// The bingo inside another program, its host: requests go over HTTP, and the host shows the lounge, delivers goods and handles
/// messages to the player.
/// </summary>
public sealed class QuillmarBingoController : BaseBingoController
{
    private const string ALREADY_INITIALIZED_ERROR =
        "The Quillmar Bingo controller has already been initialized, and cannot be initialized again.";

    /// <summary>The sorting order of the popup that explains the bingo over its open lounge.</summary>
    private const int InfoOrder = 30_000;

    private readonly HostAdapters _host;
    private readonly HostedLounge<BingoContentContainer> _lounge;
    private readonly HostedMessages _messages;

    /// <param name="host">The program in which the bingo runs.</param>
    /// <param name="imsHost">The address of the message service.</param>
    /// <param name="restClientHost">The address of the bingo's commands.</param>
    public QuillmarBingoController(HostAdapters host, string imsHost, string restClientHost)
    {
        (_host, _messages) = (host, new(host.ims, imsHost));
        loungeHost = _lounge = new(host, this, needsShared: true);
        QuillmarRestClient.LoginToken = (GameAdapter.Instance ?? host.general).GetLoginToken();
        comms = new BingoRestComms(restClientHost, this);
    }

    protected override string BANNER_FEATURE_BINGO_BOOSTER_FAN => "B1";

    protected override string BANNER_FEATURE_BINGO_BOOSTER_MAGNET => "B2";

    protected override string BANNER_FEATURE_BINGO_BOOSTER_JOKER => "B3";

    protected override string BANNER_FEATURE_BINGO_ITEMS => "B4";

    /// <summary>Starts the bingo; a host calls this once.</summary>
    /// <inheritdoc cref="QuillmarBingoController(HostAdapters, string, string)"/>
    public static void Initialize(
        IGeneralGameAdapter generalGameAdapter,
        ICommsGameAdapter commsGameAdapter,
        IGoodsGameAdapter goodsGameAdapter,
        ISoundsGameAdapter soundsGameAdapter,
        IIMSGameAdapter imsGameAdapter,
        IPopupGameAdapter popupGameAdapter,
        IContentContainerGameAdapter contentContainerGameAdapter,
        IAdsGameAdapter adsGameAdapter,
        string imsHost,
        string restClientHost
    ) =>
        HostAdapters.Initialize<BaseBingoController>(
            () =>
                new QuillmarBingoController(
                    new(
                        generalGameAdapter,
                        commsGameAdapter,
                        goodsGameAdapter,
                        soundsGameAdapter,
                        imsGameAdapter,
                        popupGameAdapter,
                        contentContainerGameAdapter,
                        adsGameAdapter
                    ),
                    imsHost,
                    restClientHost
                ),
            ALREADY_INITIALIZED_ERROR
        );

    public void OpenPopup(QuillmarPopupAddMode addMode) => _lounge.Open(addMode);

    /// <summary>Called by the host when it has given the player goods, which may include boosters for the bingo.</summary>
    public void TryUpdateBoosterFromGoods(QuillmarGoodsList goods)
    {
        if (progress == null)
            return;
        foreach (var booster in goods.GetGoodsOfType<GoodBingoBooster>())
            if (booster.ResolveBooster() is { Length: > 0 } key)
                AddBoosterItemInventory(key, (int)booster.Quantity);
    }

    /// <summary>Loads the message for the player that belongs to an event, and lets the host show it.</summary>
    public void SendDynamicIMSTrigger(string eventID, int missingGems, bool deleteAfterTriggering) =>
        _messages
            .Request(eventID, missingGems)
            .Then(() => _host.ims.TriggerIMSEvent(eventID, deleteAfterTriggering))
            .DoneQuietly();

    /// <summary>Explains the bingo: on top of its open lounge, or else at a chosen place among the host's popups.</summary>
    public void OpenInfoPopup(QuillmarPopupAddMode addMode)
    {
        if (isLoungeOpen)
            _lounge.OpenInfoOnTop(InfoOrder);
        else
            _lounge.OpenInfo(addMode);
    }

    protected override void OpenInfo(bool showImmediate) =>
        OpenInfoPopup(QuillmarPopupAddMode.ShowImmediatelyOverCurrent);

    protected override void ExecuteIMSActionByLocation(string location)
    {
        Report(QuillmarBingoEvents.BingoInsufficent);
        _host.ims.ExecuteActionByLocation(location);
    }

    protected override void TriggerExchangeGemsEvent(int triggerId) =>
        _host.ims.TriggerIMSEvent($"{triggerId}", deleteAfterTriggering: false);

    protected override void Present(BgFeaturePopupBase lounge, bool show, bool fifo)
    {
        Report(QuillmarBingoEvents.EnterBingo);
        base.Present(lounge, show, fifo);
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        Report(QuillmarBingoEvents.ExitBingo);
    }

    private void Report(QuillmarEvent what) =>
        baseFeature.ReportEvent(what.Name, new Dictionary<string, object?>(), what.Id);
}

/// <summary>What the player does in the bingo, as it is reported to the host.</summary>
public static class QuillmarBingoEvents
{
    public static QuillmarEvent EnterBingo { get; } = new("BingoLoungeOpen", 1111111);

    public static QuillmarEvent ExitBingo { get; } = new("ExitBingo", 2222222);

    public static QuillmarEvent BingoInsufficent { get; } = new("BingoInsufficent", 3333333);
}
