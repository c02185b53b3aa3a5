/*
 * Turns placed glyph runs, or one line of plain letters, into text blobs with a fill, and paints
 * them in layers. Both constructors collect glyphs in a blob builder; Finish closes them into a
 * stretch, and Cover widens the bounds by each shape that is added. Paint then draws shadows,
 * outline, fills and pictures from bottom to top, at positions that were settled during
 * construction. The blobs and shaders of the stretches belong to this object, so Paint must not be
 * called after Dispose.
 */
using SkiaSharp;
using Topten.RichTextKit;

namespace Kestrune.Stage;

/// <summary>The glyphs of a text, with the shadows and outlines of its style, ready to be painted.</summary>
internal sealed class TextInk : IDisposable
{
    private readonly List<Stretch> _stretches = [];
    private readonly List<(Sprite Sprite, SKRect Place)> _pictures = [];
    private readonly TextStyle _style;
    private readonly float _scale;
    /// <summary>
    /// Empty until Cover meets the first visible shape; the constructors widen it by the style's
    /// reach only after all shapes are in.
    /// </summary>
    private SKRect _bounds;

    /// <param name="scale">The factor for all sizes in the style, for text that was shrunk.</param>
    public TextInk(List<PlacedRun> runs, TextLine[] lines, TextStyle style, float scale)
    {
        _style = style;
        _scale = scale;
        Collect(runs, lines);
        _bounds.Inflate(style.Reach, style.Reach);
    }

    /// <summary>Prepares a line of plain letters.</summary>
    public TextInk(PlainLine letters, TextLine line, TextStyle style)
    {
        _style = style;
        _scale = 1;
        using var builder = new SKTextBlobBuilder();
        using var font = Letters(letters.Face.Typeface, letters.FontSize);
        var buffer = builder.AllocatePositionedRun(font, line.Length);
        letters.Place(buffer.Glyphs, buffer.Positions, new SKPoint(line.Bounds.Left, line.Baseline));
        // The builder's buffers are valid only until the blob is built, so they are measured
        // before Finish.
        Cover(font, buffer.Glyphs, buffer.Positions);
        Finish(builder, null, line);
        _bounds.Inflate(style.Reach, style.Reach);
    }

    /// <summary>The area that the text covers, including its outline and shadows.</summary>
    public SKRect Bounds => _bounds;

    public void Paint(SKCanvas canvas)
    {
        // False sorts before true, so blurred shadows are painted beneath sharp ones. The sort is
        // stable, so within each group the reversed order remains and the first shadow of the
        // style ends on top: sharp A, blurred B, sharp C are painted as B, C, A.
        foreach (var shadow in _style.Shadows.Reverse().OrderBy(s => s.Blur == 0))
            Paint(canvas, shadow.Scaled(_scale));
        if (_style.Outline > 0)
        {
            // The outline of all stretches is painted before any fill, so that the fills cover its
            // inner half and no outline runs over a neighbouring letter.
            using var color = Dye(_style.OutlineColor);
            using var outline = Letters(color, _style.Outline * _scale);
            DrawAll(canvas, outline);
        }
        foreach (var stretch in _stretches)
        {
            using var letters = Letters(stretch.Color);
            // The offset is zero because the glyph positions in the blob already include the place
            // of their line.
            canvas.DrawText(stretch.Blob, 0, 0, letters);
        }
        // Pictures aren't part of a blob, so they get neither shadow nor outline.
        foreach (var (sprite, place) in _pictures)
            Paint(canvas, sprite, place);
    }

    public void Dispose()
    {
        foreach (var stretch in _stretches)
        {
            stretch.Blob.Dispose();
            stretch.Color.Dispose();
        }
    }

    /// <summary>
    /// Gathers neighbouring runs in one blob for as long as they can share a fill. Needs at least
    /// one line, even without runs, because the last call of Finish reads one.
    /// </summary>
    private void Collect(List<PlacedRun> runs, TextLine[] lines)
    {
        using var builder = new SKTextBlobBuilder();
        SKColor? color = null;
        var line = 0;
        foreach (var placed in runs)
        {
            var text = placed.Text;
            if (placed.Run.RunKind == FontRunKind.TrailingWhitespace)
                continue;
            // A gradient spans the height of its line, so it needs a new stretch on each line; a
            // plain colour can go on over several. This comes before the new colour and line are
            // stored, as the glyphs collected so far belong to the old ones.
            if (text.Color != color || (placed.Line != line && _style.Gradient != null))
                Finish(builder, color, lines[line]);
            (color, line) = (text.Color, placed.Line);
            // An ellipsis may carry the style of a picture, but is still drawn with its own
            // glyphs.
            if (text.PictureSize is { } size && placed.Run.RunKind == FontRunKind.Normal)
                AddPicture(text, size, new SKPoint(placed.Run.XCoord + placed.Shift.X, lines[line].Baseline));
            else
                AddGlyphs(builder, placed);
        }
        Finish(builder, color, lines[line]);
    }

    private void AddGlyphs(SKTextBlobBuilder builder, PlacedRun placed)
    {
        var (run, text) = (placed.Run, placed.Text);
        using var font = Letters(run.Typeface, text.FontSize);
        // A glyph set by the style replaces those of a normal run; an ellipsis keeps its own.
        var glyph = run.RunKind == FontRunKind.Normal ? text.Glyph : null;
        var buffer = builder.AllocatePositionedRun(font, run.Glyphs.Length);
        for (var i = 0; i < run.Glyphs.Length; i++)
        {
            buffer.Glyphs[i] = glyph ?? run.Glyphs[i];
            buffer.Positions[i] = run.GlyphPositions[i] + placed.Shift;
        }
        Cover(font, buffer.Glyphs, buffer.Positions);
    }

