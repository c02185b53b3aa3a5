using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// All battle passes: the main one, and those of single features. Keys from games lead along a track of stages, each with a
/// reward for everybody and one for those who have bought the premium side. The lounge shows one pass at a time.
/// </summary>
public abstract partial class BaseBattlepassController : FeatureControllerBase
{
    /// <summary>The key that stores whether the player has seen the introduction to the battle pass.</summary>
    public const string SAVE_KEY_FTUE = "SHOW_BATTLEPASS_FTUE";

    protected const int Main = BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN;

    /// <summary>The seconds that the lounge waits before it unlocks a premium side that was bought outside it.</summary>
    private const float UnlockDelay = 1;

    private readonly OwedGoods _owed;

    protected BaseBattlepassController()
        : base("battlepass", Main)
    {
        _owed = new(this);
        onLoungeClosed.Add(GoBackToMain);
    }

    /// <summary>Raised with the type of a pass when the server has sent the player's progress in it.</summary>
    public Signal<int> onProgressChange { get; } = new();

    /// <summary>Raised each second with the type of a pass that runs, or whose rewards can still be collected.</summary>
    public Signal<int> onTimeChange { get; } = new();

    /// <summary>Raised with the type of a pass when the server has sent the player's keys in it after a game.</summary>
    public Signal<int> onItemBalanceChange { get; } = new();

    /// <summary>Raised after a game, when the server has sent the new state of a pass.</summary>
    public Signal<BattlepassEndGameModel> onBattlepassItemCommandRecieved { get; } = new();

    /// <summary>
    /// Raised when the server has told how many keys the running game has brought. The value is always the main pass's type.
    /// </summary>
    public Signal<int> onInGameAwardRecieved { get; } = new();

    /// <summary>Raised when the premium side was bought and unlocks before the player's eyes.</summary>
    public Signal onPurchaseSuccessfull { get; } = new();

    public Signal onPurchaseCancelled { get; } = new();

    public BattlepassModel model { get; } = new();

    /// <summary>The type of the pass whose lounge is open; -1 without one.</summary>
    public int loungePlanType => isLoungeOpen ? shownPlanType : -1;

    /// <summary>The plan of the pass whose lounge is open or opening, or else of the main one; null without a plan.</summary>
    public BattlepassPlanModel? plan => model.GetPlanByType(shownPlanType);

    /// <summary>
    /// The player's progress in the pass whose lounge is open or opening, or else in the main one; null while it isn't known.
    /// </summary>
    public BattlepassProgressModel? progress => model.GetProgressByType(shownPlanType);

    /// <summary>
    /// Whether a purchase has opened the lounge, and the premium side still looks locked, so that the player sees it unlock.
    /// </summary>
    public bool openedFromPurchase { get; protected set; }

    public override bool isPlanActive => plan != null;

    public override int remainingSeconds => plan?.activeRemainingSeconds ?? 0;

    /// <summary>How many rewards of the main pass wait to be claimed.</summary>
    public override int indicatorCount => model.GetPlanByType(Main)?.stagesCompletedAmount ?? 0;

    /// <summary>The type of the pass whose lounge is open or opening; otherwise the main one.</summary>
    protected int shownPlanType { get; set; } = Main;

    protected override AssetsPaths? assetPaths => plan?.assetPaths;

    protected override string infoView => progress?.isVaultActive == true ? "infoVault" : "info";

    protected override int FeatureMinLevel => Bg.M.lobby.battlepassMinLevel;

    protected override double openPopupCooldown => 10;

    public bool IsPlanInGraceTime(int planType) =>
        model.GetPlanByType(planType) is { planRemainingSeconds: <= 1, graceRemainingSeconds: > 0 };

    /// <summary>Whether the player has come to the vault of a pass, which keys fill once all stages are done.</summary>
    public bool IsVaultAccumulating(int planType) =>
        model.GetProgressByType(planType) is { isVaultActive: true, freemiumPassData: [.., var last] }
        && last.state is not (BattlepassStageData.STAGE_STATE_LOCKED or BattlepassStageData.STAGE_STATE_IN_PROGRESS);

    public static bool IsVaultThresholdReached(BattlepassProgressModel? progress) =>
        progress is { isPremiumActive: true, vaultThreshold: > 0 } && progress.vaultBalance >= progress.vaultThreshold;

