namespace Kestrune.Client.Features.Race;

/// <summary>The lounge of the race, and the names of its sounds.</summary>
public sealed class RaceEvolutionLounge : BaseLounge
{
    public const string SOUND_AMBIENT = "race_ambient";
    public const string SOUND_BUTTON = "race_button";
    public const string SOUND_RACER_IN_PROGRESS = "race_racer_progress";
    public const string SOUND_RACER_FINISH_LINE = "race_racer_finish";
    public const string SOUND_WINNER_JOIN = "race_winner_join";
    public const string SOUND_CONFETTI = "race_confetti";
    public const string SOUND_LOSE = "race_lose";
}

/// <summary>The popup with the race.</summary>
public sealed class RaceEvolutionPopup : BgFeaturePopupBase;
