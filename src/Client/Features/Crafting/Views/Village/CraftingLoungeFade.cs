using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Fades the signs, the progress bar and the buttons of the village, to make room for a prize.</summary>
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
