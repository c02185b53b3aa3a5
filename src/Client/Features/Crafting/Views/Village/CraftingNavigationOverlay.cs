/*
 * Hides the village behind one of two cloud animations, plain or with a rocket, and uncovers it
 * when a tier has loaded. A fade-in sets its own flag before it plays; the listener in OnModel
 * then reads the flags to pick the matching fade-out, which clears its flag and raises
 * onNewTierReached. At most one flag is set at a time, because both fade-ins do nothing while
 * either is set.
 */
using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The clouds that cover the village until it is laid out anew. On the way to an attack, a rocket flies through them.
/// </summary>
public sealed class CraftingNavigationOverlay : LoungeModule<BaseCraftingController>, INavigationOverlay
{
    private const string FADE_IN = "fade_in";
    private const string FADE_IN_SPACESHIP = "fade_in_spaceship";
    private const string FADE_OUT = "fade_out";
    private const string FADE_OUT_SPACESHIP = "fade_out_spaceship";

    private bool fadedIn;
    private bool fadedInWithSpaceship;

    public bool isClosed => fadedIn || fadedInWithSpaceship;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator FadeIn()
    {
        if (fadedIn || fadedInWithSpaceship)
            yield break;
        fadedIn = true;
        services.PlaySound("Crafting_navigation_normal");
        yield return Anim.PlaySingleState(FADE_IN);
    }

    public IEnumerator FadeOut()
    {
        // With no clouds on show the animation is skipped, but the event is still raised.
        if (fadedIn)
            yield return Anim.PlaySingleState(FADE_OUT);
        // The flag falls only after the animation, so isClosed stays true while the clouds part.
        fadedIn = false;
        controller.onNewTierReached.Raise();
    }

    public IEnumerator FadeInSpaceship()
    {
        if (fadedIn || fadedInWithSpaceship)
            yield break;
        fadedInWithSpaceship = true;
        services.PlaySound("Crafting_navigation_normal");
        services.PlaySound("Crafting_navigation_spaceship");
        yield return Anim.PlaySingleState(FADE_IN_SPACESHIP);
    }

    public IEnumerator FadeOutSpaceship()
    {
        if (fadedInWithSpaceship)
            yield return Anim.PlaySingleState(FADE_OUT_SPACESHIP);
        fadedInWithSpaceship = false;
        controller.onNewTierReached.Raise();
    }

    protected override void OnModel() =>
        Listen(
            controller.onTierLoaded,
            () => services.StartRoutine(fadedInWithSpaceship ? FadeOutSpaceship() : FadeOut())
        );
}
