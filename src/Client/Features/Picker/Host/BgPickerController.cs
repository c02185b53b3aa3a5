namespace Kestrune.Client.Features.Picker;

/// <summary>The picker as the rest of the game knows it.</summary>
public class BgPickerController : PickerControllerBase
{
    protected override int FeatureMinLevel => Bg.M.lobby.PickerMinLevel;

    protected override SceneObjectRef loungeTemplate => Bg.assets.templates.picker;

    /// <summary>Pickers have come from anywhere. Those from the lounge's own boxes are counted already.</summary>
    public void TryUpdatePicksAmountFromGoods(QuillmarGoodsList goods)
    {
        if (isLoungeOpen)
            onPicksAmountChanged.Raise();
        else
            AddPicks(PicksIn(goods));
    }
}
