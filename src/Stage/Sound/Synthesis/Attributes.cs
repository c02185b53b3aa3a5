using System.Globalization;
using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>
/// Reads the attributes of an element in the recipe of a sound. An error names the line when an attribute is unknown or
/// malformed, or when a required one is missing.
/// </summary>
internal sealed class Attributes(XElement element, bool isPlayed = false)
{
    private readonly HashSet<string> _read = [];

    public XElement Element => element;

    /// <summary>Whether the element belongs to an instrument, whose notes can set the pitch.</summary>
    public bool IsPlayed => isPlayed;

    public string? Text(string name)
    {
        _read.Add(name);
        return element.Attribute(name)?.Value;
    }

    public string Required(string name) => Text(name) ?? throw Wrong($"<{element.Name}> needs the attribute '{name}'");

    public bool Flag(string name) =>
        Text(name) switch
        {
            null or "false" => false,
            "true" => true,
            _ => throw Wrong($"'{name}' is either true or false"),
        };

    public Vague Number(string name, double otherwise) =>
        Text(name) is { } text ? Parse(name, text) : new Vague(otherwise);

    public Vague Number(string name) => Parse(name, Required(name));

    /// <summary>Reads a number that has to lie within a range.</summary>
    public double Between(double least, double most, string name, double? otherwise = null)
    {
        var value = (otherwise is { } known ? Number(name, known) : Number(name)).Value;
        return value >= least && value <= most ? value : throw Wrong($"'{name}' lies between {least} and {most}");
    }

    public Vague[]? Numbers(string name) =>
        Text(name)?.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(t => Parse(name, t)).ToArray();

    /// <summary>Checks, after everything was read, that the element has no unknown attributes.</summary>
    public void Close()
    {
        foreach (var attribute in element.Attributes())
            if (!_read.Contains(attribute.Name.LocalName))
                throw Wrong($"<{element.Name}> has no attribute '{attribute.Name}'");
    }

    public ContentException Wrong(string what) => Markup.Error(element, what);

    /// <summary>Reads a number or a note, with an optional spread: 0.2, 620~3%, C5.</summary>
    private Vague Parse(string name, string text)
    {
        var parts = text.Split('~');
        double spread = 0;
        if (parts.Length > 2 || (parts.Length == 2 && !(parts[1].EndsWith('%') && Read(parts[1][..^1], out spread))))
            throw Wrong($"'{text}' in '{name}' should look like 620 or 620~3%");
        if (Pitch.KeyOf(parts[0]) is { } key)
            return new Vague(Pitch.HertzOf(key), spread / 100);
        return Read(parts[0], out var value)
            ? new Vague(value, spread / 100)
            : throw Wrong($"'{text}' in '{name}' is no number");
    }

    private static bool Read(string text, out double value) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && double.IsFinite(value);
}
