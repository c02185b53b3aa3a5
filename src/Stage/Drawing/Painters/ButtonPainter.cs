/*
 * Paints an enamel button from back to front: shadow, dark outline, lip, face with gloss, sign and
 * focus ring. The control's state enters through In, and from it Sink and Look derive how low the
 * face sits and which colours it has. Paint places the lip and the face, then leaves the surface
 * to PaintFace, which ends with PaintSign. Disabled takes precedence over pressed and hovered.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The kinds of buttons, which differ only in their colours.</summary>
public enum ButtonKind
{
    Secondary,
    Main,
    Danger,

    /// <summary>A dark red, like the colours of the hue claret.</summary>
    Claret,

    /// <summary>A very dark red, for an inconspicuous button in a lounge of the hue wine.</summary>
    Wine,
}

/// <summary>The sign on a small button that has no text.</summary>
public enum ButtonSign
{
    None,
    Cross,
    Plus,
    Back,
    Next,
    Check,
}

/// <summary>An enamel button with its face, its gloss and the lip below, in every state of the control.</summary>
public sealed record ButtonPainter : Painter
{
    private static readonly Enamel Disabled = new("#49606a, #384d56 55%, #30434b", "#1e2d34");

    /// <summary>
    /// Look indexes this table directly, so a kind without an entry throws as soon as an enabled
    /// button of that kind needs its colours.
    /// </summary>
    private static readonly Dictionary<ButtonKind, Enamel> Kinds = new()
    {
        [ButtonKind.Secondary] = new("#4d8a99, #2c6171 55%, #1f4c5b", "#123643"),
        [ButtonKind.Main] = new("#45d39c, #1fa576 55%, #128259", "#095840"),
        [ButtonKind.Danger] = new("#e47d62, #bf4b38 55%, #9d3628", "#6a1f16"),
        [ButtonKind.Wine] = new("#6f3846, #5a2b39 55%, #4c2230", "#2a0f18"),
        [ButtonKind.Claret] = new("#a04a60, #762f42 55%, #5a2031", "#36121d"),
    };

    public ButtonKind Kind { get; init; }

    public ButtonSign Sign { get; init; }

    public float Radius { get; init; } = 18;

    public ControlState State { get; init; }

    public override float Bleed => 28;

    public override float Sink => State.HasFlag(ControlState.Pressed) && !IsDisabled ? 4 : 0;

    /// <summary>The colour of the lip below the button's face.</summary>
    public SKColor Lip => Look.Lip;

    /// <summary>
    /// State takes part in the record's equality, so each state gets a cached image of its own.
    /// </summary>
    public override Painter In(ControlState state) => this with { State = state };

    public override Painter FromTheRight() =>
        Sign switch
        {
            ButtonSign.Back => this with { Sign = ButtonSign.Next },
            ButtonSign.Next => this with { Sign = ButtonSign.Back },
            _ => this,
        };

    private bool IsDisabled => State.HasFlag(ControlState.Disabled);

    private Enamel Look => IsDisabled ? Disabled : Kinds[Kind];

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var pressed = Sink > 0;
        var face = Shape.Box(size, Radius).Moved(0, Sink);
        // The lip's offset shrinks as the face sinks, so its lower edge stays put: 0 + 5 at rest
        // and 4 + 1 when pressed, both 5 units below the box.
        var lip = face.Moved(0, pressed ? 1 : 5);
        canvas.Shadow(face, pressed ? 4 : 12, pressed ? 6 : 16, Css.Black(.38f));
        canvas.Fill(face.Grown(2), Tone.Outline);
        canvas.Fill(lip.Grown(2), Tone.Outline);
        canvas.Fill(lip, Lip);
        // PaintFace works from the unmoved box, so the canvas moves by Sink and takes gloss and
        // sign along.
        canvas.Save();
        canvas.Translate(0, Sink);
        PaintFace(canvas, size, pressed);
        canvas.Restore();
        // The extra 5 units enclose the lip, whose lower edge is the same in both positions, so
        // the ring doesn't move on a press.
        if (State.HasFlag(ControlState.Focused))
            FocusRing.Draw(canvas, Shape.Box(0, 0, size.Width, size.Height + 5, Radius).Grown(4.5f));
    }

    private void PaintFace(SKCanvas canvas, SKSize size, bool pressed)
    {
        var face = Shape.Box(size, Radius);
        var tones =
            State.HasFlag(ControlState.Over) && !IsDisabled && !pressed ? Look.Face.Each(c => c.Lit(1.1f)) : Look.Face;
        canvas.Fill(face, tones.Down(0, size.Height));
        canvas.InnerShadow(face, 2, 0, Css.White(.38f));
        canvas.InnerShadow(face, -2, 0, Css.Black(.14f));
        var gloss = new Shades((0, Css.White(.24f)), (1, Css.White(0))).Faded(
            IsDisabled ? .35f
            : pressed ? .5f
            : 1
        );
        // On a button 50 units high, the gloss is 29 high and fades out from 3 to 32. The limit of
        // 2 keeps its radius positive when Radius is small.
        var (height, radius) = (size.Height * .58f, MathF.Max(2, Radius - 3));
        canvas.Fill(Shape.Box(4, 3, size.Width - 8, height, radius), gloss.Down(3, 3 + height));
        PaintSign(canvas, size);
    }

    private void PaintSign(SKCanvas canvas, SKSize size)
    {
        // ButtonSign.None has no entry, so the lookup yields null and nothing is drawn.
        if (Signs.GetValueOrDefault(Sign) is not { } outline)
            return;
        using var path = SKPath.ParseSvgPathData(outline);
        canvas.Save();
        canvas.Translate(size.Width / 2, size.Height / 2);
        using var pen = ((Ink)(IsDisabled ? "#9fb2b8" : "#fffaf0")).Stroke(6);
        pen.StrokeCap = SKStrokeCap.Round;
        pen.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, pen);
        canvas.Restore();
    }

    private static readonly Dictionary<ButtonSign, string> Signs = new()
    {
        [ButtonSign.Cross] = "M-9 -9L9 9M9 -9L-9 9",
        [ButtonSign.Plus] = "M0 -9V9M-9 0H9",
        [ButtonSign.Back] = "M4 -10L-6 0L4 10",
        [ButtonSign.Next] = "M-4 -10L6 0L-4 10",
        [ButtonSign.Check] = "M-10 1L-3 8L10 -7",
    };

    private sealed record Enamel(Shades Face, SKColor Lip)
    {
        public Enamel(Shades face, string lip)
            : this(face, Css.Color(lip)) { }
    }
}
