namespace Kestrune.Client.Features.Picker;

/// <summary>Tables at which doubles bring more for the picker.</summary>
public sealed class PickerTableView : FeatureTableView
{
    protected override FeatureControllerBase controller => Bg.C.picker;

    protected override int featureType => ServiceTypeHelper.PLAN_TYPE_PICKER_ID;
}
