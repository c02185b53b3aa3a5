namespace Kestrune.Client.Features.Crafting;

/// <summary>The machine, and where spins come from when there are none.</summary>
public abstract partial class BaseCraftingController
{
    private const float PURCHASE_COOLDOWN = 0.5f;

    private readonly OfferPause _offerPause = new(PURCHASE_COOLDOWN);

    /// <summary>Spins that were staked on a turn that isn't answered yet.</summary>
    private int _stake;

    /// <summary>All that the player had when the last turn was answered.</summary>
    private long _spinsBefore;

    /// <summary>All that the player has, whether he has seen it counted or not.</summary>
    protected virtual long allSpins => spinBalance;

    public virtual void OpenSlots() => GetSlotsView()?.TurnOnOffContainer(isOn: true);

    public void CloseSlots() => GetSlotsView()?.TurnOnOffContainer(isOn: false);

    /// <summary>The machine was closed.</summary>
    public abstract void ReportCloseSlotsEvent();

    /// <summary>Spins the machine.</summary>
    public void CollectSlotRole(int multiplier)
    {
        (_stake, lastMultiplierUsed) = (multiplier, multiplier);
        AddSpins(-multiplier);
        comms.SendCollectSlotRoleCommand(multiplier);
    }

    /// <summary>The balances in it are shown when the prize was: <see cref="UpdateBalances"/>.</summary>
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

    /// <summary>Counts what the last turn has brought. While the reels turned, more may have been bought.</summary>
    public void UpdateBalances()
    {
        if (slotsModel is not { } result)
            return;
        UpdateSpinsBalance(result.spinBalance + allSpins - _spinsBefore);
        UpdateShieldsBalance(result.shieldsBalance);
        UpdateTokenBalance(result.craftingTokenBalance);
        slotsModel = null;
    }

    /// <summary>Offers spins, but not while a prize waits.</summary>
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
