namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The bingo: balls, won in games, mark numbers on several cards at once. A card with enough full lines is collected, and enough
/// cards win the plan's prize. The server decides everything; here its answers are shown one after the other, and the model
/// follows what was seen.
/// </summary>
public abstract partial class BaseBingoController : FeatureController<BingoPlanModel, BingoProgressModel>
{
    private const float LOAD_BOOSTER_BUY_TIMEOUT = 0.5f;

    private bool _purchaseBoosterIsInTimeout;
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

    /// <summary>The card that the plan still asked for was collected.</summary>
    public Signal onPlanCompleted { get; } = new();

    public Signal onGemBalanceChange { get; } = new();

    /// <summary>The lounge has opened, and its views know the controller.</summary>
    public Signal onLoungeLoadingFinish { get; } = new();

    /// <summary>The lounge is about to close.</summary>
    public Signal onClosePrompt { get; } = new();

    public Signal onMainFtueClose { get; } = new();

    public Signal onBoosterInventoryChanged { get; } = new();

    /// <summary>All of a draw was seen.</summary>
    public Signal onDrawBallFinished { get; } = new();

    public Signal onBingoItemCountChanged { get; } = new();

    /// <summary>Other cards were laid out, and can be seen.</summary>
    public Signal onNewTierReached { get; } = new();

    /// <summary>The card and the tile of a bomb that has gone off.</summary>
    public Signal<(int TierIndex, int TileIndex)> onBombExplode { get; } = new();

    public Signal<bool> onWaitingToCollectChange { get; } = new();

    /// <summary>
    /// A full card waits. Everything fades but the cards and what <see cref="IStaysWhileCollecting"/>, until it is collected.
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

    // Only the messages of the server for others than it know of these places.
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
    }

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        RetryBooster();
    }

    /// <summary>Whatever was shown ends: the answer says how everything stands.</summary>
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

    /// <summary>The lounge has opened.</summary>
    public void OnLoungeFinish()
    {
        (_activeBooster, _isWaitingToCollect) = (null, false);
        ResumeLounge();
        onLoungeLoadingFinish.Raise();
    }

    /// <summary>A booster that was chosen is put back first.</summary>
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

    /// <summary>A draw costs more balls than there are.</summary>
    public void OpenBingoItemPurchasePopup()
    {
        if (!CanOffer())
            return;
        baseFeature.PlaySound("bingo_item_insufficient_popup");
        ExecuteIMSActionByLocation(BANNER_FEATURE_BINGO_ITEMS);
        EndOffering();
    }

    /// <summary>A booster was chosen of which there is none.</summary>
    public void OpenBingoBoosterPurchasePopup(int boosterId)
    {
        if (!CanOffer())
            return;
        TriggerInsufficientBingoBoosterIMSEvent(boosterId);
        EndOffering();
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

    /// <summary>What is offered at a place of the lounge.</summary>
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

    /// <summary>The cards are there: one that waits is shown, and everything else steps back.</summary>
    private void ResumeLounge()
    {
        isWaitingToCollect = hasCompletedTiers;
        if (isWaitingToCollect)
            baseFeature.StartRoutine(ShowNextTierCollection());
    }

    private bool CanOffer() => !_purchaseBoosterIsInTimeout && planState != BingoProgressModel.STATE_COMPLETE;

    private void EndOffering()
    {
        _purchaseBoosterIsInTimeout = true;
        Timer.Delay(LOAD_BOOSTER_BUY_TIMEOUT, () => _purchaseBoosterIsInTimeout = false);
    }
}
