namespace Kestrune.Client.Features.Puzzle;

/// <summary>
/// Plays the puzzle's sounds when animations on the same node <c>call</c> them by name, also animations of other skins.
/// </summary>
public sealed class PuzzleSoundCalls : LoungeModule<BasePuzzleController>
{
    /// <summary>
    /// The names of the sounds. The keys are what follows <c>AnimationEventPlaySound_</c> in the names that animations call.
    /// </summary>
    private static readonly Dictionary<string, string> Sounds = new()
    {
        ["General_Click"] = "puzzle_general_click",
        ["Main_View_First_Enter"] = "puzzle_main_first_enter",
        ["Piece_Reveal_Regular"] = "puzzle_piece_reveal_regular",
        ["Last_Piece_Reveal"] = "puzzle_last_piece_reveal",
        ["Puzzle_Reveal_Transition"] = "puzzle_reveal_effect_transition",
        ["Gallery_Enter"] = "puzzle_gallery_enter",
        ["Tier_Prize_Transition_To_Complete"] = "puzzle_tier_prize_transition_to_completed",
        ["V_Sign_After_Complete_Tier"] = "puzzle_v_sign_after_complete_tier",
        ["Locked_To_Current_Transition"] = "puzzle_locked_to_current_transition",
        ["Tier_Plan_Completed_Appear"] = "puzzle_tier_plan_completed_appear",
        ["Claim_Button"] = "puzzle_claim_button",
        ["Plan_Completed_Confetti"] = "puzzle_plan_completed_conffeti",
        ["Insufficient_Opened"] = "puzzle_insufficient_opened",
    };

    protected override void OnModel()
    {
        var animator = Node.GetOrAdd<Animator>();
        foreach (var (name, sound) in Sounds)
            animator.On($"AnimationEventPlaySound_{name}", () => services.PlaySound(sound));
    }
}
