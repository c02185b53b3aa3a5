namespace Kestrune.Client.Features.Milestone;

/// <summary>
/// The milestone road, on which games lead the player further. This class keeps the plan and the player's progress, and watches
/// the plan's end.
/// </summary>
public abstract partial class BaseMilestoneController : FeatureControllerBase
{
    /// <summary>The plan's last seconds, in which an error from the server means that the plan has ended.</summary>
    private const int PLAN_ENDED_GRACE_SECONDS = 5;

    protected BaseMilestoneController()
        : base("milestone")
    {
        comms = new MilestoneSocketComms(this);
        _owed = new(this);
    }

    public IMilestoneCommunications comms { get; set; }

    public MilestonePlanModel? activePlan { get; private set; }

    /// <summary>
    /// Raised when the server has told the player's progress, another tier begins, or the progress was forgotten.
    /// </summary>
    public Signal onPlanProgressChanged { get; } = new();

    /// <summary>
    /// Raised with the number of steps that the road shows. It is raised again and again while the player's token walks.
    /// </summary>
    public Signal<long> onStepsShown { get; } = new();

    /// <summary>
    /// Raised when the server has told what the wheel of a game brings, and how many steps the player has with it.
    /// </summary>
    public Signal onMainCurrencyBalanceChanged { get; } = new();

    public override bool isPlanActive => activePlan?.isActive == true;

    protected override AssetsPaths? assetPaths => activePlan?.currentTierAssetPaths;

    public void OnPlanMessageReceived(MilestonePlanModel plan)
    {
        var isOtherTier = activePlan?.currentTier != plan.currentTier;
        if (activePlan?.planId == plan.planId)
            plan.progress ??= isLoungeOpen ? progress : null;
        else if (activePlan != null)
            (progressSnapshot, tableConfigs) = (null, null);
        activePlan = plan;
        OnPlan(plan.endDate);
        // The player may have reached this tier on another computer.
        if (isOtherTier && isLoungeOpen)
            baseFeature.StartRoutine(ReloadCurrentTierSkin());
    }

    public virtual void OnPlanProgressMessageReceived(MilestoneProgressModel received)
    {
        if (isTimeUp)
        {
            Free();
            // The prize of the tier or of the road may wait now, after that of the last stage.
            onPlanProgressChanged.Raise();
            return;
        }
        if (activePlan is { } plan)
        {
            plan.progress = received;
            plan.planState = received.planState;
            plan.hasCompletedStage = received.hasCompletedStage;
        }
        if (IsTransitionInside)
            baseFeature.StartRoutine(ReloadSkinAndExitTierTransition());
        else
            onPlanProgressChanged.Raise();
        if (isOpening && !isLoungeOpen && activePlan != null)
            OpenPopup(show: true, fifo: true).Done();
        else
            EndOpening();
    }

    /// <summary>Called when the server has told what the wheel of a game brings.</summary>
    public void OnAwardedMainCurrencyMessageReceived(MilestoneAwardDataModel award)
    {
        if (activePlan is { } plan)
        {
            (plan.mainCurrencyBalance, plan.hasCompletedStage) = (award.inGameItemsBalance, award.hasCompletedStage);
            if (plan.progress is { } known)
                known.milestoneCurrencyBalance = award.inGameItemsBalance;
            onMainCurrencyBalanceChanged.Raise();
        }
        OnAwardDataReceived(award);
    }

    public override void OnErrorReceived(string code, string error)
    {
        if (code == MilestoneSocketComms.PLAN)
        {
            Release();
            onErrorMessage.Raise((code, error));
            if (isLoungeOpen)
                ExitFeature();
        }
        else if (isLoungeOpen && remainingSeconds <= PLAN_ENDED_GRACE_SECONDS)
        {
            StartPlanTimer(0);
            OnPlanTimerEnd();
            ReleaseRefused();
            onErrorMessage.Raise((code, error));
        }
        else
            base.OnErrorReceived(code, error);
    }

    public override void SendGetTableConfigCommand() => comms.SendGetInGameConfigsCommand();

    protected override void SendGetPlanCommand() => comms.SendGetMilestonePlanCommand();

    protected override void SendGetProgressCommand() => comms.SendGetMilestonePlanProgressCommand();

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        GoOn();
    }

    /// <summary>Forgets the road and asks for another one, since another player has logged in.</summary>
    protected override void ResetUserData()
    {
        ForgetPlan();
        SendGetPlanCommand();
    }

    protected override void ForgetPlan()
    {
        (activePlan, progressSnapshot, _next) = (null, null, null);
        base.ResetUserData();
        onPlanProgressChanged.Raise();
    }
}
