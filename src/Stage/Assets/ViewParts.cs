using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>
/// Elements that are made of other elements. Each file under <c>views/parts/</c> or a feature's <c>parts/</c> defines one, named
/// after the file. The attributes of its root are defaults for the <c>{values}</c> inside the part. A view that uses the part can
/// set these values; other attributes go to the part's outermost element, and child elements replace <c>&lt;slot/&gt;</c> or are
/// added at the end.
/// </summary>
internal sealed class ViewParts
{
    private readonly Dictionary<string, XElement> _parts = [];
    private readonly Dictionary<string, HashSet<string>> _values = [];
    private readonly ViewParts? _fallback;
    private readonly Styles _styles;

    public ViewParts(ContentSource source, Styles styles, ViewParts? fallback)
    {
        _fallback = fallback;
        _styles = styles;
        foreach (var (name, file) in PackageFiles.Parts(source))
        {
            var part = Markup.Parse(file, source.Read(file)!);
            if (part.Elements().Count() != 1)
                throw Markup.Error(part, "a part has exactly one outermost element");
            _parts[name] = part;
            _values[name] = [.. ValuesIn(part), .. part.Attributes().Select(a => a.Name.LocalName)];
        }
    }

    public XElement Expand(XElement use)
    {
        for (var rounds = 0; Find(use.Name.LocalName) is { } found; rounds++)
        {
            if (rounds > 10)
                throw Markup.Error(use, $"'{use.Name}' contains itself");
            use = Expand(use, found.Part, found.Values);
        }
        return use;
    }

    private XElement Expand(XElement use, XElement part, HashSet<string> values)
    {
        var given = use.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value);
        if (!values.Contains("style") && given.Remove("style", out var style))
            foreach (var (key, value) in _styles.Find(style) ?? throw Markup.Error(use, $"there is no style '{style}'"))
                given.TryAdd(key, value);
        foreach (var preset in part.Attributes())
            given.TryAdd(preset.Name.LocalName, preset.Value);
        var whole = Markup.Fill(part.Elements().Single(), given);
        foreach (var (key, value) in given)
            if (!values.Contains(key))
                whole.SetAttributeValue(key, value);
        Markup.SetUse(whole, use);
        var slot = whole.Descendants("slot").FirstOrDefault();
        if (slot == null)
            whole.Add(use.Elements().Select(Markup.Copy));
        else
            slot.ReplaceWith(use.Elements().Select(Markup.Copy));
        return whole;
    }

    private (XElement Part, HashSet<string> Values)? Find(string name) =>
        _parts.TryGetValue(name, out var part) ? (part, _values[name]) : _fallback?.Find(name);

    private static IEnumerable<string> ValuesIn(XElement part) =>
        part.Descendants()
            .SelectMany(e => e.Attributes())
            .SelectMany(a => a.Name == "if" ? [a.Value.TrimStart('!')] : Markup.Holes(a.Value));
}
