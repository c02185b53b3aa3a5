using SkiaSharp;

namespace Kestrune.Client.Lobby.Art;

/// <summary>The card of a table: a wooden frame with a view of the city in its upper part and room for the stake below.</summary>
public sealed record TableCardPainter(CityPainter View) : Painter
{
    /// <summary>Whether the card has the thicker frame of a recommended table.</summary>
    public bool Recommended { get; init; }

    /// <summary>Whether the city is darkened, as on tables at which the player can't play.</summary>
    public bool Locked { get; init; }

    public int Seed { get; init; } = 51;

    private float Rail => Recommended ? 15 : 13;

    public override float Bleed => 52;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        new WoodFramePainter
        {
            Rail = Rail,
            Radius = Recommended ? 28 : 24,
            Seed = Seed,
        }.Paint(canvas, size);
        if (Locked)
        {
            using var dusk = Tone.Dim(saturation: .6f, light: .7f);
            using var paint = new SKPaint { ColorFilter = dusk };
            canvas.SaveLayer(paint);
        }
        View.Paint(canvas, SKRect.Create(Rail, Rail, size.Width - 2 * Rail, size.Height * .42f));
        if (Locked)
            canvas.Restore();
    }
}
