using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Covers the lounge while other cards are laid out.</summary>
public sealed class BingoNavigationOverlay : BingoLoungeModuleBase, INavigationOverlay
{
    public bool fadedIn { get; private set; }

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator FadeIn()
    {
        fadedIn = true;
        services.PlaySound("intermission");
        yield return Anim.PlaySingleState("fade_in");
    }

    public IEnumerator FadeOut()
    {
        if (fadedIn)
        {
            fadedIn = false;
            yield return Anim.PlaySingleState("fade_out");
        }
        controller.onNewTierReached.Raise();
    }

    protected override void OnSetModel() { }

    protected override void OnPlanChanged() => services.StartRoutine(FadeOut());
}
