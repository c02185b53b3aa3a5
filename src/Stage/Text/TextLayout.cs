using SkiaSharp;
using Topten.RichTextKit;

namespace Kestrune.Stage;

/// <summary>
/// A text that was broken into lines and placed in its frame, and can be drawn any number of times. (0, 0) is the top left corner
/// of the frame. Any thread may create one.
/// </summary>
public sealed class TextLayout : IDisposable
{
    /// <summary>
    /// How far centred text is moved down, as a fraction of the type size, since capitals in the exact middle look too high.
    /// </summary>
    private const float OpticalDrop = 0.025f;

    private static readonly List<PlacedRun> NoRuns = [];

    private readonly TextStyle _style;
    private readonly TextFrame _frame;
    private readonly FontFace _face;
    private readonly PlainLine? _plain;
    private readonly TextBlock? _block;
    private readonly List<PlacedRun> _runs = NoRuns;
    private readonly TextLine[] _lines;
    private TextInk? _ink;
    private KeptPicture? _picture;

    public TextLayout(string text, TextStyle style, TextFrame frame)
    {
        _style = style;
        _frame = frame;
        _face = Fonts.Find(style.Family, style.Weight);
        if (PlainLine.Read(text, _face, style, frame) is { } plain)
        {
            _plain = plain;
            Text = text;
            FontSize = style.Size;
            IsRightToLeft = frame.Direction == TextDirection.RightToLeft;
            Size = new SKSize(plain.Width, style.Size * style.LineHeight);
            _lines = [Stand(0, Size, Top) with { Length = text.Length }];
            return;
        }
        text = Clean(text);
        List<TextSpan> spans =
            frame.Rich && text.Contains('<')
                ? new RichTextReader(style, frame.Sprites).Read(text)
                : [new TextSpan(text, style.Size, style.Weight, null)];
        var isTurned = frame.IsMirrored && Amount.IsOne(spans);
        if (isTurned)
            spans = Amount.KeepSigns(spans);
        var flow = new TextFlow(spans, style, frame, isTurned);
        (_block, var scale) = flow.Fit();
        Text = spans.Count == 1 ? spans[0].Text : string.Concat(spans.Select(s => s.Text));
        FontSize = style.Size * scale;
        IsRightToLeft =
            isTurned
            || frame.Direction == TextDirection.RightToLeft
            || (frame.Direction == TextDirection.Auto && Direction.IsRightToLeft(Text));
        _runs = [];
        _lines = Place(flow, _block);
    }

    /// <summary>The text without its tags, and with a space for each picture.</summary>
    public string Text { get; }

    /// <summary>The actual type size, which may be smaller than in the style.</summary>
    public float FontSize { get; }

    public bool IsRightToLeft { get; }

    /// <summary>Whether some of the text was cut off for lack of room.</summary>
    public bool IsCut => _block is { Truncated: true };

    /// <summary>The width of the longest line and the height of all lines.</summary>
    public SKSize Size { get; private set; }

    /// <summary>The lines of the text; an empty text has one empty line.</summary>
    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>The area outside which nothing is drawn. It is estimated without measuring the glyphs.</summary>
    internal SKRect Reach
    {
        get
        {
            var reach = _lines[0].Bounds;
            foreach (var line in _lines)
                reach = SKRect.Union(reach, line.Bounds);
            var overhang = Math.Max(FontSize, Size.Height) + _style.Reach;
            return SKRect.Inflate(reach, overhang, overhang);
        }
    }

    private TextInk Ink =>
        _ink ??=
            _plain != null
                ? new TextInk(_plain, _lines[0], _style)
                : new TextInk(_runs, _lines, _style, FontSize / _style.Size);

    /// <summary>
    /// Draws the text on a canvas that is scaled to units. The result is false when the text was stretched and so isn't
    /// quite sharp.
    /// </summary>
    /// <param name="tint">The colour by which the text's colours are multiplied.</param>
    /// <param name="meanwhile">
    /// The scale at which a missing image of the text is painted while the canvas may still change its scale; null when the scale
    /// is steady.
    /// </param>
    public bool Draw(SKCanvas canvas, SKColor? tint = null, float? meanwhile = null)
    {
        _picture ??= new KeptPicture(Ink.Bounds, Ink.Paint);
        return _picture.Draw(canvas, tint ?? SKColors.White, meanwhile);
    }

    /// <summary>The caret's place before a character: as high as the line and without width.</summary>
    public SKRect CaretAt(int index)
    {
        index = Math.Clamp(index, 0, Text.Length);
        var number = Array.FindLastIndex(_lines, l => l.Start <= index);
        return CaretIn(number, CodePointAt(index));
    }

    /// <summary>The index in the text at which the caret is nearest to a point.</summary>
    public int IndexAt(SKPoint point)
    {
        var number = Math.Max(0, Array.FindLastIndex(_lines, l => l.Bounds.Top <= point.Y));
        var line = _lines[number];
        var first = CodePointAt(line.Start);
        var last = CodePointAt(line.End) - (number < _lines.Length - 1 ? 1 : 0);
        var nearest = Enumerable.Range(first, last - first + 1).MinBy(i => Math.Abs(CaretIn(number, i).Left - point.X));
        return _block?.CodePointToCharacterIndex(nearest) ?? nearest;
    }

