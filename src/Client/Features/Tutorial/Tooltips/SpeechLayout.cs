using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// The layout of a speech bubble, which grows upwards with its text and breaks it into lines of about equal length.
/// </summary>
public sealed class SpeechLayout : Layout
{
    private const float Least = 126;
    private const float Side = 22;
    private const float Top = 24;
    private const float Bottom = 16;
    private const float Step = 8;

    [FromView]
    private readonly Label _words = null!;

    public override SKSize Measure(float mostWidth) => Node.Size;

    protected override void Arrange()
    {
        var width = Node.Width - 2 * Side;
        var height = _words.Measure(width).Height;
        while (IsEnough(width - Step, height))
            width -= Step;
        Node.SizeDelta = new SKSize(Node.SizeDelta.Width, Math.Max(Least, height + Top + Bottom));
        PlaceChild(
            _words.Node,
            SKRect.Create((Node.Width - width) / 2, Top, width, Math.Max(Least, height + Top + Bottom) - Top - Bottom)
        );
    }

    private bool IsEnough(float width, float height) =>
        _words.Measure(width) is var size && size.Height <= height && size.Width <= width;
}
