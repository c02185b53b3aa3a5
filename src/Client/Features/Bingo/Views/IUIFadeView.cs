using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Fades all nodes below its own, except those that the caller names.</summary>
public sealed class IUIFadeView : Component, IUIFade
{
    /// <summary>The opacity of faded parts, which stay faintly visible so that the lounge doesn't look empty.</summary>
    private const float FadedAlpha = 0.16f;

    private readonly List<Node> _faded = [];

    /// <summary>The nodes that the last fade has brought back into sight, or is still bringing back.</summary>
    private readonly List<Node> _returning = [];

    private readonly List<Node> _untouchable = [];
    private readonly List<Tween> _tweens = [];

    public float defaultFadeOutTime { get; set; } = 0.4f;

    public float defaultFadeInTime { get; set; } = 0.4f;

    /// <inheritdoc/>
    public IEnumerator FadeOut(params IReadOnlyList<(Node View, bool IsClickable)> exceptions)
    {
        MakeTouchable();
        var groups = Node.Children.SelectMany(child => GroupsIn(child, exceptions)).ToList();
        Node[] back = [.. _faded.Union(_returning).Except(groups)];
        _faded.Clear();
        _faded.AddRange(groups);
        _untouchable.AddRange(groups);
        _untouchable.AddRange(
            exceptions.Where(exception => !exception.IsClickable).Select(exception => exception.View)
        );
        _untouchable.ForEach(node => node.Hittable = false);
        return Fade(defaultFadeOutTime, back);
    }

    public IEnumerator FadeIn()
    {
        Node[] back = [.. _faded.Union(_returning)];
        _faded.Clear();
        yield return Fade(defaultFadeInTime, back);
        if (_faded.Count == 0)
            MakeTouchable();
    }

    /// <summary>
    /// Finds the largest nodes of a tree that contain none of the exceptions, so that each can fade as a whole.
    /// </summary>
    private static IEnumerable<Node> GroupsIn(Node node, IReadOnlyList<(Node View, bool IsClickable)> exceptions)
    {
        if (exceptions.Any(exception => exception.View == node))
            return [];
        return exceptions.Any(exception => exception.View.IsBelow(node))
            ? node.Children.SelectMany(child => GroupsIn(child, exceptions))
            : [node];
    }

    /// <summary>
    /// Fades the nodes in <see cref="_faded"/> out and the given ones in. A fade that still runs is broken off.
    /// </summary>
    private IEnumerator Fade(float seconds, Node[] back)
    {
        _tweens.ForEach(tween => tween.Kill());
        _tweens.Clear();
        _tweens.AddRange(_faded.Select(node => node.Tween().Fade(FadedAlpha, seconds)));
        _returning.Clear();
        _returning.AddRange(back.Where(node => !node.IsDestroyed));
        _tweens.AddRange(_returning.Select(node => node.Tween().Fade(1, seconds)));
        return Last();

        IEnumerator Last()
        {
            yield return Wait.Seconds(seconds);
        }
    }

    private void MakeTouchable()
    {
        _untouchable.ForEach(node => node.Hittable = true);
        _untouchable.Clear();
    }
}