    /// <summary>The rectangles that a selection covers; there are several in a line that mixes reading directions.</summary>
    public IEnumerable<SKRect> Cover(int start, int end)
    {
        if (_plain != null && start < end)
            yield return SKRect.Union(CaretAt(start), CaretAt(end));
        var (from, to) = (CodePointAt(start), CodePointAt(end));
        foreach (var placed in _runs)
        {
            var run = placed.Run;
            var (first, last) = (Math.Max(from, run.Start), Math.Min(to, run.End));
            if (first >= last || run.RunKind == FontRunKind.Ellipsis)
                continue;
            var (a, b) = (placed.CaretAt(first), placed.CaretAt(last));
            var line = _lines[placed.Line].Bounds;
            yield return new SKRect(Math.Min(a, b), line.Top, Math.Max(a, b), line.Bottom);
        }
    }

    public void Dispose()
    {
        _ink?.Dispose();
        _picture?.Dispose();
    }

    private int CodePointAt(int index) => _block?.CharacterToCodePointIndex(index) ?? index;

    private SKRect CaretIn(int number, int codePoint)
    {
        var line = _lines[number].Bounds;
        var run =
            _runs.Find(r => r.Line == number && r.Run.Start <= codePoint && codePoint < r.Run.End)
            ?? _runs.FindLast(r => r.Line == number && r.Run.End == codePoint);
        var x = run?.CaretAt(codePoint) ?? line.Left + (_plain?.LeftOf(codePoint) ?? 0);
        return new SKRect(x, line.Top, x, line.Bottom);
    }

    private TextLine[] Place(TextFlow flow, TextBlock block)
    {
        // The line breaker leaves out the empty line after a line feed at the end.
        var isOpen = Text.Length == 0 || (Text[^1] == '\n' && !IsCut);
        var lines = new TextLine[block.LineCount + (isOpen ? 1 : 0)];
        var heights = new float[lines.Length];
        for (var i = 0; i < lines.Length; i++)
            heights[i] = i < block.LineCount ? flow.HeightOf(block.Lines[i]) : FontSize * _style.LineHeight;
        Size = new SKSize(block.MeasuredWidth, heights.Sum());
        var top = Top;
        for (var i = 0; i < lines.Length; i++)
        {
            var line = i < block.LineCount ? block.Lines[i] : null;
            var start = block.CodePointToCharacterIndex(line?.Start ?? block.Length);
            lines[i] = Stand(start, new SKSize(line?.Width ?? 0, heights[i]), top);
            top += heights[i];
            if (line != null)
                foreach (var (run, left) in VisualOrder.Arrange(line))
                    _runs.Add(
                        new PlacedRun(
                            run,
                            i,
                            new SKPoint(
                                lines[i].Bounds.Left + left - run.XCoord,
                                lines[i].Baseline - line.YCoord - line.BaseLine
                            )
                        )
                    );
        }
        for (var i = 0; i < lines.Length; i++)
            lines[i] = lines[i] with { Length = EndOf(i) - lines[i].Start };
        return lines;

        int EndOf(int i) =>
            i + 1 < lines.Length ? lines[i + 1].Start
            : i < block.LineCount ? block.CodePointToCharacterIndex(block.Lines[i].End)
            : Text.Length;
    }

    /// <summary>Places a line. Its number of characters is set later.</summary>
    private TextLine Stand(int start, SKSize size, float top)
    {
        var room = float.IsFinite(_frame.Width) ? _frame.Width : Size.Width;
        var fontSize = size.Height / _style.LineHeight;
        return new TextLine(
            start,
            0,
            SKRect.Create(
                (room - Size.Width) * Side + (Size.Width - size.Width) * LineSide,
                top,
                size.Width,
                size.Height
            ),
            top + size.Height / 2 + fontSize * (_face.Ascent - _face.Descent) / 2
        );
    }

    /// <summary>The vertical place at which the first line begins.</summary>
    private float Top
    {
        get
        {
            var spare = float.IsFinite(_frame.Height) ? _frame.Height - Size.Height : 0;
            return _frame.VerticalAlign switch
            {
                VerticalAlign.Top => 0,
                VerticalAlign.Bottom => spare,
                _ => spare / 2 + FontSize * Drop,
            };
        }
    }

    /// <summary>
    /// How far a centred text is moved down, so that its capitals look centred, as a fraction of the type size.
    /// </summary>
    private float Drop => (_face.CapHeight - _face.Ascent + _face.Descent) / 2 + OpticalDrop;

    /// <summary>The share of the free width that lies to the left of the text.</summary>
    private float Side =>
        _frame.Align switch
        {
            TextAlign.Center => 0.5f,
            TextAlign.Left => 0,
            TextAlign.Right => 1,
            TextAlign.End => IsRightToLeft ? 0 : 1,
            _ => IsRightToLeft ? 1 : 0,
        };

    /// <summary>
    /// The share of the free width that lies to the left of a line within the text. If a text on the left is read from right to
    /// left, its lines are aligned at their right end.
    /// </summary>
    private float LineSide => _frame.Align == TextAlign.Left && IsRightToLeft ? 1 : Side;

    /// <summary>
    /// Removes control characters except line feeds, since they would be shown as boxes, and replaces tabs and broken surrogates.
    /// </summary>
    private static string Clean(string text)
    {
        if (
            !text.AsSpan().ContainsAnyInRange('\0', '\x1f')
            && !text.AsSpan().ContainsAnyInRange('\x7f', '\x9f')
            && !text.AsSpan().ContainsAnyInRange('\ud800', '\udfff')
        )
            return text;
        var clean = new System.Text.StringBuilder(text.Length);
        foreach (var rune in text.EnumerateRunes())
            if (rune.Value == '\t')
                clean.Append(' ');
            else if (rune.Value == '\n' || !System.Text.Rune.IsControl(rune))
                clean.Append(rune);
        return clean.ToString();
    }
}
