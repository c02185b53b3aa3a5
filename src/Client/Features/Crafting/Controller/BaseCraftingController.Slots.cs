namespace Kestrune.Client.Features.Crafting;

/// <summary>The part of the village's controller that runs the slot machine and offers spins.</summary>
public abstract partial class BaseCraftingController
{
    private const float PURCHASE_COOLDOWN = 0.5f;

    private readonly OfferPause _offerPause = new(PURCHASE_COOLDOWN);

    /// <summary>The spins staked on a turn of the slot machine that the server hasn't answered yet; otherwise 0.</summary>
    private int _stake;

    /// <summary>How many spins the player had when the last turn of the slot machine was answered.</summary>
    private long _spinsBefore;

    /// <summary>
    /// How many shields the player had when the last turn of the slot machine was answered. If the village's state arrives before the
    /// turn has ended, it already has the shields that were won.
    /// </summary>
    public int shieldsBefore { get; private set; }

    /// <summary>All spins of the player, including those that aren't shown yet.</summary>
    protected virtual long allSpins => spinBalance;

    public virtual void OpenSlots() => GetSlotsView()?.TurnOnOffContainer(isOn: true);

    public void CloseSlots() => GetSlotsView()?.TurnOnOffContainer(isOn: false);

    /// <summary>Tracks that the player has closed the slot machine.</summary>
    public abstract void ReportCloseSlotsEvent();

    /// <summary>Turns the slot machine, for a stake of this many spins.</summary>
    public void CollectSlotRole(int multiplier)
    {
        (_stake, lastMultiplierUsed) = (multiplier, multiplier);
        AddSpins(-multiplier);
        comms.SendCollectSlotRoleCommand(multiplier);
    }

    /// <summary>
    /// Called with the server's answer to a turn of the slot machine. An open lounge shows the prize before <see
    /// cref="UpdateBalances"/> counts it.
    /// </summary>
    public void OnCollectSlotRoleCommandReceived(SlotsRoleModel result)
    {
        if (result.status != 0)
        {
            EndWaiting(CraftingCodes.Spin);
            return;
        }
        (_stake, _spinsBefore, shieldsBefore) = (0, allSpins, shieldsAmount);
        slotsModel = result;
        if (isLoungeOpen)
            GetSlotsView()?.OnRoleRecieved(result.displayPrizes, result.awardedPrizes);
        else
            UpdateBalances();
    }

    /// <summary>
    /// Counts what the last turn of the slot machine has brought, and keeps spins that were bought during the turn.
    /// </summary>
    public void UpdateBalances()
    {
        if (slotsModel is not { } result)
            return;
        UpdateSpinsBalance(result.spinBalance + allSpins - _spinsBefore);
        UpdateShieldsBalance(result.shieldsBalance);
        UpdateTokenBalance(result.craftingTokenBalance);
        slotsModel = null;
    }

    /// <summary>Offers spins. Does nothing while a prize waits, or within half a second of the last offer.</summary>
    public void OpenCraftingSpinsPurchasePopup()
    {
        if (!isPrizeWaiting && _offerPause.TryBegin())
            TriggerCraftingSpinInsufficiencyEvent();
    }

    protected virtual void TriggerCraftingSpinInsufficiencyEvent()
    {
        ExecuteIMSEvent(BgIMSConsts.TRIGGER_CRAFTING_INSUFFICIENT_SPINS);
        onInsufficientSpinsEventTriggered.Raise();
    }

    private void ReturnStake()
    {
        AddSpins(_stake);
        _stake = 0;
    }
}
