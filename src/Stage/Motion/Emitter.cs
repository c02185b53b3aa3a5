using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Throws many small pictures out of its rectangle, or confetti when it has no picture. The place of each one depends only on its
/// age, so the animation looks the same at every frame rate.
/// </summary>
public sealed class Emitter : Graphic
{
    private readonly List<Particle> _particles = [];
    private Chance _chance = new(1);
    private double _time;
    private double _nextBirth;

    public Emitter() => Hittable = false;

    public IReadOnlyList<Sprite> Pictures { get; set; } = [];

    /// <summary>The colours of the confetti; each piece has one of them. Pictures keep their own colours.</summary>
    public Shades Colors { get; set; } = "#45d39c, #ffcf57, #ff8a6c, #86d9ff, #fff4df";

    /// <summary>The number of pictures thrown at once at the beginning.</summary>
    public int Burst { get; set; }

    /// <summary>The number of pictures thrown per second, after the <see cref="Burst"/>.</summary>
    public float Rate { get; set; }

    /// <summary>
    /// The seconds for which pictures are thrown at the <see cref="Rate"/>; 0 continues until <see cref="Stop"/> or until the
    /// emitter is hidden.
    /// </summary>
    public float Seconds { get; set; }

    /// <summary>The lifetime of each picture in seconds.</summary>
    public Spread Life { get; set; } = 1;

    public Spread PieceSize { get; set; } = new(10, 16);

    /// <summary>The size of a picture at the end of its life, as a factor of the size at the start.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>The direction in which a picture is thrown, in degrees: 0 is to the right, -90 up.</summary>
    public Spread Angle { get; set; } = new(-180, 180);

    /// <summary>The speed with which a picture is thrown, in units per second.</summary>
    public Spread Speed { get; set; } = new(60, 120);

    /// <summary>The acceleration downwards, in units per second squared; negative numbers let the pictures rise.</summary>
    public float Gravity { get; set; }

    /// <summary>The air's resistance: the rate per second at which a picture's starting speed decays; 0 for none.</summary>
    public float Drag { get; set; }

    /// <summary>How fast the pictures turn, in degrees per second.</summary>
    public Spread Spin { get; set; }

    /// <summary>The share of a picture's life, at its end, in which it fades out.</summary>
    public float Fade { get; set; } = 0.3f;

    /// <summary>The seed of the random numbers: the same one always gives the same animation.</summary>
    public int Seed { get; set; } = 1;

    /// <summary>Whether the emitter begins as soon as it is shown; otherwise it waits for <see cref="Play"/>.</summary>
    public bool Starts { get; set; } = true;

    /// <summary>Whether more pictures are still to be thrown.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The number of pictures in the air.</summary>
    public int Count => _particles.Count;

    protected internal override bool Idle => !IsPlaying && _particles.Count == 0;

    protected internal override bool IsEndless => IsPlaying && Seconds == 0;

    /// <summary>The area around all pictures that are in the air.</summary>
    protected internal override SKRect Reach
    {
        get
        {
            if (_particles.Count == 0)
                return SKRect.Empty;
            var first = PlaceOf(_particles[0], (float)(_time - _particles[0].Born));
            var reach = SKRect.Create(first, default);
            foreach (ref readonly var particle in CollectionsMarshal.AsSpan(_particles))
            {
                var place = PlaceOf(particle, (float)(_time - particle.Born));
                reach = new SKRect(
                    MathF.Min(reach.Left, place.X),
                    MathF.Min(reach.Top, place.Y),
                    MathF.Max(reach.Right, place.X),
                    MathF.Max(reach.Bottom, place.Y)
                );
            }
            var size = PieceSize.Reach * MathF.Max(1, Growth);
            return SKRect.Inflate(reach, size, size);
        }
    }

    /// <summary>Throws pictures from the beginning; those that are still in the air keep flying.</summary>
    public void Play()
    {
        _chance = new Chance(Seed);
        foreach (ref var old in CollectionsMarshal.AsSpan(_particles))
            old.Born -= _time;
        _time = _nextBirth = 0;
        IsPlaying = Rate > 0;
        for (var i = 0; i < Burst; i++)
            Add(0);
        Changed();
    }

    protected override void OnEnable()
    {
        if (Starts)
            Play();
    }

