using System.Collections;
using static Kestrune.Client.Features.Crafting.CraftingCodes;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// Runs the village. Games bring spins for its slot machine, which brings tokens, shields, attacks and raids. The tokens pay for
/// the buildings of one village after the other. The server decides everything; its answers are kept here, and shown step by
/// step.
/// </summary>
public abstract partial class BaseCraftingController : FeatureController<CraftingPlanModel, CraftingProgressModel>
{
    private int _progressCount;

    /// <summary>The steps of an attack, of a raid, or of the way to another village that are being shown.</summary>
    private Routine? _journey;

    /// <summary>The rise of the building on which the player has built last.</summary>
    private Routine? _rise;

    protected BaseCraftingController()
        : base("crafting", ServiceTypeHelper.PLAN_TYPE_CRAFTING_ID) { }

    public ICraftingCommunications comms { get; set; } = null!;

    /// <summary>
    /// Raised when a plan has come, perhaps the same one again, or was forgotten because the player has changed.
    /// </summary>
    public Signal onPlanInit { get; } = new();

    /// <summary>
    /// Raised when the state of a village has come: the player's own, or one that is attacked. An open lounge shows it already.
    /// </summary>
    public Signal onTierLoaded { get; } = new();

    /// <summary>Raised when a new or repaired level has completed the village.</summary>
    public Signal onTierStateChanged { get; } = new();

    public Signal onSpinBalanceCountChanged { get; } = new();

    public Signal onCraftingItemCountChanged { get; } = new();

    public Signal onShieldBalanceChange { get; } = new();

    public Signal onVillageAttacked { get; } = new();

    /// <summary>Raised by <see cref="ExitFeature"/>, before the lounge closes.</summary>
    public Signal onClosePrompt { get; } = new();

    public Signal onLoungeLoadingFinish { get; } = new();

    public Signal onInsufficientSpinsEventTriggered { get; } = new();

    public Signal onMainFtueClose { get; } = new();

    public Signal onNewsFeedOpen { get; } = new();

    public Signal onMapOpen { get; } = new();

    // Signals between the lounge's views.

    public Signal onNewTierReached { get; } = new();

    public Signal onBackgroundClicked { get; } = new();

    public Signal onFtueScreenEnabled { get; } = new();

    public Signal OpenTierPrizeIndicator { get; } = new();

    public override string ambientSound => "Background Music";

    /// <summary>Whether the player sees something that should be seen to its end, such as a turn of the slot machine.</summary>
    protected override bool isHeldByShow =>
        base.isHeldByShow || _rise is { IsDone: false } || GetSlotsView()?.IsSlotsSpinning == true;

    protected abstract void ExecuteIMSEvent(int triggerId);

    public override void OnPlanMessageReceived(CraftingPlanModel plan)
    {
        base.OnPlanMessageReceived(plan);
        UpdateSpinsBalance(plan.spinBalance);
        onPlanInit.Raise();
    }

    /// <summary>
    /// Loads the skin of the player's village, and then stores the progress. An attack, a raid or a journey that is still being
    /// shown ends.
    /// </summary>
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

    public override void OnErrorReceived(string code, string error)
    {
        if (isLoungeOpen && code != Progress)
        {
            // An error message would lead the player out of the lounge, although they may simply try again.
            OnRequestFailed(code, error);
            // The server's village may differ from the one that is shown.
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
        // Clouds may cover the village until its state is known. Without a message, the player would wait there for ever.
        if (code == Progress)
            ShowErrorMessage(code, error);
        else if (code == Plan)
            comms.SendGetProgressCommand();
    }

    /// <summary>Called when a game has brought spins: adds them to the player's balance.</summary>
    public abstract void OnCollectSpinsNotification(CraftingSpinsAwardedNotificationModel awarded);

    public void OnCollectFtueCompleted(CraftingFtueCompletedModel completed) { }

    /// <summary>Called when all views of the lounge know the controller: lays out the village.</summary>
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

    /// <summary>Raises <see cref="onMainFtueClose"/> when the player has seen the introduction, or doesn't need it.</summary>
    public void EndFtue() => onMainFtueClose.Raise();

    /// <summary>Whether the player no longer needs the explanation that is stored under this key.</summary>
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
        // The lounge may have been left while the slot machine turned.
        UpdateBalances();
        (_journey, _rise, _visitedBuildings) = (null, null, null);
        outOfVillage = false;
        base.OnLoungeLeft();
    }

    private void UpdateProgress(CraftingProgressModel received, FeatureSkin? village)
    {
        // The lounge still belongs to the last plan, and the way on the map leads nowhere.
        if (isTimeUp)
        {
            GetSubView<ICraftingMap>()?.HideView();
            Free();
            return;
        }
        ReturnHome();
        slotsModel = null;
        tierSkin = village ?? tierSkin;
        activePlan!.progress = received;
        UpdateSpinsBalance(received.spinBalance);
        UpdateShieldsBalance(received.shieldsBalance);
        UpdateTokenBalance(received.craftingTokensBalance);
        UpdateTierDamaged();
        ShowTier();
        // This also opens the lounge if the player waits for it.
        base.OnPlanProgressMessageReceived(received);
    }

    /// <summary>Lays out the village whose state has come, and tells the views of it.</summary>
    private void ShowTier()
    {
        LoadVillage();
        onTierLoaded.Raise();
    }

    /// <summary>
    /// Shows the steps of an attack, a raid or a journey, in place of those that still run. If they fail, the player is led home.
    /// </summary>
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

    /// <summary>
    /// Called when a request has failed: returns the spins that were staked on it, and enables the slot machine if it was waiting
    /// for the answer.
    /// </summary>
    private void EndWaiting(string code)
    {
        if (code == Spin)
            ReturnStake();
        if (code is Spin or Target or ChosenTarget or Raid)
            GetSlotsView()?.SetInteractable(true);
    }
}
