namespace Kestrune.Client.Features.Picker;

/// <summary>Boxes that hammers open; no plan is active, and hammers wait for the next one.</summary>
public class BgPickerController
{
    public int picksAmount { get; private set; }

    public void TryUpdatePicksAmountFromGoods(QuillmarGoodsList goods) =>
        picksAmount += goods.GetQuantityOfType<GoodPicker>();
}
