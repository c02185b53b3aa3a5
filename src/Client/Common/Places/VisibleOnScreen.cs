using SkiaSharp;

namespace Kestrune.Client.Common;

/// <summary>Measures how much of a node lies within the visible part of the scene.</summary>
public sealed class VisibleOnScreen : Component
{
    private float _rectArea;

    /// <summary>The share of the node, from 0 to 1, that must be on screen for <see cref="IsVisible"/> to be true.</summary>
    public float visibilityThreshold { get; set; } = 1;

    /// <summary>
    /// The share of the node that lies within the visible part of the scene, measured by the node's size at its creation.
    /// </summary>
    public float visibilityOnScreen { get; private set; }

    public bool IsVisible => Node.IsActiveInTree && visibilityOnScreen >= visibilityThreshold;

    /// <summary>True, since the visible share only changes when something moves.</summary>
    protected override bool Idle => true;

    protected override void OnCreate()
    {
        _rectArea = Node.GetWorldRect().Area();
        Measure();
    }

    protected override void OnUpdate() => Measure();

    private void Measure() =>
        visibilityOnScreen = SKRect.Intersect(Node.GetWorldRect(), SKRect.Create(Scene.Size)).Area() / _rectArea;
}
