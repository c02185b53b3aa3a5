using SkiaSharp;
using Topten.RichTextKit;
using Order = Topten.RichTextKit.TextDirection;

namespace Kestrune.Stage;

/// <summary>Breaks a text into lines, at the largest type size that its frame allows.</summary>
internal sealed class TextFlow(List<TextSpan> spans, TextStyle style, TextFrame frame, bool isTurned = false)
{
    /// <summary>
    /// The step between automatic type sizes, so that neighbouring texts get the same size and fewer glyphs have to be rendered.
    /// </summary>
    private const float SizeStep = 0.5f;

    /// <summary>The tolerance for rounding when a text fits exactly.</summary>
    private const float Tolerance = 0.01f;

    /// <summary>A last line that is shorter than this share of the longest line looks lost.</summary>
    private const float LonelyShare = 0.6f;

    private static readonly FontMapper Mapper = new RunMapper();

    static TextFlow()
    {
        // Each run already has a font that was chosen for it, so the line breaker needn't look for another.
        FontFallback.CharacterMatcher = new NoMatcher();
    }

    /// <summary>
    /// Breaks the text into lines. The scale is the factor by which its type was shrunk to fit; 1 if it wasn't.
    /// </summary>
    public (TextBlock Block, float Scale) Fit()
    {
        var block = Break(1);
        if (frame.MinSize is not { } least || least >= style.Size || Fits(block))
            return (Even(Cut(block, 1), 1), 1);
        var (low, high) = ((int)MathF.Ceiling(least / SizeStep), (int)MathF.Ceiling(style.Size / SizeStep) - 1);
        if (!frame.Wrap)
        {
            // Without line breaks, everything shrinks in proportion.
            var part = Math.Min(frame.Width / block.MeasuredWidth, frame.Height / block.Lines.Sum(HeightOf));
            low = high = Math.Clamp((int)(style.Size * part / SizeStep + Tolerance), low, Math.Max(low, high));
        }
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (Fits(Break(middle * SizeStep / style.Size)))
                low = middle;
            else
                high = middle - 1;
        }
        var scale = low * SizeStep / style.Size;
        return (Even(Cut(Break(scale), scale), scale), scale);
    }

    public float HeightOf(Topten.RichTextKit.TextLine line)
    {
        var size = 0f;
        foreach (var run in line.Runs)
            size = Math.Max(size, ((TextRun)run.Style).Size);
        return size * style.LineHeight;
    }

    private TextBlock Break(float scale, int? mostLines = null, float? width = null)
    {
        var block = new TextBlock
        {
            FontMapper = Mapper,
            MaxWidth =
                (frame.Wrap || mostLines != null) && float.IsFinite(frame.Width)
                    ? Math.Max(0, (width ?? frame.Width) + Tolerance)
                    : null,
            MaxLines = mostLines,
            EllipsisEnabled = frame.Ellipsis,
            Alignment = TextAlignment.Left,
            BaseDirection = frame.Direction switch
            {
                _ when isTurned => Order.RTL,
                TextDirection.LeftToRight => Order.LTR,
                // A sentence in Latin letters keeps its full stop at the end.
                TextDirection.RightToLeft when spans.Any(s => Direction.HasRightToLeft(s.Text)) => Order.RTL,
                _ => Order.Auto,
            },
        };
        foreach (var run in TextRun.Split(spans, style, scale))
            block.AddText(run.Text, run);
        block.Layout();
        return block;
    }

    private bool Fits(TextBlock block) =>
        block.MeasuredWidth <= frame.Width + Tolerance
        && block.LineCount <= frame.MaxLines
        && block.Lines.Sum(HeightOf) <= frame.Height + Tolerance
        && !BreaksWords(block);

    /// <summary>Cuts off what doesn't fit, if the frame asks for this.</summary>
    private TextBlock Cut(TextBlock block, float scale)
    {
        var most = frame.MaxLines;
        if (frame.Ellipsis)
        {
            most = Math.Min(most, LinesIn(block, frame.Height));
            if (!frame.Wrap && block.MeasuredWidth > frame.Width + Tolerance)
                most = Math.Min(most, block.LineCount);
            else if (most >= block.LineCount)
                return block;
        }
        return most < int.MaxValue && (frame.Ellipsis || most < block.LineCount) ? Break(scale, most) : block;
    }

    /// <summary>Makes centred lines about equally long when the last one would be too short.</summary>
    private TextBlock Even(TextBlock block, float scale)
    {
        if (
            !frame.Wrap
            || frame.Align != TextAlign.Center
            || block.LineCount < 2
            || block.Truncated
            || block.Lines[^1].Width > block.MeasuredWidth * LonelyShare
            || EndsWithWholeSentence(block)
        )
            return block;
        // The longest line can't be shorter than the average.
        var (least, most) = (block.Lines.Average(line => line.Width), block.MeasuredWidth);
        while (most - least > style.Size * scale / 2)
        {
            var width = (least + most) / 2;
            var narrower = Break(scale, width: width);
            if (
                narrower.LineCount > block.LineCount
                || narrower.MeasuredWidth > width + Tolerance
                || BreaksWords(narrower)
            )
                least = width;
            else
                (block, most) = (narrower, width);
        }
        return block;
    }

    /// <summary>Whether the last line begins with a new sentence, which reads well however short it is.</summary>
    private static bool EndsWithWholeSentence(TextBlock block)
    {
        var before = block.Lines[^1].Start - 1;
        while (before > 0 && block.CodePoints[before] == ' ')
            before--;
        return block.CodePoints[before] is '.' or '!' or '?' or '…' or '؟' or '。';
    }

    private int LinesIn(TextBlock block, float height)
    {
        var count = 0;
        foreach (var line in block.Lines)
        {
            height -= HeightOf(line);
            if (height < -Tolerance)
                break;
            count++;
        }
        return Math.Max(1, count);
    }

    /// <summary>Whether a word was split because it is too long for its line; a smaller type size may avoid that.</summary>
    private static bool BreaksWords(TextBlock block)
    {
        for (var i = 0; i < block.LineCount - 1; i++)
        {
            var end = block.Lines[i].End;
            if (IsInWord(block.CodePoints[end - 1]) && IsInWord(block.CodePoints[end]))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Whether a character belongs to a word that can't be split. Chinese and Japanese text may be split anywhere.
    /// </summary>
    private static bool IsInWord(int codePoint) =>
        codePoint < 0x2e80 && System.Text.Rune.IsLetterOrDigit(new System.Text.Rune(codePoint));

    private sealed class RunMapper : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
            ((TextRun)style).Face.Typeface;
    }

    private sealed class NoMatcher : ICharacterMatcher
    {
        public SKTypeface MatchCharacter(
            string familyName,
            int weight,
            int width,
            SKFontStyleSlant slant,
            string[] bcp47,
            int character
        ) => null!;
    }
}