    public bool IsAnyStageCollectable(int planType, out int count) =>
        (count = model.GetProgressByType(planType)?.collectableStages ?? 0) > 0;

    /// <summary>Marks a locked reward of the premium side as one that can be claimed.</summary>
    public void SetPremiumStageCompleted(int planType, int stageIndex)
    {
        if (model.GetProgressByType(planType) is not { } known)
            return;
        known.premiumPassData[stageIndex].state = BattlepassStageData.STAGE_STATE_COMPLETED;
        CountCollectable(planType);
    }

    /// <summary>
    /// Called when the player has bought the premium side of the shown pass: unlocks the premium rewards of all stages that the
    /// player has completed.
    /// </summary>
    protected void UnlockPremium()
    {
        if (progress is not { isPremiumActive: false } known)
            return;
        known.isPremiumActive = true;
        for (var stage = 0; stage < Math.Min(known.currentStage, known.premiumPassData.Count); stage++)
            SetPremiumStageCompleted(known.planType, stage);
    }

    /// <summary>Lets a claimed reward fly from its card to where it is counted.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    public Node? GetBattlepassStage(int stageId) => GetStages()?.GetStageLayout(stageId);

    public IBattlepassKeyProgressBarViewHandler? GetKeyProgressBarViewHandler() =>
        GetSubView<IBattlepassKeyProgressBarViewHandler>(includeInactive: false);

    public IBattlepassTooltip? GetBattlepassTooltip() => GetSubView<IBattlepassTooltip>(includeInactive: false);

    public void SetScroll(float normPos) => GetStages()?.SetScrollRect(normPos);

    /// <summary>How far the track is scrolled, from 0 to 1; -1 without a track.</summary>
    public float GetScroll() => GetStages()?.GetCurrentNormalizedPosition() ?? -1;

    /// <summary>Called once for each opening of the lounge, when the track has shown how far the player is.</summary>
    public void OnLevelUpFinish(int planType)
    {
        GetSubView<IBattlepassFTUEHandler>(includeInactive: false)?.InitFtue();
        if (openedFromPurchase)
            Timer.Delay(
                UnlockDelay,
                () =>
                {
                    openedFromPurchase = false;
                    onPurchaseSuccessfull.Raise();
                },
                () => !openedFromPurchase || loungePlanType != planType
            );
    }

    /// <summary>Called when the player has seen the premium side unlock: a full vault is paid now.</summary>
    public void OnPremiumShown(int planType)
    {
        if (planType == Main && IsVaultThresholdReached(model.GetProgressByType(Main)))
            SendGetEndPlanAwardCommand();
    }

    /// <summary>Called when the player has watched an advert: counts the keys that it brings.</summary>
    public virtual void OnAdRedeemed(QuillmarGoodsList goods)
    {
        baseFeature.UpdateGoods(goods);
        if (GetSubView<IBattlepassRVBanner>(includeInactive: false) is not { } banner)
            return;
        banner.PlayRewardAnimation();
        banner.TryDisableRVs();
        // The keys may have led to another stage.
        SendGetProgressCommand(shownPlanType);
    }

    protected override void ResetUserData()
    {
        model.ClearAllModels();
        shownPlanType = Main;
        base.ResetUserData();
    }

    protected override IBaseFeature CreateBaseFeature() => new BattlepassBaseFeature(this);

    /// <summary>Leads back to the main pass when the lounge of another one couldn't be opened.</summary>
    protected override void EndOpening()
    {
        base.EndOpening();
        if (popup == null)
            GoBackToMain();
    }

    protected override void SendGetPlanCommand() => SendGetPlanCommand(shownPlanType);

    public abstract void SendGetPlanCommand(int planType);

    public abstract void SendGetProgressCommand(int planType);

    public abstract IPromise SendGetEndPlanAwardCommand();

    /// <summary>Makes the main pass the shown one again when the lounge has closed or couldn't be opened.</summary>
    private void GoBackToMain()
    {
        openedFromPurchase = false;
        if (shownPlanType == Main)
            return;
        shownPlanType = Main;
        onPlanChanged.Raise();
    }

    private IBattlepassStagesViewHandler? GetStages() =>
        GetSubView<IBattlepassStagesViewHandler>(includeInactive: false);

    private void CountCollectable(int planType)
    {
        IsAnyStageCollectable(planType, out var count);
        if (model.GetPlanByType(planType) is { } known)
            known.stagesCompletedAmount = count;
    }
}
