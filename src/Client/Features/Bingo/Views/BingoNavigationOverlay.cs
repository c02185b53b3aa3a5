using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Covers the lounge while other cards are laid out. The curtain beside it rises by itself, with them or without.</summary>
public sealed class BingoNavigationOverlay : BingoLoungeModuleBase, INavigationOverlay
{
    private TransitionScreenView Curtain => Node.Get<TransitionScreenView>()!;

    public IEnumerator FadeIn() => Curtain.TransitionToIdleOn();

    public IEnumerator FadeOut() => Curtain.TransitionToIdleOff();

    protected override void OnSetModel() => Listen(controller.onLoungeReady, controller.onNewTierReached.Raise);
}