    private void Cover(SKFont font, ReadOnlySpan<ushort> glyphs, ReadOnlySpan<SKPoint> positions)
    {
        // Up to 256 glyphs are measured on the stack; longer runs use an array, so that they can't
        // exhaust it.
        Span<SKRect> shapes = glyphs.Length <= 256 ? stackalloc SKRect[glyphs.Length] : new SKRect[glyphs.Length];
        font.GetGlyphWidths(glyphs, default, shapes);
        for (var i = 0; i < shapes.Length; i++)
        {
            // Glyph bounds are relative to the glyph's origin, so they are moved to its position.
            shapes[i].Offset(positions[i]);
            Cover(shapes[i]);
        }
    }

    /// <summary>Adds a picture, centred on the height of the capital letters beside it.</summary>
    private void AddPicture(TextRun text, SKSize size, SKPoint foot)
    {
        if (text.Picture == null)
            return;
        var middle = foot.Y - text.Size * text.Face.CapHeight / 2;
        var place = SKRect.Create(foot.X, middle - size.Height / 2, size.Width, size.Height);
        _pictures.Add((text.Picture, place));
        Cover(place);
    }

    private void Cover(SKRect shape)
    {
        // Shapes without width, such as spaces, are left out. The first real shape replaces the
        // empty bounds, as a union with them would stretch the area to the point 0,0: a shape from
        // 10 to 20 would count as 0 to 20.
        if (shape.Width > 0)
            _bounds = _bounds.Width > 0 ? SKRect.Union(_bounds, shape) : shape;
    }

    private void Finish(SKTextBlobBuilder builder, SKColor? color, TextLine line)
    {
        // Without glyphs since the last call there is no blob, as before the first run or after
        // pictures alone. Building also empties the builder for the next stretch.
        if (builder.Build() is not { } blob)
            return;
        // A run's own colour wins over the gradient, and the gradient over the style's colour.
        var isPlain = color != null || _style.Gradient == null;
        _stretches.Add(new Stretch(blob, isPlain ? Dye(color ?? _style.Color) : Dye(_style.Gradient!, line.Bounds)));
    }

    private void Paint(SKCanvas canvas, TextShadow shadow)
    {
        using var color = Dye(shadow.Color);
        // The stroke is as wide as that of the outline, so the shadow has the shape of the
        // outlined letters.
        using var letters = Letters(color, _style.Outline * _scale);
        canvas.Save();
        if (shadow.Blur == 0)
            canvas.Translate(shadow.X, shadow.Y);
        else
        {
            // The blur is twice the standard deviation of the filter: a blur of 8 gives a sigma of
            // 4.
            var sigma = shadow.Blur / 2;
            using var blur = SKImageFilter.CreateDropShadowOnly(shadow.X, shadow.Y, sigma, sigma, shadow.Color);
            using var layer = new SKPaint { ImageFilter = blur };
            canvas.SaveLayer(layer);
            // The filter supplies the shadow's colour and needs only opaque shapes. With the
            // shader, transparency would count twice: half of a half leaves a quarter.
            letters.Shader = null;
        }
        DrawAll(canvas, letters);
        canvas.Restore();
    }

    private void DrawAll(SKCanvas canvas, SKPaint letters)
    {
        foreach (var stretch in _stretches)
            canvas.DrawText(stretch.Blob, 0, 0, letters);
    }

    private static SKFont Letters(SKTypeface typeface, float size) =>
        new(typeface, size)
        {
            Subpixel = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.Slight,
        };

    /// <summary>
    /// The paint for letters. It always adds a stroke, even of no width, which evens out the edges of letters made of overlapping
    /// parts.
    /// </summary>
    private static SKPaint Letters(SKShader color, float outline = 0) =>
        new()
        {
            Shader = color,
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = 2 * outline,
            StrokeJoin = SKStrokeJoin.Round,
        };

    /// <summary>
    /// A colour for letters as a shader from an image. With a plain colour, light letters would be drawn too bold and dark ones
    /// too thin.
    /// </summary>
    private static SKShader Dye(SKColor color)
    {
        // One pixel is enough, since clamping repeats it in all directions.
        using var surface = SKSurface.Create(new SKImageInfo(1, 1));
        surface.Canvas.Clear(color);
        using var pixel = surface.Snapshot();
        return pixel.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp);
    }

    private static SKShader Dye(Shades shades, SKRect line)
    {
        const int steps = 128;
        using var surface = SKSurface.Create(new SKImageInfo(1, steps));
        using var shader = shades.Down(0, steps);
        using var paint = new SKPaint { Shader = shader };
        surface.Canvas.DrawPaint(paint);
        using var strip = surface.Snapshot();
        return strip.ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScaleTranslation(1, line.Height / steps, 0, line.Top)
        );
    }

    private static void Paint(SKCanvas canvas, Sprite sprite, SKRect place)
    {
        // The picture is requested in the size it has on the canvas: a place of 20 by 20 at a
        // scale of 2 asks for 40 by 40. If there is no image for it, nothing is drawn.
        var shown = canvas.TotalMatrix.MapRect(place);
        var pixels = new SKSizeI((int)MathF.Round(shown.Width), (int)MathF.Round(shown.Height));
        if (sprite.At(pixels) is { } image)
            canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Glyphs with the same fill.</summary>
    private readonly record struct Stretch(SKTextBlob Blob, SKShader Color);
}
