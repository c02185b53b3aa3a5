using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>
/// The looks that views share. <c>&lt;style name="danger" .../&gt;</c> gives its attributes, as defaults, to every element that
/// names the style, and may extend another style with <c>like</c>. Other elements define named values of a kind, such as text
/// styles and painters.
/// </summary>
public sealed class Styles
{
    private readonly Dictionary<string, XElement> _styles = [];
    private readonly Dictionary<(string Kind, string Name), XElement> _values = [];
    private readonly Styles? _fallback;

    internal Styles(ContentSource source, Styles? fallback)
    {
        _fallback = fallback;
        var all = PackageFiles.Read(source, "styles.xml").SelectMany(t => Markup.Parse(t.File, t.Bytes).Elements());
        foreach (var element in all)
        {
            var name = (string?)element.Attribute("name") ?? throw Markup.Error(element, "a style needs a name");
            var isNew =
                element.Name == "style"
                    ? _styles.TryAdd(name, element)
                    : _values.TryAdd((element.Name.LocalName, name), element);
            if (!isNew)
                throw Markup.Error(element, $"there are two {element.Name}s named '{name}'");
        }
    }

    /// <summary>
    /// The attributes of a style, with those of the styles that it extends; null when there is none of that name.
    /// </summary>
    internal Dictionary<string, string>? Find(string name)
    {
        if (!_styles.TryGetValue(name, out var style))
            return _fallback?.Find(name);
        return Gather(style, n => _styles.GetValueOrDefault(n) ?? _fallback?.Raw(n));
    }

    /// <summary>
    /// The attributes that define a named value, such as the text style "title"; null when the kind has no value of that name.
    /// </summary>
    internal Dictionary<string, string>? FindValue(string kind, string name)
    {
        if (!_values.TryGetValue((kind, name), out var value))
            return _fallback?.FindValue(kind, name);
        return Gather(value, n => _values.GetValueOrDefault((kind, n)) ?? _fallback?.RawValue(kind, n));
    }

    private XElement? Raw(string name) => _styles.GetValueOrDefault(name) ?? _fallback?.Raw(name);

    private XElement? RawValue(string kind, string name) =>
        _values.GetValueOrDefault((kind, name)) ?? _fallback?.RawValue(kind, name);

    private static Dictionary<string, string> Gather(XElement element, Func<string, XElement?> find)
    {
        var attributes = new Dictionary<string, string>();
        var seen = new HashSet<XElement>();
        for (var next = element; next != null; )
        {
            if (!seen.Add(next))
                throw Markup.Error(element, $"'{(string?)element.Attribute("name")}' builds on itself");
            foreach (var attribute in next.Attributes())
                if (attribute.Name != "name" && attribute.Name != "like")
                    attributes.TryAdd(attribute.Name.LocalName, attribute.Value);
            var like = (string?)next.Attribute("like");
            var below = like == null ? null : find(like);
            if (like != null && below == null)
                throw Markup.Error(next, $"there is no '{like}' to build on");
            next = below;
        }
        return attributes;
    }
}
