namespace Kestrune.Client.Features.Crafting;

/// <summary>The part of the village's controller that turns the machine, and offers spins for it when there are none.</summary>
public abstract partial class BaseCraftingController
{
    private const float PURCHASE_COOLDOWN = 0.5f;

    private readonly OfferPause _offerPause = new(PURCHASE_COOLDOWN);

    /// <summary>The spins that were staked on a turn without an answer yet.</summary>
    private int _stake;

    /// <summary>All spins of the player when the last turn was answered.</summary>
    private long _spinsBefore;

    /// <summary>All spins of the player, including those that aren't shown yet.</summary>
    protected virtual long allSpins => spinBalance;

    public virtual void OpenSlots() => GetSlotsView()?.TurnOnOffContainer(isOn: true);

    public void CloseSlots() => GetSlotsView()?.TurnOnOffContainer(isOn: false);

    /// <summary>Reports that the machine was closed.</summary>
    public abstract void ReportCloseSlotsEvent();

    /// <summary>Turns the machine with this stake.</summary>
    public void CollectSlotRole(int multiplier)
    {
        (_stake, lastMultiplierUsed) = (multiplier, multiplier);
        AddSpins(-multiplier);
        comms.SendCollectSlotRoleCommand(multiplier);
    }

    /// <summary>Called with the result of a turn. <see cref="UpdateBalances"/> shows its balances after the prize.</summary>
    public void OnCollectSlotRoleCommandReceived(SlotsRoleModel result)
    {
        if (result.status != 0)
        {
            EndWaiting(CraftingCodes.Spin);
            return;
        }
        (_stake, _spinsBefore) = (0, allSpins);
        slotsModel = result;
        if (isLoungeOpen)
            GetSlotsView()?.OnRoleRecieved(result.displayPrizes, result.awardedPrizes);
        else
            UpdateBalances();
    }

    /// <summary>Counts what the last turn has brought, and keeps spins that were bought while the reels turned.</summary>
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
