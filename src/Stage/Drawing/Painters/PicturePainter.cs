using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Fills a box with a picture. A control can have others while the pointer is over it and while it is pressed.</summary>
public sealed record PicturePainter(Sprite Rest) : Painter
{
    public Sprite? Over { get; init; }

    public Sprite? Pressed { get; init; }

    private Sprite Shown { get; init; } = Rest;

    /// <summary>True, since the sprite keeps its images itself.</summary>
    public override bool IsLive => true;

    public override Painter In(ControlState state) =>
        this with
        {
            Shown =
                (
                    state.HasFlag(ControlState.Pressed) ? Pressed ?? Over
                    : state.HasFlag(ControlState.Over) ? Over
                    : null
                ) ?? Rest,
        };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var pixels = canvas.TotalMatrix.MapRect(SKRect.Create(size)).Size.ToSizeI();
        if (Shown.At(new(Math.Max(1, pixels.Width), Math.Max(1, pixels.Height))) is { } image)
            canvas.DrawImage(image, SKRect.Create(size), new SKSamplingOptions(SKFilterMode.Linear));
    }
}
