using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>Reads XML content. External entities are forbidden, and every element knows its file and line.</summary>
internal static partial class Markup
{
    private const int Deepest = 60;

    public static XElement Parse(string file, byte[] bytes)
    {
        try
        {
            using var reader = XmlReader.Create(
                new StringReader(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF')),
                new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null }
            );
            var root = XElement.Load(reader, LoadOptions.SetLineInfo);
            foreach (var element in root.DescendantsAndSelf())
                element.AddAnnotation(new Place(file, ((IXmlLineInfo)element).LineNumber));
            if (root.DescendantsAndSelf().Any(e => e.Ancestors().Take(Deepest).Count() == Deepest))
                throw new ContentException(file, 0, $"elements lie more than {Deepest} deep");
            return root;
        }
        catch (XmlException error)
        {
            throw new ContentException(file, error.LineNumber, error.Message, error);
        }
    }

    public static ContentException Error(XElement at, string what, Exception? cause = null)
    {
        var place = PlaceOf(at);
        // A mistake inside a part may come from the values that the part was given, so the message names both places.
        if (at.AncestorsAndSelf().Select(e => e.Annotation<Use>()).LastOrDefault(u => u != null) is { } use)
            if (use.Place.File != place.File)
                what += $" (used in {use.Place.File}:{use.Place.Line})";
        return new ContentException(place.File, place.Line, what, cause);
    }

    /// <summary>Remembers where a part is used, for error messages about the part.</summary>
    public static void SetUse(XElement part, XElement use) => part.AddAnnotation(new Use(PlaceOf(use)));

    public static string FileOf(XElement element) => PlaceOf(element).File;

    /// <summary>Copies an element; the copy still knows its file and line.</summary>
    public static XElement Copy(XElement source)
    {
        var copy = new XElement(source.Name, source.Attributes(), source.Elements().Select(Copy));
        copy.AddAnnotation(PlaceOf(source));
        return copy;
    }

    /// <summary>
    /// Copies an element and replaces every <c>{name}</c> in its attributes by the value of that name. Attributes that consist
    /// only of a missing value are left out, and so are inner elements whose <c>if</c> condition isn't met.
    /// </summary>
    public static XElement Fill(XElement source, IReadOnlyDictionary<string, string> values)
    {
        var copy = new XElement(source.Name);
        copy.AddAnnotation(source.Annotation<Place>() ?? new Place("content", 0));
        foreach (var attribute in source.Attributes())
        {
            if (attribute.Name == "if")
                continue;
            var whole = Hole().Match(attribute.Value);
            if (whole.Success && whole.Length == attribute.Value.Length && !values.ContainsKey(whole.Groups[1].Value))
                continue;
            copy.SetAttributeValue(
                attribute.Name,
                Hole().Replace(attribute.Value, m => values.GetValueOrDefault(m.Groups[1].Value, ""))
            );
        }
        foreach (var child in source.Elements())
            if (Holds((string?)child.Attribute("if"), values))
                copy.Add(Fill(child, values));
        return copy;
    }

    /// <summary>The names of all placeholders in the text of an attribute.</summary>
    public static IEnumerable<string> Holes(string text) => Hole().Matches(text).Select(m => m.Groups[1].Value);

    private static Place PlaceOf(XElement element) =>
        element.AncestorsAndSelf().Select(e => e.Annotation<Place>()).FirstOrDefault(p => p != null)
        ?? new Place("content", 0);

    private static bool Holds(string? condition, IReadOnlyDictionary<string, string> values) =>
        condition == null
        || (condition.StartsWith('!') ? !values.ContainsKey(condition[1..]) : values.ContainsKey(condition));

    [GeneratedRegex(@"\{([a-z][a-z0-9-]*)\}")]
    private static partial Regex Hole();

    internal sealed record Place(string File, int Line);

    private sealed record Use(Place Place);
}
