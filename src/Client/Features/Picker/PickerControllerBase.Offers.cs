namespace Kestrune.Client.Features.Picker;

/// <summary>Pickers for who has none left.</summary>
public abstract partial class PickerControllerBase
{
    private const float LOAD_PICKER_BUY_TIMEOUT = 1;

    private bool _purchaseIsInTimeout;

    /// <summary>There is nothing to open boxes with, nothing on offer, and games have collected nothing yet.</summary>
    public Signal onEmptyBar { get; } = new();

    /// <summary>Whether any are offered.</summary>
    public abstract bool ValidatePurchasePickersButton { get; }

    /// <summary>Shows the offer. Who clicks twice sees it once.</summary>
    public void OpenPurchasePickersView()
    {
        if (_purchaseIsInTimeout || progress?.hasPrizeWaiting == true)
            return;
        baseFeature.Report(QuillmarPickerEvents.PickerOpenPurchasePicker);
        _purchaseIsInTimeout = true;
        Timer.Delay(LOAD_PICKER_BUY_TIMEOUT, () => _purchaseIsInTimeout = false);
        OfferPickers();
    }

    /// <summary>The player wants to open a box, and can't.</summary>
    public void OnClickWithoutPickers()
    {
        if (ValidatePurchasePickersButton)
            OpenPurchasePickersView();
        else if (barIsEmpty)
            onEmptyBar.Raise();
        else
            onInsufficientPickers.Raise();
    }

    /// <summary>Says how more pickers come, where the host has a place for that.</summary>
    /// <returns>Whether it does; if not, the lounge has a notice of its own.</returns>
    public virtual bool TellWaysOn() => false;

    protected abstract void OfferPickers();
}
