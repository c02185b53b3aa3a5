using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// All battle passes: the main one, and those that players have inside single features. Keys from games lead along a track of
/// stages, each with a reward for everybody and one for those who have bought the pass. One lounge shows one of them at a time.
/// </summary>
public abstract partial class BaseBattlepassController : FeatureControllerBase
{
    /// <summary>The first steps were seen.</summary>
    public const string SAVE_KEY_FTUE = "SHOW_BATTLEPASS_FTUE";

    protected const int Main = BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN;

    /// <summary>Seconds in which the unlocked side is looked at before it can be claimed.</summary>
    private const float UnlockDelay = 1;

    private readonly OwedGoods _owed;

    protected BaseBattlepassController()
        : base("battlepass", Main)
    {
        _owed = new(this);
        onLoungeClosed.Add(GoBackToMain);
    }

    /// <summary>A progress was stored.</summary>
    public Signal<int> onProgressChange { get; } = new();

    /// <summary>A second of a pass has gone by.</summary>
    public Signal<int> onTimeChange { get; } = new();

    /// <summary>A game has brought keys.</summary>
    public Signal<int> onItemBalanceChange { get; } = new();

    /// <summary>How a pass stands after a game.</summary>
    public Signal<BattlepassEndGameModel> onBattlepassItemCommandRecieved { get; } = new();

    /// <summary>Something in the running game has brought keys.</summary>
    public Signal<int> onInGameAwardRecieved { get; } = new();

    /// <summary>The premium side is open.</summary>
    public Signal onPurchaseSuccessfull { get; } = new();

    public Signal onPurchaseCancelled { get; } = new();

    public BattlepassModel model { get; } = new();

    /// <summary>The type of the pass whose lounge is open; -1 without one.</summary>
    public int loungePlanType => isLoungeOpen ? shownPlanType : -1;

    /// <summary>Of the pass that is shown.</summary>
    public BattlepassPlanModel? plan => model.GetPlanByType(shownPlanType);

    /// <summary>Of the pass that is shown.</summary>
    public BattlepassProgressModel? progress => model.GetProgressByType(shownPlanType);

    /// <summary>The lounge has opened after a purchase, and shows the premium side locked until it has unlocked it.</summary>
    public bool openedFromPurchase { get; protected set; }

    public override bool isPlanActive => plan != null;

    public override int remainingSeconds => plan?.activeRemainingSeconds ?? 0;

    /// <summary>Rewards that wait in the main pass.</summary>
    public override int indicatorCount => model.GetPlanByType(Main)?.stagesCompletedAmount ?? 0;

    /// <summary>That of the lounge, which is being opened or open; the main one else.</summary>
    protected int shownPlanType { get; set; } = Main;

    protected override AssetsPaths? assetPaths => plan?.assetPaths;

    protected override int FeatureMinLevel => Bg.M.lobby.battlepassMinLevel;

    protected override double openPopupCooldown => 10;

    public bool IsPlanInGraceTime(int planType) =>
        model.GetPlanByType(planType) is { planRemainingSeconds: <= 1, graceRemainingSeconds: > 0 };

    /// <summary>Keys go into the vault once the last stage is reached.</summary>
    public bool IsVaultAccumulating(int planType) =>
        model.GetProgressByType(planType) is { isVaultActive: true, freemiumPassData: [.., var last] }
        && last.state is not (BattlepassStageData.STAGE_STATE_LOCKED or BattlepassStageData.STAGE_STATE_IN_PROGRESS);

    public static bool IsVaultThresholdReached(BattlepassProgressModel? progress) =>
        progress is { isPremiumActive: true, vaultThreshold: > 0 } && progress.vaultBalance >= progress.vaultThreshold;

    public bool IsAnyStageCollectable(int planType, out int count) =>
        (count = model.GetProgressByType(planType)?.collectableStages ?? 0) > 0;

    /// <summary>A reward that was locked can be claimed.</summary>
    public void SetPremiumStageCompleted(int planType, int stageIndex)
    {
        if (model.GetProgressByType(planType) is not { } known)
            return;
        known.premiumPassData[stageIndex].state = BattlepassStageData.STAGE_STATE_COMPLETED;
        CountCollectable(planType);
    }

    /// <summary>The shown pass was bought: what the player has reached already is his.</summary>
    protected void UnlockPremium()
    {
        if (progress is not { isPremiumActive: false } known)
            return;
        known.isPremiumActive = true;
        for (var stage = 0; stage < Math.Min(known.currentStage, known.premiumPassData.Count); stage++)
            SetPremiumStageCompleted(known.planType, stage);
    }

    /// <summary>Lets the goods of a claimed reward fly from where it stood.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods) => _owed.Deliver(container, goods);

    public Node? GetBattlepassStage(int stageId) => GetStages()?.GetStageLayout(stageId);

    public IBattlepassKeyProgressBarViewHandler? GetKeyProgressBarViewHandler() =>
        GetSubView<IBattlepassKeyProgressBarViewHandler>(includeInactive: false);

    public IBattlepassTooltip? GetBattlepassTooltip() => GetSubView<IBattlepassTooltip>(includeInactive: false);

    public void SetScroll(float normPos) => GetStages()?.SetScrollRect(normPos);

    /// <summary>From 0 to 1; -1 without a track.</summary>
    public float GetScroll() => GetStages()?.GetCurrentNormalizedPosition() ?? -1;

    /// <summary>The track has come to rest where the player is.</summary>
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

    /// <summary>The premium side has unlocked before the player's eyes. Now a full vault is his, too.</summary>
    public void OnPremiumShown(int planType)
    {
        if (planType == Main && IsVaultThresholdReached(model.GetProgressByType(Main)))
            SendGetEndPlanAwardCommand();
    }

    /// <summary>Keys from an advert.</summary>
    public virtual void OnAdRedeemed(QuillmarGoodsList goods)
    {
        baseFeature.UpdateGoods(goods);
        if (GetSubView<IBattlepassRVBanner>(includeInactive: false) is not { } banner)
            return;
        banner.PlayRewardAnimation();
        banner.TryDisableRVs();
        // They may have led to another stage.
        SendGetProgressCommand(shownPlanType);
    }

    protected override void ResetUserData()
    {
        model.ClearAllModels();
        shownPlanType = Main;
        base.ResetUserData();
    }

    protected override IBaseFeature CreateBaseFeature() => new BattlepassBaseFeature(this);

    /// <summary>It may have come to nothing.</summary>
    protected override void EndOpening()
    {
        base.EndOpening();
        if (popup == null)
            GoBackToMain();
    }

    protected override void SendGetPlanCommand() => SendGetPlanCommand(shownPlanType);

    protected override bool IsPutOff(object? told) =>
        told is BattlepassPlanModel { planType: var type } && type == loungePlanType && IsTooEarly();

    public abstract void SendGetPlanCommand(int planType);

    public abstract void SendGetProgressCommand(int planType);

    public abstract void SendGetEndPlanAwardCommand();

    /// <summary>What shows the main pass may have looked at the other one meanwhile.</summary>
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
