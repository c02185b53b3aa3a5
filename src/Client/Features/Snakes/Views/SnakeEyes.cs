/*
 * Draws two eyes whose pupils follow a target node. Each late update turns the direction from the
 * node's middle to the target into a pupil offset, and asks for a new drawing only when that
 * offset has changed enough.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The eyes of a snake in the middle of its head, which look at the <see cref="Target"/>.</summary>
public sealed class SnakeEyes : Graphic
{
    /// <summary>
    /// How far a pupil moves from the middle of its eye. With its radius of 3.7 it reaches 6, which
    /// stays inside the white of 6.6.
    /// </summary>
    private const float Turn = 2.3f;

    /// <summary>The least movement of the pupils that is worth drawing.</summary>
    private const float Least = 0.15f;

    private SKPoint _gaze = new(0, -Turn);

    public Node? Target { get; set; }

    protected override bool Idle => true;

    protected override void OnLateUpdate()
    {
        if (Target is not { IsDestroyed: false } target)
            return;
        var way = Node.FromWorld(target.WorldCenter) - new SKPoint(Node.Width / 2, Node.Height / 2);
        // The direction is scaled to the length of Turn, so a way of (30, 40) gives (1.38, 1.84).
        // Below a length of 1 the old gaze stays, which also avoids dividing by zero.
        var gaze = way.Length < 1 ? _gaze : new SKPoint(way.X / way.Length * Turn, way.Y / way.Length * Turn);
        // The comparison is with the last accepted gaze, not the last frame, so slow movements add
        // up until they are drawn.
        if (SKPoint.Distance(gaze, _gaze) < Least)
            return;
        _gaze = gaze;
        Changed();
    }

    protected override void Draw(DrawContext context)
    {
        foreach (var side in (int[])[-1, 1])
        {
            var (x, y) = (Node.Width / 2 + side * 9.5f, Node.Height / 2 - 8);
            Dot(x, y, 6.6f, SKColors.White);
            Dot(x + _gaze.X, y + _gaze.Y, 3.7f, Css.Color("#1c1020"));
            Dot(x + _gaze.X - 1.2f, y + _gaze.Y - 1.2f, 1.3f, SKColors.White);
        }

        void Dot(float x, float y, float radius, SKColor color) =>
            context.Canvas.Fill(Shape.Circle(x, y, radius), context.Fade(color));
    }
}
