using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A hand that points at something in a lounge, and a bubble with a text. Both are hidden while the player can't see what they are
/// about.
/// </summary>
public sealed class FeatureGuideView : LoungeModule<FeatureControllerBase>
{
    /// <summary>The bubble's distance from the hand or its target, and its least distance from the sides of the lounge.</summary>
    private const float Tip = 14;

    /// <summary>How far the hand extends at most from the thing that it points at.</summary>
    private const float Reach = 90;

    [FromView]
    private readonly Node _hand = null!;

    [FromView]
    private readonly Panel _bubble = null!;

    [FromView]
    private readonly Label _bubbleText = null!;

    private Node? _target;

    /// <summary>Whether the player sees the hand.</summary>
    public bool isActive => _hand.Active;

    protected override bool Idle => isActive == isTargetInSight;

    private bool isTargetInSight =>
        _target is { } target && Node.FindAbove<BgFeaturePopupBase>() is { } lounge && lounge.Shows(target);

    /// <summary>
    /// Points at a node, and explains it in the bubble, until <see cref="Hide"/> is called. The bubble covers nothing of the node's child
    /// <c>room</c>, if there is one.
    /// </summary>
    public void Point(Node at, string textKey, params object?[] arguments)
    {
        Hide();
        _target = at;
        services.LocaliseText(_bubbleText, textKey, arguments);
        OnUpdate();
    }

    public void Hide()
    {
        _target = null;
        SetActive(false);
    }

    protected override void OnModel() => Hide();

    protected override void OnUpdate()
    {
        if (Idle)
            return;
        SetActive(!isActive);
        if (isActive)
            Place(_target!);
    }

    private void SetActive(bool value) => _hand.Active = _bubble.Node.Active = value;

    private void Place(Node at)
    {
        Scene.Layouts.Settle();
        _hand.WorldPosition = at.WorldCenter;
        // The hand points from above where there is no room below.
        _hand.Rotation = _hand.LocalPosition.Y + Reach > Node.Height ? 180 : 0;
        PlaceBubble(at);
        Node.Get<Animator>()!.Play("point");
    }

    /// <summary>
    /// Puts the bubble below the hand, or above the hand and its target where there is no room, and keeps it off the sides. Where there is
    /// no room above either, the bubble stands beside the target.
    /// </summary>
    private void PlaceBubble(Node at)
    {
        var (bubble, hand) = (_bubble.Node, _hand.LocalPosition);
        var (half, height) = (bubble.Width / 2, bubble.Height);
        var free = at.Child("room") is { } room ? AreaOf(room) : new(hand.X, hand.Y, hand.X, hand.Y);
        var top = Math.Min(AreaOf(at).Top, _hand.Rotation == 0 ? hand.Y : hand.Y - Reach);
        var above = Math.Min(top, free.Top) - height / 2 - Tip;
        var below = Math.Max(hand.Y + _hand.Height, free.Bottom) + height / 2 + Tip;
        var isBelow = below + half / 2 < Node.Height;
        if (!isBelow && above < height / 2)
        {
            var isLeft = free.Left > bubble.Width + 2 * Tip;
            bubble.LocalPosition = new(isLeft ? free.Left - half - Tip : free.Right + half + Tip, free.Top + height);
            _bubble.Painter = new BubblePainter { Side = isLeft == bubble.IsMirrored ? -1 : 1 };
            return;
        }
        var x = Math.Clamp(hand.X, half + Tip, Node.Width - half - Tip);
        bubble.LocalPosition = new(x, isBelow ? below : above);
        _bubble.Painter = new BubblePainter { Up = isBelow }.PointAt(hand.X - x + half, bubble);
    }

    /// <summary>The rectangle that another node covers in this one.</summary>
    private SKRect AreaOf(Node other)
    {
        var bounds = other.WorldBounds;
        var (corner, end) = (Node.FromWorld(bounds.Location), Node.FromWorld(new(bounds.Right, bounds.Bottom)));
        return new(corner.X, corner.Y, end.X, end.Y);
    }
}
