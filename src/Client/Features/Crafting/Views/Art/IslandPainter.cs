using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>An island on which a finished village stands when its prize is shown.</summary>
public sealed record IslandPainter : Painter
{
    private static readonly Shades Water = "rgba(126,224,232,.75), rgba(58,150,184,.55) 70%, rgba(58,150,184,0)";

    /// <summary>The colours of the shore and of the land in each village.</summary>
    private static readonly (Shades Shore, Shades Land)[] Tones =
    [
        ("#f6e0ae, #e2bd7c 60%, #b98a4a", "#a9d46a, #7cb04a 55%, #548a34"),
        ("#fff0cf, #eccb8c 60%, #b98a4a", "#f3cf8a, #dba457 55%, #b9783c"),
        ("#e6f4fc, #a9cfe8 60%, #6f9cc6", "#ffffff, #dbe6fc 55%, #a9bce0"),
    ];

    /// <summary>The village on the island: 1 by the sea, 2 in the desert, 3 in the snow.</summary>
    public int Village { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        var (shore, land) = Tones[Math.Clamp(Village, 1, Tones.Length) - 1];
        canvas.Fill(0, 0, width, height, Water.Oval(width / 2, height / 2, width / 2, height / 2));
        canvas.Fill(Oval(size, .44f, .38f, .07f), shore.Down(height * .2f, height * .95f));
        canvas.Fill(Oval(size, .41f, .34f, 0), land.Down(height * .16f, height * .84f));
    }

    private static SKRoundRect Oval(SKSize size, float across, float down, float lower)
    {
        var (x, y) = (size.Width * across, size.Height * down);
        return new(SKRect.Create(size.Width / 2 - x, size.Height * (.5f + lower) - y, 2 * x, 2 * y), x, y);
    }
}
