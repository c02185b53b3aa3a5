using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Clouds before the village while another one is laid out. They part as soon as it is there.</summary>
public sealed class CraftingNavigationOverlay : LoungeModule<BaseCraftingController>, INavigationOverlay
{
    private bool _isClosed;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator FadeIn()
    {
        if (_isClosed)
            yield break;
        _isClosed = true;
        services.PlaySound("clouds");
        yield return Anim.PlaySingleState("fade_in");
    }

    public IEnumerator FadeOut()
    {
        if (_isClosed)
            yield return Anim.PlaySingleState("fade_out");
        _isClosed = false;
        controller.onNewTierReached.Raise();
    }

    public IEnumerator FadeInSpaceship() => FadeIn();

    public IEnumerator FadeOutSpaceship() => FadeOut();

    protected override void OnModel() => Listen(controller.onTierLoaded, () => services.StartRoutine(FadeOut()));
}
