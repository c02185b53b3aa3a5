/*
 * Holds the string constants that the tutorial's views share: one-letter states, keys for
 * SetTextMapping and names for PlaySound. The values are what leaves this class, so a constant can
 * be renamed freely, but a changed value must also change wherever the string is looked up. As
 * constants they are copied into the code that uses them, so other assemblies have to be rebuilt
 * after a change.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The states of the tutorial in messages, and the names of its texts and sounds.</summary>
public sealed partial class SchoolingLounge
{
    /// <summary>
    /// Each state needs a letter of its own, or two states could no longer be told apart in a
    /// message.
    /// </summary>
    public const string STATE_IN_PROGRESS = "I";

    /// <summary>All lessons are won, and the prize waits.</summary>
    public const string STATE_COMPLETED = "C";
    public const string STATE_COLLECTED = "A";
    public const string STATE_SKIP = "S";
    public const string STATE_PARTIAL_COMPLETED_ALTERNATIVE = "F";
    public const string STATE_COMPLETED_ALTERNATIVE = "G";
    public const string STATE_NEW_ALTERNATIVE_COMPLETE = "H";

    public const string TEXT_KEY_NEW_ALT_LOBBY_PLAY_NOW = "schooling new alternative lobby play now";
    public const string TEXT_KEY_FIND_GAME_POPUP_NOT_SEARCHING_TITLE =
        "schooling find game popup NOT searching for opponenet popup";
    public const string TEXT_KEY_NEW_ALT_OPPONENT_WIN_STREAK = "schooling new alternative opponent win streak";
    public const string TEXT_KEY_END_GAME_SUMMARY_POPUP_NEXT_BTN = "schooling end game summary popup next btn";
    public const string TEXT_KEY_END_GAME_SUMMARY_POPUP_BRENNIC_GIFT = "schooling end game summary popup brennic gift";
    public const string TEXT_KEY_END_GAME_SUMMARY_POPUP_QUIT_TUTORIAL =
        "schooling end game summary popup quit tutorial";
    public const string TEXT_KEY_NEW_ALT_END_GAME_PLAY_NEXT_BTN = "schooling new alternative end game play next btn";
    /// <summary>
    /// Takes the seconds left as an argument, starting with 8 in
    /// SchoolingNewAlternativeEndGamePopup.
    /// </summary>
    public const string TEXT_KEY_NEW_ALT_END_GAME_TIMER = "schooling new alternative end game timer";
    public const string TEXT_KEY_NEW_ALT_STARTING_SEQUENCE_SKIP = "schooling new alternative starting sequence skip";
    public const string TEXT_KEY_PLAY_BUTTON_VIEW = "schooling play button view";
    public const string TEXT_KEY_QUIT_BUTTON_VIEW = "schooling quit button view";

    /// <summary>
    /// Played in a loop by SchoolingPopup, unlike the short sounds below.
    /// </summary>
    public const string SOUND_AMBIENT = "schooling_ambient";
    public const string SOUND_SEQUENCE_GENERAL_TOOLTIP_APPEAR = "schooling_tooltip_appear";
    public const string SOUND_SEQUENCE_GENERAL_CHARACTER_APPEAR = "schooling_character_appear";
    public const string SOUND_SEQUENCE_ONE_CURTAIN_OPEN = "schooling_curtain_open";
    public const string SOUND_SEQUENCE_ONE_STORM_AND_LIGHTNINGS = "schooling_strom_and_lightnings";
    public const string SOUND_IN_GAME_ARROWS_DIRECTION_UP = "schooling_in_game_arrows_direction_up";
    public const string SOUND_IN_GAME_ARROWS_DIRECTION_DOWN = "schooling_in_game_arrows_direction_down";
    public const string SOUND_IN_GAME_BASE_PARTICLES = "schooling_in_game_base_particles";
    /// <summary>
    /// Played as the player's picture sets off for the next stage; SOUND_STEP_PROGRESS follows when
    /// it lands.
    /// </summary>
    public const string SOUND_TOWER_SLIDE = "schooling_tower_slide";
    public const string SOUND_STEP_PROGRESS = "schooling_player_step_progress";
    /// <summary>
    /// Shared by more than the play button: the first question's answers, both buttons of the quit
    /// view and the chest's exit button play it too.
    /// </summary>
    public const string SOUND_PLAY_BUTTON_CLICKED = "schooling_play_button_clicked";
    /// <summary>
    /// Played when the question about leaving opens. Confirming it plays SOUND_PLAY_BUTTON_CLICKED.
    /// </summary>
    public const string SOUND_QUIT_TUTORIAL_BUTTON_CLICKED = "schooling_quit_tutorial_button_clicked";
    public const string SOUND_WIN_VIEW_CHEST_APPEAR = "schooling_win_view_chest_appear";
    public const string SOUND_WIN_VIEW_CHEST_IDLE = "schooling_win_view_chest_idle";
    public const string SOUND_WIN_VIEW_CHEST_OPEN = "schooling_win_view_chest_open";
}
