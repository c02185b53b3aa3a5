namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The bingo: balls, won in games, mark numbers on several cards at once. A card with enough full lines is collected, and enough
/// cards win the plan's prize. The server decides everything; its answers are shown one after the other here, and the model
/// follows what was seen.
/// </summary>
public abstract partial class BaseBingoController : FeatureController<BingoPlanModel, BingoProgressModel>
{
    private const float LOAD_BOOSTER_BUY_TIMEOUT = 0.5f;

    private readonly OfferPause _offerPause = new(LOAD_BOOSTER_BUY_TIMEOUT);
    private bool _isWaitingToCollect;

    protected BaseBingoController()
        : base("bingo", ServiceTypeHelper.PLAN_TYPE_BINGO_ID)
    {
        boosterControllers =
        [
            new BlockBreakerBoosterController(this),
            new JokerBoosterController(this),
            new MagnetBoosterController(this),
        ];
    }

    public IBingoCommunications comms { get; set; } = null!;

    /// <summary>Raised when the player has collected all cards that the plan asks for, and the plan's prize waits.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    /// <summary>Raised when the lounge has opened, and its views know the controller.</summary>
    public Signal onLoungeLoadingFinish { get; } = new();

    /// <summary>Raised by <see cref="ExitFeature"/>, before the lounge closes.</summary>
    public Signal onClosePrompt { get; } = new();

    public Signal onMainFtueClose { get; } = new();

    public Signal onBoosterInventoryChanged { get; } = new();

    /// <summary>Raised when everything that a draw has changed was shown.</summary>
    public Signal onDrawBallFinished { get; } = new();

    public Signal onBingoItemCountChanged { get; } = new();

    /// <summary>Raised when the cards can be seen: the lounge has opened, or the cards were laid out anew.</summary>
    public Signal onNewTierReached { get; } = new();

    /// <summary>Raised when a bomb has gone off, with the numbers of its card and its tile.</summary>
    public Signal<(int TierIndex, int TileIndex)> onBombExplode { get; } = new();

    public Signal<bool> onWaitingToCollectChange { get; } = new();

    /// <summary>
    /// Whether a completed card waits to be collected in the open lounge. Meanwhile everything round the cards is faded, except
    /// for views that are marked with <see cref="IStaysWhileCollecting"/>.
    /// </summary>
    public bool isWaitingToCollect
    {
        get => _isWaitingToCollect;
        set
        {
            if (_isWaitingToCollect == value)
                return;
            _isWaitingToCollect = value;
            onWaitingToCollectChange.Raise(value);
            if (value)
                FadeOut([.. Staying()]);
            else
                FadeIn();
        }
    }

    public override string ambientSound => BingoLounge.SOUND_AMBIENT;

    // The places for which the message service has offers. Another program that runs the bingo has its own names for them.
    protected virtual string BANNER_FEATURE_BINGO_BOOSTER_FAN => "F1";

    protected virtual string BANNER_FEATURE_BINGO_BOOSTER_MAGNET => "F2";

    protected virtual string BANNER_FEATURE_BINGO_BOOSTER_JOKER => "F3";

    protected virtual string BANNER_FEATURE_BINGO_ITEMS => "F4";

    public override void OnErrorReceived(string code, string error)
    {
        Bg.ReportError($"{GetType().Name} server error code:{code},reason:{error}");
        ReleaseRefused();
        RetryBooster();
        onErrorMessage.Raise((code, error));
        AskAfterError(comms.SendGetPlanProgressCommand);
    }

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        RetryBooster();
    }

    /// <summary>Stores the player's progress, and breaks off what is still being shown of earlier answers.</summary>
    public override void OnPlanProgressMessageReceived(BingoProgressModel received)
    {
        var isInterrupted = isShowing;
        DisableBoosterSelection();
        EndShow();
        base.OnPlanProgressMessageReceived(received);
        ResumeLounge();
        if (isInterrupted && !isWaitingToCollect)
            FadeIn();
    }

    /// <summary>Called when the lounge has opened: turns to a completed card that waits to be collected, if there is one.</summary>
    public void OnLoungeFinish()
    {
        (_activeBooster, _isWaitingToCollect) = (null, false);
        ResumeLounge();
        onLoungeLoadingFinish.Raise();
    }

    /// <summary>
    /// Called for the Escape key: puts a chosen booster back, or else closes what lies on top, or the lounge.
    /// </summary>
    public override void OnBackClick()
    {
        if (_activeBooster != null && isInteractable)
            DisableBoosterSelection();
        else
            base.OnBackClick();
    }

    public override void ExitFeature()
    {
        onClosePrompt.Raise();
        base.ExitFeature();
    }

    /// <summary>Offers balls. Does nothing while the plan's prize waits, or within half a second of the last offer.</summary>
    public void OpenBingoItemPurchasePopup()
    {
        if (!TryOffer())
            return;
        baseFeature.PlaySound("bingo_item_insufficient_popup");
        ExecuteIMSActionByLocation(BANNER_FEATURE_BINGO_ITEMS);
    }

    /// <summary>
    /// Offers boosters of this kind. Does nothing while the plan's prize waits, or within half a second of the last offer.
    /// </summary>
    public void OpenBingoBoosterPurchasePopup(int boosterId)
    {
        if (TryOffer())
            TriggerInsufficientBingoBoosterIMSEvent(boosterId);
    }

    public void TriggerInsufficientBingoBoosterIMSEvent(int boosterId)
    {
        var location = boosterId switch
        {
            GoodBingoBooster.BOOSTER_BLOCK_BREAKER_ID => BANNER_FEATURE_BINGO_BOOSTER_FAN,
            GoodBingoBooster.BOOSTER_MAGNET_ID => BANNER_FEATURE_BINGO_BOOSTER_MAGNET,
            GoodBingoBooster.BOOSTER_JOKER_ID => BANNER_FEATURE_BINGO_BOOSTER_JOKER,
            _ => null,
        };
        if (location != null)
            ExecuteIMSActionByLocation(location);
    }

    public void TriggerInsufficientGems() => TriggerExchangeGemsEvent(BgIMSConsts.TRIGGER_INSUFFICIENT_GEMS_EXCHANGE);

    /// <summary>Opens the offer for a location, which is one of the values whose names begin with <c>BANNER_</c>.</summary>
    protected abstract void ExecuteIMSActionByLocation(string location);

    protected abstract void TriggerExchangeGemsEvent(int triggerId);

    protected override void SendGetPlanCommand() => comms.SendGetBingoPlanCommand();

    protected override void SendGetProgressCommand() => comms.SendGetPlanProgressCommand();

    internal override void OnLoungeLeft()
    {
        EndShow();
        (_activeBooster, _isWaitingToCollect) = (null, false);
        base.OnLoungeLeft();
    }

    /// <summary>Turns to a completed card that waits to be collected, if there is one.</summary>
    private void ResumeLounge()
    {
        isWaitingToCollect = hasCompletedTiers;
        if (isWaitingToCollect)
            baseFeature.StartRoutine(ShowNextTierCollection());
    }

    private bool TryOffer() => planState != BingoProgressModel.STATE_COMPLETE && _offerPause.TryBegin();
}
