namespace Kestrune.Client.Features.Tutorial;

/// <summary>The host's services, with the tutorial's skin.</summary>
public sealed class SchoolingBaseFeature(SchoolingController schooling) : QMBGBaseFeature
{
    public const string SOUND_AMBIENT = "schooling_ambient";
    public const string SOUND_TOOLTIP_APPEAR = "schooling_tooltip_appear";
    public const string SOUND_CHARACTER_APPEAR = "schooling_character_appear";
    public const string SOUND_STEP_PROGRESS = "schooling_player_step_progress";
    public const string SOUND_PLAY_BUTTON_CLICKED = "schooling_play_button_clicked";
    public const string SOUND_QUIT_TUTORIAL_BUTTON_CLICKED = "schooling_quit_tutorial_button_clicked";
    public const string SOUND_WIN_VIEW_CHEST_APPEAR = "schooling_win_view_chest_appear";
    public const string SOUND_WIN_VIEW_CHEST_OPEN = "schooling_win_view_chest_open";

    /// <summary>The first lesson comes before the lounge, which brings the plan's own skin.</summary>
    protected override FeatureSkin skin =>
        schooling.skin ?? (field ??= FeatureSkin.Find(BgAssetsCollection.shipped, "tutorial")!);
}