    protected override void OnDisable()
    {
        IsPlaying = false;
        _particles.Clear();
    }

    protected override void OnUpdate()
    {
        if (Idle)
            return;
        _time += Scene.Clock.Delta;
        while (IsPlaying && _nextBirth <= _time)
            if (Seconds > 0 && _nextBirth > Seconds)
                IsPlaying = false;
            else
            {
                Add(_nextBirth);
                _nextBirth += 1 / Rate;
            }
        _particles.RemoveAll(p => _time >= p.Born + p.Life);
        Changed();
    }

    protected internal override void Draw(DrawContext context)
    {
        var canvas = context.Canvas;
        var ground = canvas.TotalMatrix;
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var particle in _particles)
        {
            var age = (float)(_time - particle.Born);
            var share = age / particle.Life;
            var size = particle.Size * Mix.Number(1, Growth, share);
            var light = Fade > 0 ? Math.Min(1, (1 - share) / Fade) : 1;
            var place = PlaceOf(particle, age);
            if (size <= 0 || light <= 0)
                continue;
            canvas.SetMatrix(
                ground
                    .PreConcat(SKMatrix.CreateTranslation(place.X, place.Y))
                    .PreConcat(SKMatrix.CreateRotationDegrees(particle.Turn + particle.Spin * age))
            );
            paint.Color = context.Fade(Color).Faded(light);
            if (Pictures.Count > 0)
                DrawPicture(context, Pictures[particle.Kind % Pictures.Count], size, paint);
            else
                DrawScrap(canvas, particle, age, size, paint);
        }
        canvas.SetMatrix(ground);
    }

    private void Add(double born)
    {
        var speed = Speed.Pick(_chance);
        var angle = Angle.Pick(_chance) * MathF.PI / 180;
        _particles.Add(
            new Particle
            {
                Born = born,
                Life = Math.Max(0.01f, Life.Pick(_chance)),
                From = new SKPoint(_chance.Next() * Node.Width, _chance.Next() * Node.Height),
                Speed = new SKPoint(speed * MathF.Cos(angle), speed * MathF.Sin(angle)),
                Size = PieceSize.Pick(_chance),
                Spin = Spin.Pick(_chance),
                Turn = Spin == default ? 0 : _chance.Next(0, 360),
                Kind = _chance.Below(1 << 16),
            }
        );
    }

    private SKPoint PlaceOf(in Particle particle, float age)
    {
        var way = Drag > 0 ? (1 - MathF.Exp(-Drag * age)) / Drag : age;
        return particle.From + new SKPoint(particle.Speed.X * way, particle.Speed.Y * way + Gravity * age * age / 2);
    }

    /// <summary>Draws one picture. All sizes share one image, which is as large as the largest picture that is thrown.</summary>
    private void DrawPicture(DrawContext context, Sprite sprite, float size, SKPaint paint)
    {
        var pixels = Math.Max(1, (int)MathF.Ceiling(PieceSize.Reach * context.UsualPixelsPerUnit));
        if (sprite.At(new SKSizeI(pixels, pixels)) is { } image)
            context.Canvas.DrawImage(
                image,
                SKRect.Create(-size / 2, -size / 2, size, size),
                new SKSamplingOptions(SKFilterMode.Linear),
                paint
            );
    }

    /// <summary>Draws one piece of confetti. It flutters, showing its face, its edge and its darker back in turn.</summary>
    private void DrawScrap(SKCanvas canvas, in Particle particle, float age, float size, SKPaint paint)
    {
        var flutter = MathF.Cos(age * (5 + particle.Kind % 5) + particle.Kind);
        var color = Colors[particle.Kind % Colors.Count].Lit(flutter > 0 ? 1 : 0.78f);
        paint.Color = color.WithAlpha(paint.Color.Alpha);
        var height = size * 0.62f * MathF.Max(0.12f, MathF.Abs(flutter));
        canvas.DrawRoundRect(SKRect.Create(-size / 2, -height / 2, size, height), 1.5f, 1.5f, paint);
    }

    private struct Particle
    {
        public double Born;
        public float Life;
        public SKPoint From;
        public SKPoint Speed;
        public float Size;
        public float Spin;
        public float Turn;
        public int Kind;
    }
}
