namespace Kestrune.Client.Features.Picker;

/// <summary>Leads from the lobby to the picker, and says how many pickers wait.</summary>
public sealed class MetaPickerButton : MetaButtonBase
{
    protected override FeatureControllerBase controller => Bg.C.picker;

    protected override int featureType => ServiceTypeHelper.PLAN_TYPE_PICKER_ID;

    protected override int indicatorCount => Bg.C.picker.currentPicksAmount;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.picker.onPicksAmountChanged, UpdateIndicator);
    }
}
