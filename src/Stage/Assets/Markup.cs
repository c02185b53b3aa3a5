using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>Reading XML content: without outside entities, and with every element knowing its file and line.</summary>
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
        // What is wrong in a part may have been given to it.
        if (at.AncestorsAndSelf().Select(e => e.Annotation<Use>()).LastOrDefault(u => u != null) is { } use)
            if (use.Place.File != place.File)
                what += $" (used in {use.Place.File}:{use.Place.Line})";
        return new ContentException(place.File, place.Line, what, cause);
    }

    /// <summary>Notes where a part is used.</summary>
    public static void SetUse(XElement part, XElement use) => part.AddAnnotation(new Use(PlaceOf(use)));

    /// <summary>The file in which an element stands.</summary>
    public static string FileOf(XElement element) => PlaceOf(element).File;

    /// <summary>A copy that still knows where it was written.</summary>
    public static XElement Copy(XElement source)
    {
        var copy = new XElement(source.Name, source.Attributes(), source.Elements().Select(Copy));
        copy.AddAnnotation(PlaceOf(source));
        return copy;
    }

    /// <summary>
    /// A copy with every <c>{name}</c> in its attributes replaced. An attribute that consists of an absent value alone
    /// leaves, and so does an element whose <c>if</c> names an absent value.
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

    /// <summary>Names of the values that an attribute waits for.</summary>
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
