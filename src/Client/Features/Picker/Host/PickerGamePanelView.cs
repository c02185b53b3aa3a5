namespace Kestrune.Client.Features.Picker;

/// <summary>During a game: doubles fill the bar, and a full one brings pickers.</summary>
public sealed class PickerGamePanelView : AwardGamePanelView
{
    protected override FeatureControllerBase controller => Bg.C.picker;

    protected override int featureType => ServiceTypeHelper.PLAN_TYPE_PICKER_ID;

    protected override int rewardAmount => Bg.C.picker.picksAwarded;

    protected override int gameEventId => GameController.IN_GAME_EVENT_ROLL_DOUBLE;
}
