namespace Kestrune.Client.Features.Picker;

/// <summary>Offers of pickers for a player who has none left.</summary>
public abstract partial class PickerControllerBase
{
    private const float LOAD_PICKER_BUY_TIMEOUT = 1;

    private bool _purchaseIsInTimeout;

    /// <summary>
    /// Raised when a player without pickers clicks a box, while there is no offer and the bar that games fill is empty.
    /// </summary>
    public Signal onEmptyBar { get; } = new();

    /// <summary>Whether there is an offer of pickers.</summary>
    public abstract bool ValidatePurchasePickersButton { get; }

    /// <summary>Opens the offer of pickers, unless a prize waits or the offer was opened within the last second.</summary>
    public void OpenPurchasePickersView()
    {
        if (_purchaseIsInTimeout || progress?.hasPrizeWaiting == true)
            return;
        baseFeature.Report(QuillmarPickerEvents.PickerOpenPurchasePicker);
        _purchaseIsInTimeout = true;
        Timer.Delay(LOAD_PICKER_BUY_TIMEOUT, () => _purchaseIsInTimeout = false);
        OfferPickers();
    }

    /// <summary>Called when the player wants to open a box without having a picker.</summary>
    public void OnClickWithoutPickers()
    {
        boxClicks++;
        if (ValidatePurchasePickersButton)
            OpenPurchasePickersView();
        else if (barIsEmpty)
            onEmptyBar.Raise();
        else
            onInsufficientPickers.Raise();
    }

    /// <summary>Explains how the player gets more pickers, where the host has a place for that.</summary>
    /// <returns>False when the lounge has to show its own notice.</returns>
    public virtual bool TellWaysOn() => false;

    protected abstract void OfferPickers();
}
