using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// A curtain that covers the lounge while other cards are laid out. It rises by itself if the cards don't come.
/// </summary>
public sealed class BingoNavigationOverlay : BingoLoungeModuleBase, INavigationOverlay
{
    private TransitionScreenView Curtain => Node.Get<TransitionScreenView>()!;

    public IEnumerator FadeIn() => Curtain.TransitionToIdleOn();

    public IEnumerator FadeOut() => Curtain.TransitionToIdleOff();

    protected override void OnSetModel() => Listen(controller.onLoungeReady, controller.onNewTierReached.Raise);
}
