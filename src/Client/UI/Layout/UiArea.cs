/*
 * Moves the node's edges by the difference between the current inset and the one already applied,
 * so repeated calls of Fit don't add up.
 */
using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Keeps a node away from the sides of an extremely wide window.</summary>
public sealed class UiArea : Component
{
    private float _inset;

    protected override void OnEnable()
    {
        Bg.V.onViewPortChange += Fit;
        Fit();
    }

    protected override void OnDisable() => Bg.V.onViewPortChange -= Fit;

    private void Fit()
    {
        var change = Bg.V.uiInset - _inset;
        _inset += change;
        // An edge anchored at 0 moves by change, at 1 by -change, at 0.5 not at all.
        var (left, right) = (change * (1 - 2 * Node.AnchorMin.X), change * (1 - 2 * Node.AnchorMax.X));
        Node.SizeDelta += new SKSize(right - left, 0);
        Node.Position += new SKPoint(left + (right - left) * Node.Pivot.X, 0);
    }
}
