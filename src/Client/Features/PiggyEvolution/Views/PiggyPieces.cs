using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>A picture that flies apart in seventeen pieces: eleven from its rim, and six from its middle.</summary>
public sealed class PiggyPieces : Graphic
{
    private const int Rim = 11;

    /// <summary>The radius of the middle, as a part of the picture's size.</summary>
    private const float Core = .26f;

    private static readonly Piece[] Pieces = Cut();

    private float _flown;

    public Sprite? Sprite { get; set; }

    /// <summary>How far the pieces have flown, from 0 to 1. At both ends none of them is drawn.</summary>
    public float Flown
    {
        get => _flown;
        set
        {
            _flown = value;
            Changed();
        }
    }

    /// <summary>900, since the pieces fly across the whole stage.</summary>
    protected override float Bleed => 900;

    protected override void Draw(DrawContext context)
    {
        var pixels = (int)(Node.Width * context.PixelsPerUnit);
        if (_flown <= 0 || _flown >= 1 || Sprite?.At(new(pixels, pixels)) is not { } image)
            return;
        var (canvas, size) = (context.Canvas, Node.Width);
        // The pieces are fast at first, and slow down.
        var way = 1 - MathF.Pow(1 - _flown, 2);
        using var paint = new SKPaint
        {
            Color = context.Fade(SKColors.White.WithAlpha((byte)(255 * Math.Min(1, 3 * (1 - _flown))))),
        };
        foreach (var piece in Pieces)
        {
            canvas.Save();
            canvas.Translate(
                size / 2 + piece.To.X * size * way,
                size / 2 + piece.To.Y * size * way + 420 * _flown * _flown
            );
            canvas.Translate(piece.Middle.X * size, piece.Middle.Y * size);
            canvas.RotateRadians(piece.Turn * way);
            canvas.Scale(1 - .2f * way);
            canvas.Translate(-piece.Middle.X * size, -piece.Middle.Y * size);
            using var outline = piece.Outline(size);
            canvas.ClipPath(outline, antialias: true);
            canvas.DrawImage(
                image,
                SKRect.Create(-size / 2, -size / 2, size, size),
                new SKSamplingOptions(SKFilterMode.Linear),
                paint
            );
            canvas.Restore();
        }
    }

    private static Piece[] Cut()
    {
        var (chance, pieces) = (new Chance(5), new List<Piece>());
        foreach (var isRim in (bool[])[true, false])
            for (var i = 0; i < Rim; i += isRim ? 1 : 2)
            {
                var from = i * MathF.Tau / Rim + (isRim ? .3f : 0);
                var far = (isRim ? .73f + chance.Next() * .22f : .62f + chance.Next() * .11f) * 1.5f;
                pieces.Add(
                    new(from, from + MathF.Tau / Rim, isRim ? Core : 0, isRim ? .8f : Core)
                    {
                        Distance = far,
                        Turn = (chance.Next() - .5f) * 5,
                    }
                );
            }
        return [.. pieces];
    }

    /// <summary>A piece of the picture between two angles and two radii. The radii are shares of the picture's size.</summary>
    private sealed record Piece(float From, float End, float Inner, float Outer)
    {
        public float Distance { get; init; }

        public float Turn { get; init; }

        public SKPoint To => At(Angle, Distance, .64f);

        public SKPoint Middle => At(Angle, (Inner + Outer) * .36f);

        private float Angle => (From + End) / 2;

        public SKPath Outline(float size) =>
            Shape.Polygon(
                At(From, Inner * size),
                At(From, Outer * size),
                At(Angle, Outer * size * 1.1f),
                At(End, Outer * size),
                At(End, Inner * size),
                At(Angle, Inner * size * 1.2f)
            );

        private static SKPoint At(float angle, float distance, float flat = 1) =>
            new(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance * flat);
    }
}
