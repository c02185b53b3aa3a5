namespace Kestrune.Client.Features.Picker;

public sealed class PickerPopup : BgFeaturePopupBase;

public sealed class PickerLounge : BaseLounge<PickerControllerBase>;

public sealed class MetaPickerButton : MetaButtonBase;

public sealed class PickerGamePanelView : AwardGamePanelView;

public sealed class PickerTableView : FeatureTableView;
