using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// Clouds before the village while another one is laid out. They part as soon as it is there. On the way to an attack a rocket flies
/// through them.
/// </summary>
public sealed class CraftingNavigationOverlay : LoungeModule<BaseCraftingController>, INavigationOverlay
{
    private const string FADE_IN = "fade_in";
    private const string FADE_IN_SPACESHIP = "fade_in_spaceship";
    private const string FADE_OUT = "fade_out";
    private const string FADE_OUT_SPACESHIP = "fade_out_spaceship";

    private bool fadedIn;
    private bool fadedInWithSpaceship;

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
        if (fadedIn)
            yield return Anim.PlaySingleState(FADE_OUT);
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

/// <summary>The village is a flat picture: all that its camera can do is shake.</summary>
public sealed class CraftingFeatureCameraView : Component
{
    public IEnumerator DoShake(float force, float sustainTime)
    {
        yield return Node.Tween().Shake(force, sustainTime);
    }
}

/// <summary>The signs, the bar and the buttons on the village, which make room for a prize.</summary>
public sealed class CraftingLoungeFade : Component, ILoungeFade
{
    private const double FadeTime = 0.25;

    [FromView]
    private readonly Node _signs = null!,
        _progress = null!,
        _store = null!,
        _chest = null!;

    public IEnumerator FadeOut() => Fade(0);

    public IEnumerator FadeIn() => Fade(1);

    private IEnumerator Fade(double to)
    {
        foreach (var node in new[] { _signs, _progress, _store, _chest })
            node.Tween().Fade(to, FadeTime);
        yield return Wait.Seconds(FadeTime);
    }
}
