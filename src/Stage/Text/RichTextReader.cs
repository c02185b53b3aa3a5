using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A piece of text in one look, or a picture, which may be missing.</summary>
internal readonly record struct TextSpan(string Text, float Size, int Weight, SKColor? Color)
{
    public bool IsPicture { get; init; }

    public Sprite? Picture { get; init; }
}

/// <summary>Splits a <see cref="RichText"/> at its tags.</summary>
internal sealed partial class RichTextReader(TextStyle style, ISpriteSheet? sprites)
{
    private const int Bold = 800;

    /// <summary>The greatest type size that a tag can set, since the text may come from anybody.</summary>
    private const float Largest = 400;

    private readonly List<TextSpan> _spans = [];
    private readonly Stack<SKColor> _colors = new();
    private readonly Stack<float> _sizes = new();
    private int _bold;

    public List<TextSpan> Read(string text)
    {
        var shown = 0;
        foreach (Match tag in Tags().Matches(text))
        {
            if (MeaningOf(tag) is not { } apply)
                continue;
            Add(text[shown..tag.Index]);
            apply();
            shown = tag.Index + tag.Length;
        }
        Add(text[shown..]);
        return _spans;
    }

    [GeneratedRegex("""<(/?)(b|br|color|size|sprite)(=("[^"]*"|[^\s<>]*))?(\s+(index|name)=("[^"]*"|[^\s<>]*))?\s*>""")]
    private static partial Regex Tags();

    /// <summary>The action of a tag; null when the tag has none and is shown as text.</summary>
    private Action? MeaningOf(Match tag)
    {
        var value = tag.Groups[4].Value.Trim('"');
        return (tag.Groups[2].Value, tag.Groups[1].Length > 0) switch
        {
            ("b", false) => () => _bold++,
            ("b", true) when _bold > 0 => () => _bold--,
            ("color", false) when ColorOf(value) is { } color => () => _colors.Push(color),
            ("color", true) when _colors.Count > 0 => () => _colors.Pop(),
            ("size", false) when SizeOf(value) is { } size => () => _sizes.Push(size),
            ("size", true) when _sizes.Count > 0 => () => _sizes.Pop(),
            ("br", false) => () => Add("\n"),
            ("sprite", false) => () =>
                _spans.Add(Look(TextRun.Placeholder) with { IsPicture = true, Picture = Find(tag, value) }),
            _ => null,
        };
    }

    private void Add(string text)
    {
        if (text.Length > 0)
            _spans.Add(Look(text));
    }

    private TextSpan Look(string text) =>
        new(
            text,
            _sizes.TryPeek(out var size) ? size : style.Size,
            _bold > 0 ? Math.Max(Bold, style.Weight) : style.Weight,
            _colors.TryPeek(out var color) ? color : null
        );

    private Sprite? Find(Match tag, string value)
    {
        var sheet = sprites ?? SpriteSheets.Default;
        // A tag with a key can also name a sheet. That name doesn't matter, as there is only one.
        var key = tag.Groups[7].Value.Trim('"');
        if (key.Length == 0)
            key = value;
        return tag.Groups[6].Value != "name" && int.TryParse(key, CultureInfo.InvariantCulture, out var index)
            ? sheet?.Find(index)
            : sheet?.Find(key);
    }

    private float? SizeOf(string text)
    {
        var isPart = text.EndsWith('%');
        if (!float.TryParse(text.TrimEnd('%'), CultureInfo.InvariantCulture, out var number) || number <= 0)
            return null;
        return Math.Min(isPart ? style.Size * number / 100 : number, Largest);
    }

    private static SKColor? ColorOf(string text)
    {
        try
        {
            return Css.Color(text);
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
