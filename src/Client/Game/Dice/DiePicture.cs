using System.Numerics;
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Draws one die, lying with a face up or tumbling through the air.</summary>
public sealed class DiePicture : Graphic
{
    private const float Side = BoardGeometry.Die;
    private const float Half = Side / 2;

    /// <summary>The radius of the corners of a die's faces.</summary>
    private const float Radius = Side * .23f;

    /// <summary>
    /// How far up the screen a point of the die appears for each unit of its height, since the die is seen a little from the
    /// front.
    /// </summary>
    private const float Slant = 4.5f / Side;

    /// <summary>How far up the screen a flying die appears for each unit of its height.</summary>
    private const float Rise = .45f;

    private static readonly DieShadowPainter Shadow = new();

    /// <summary>The six faces: the direction in which each one looks, and the directions to its right and downwards.</summary>
    private static readonly (Vector3 Out, Vector3 Right, Vector3 Down)[] Faces =
    [
        (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY),
        (-Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitY),
        (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ),
        (-Vector3.UnitX, -Vector3.UnitY, Vector3.UnitZ),
        (Vector3.UnitY, -Vector3.UnitX, Vector3.UnitZ),
        (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
    ];

    /// <summary>The rounded outline of one of the die's faces.</summary>
    private static readonly Vector2[] Outline = RoundOutline();

    private readonly Hull _hull = new();
    private SKShader? _side;
    private readonly int[] _values = new int[6];
    private Die _die = Die.White;
    private DieThrow.Pose? _pose;
    private float _turn;

    public int Value => _values[0];

    /// <summary>How dark the die is, from 0 for one that can be played to 1 for one that can't.</summary>
    public float Used
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    protected override SKRect Reach
    {
        get
        {
            if (_pose is not { } pose)
                return SKRect.Inflate(Node.Bounds, Shadow.Bleed, Shadow.Bleed);
            var (x, y, height) = (
                Node.Bounds.MidX + pose.Place.X,
                Node.Bounds.MidX + pose.Place.Y,
                pose.Place.Z - Half
            );
            var (shadow, body) = ((Half + Shadow.Bleed + 1) * WidthOfShadow(height), y - Rise * height);
            return SKRect.Union(
                new SKRect(x - shadow, y + height * .5f - shadow, x + shadow, y + height * .5f + shadow),
                new SKRect(x - Side, body - Side, x + Side, body + Side)
            );
        }
    }

    /// <summary>Shows the die at rest with the face <c>value</c> up, turned by some degrees.</summary>
    public void Show(Die die, int value, float turn)
    {
        if (_die != die)
            ForgetSide();
        _die = die;
        _turn = turn;
        _pose = null;
        // Opposite faces make seven together.
        var others = Enumerable.Range(1, 3).Where(v => v != value && v != 7 - value).ToArray();
        (_values[0], _values[1]) = (value, 7 - value);
        (_values[2], _values[3]) = (others[0], 7 - others[0]);
        (_values[4], _values[5]) = (others[1], 7 - others[1]);
        Changed();
    }

    public void Tumble(DieThrow.Pose pose)
    {
        _pose = pose;
        Changed();
    }

    protected override void OnDestroy() => ForgetSide();

    protected override void Draw(DrawContext context)
    {
        if (_values[0] == 0)
            return;
        if (_pose is { } pose)
            DrawTumbling(context, pose);
        else
            PaintCache.Shared.Draw(
                context,
                new DiePainter(_die, _values[0]) { Turn = _turn, Used = Used },
                Node.Bounds
            );
    }

    private void DrawTumbling(DrawContext context, DieThrow.Pose pose)
    {
        var canvas = context.Canvas;
        var middle = Node.Bounds.MidX;
        canvas.Save();
        canvas.Translate(middle + pose.Place.X, middle + pose.Place.Y);
        DrawShadow(context, pose.Place.Z - Half);
        canvas.Translate(0, -Rise * (pose.Place.Z - Half));
        DrawBody(canvas, pose.Turn);
        for (var i = 0; i < Faces.Length; i++)
            DrawFace(context, i, pose.Turn);
        canvas.Restore();
    }

    private static void DrawShadow(DrawContext context, float height)
    {
        var strength = Math.Clamp(1 - height * .009f, .25f, 1);
        var middle = new SKPoint(0, height * .5f);
        PaintCache.Shared.DrawSoft(context, Shadow, new SKSize(Side, Side), middle, WidthOfShadow(height), strength);
    }

    private void ForgetSide()
    {
        _side?.Dispose();
        _side = null;
    }

    /// <summary>The width of the shadow of a die at this height, as a multiple of its width below a die at rest.</summary>
    private static float WidthOfShadow(float height) => 1 + height * .006f;

    /// <summary>Fills the outline of the whole die, so that its rounded edges show between the faces.</summary>
    private void DrawBody(SKCanvas canvas, Matrix4x4 turn)
    {
        _hull.Clear();
        foreach (var (outwards, right, down) in Faces)
        {
            var size = Size(Fullness(outwards, turn));
            foreach (var point in Outline)
                _hull.Add(Project((outwards * Half) + (right * point.X + down * point.Y) * size, turn));
        }
        using var outline = _hull.ToPath();
        _side ??= _die.Side.Strip(-Half, Half + 5);
        canvas.Fill(outline, _side);
    }

    private void DrawFace(DrawContext context, int index, Matrix4x4 turn)
    {
        var (outwards, right, down) = Faces[index];
        var normal = Vector3.TransformNormal(outwards, turn);
        // A face is seen when it points up, or so far to the front that the slanted view shows it.
        if (normal.Z + normal.Y * Slant <= 0.01f)
            return;
        var fullness = Fullness(outwards, turn);
        var size = Size(fullness);
        var middle = Project(outwards * Half, turn);
        var alongRight = Project(outwards * Half + right * size, turn) - middle;
        var alongDown = Project(outwards * Half + down * size, turn) - middle;
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Concat(new SKMatrix(alongRight.X, alongDown.X, middle.X, alongRight.Y, alongDown.Y, middle.Y, 0, 0, 1));
        var light = Math.Clamp(.5f + .5f * normal.Z - .12f * normal.Y, .35f, 1);
        var scale = context.UsualPixelsPerUnit;
        var painter = new DieFacePainter(_die, _values[index]);
        var picture = PaintCache.Shared.Get(painter, new SKSize(Side, Side), scale);
        var half = picture.Width / scale / 2;
        canvas.DrawTurned(picture, new SKRect(-half, -half, half, half), light, fullness);
        canvas.Restore();
    }

    /// <summary>
    /// How much of a face is drawn, from 0 to 1. Upright faces vanish in the rounded edges, so that a die looks the
    /// same just before and after it comes to rest.
    /// </summary>
    private static float Fullness(Vector3 outwards, Matrix4x4 turn) =>
        Math.Clamp(MathF.Abs(Vector3.TransformNormal(outwards, turn).Z) / .3f, 0, 1);

    private static float Size(float fullness) => 1 - (1 - fullness) * Radius / Half;

    private static SKPoint Project(Vector3 point, Matrix4x4 turn)
    {
        var seen = Vector3.TransformNormal(point, turn);
        return new SKPoint(seen.X, seen.Y - (seen.Z - Half) * Slant);
    }

    private static Vector2[] RoundOutline()
    {
        const int cuts = 4;
        var points = new List<Vector2>();
        for (var corner = 0; corner < 4; corner++)
        for (var i = 0; i <= cuts; i++)
        {
            var angle = (corner + (float)i / cuts) * MathF.PI / 2;
            var middle = new Vector2(corner is 0 or 3 ? 1 : -1, corner < 2 ? 1 : -1) * (Half - Radius);
            points.Add(middle + Radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle)));
        }
        return [.. points];
    }
}
