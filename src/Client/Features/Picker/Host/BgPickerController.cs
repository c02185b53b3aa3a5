namespace Kestrune.Client.Features.Picker;

/// <summary>The picker as the rest of the game knows it.</summary>
public class BgPickerController : PickerControllerBase
{
    protected override int FeatureMinLevel => Bg.M.lobby.PickerMinLevel;
}
