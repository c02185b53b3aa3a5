using System.Collections;
using static Kestrune.Client.Features.Crafting.CraftingCodes;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The village: spins, won in games, bring tokens, shields, attacks and raids; tokens build one village after the other. The
/// server decides everything; here its answers are kept, and shown step by step.
/// </summary>
public abstract partial class BaseCraftingController : FeatureController<CraftingPlanModel, CraftingProgressModel>
{
    private int _progressCount;

    /// <summary>What is being shown of an attack, a raid or the way to another village.</summary>
    private Routine? _journey;

    protected BaseCraftingController()
        : base("crafting", ServiceTypeHelper.PLAN_TYPE_CRAFTING_ID) { }

    public ICraftingCommunications comms { get; set; } = null!;

    /// <summary>A plan has come, perhaps the same one again.</summary>
    public Signal onPlanInit { get; } = new();

    /// <summary>A village is laid out: the player's own, or that of somebody whom he attacks.</summary>
    public Signal onTierLoaded { get; } = new();

    /// <summary>The village is complete, or isn't any more.</summary>
    public Signal onTierStateChanged { get; } = new();

    public Signal onSpinBalanceCountChanged { get; } = new();

    public Signal onCraftingItemCountChanged { get; } = new();

    public Signal onShieldBalanceChange { get; } = new();

    public Signal onVillageAttacked { get; } = new();

    /// <summary>The lounge is about to close.</summary>
    public Signal onClosePrompt { get; } = new();

    public Signal onLoungeLoadingFinish { get; } = new();

    public Signal onInsufficientSpinsEventTriggered { get; } = new();

    public Signal onMainFtueClose { get; } = new();

    public Signal onNewsFeedOpen { get; } = new();

    public Signal onMapOpen { get; } = new();

    // What views tell one another.

    public Signal onNewTierReached { get; } = new();

    public Signal onBackgroundClicked { get; } = new();

    public Signal onFtueScreenEnabled { get; } = new();

    public Signal OpenTierPrizeIndicator { get; } = new();

    public override string ambientSound => "Background Music";

    protected abstract void ExecuteIMSEvent(int triggerId);

    public override void OnPlanMessageReceived(CraftingPlanModel plan)
    {
        base.OnPlanMessageReceived(plan);
        UpdateSpinsBalance(plan.spinBalance);
        onPlanInit.Raise();
    }

    /// <summary>Whatever was shown ends: the answer says how everything stands. Its village has to be there first.</summary>
    public override void OnPlanProgressMessageReceived(CraftingProgressModel received)
    {
        var count = ++_progressCount;
        AsyncLoadTierSkin(received.tierBundlePath)
            .Done(found =>
            {
                if (count == _progressCount && activePlan != null)
                    UpdateProgress(received, found);
            });
    }

    /// <summary>In the open lounge the player may just try again.</summary>
    public override void OnErrorReceived(string code, string error)
    {
        if (isLoungeOpen && code != Progress)
        {
            OnRequestFailed(code, error);
            // The server sees the village otherwise than the player, who is shown how it is.
            if (code != Plan)
                comms.SendGetProgressCommand();
            return;
        }
        base.OnErrorReceived(code, error);
        EndWaiting(code);
    }

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        EndWaiting(code);
        if (!isLoungeOpen)
            return;
        // A cover may lie over the village until it is known how that stands.
        if (code == Progress)
            ShowErrorMessage(code, error);
        else if (code == Plan)
            comms.SendGetProgressCommand();
    }

    /// <summary>A game has brought spins.</summary>
    public abstract void OnCollectSpinsNotification(CraftingSpinsAwardedNotificationModel awarded);

    public void OnCollectFtueCompleted(CraftingFtueCompletedModel completed) { }

    /// <summary>All views of the lounge know the controller.</summary>
    public virtual void OnLoungePlaced()
    {
        LoadVillage();
        onLoungeLoadingFinish.Raise();
    }

    public override void ExitFeature()
    {
        Free();
        onClosePrompt.Raise();
        base.ExitFeature();
    }

    public override void OnBackClick()
    {
        if (popup?.Node.FindAll<IOverVillage>().Exists(opened => opened.TryPutAway()) != true)
            base.OnBackClick();
    }

    /// <summary>The player has seen how it goes.</summary>
    public void EndFtue() => onMainFtueClose.Raise();

    /// <summary>Whether the player has been shown something.</summary>
    public bool IsLocalFtueComplete(string key) => baseFeature.LoadKeyValue(key);

    public void SetLocalFTUEState(string key, bool isComplete) => baseFeature.SaveKeyValue(key, isComplete);

    protected override void SendGetPlanCommand() => comms.SendGetPlanCommand();

    public override void SendGetTableConfigCommand() => comms.SendGetLobbyConfigCommand();

    protected override void SendGetProgressCommand() => comms.SendGetProgressCommand();

    protected override void ResetUserData()
    {
        _progressCount++;
        (slotsModel, attackedUserModel, tierSkin) = (null, null, null);
        base.ResetUserData();
        onPlanInit.Raise();
    }

    internal override void OnLoungeLeft()
    {
        // The machine may have been left while it turned.
        UpdateBalances();
        (_journey, _visitedBuildings) = (null, null);
        _isRaiding = outOfVillage = false;
        base.OnLoungeLeft();
    }

    private void UpdateProgress(CraftingProgressModel received, FeatureSkin? village)
    {
        ReturnHome();
        slotsModel = null;
        tierSkin = village ?? tierSkin;
        activePlan!.progress = received;
        UpdateSpinsBalance(received.spinBalance);
        UpdateShieldsBalance(received.shieldsBalance);
        UpdateTokenBalance(received.craftingTokensBalance);
        UpdateTierDamaged();
        ShowTier();
        // Opens the lounge when it is asked for.
        base.OnPlanProgressMessageReceived(received);
    }

    /// <summary>Lays out the village that is to be seen.</summary>
    private void ShowTier()
    {
        LoadVillage();
        onTierLoaded.Raise();
    }

    /// <summary>One journey at a time: what is left of the last one is given up. One that fails ends at home.</summary>
    private void Travel(IEnumerator routine)
    {
        StopTravelling();
        _journey = baseFeature.StartRoutine(routine);
        _journey.OnFailed(comms.SendGetProgressCommand);
    }

    private void StopTravelling()
    {
        if (_journey is { IsDone: false } running)
            baseFeature.StopRoutine(running);
        _journey = null;
    }

    /// <summary>Whoever waits for an answer goes on without it.</summary>
    private void EndWaiting(string code)
    {
        if (code == Spin)
            ReturnStake();
        if (code is Spin or Target or ChosenTarget or Raid)
            GetSlotsView()?.SetInteractable(true);
    }
}
