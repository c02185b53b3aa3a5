using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Covers the lounge while other cards are laid out. The curtain rises by itself, even if they don't come.</summary>
public sealed class BingoNavigationOverlay : BingoLoungeModuleBase, INavigationOverlay
{
    private TransitionScreenView Curtain => Node.Get<TransitionScreenView>()!;

    public IEnumerator FadeIn() => Curtain.TransitionToIdleOn();

    public IEnumerator FadeOut() => Curtain.TransitionToIdleOff();

    protected override void OnSetModel() => Listen(controller.onLoungeReady, controller.onNewTierReached.Raise);
}
