namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Plays the tutorial's sounds when animations on the same node <c>call</c> them by name. A skin can have sounds of its own.
/// </summary>
public sealed class SchoolingSoundCalls : Component
{
    /// <summary>
    /// The names of the sounds. The keys are what follows <c>AnimationEventPlaySound_</c> in the names that animations call.
    /// </summary>
    private static readonly Dictionary<string, string> Sounds = new()
    {
        ["Button_Clicked"] = SchoolingLounge.SOUND_QUIT_TUTORIAL_BUTTON_CLICKED,
        ["Play_Button_Clicked"] = SchoolingLounge.SOUND_PLAY_BUTTON_CLICKED,
        ["General_Bubble_Appear"] = SchoolingLounge.SOUND_SEQUENCE_GENERAL_TOOLTIP_APPEAR,
        ["General_Character_Appear"] = SchoolingLounge.SOUND_SEQUENCE_GENERAL_CHARACTER_APPEAR,
        ["Curtain_Open"] = SchoolingLounge.SOUND_SEQUENCE_ONE_CURTAIN_OPEN,
        ["Storm_And_Lightnings"] = SchoolingLounge.SOUND_SEQUENCE_ONE_STORM_AND_LIGHTNINGS,
        ["Step_Progress"] = SchoolingLounge.SOUND_STEP_PROGRESS,
        ["Tower_Slide"] = SchoolingLounge.SOUND_TOWER_SLIDE,
        ["WinView_Chest_Appear"] = SchoolingLounge.SOUND_WIN_VIEW_CHEST_APPEAR,
        ["WinView_Chest_Idle"] = SchoolingLounge.SOUND_WIN_VIEW_CHEST_IDLE,
        ["WinView_Chest_Open"] = SchoolingLounge.SOUND_WIN_VIEW_CHEST_OPEN,
    };

    protected override void OnCreate()
    {
        var animator = Node.GetOrAdd<Animator>();
        foreach (var (name, sound) in Sounds)
            animator.On($"AnimationEventPlaySound_{name}", () => Bg.C.schooling.baseFeature.PlaySound(sound));
    }
}
