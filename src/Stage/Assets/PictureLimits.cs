using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Refuses pictures that would ask too much of the machine. A few lines of a drawing can nest so deeply that the program crashes,
/// or repeat each other until the memory is full, so each file is checked before it is drawn.
/// </summary>
internal static partial class PictureLimits
{
    private const int MostBytes = 4 * 1024 * 1024;
    private const int MostDepth = 100;

    /// <summary>How many elements a drawing may have; an element that others repeat counts each time.</summary>
    private const long MostElements = 200_000;

    /// <summary>How many pixels a photograph may have, since a small file can unpack to gigabytes.</summary>
    private const long MostPixels = 64_000_000;

    public static bool AllowPhoto(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        return codec == null || (long)codec.Info.Width * codec.Info.Height <= MostPixels;
    }

    /// <exception cref="InvalidDataException">The drawing exceeds the limits.</exception>
    /// <exception cref="XmlException">The file isn't XML.</exception>
    public static void CheckDrawing(byte[] file)
    {
        if (file.Length > MostBytes)
            throw new InvalidDataException("it is too large");
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };
        using (var reader = XmlReader.Create(new MemoryStream(file), settings))
            while (reader.Read())
                Allow(reader.Depth, 0);
        using var whole = XmlReader.Create(new MemoryStream(file), settings);
        var root = XDocument.Load(whole).Root!;
        var named = root.DescendantsAndSelf()
            .Where(element => element.Attribute("id") != null)
            .ToLookup(element => element.Attribute("id")!.Value);
        Measure(root, named, [], 0);
        foreach (var text in root.DescendantsAndSelf().Attributes().Select(a => a.Value))
            if (Embedded().Match(text) is { Success: true } embedded)
                CheckEmbedded(embedded);
    }

    /// <summary>
    /// Counts the elements that are drawn for an element, and how deeply they nest. What the element refers to by a link, a fill,
    /// a mask or a style is drawn once more, and so counted too.
    /// </summary>
    private static (int Depth, long Elements) Measure(
        XElement element,
        ILookup<string, XElement> named,
        Dictionary<XElement, (int Depth, long Elements)> known,
        int above
    )
    {
        Allow(above, 0);
        if (known.TryGetValue(element, out var size))
        {
            Allow(above + size.Depth, size.Elements);
            return size;
        }
        var texts = element
            .Attributes()
            .Select(a => a.Value)
            .Concat(element.Nodes().OfType<XText>().Select(t => t.Value));
        var drawn = element.Elements().Concat(texts.SelectMany(NamesIn).SelectMany(name => named[name]));
        var (depth, elements) = (0, 1L);
        foreach (var below in drawn)
        {
            var part = Measure(below, named, known, above + 1);
            (depth, elements) = (Math.Max(depth, part.Depth), elements + part.Elements);
            Allow(above + depth, elements);
        }
        return known[element] = (depth + 1, elements);
    }

    private static void CheckEmbedded(Match embedded)
    {
        if (embedded.Groups[1].Value.Contains("svg", StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException("it holds another drawing");
        if (!AllowPhoto(Convert.FromBase64String(embedded.Groups[2].Value)))
            throw new InvalidDataException("it holds too large a picture");
    }

    private static void Allow(int depth, long elements)
    {
        if (depth > MostDepth || elements > MostElements)
            throw new InvalidDataException("it is nested too deeply or repeats itself too often");
    }

    private static IEnumerable<string> NamesIn(string text) =>
        text.Contains('#') ? Name().Matches(text).Select(match => match.Groups[1].Value) : [];

    [GeneratedRegex("""#([^\s"'()#;]+)""")]
    private static partial Regex Name();

    [GeneratedRegex("""^\s*data:([^,]*),(.*)$""", RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex Embedded();
}
