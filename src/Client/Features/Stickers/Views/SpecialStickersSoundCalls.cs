/*
 * Lets animations start sounds by name. OnModel registers the methods whose names start with
 * AnimationEvent at the node's animator, each under its own name, and each passes one sound to
 * Play. A further sound thus needs only another such method, while renaming one cuts off the
 * animations that call it by the old name.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The sounds that animations of the special stickers can play with <c>call</c>, by the names of these methods.
/// </summary>
public sealed class SpecialStickersSoundCalls : LoungeModule<BaseSpecialStickersController>
{
    public void AnimationEventPlaySound_Ambient() => Play(SpecialStickersLounge.SOUND_AMBIENT);

    public void AnimationEventPlaySound_Door_Open() => Play("stickers_door_open");

    public void AnimationEventPlaySound_Sticker_Won() => Play("stickers_sticker_won");

    public void AnimationEventPlaySound_Insufficient_Picks() => Play("stickers_insufficient_picks");

    public void AnimationEventPlaySound_Intermission_Transition_In() => Play("stickers_intermission_transition_in");

    public void AnimationEventPlaySound_Intermission_Transition_Out() => Play("stickers_intermission_transition_out");

    public void AnimationEventPlaySound_Move_Tier_Doors_Effect() =>
        Play(SpecialStickersLounge.SOUND_MOVE_TIER_DOORS_EFFECT);

    public void AnimationEventPlaySound_End_Plan() => Play("stickers_end_plan");

    public void AnimationEventPlaySound_Tooltip_Appear() => Play(SpecialStickersLounge.SOUND_TOOLTIP_APPEAR);

    protected override void OnModel()
    {
        var animator = Node.GetOrAdd<Animator>();
        // GetMethods returns public methods only, so a private one would never be registered. Each
        // match must take no parameters and return nothing, or CreateDelegate throws here.
        foreach (
            var call in GetType()
                .GetMethods()
                .Where(method => method.Name.StartsWith("AnimationEvent", StringComparison.Ordinal))
        )
            animator.On(call.Name, call.CreateDelegate<Action>(this));
    }

    private void Play(string sound) => services.PlaySound(sound);
}
