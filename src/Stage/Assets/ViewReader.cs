/*
 * Turns view XML into templates in two phases: names and values are resolved once while reading,
 * and the result is a list of steps that every later copy replays on its own node. Read guards
 * depth and size around ReadHere, which expands parts, merges attributes, gathers the steps and
 * calls Read again for child nodes and nested templates. Template.Build adds a node's children
 * first and then runs the steps in the order gathered here. So unknown names and malformed values
 * fail during reading, while errors from constructors and property setters appear only when a copy
 * is made.
 */
using System.Reflection;
using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>
/// Reads the XML of a view into a <see cref="Template"/>. An element that begins with a capital letter adds the component of that
/// name to the node around it. Most others are child nodes; a <c>template</c>, and elements with a <see cref="ChildReader"/>,
/// belong to the node around them too.
/// </summary>
internal sealed class ViewReader(Package package)
{
    private const int Deepest = 100;
    private const int MostNodes = 50_000;

    private int _depth;

    public Template Read(XElement element, string place)
    {
        // The test comes before the increment, so 100 calls may be nested and the next one throws.
        // Nested templates count too, because they are read through this method.
        if (_depth == Deepest)
            throw Markup.Error(element, $"'{element.Name}' lies more than {Deepest} deep; does a part contain itself?");
        _depth++;
        var template = ReadHere(element, place);
        _depth--;
        // An included view counts in full at each use, although its template is shared: 300
        // includes of a 200-node view under one element make 60,001 nodes and are refused.
        if (template.Count > MostNodes)
            throw Markup.Error(element, $"'{element.Name}' has more than {MostNodes} nodes in it");
        return template;
    }

    private Template ReadHere(XElement element, string place)
    {
        // Expansion has to come first, since a part's outermost element may itself be an include.
        // All that follows sees the expanded element's name, attributes and children.
        element = package.Parts.Expand(element);
        if (element.Name == "include")
            return Include(element);
        var kind =
            ViewElements.Find(element.Name.LocalName)
            ?? throw Markup.Error(element, $"there is no element '{element.Name}'");
        var attributes = Attributes(element, kind);
        attributes.Remove("name", out var name);
        var steps = new List<Action<Node>>();
        // Take runs now and returns the step. What it leaves in the dictionary goes on to
        // Components, which refuses any attribute it can't place.
        steps.Add(Try(element, () => NodeAttributes.Take(attributes)));
        // A copy, because the list can grow below and in Components, while the registered element
        // is shared by all views.
        var components = kind.Components.ToList();
        if (attributes.Remove("component", out var behaviour))
            components.Add(FindType(element, behaviour));
        steps.AddRange(Components(element, components, kind.OnDemand, attributes));
        foreach (var child in element.Elements().Where(IsComponent))
            steps.AddRange(
                Components(
                    child,
                    [FindType(child, child.Name.LocalName)],
                    [],
                    child.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value)
                )
            );
        foreach (var group in element.Elements().GroupBy(e => e.Name.LocalName))
            if (ViewElements.FindChildren(group.Key) is { } reader)
                steps.Add(Try(element, () => reader([.. group], package)));
        var children = element.Elements().Where(IsNode).Select(e => Read(e, place)).ToArray();
        foreach (var nested in element.Elements("template"))
            steps.Add(Nested(nested, place));
        return new Template(name ?? "", place, [.. steps], children);
    }

    private static bool IsComponent(XElement element) => char.IsUpper(element.Name.LocalName[0]);

    /// <summary>
    /// Must exclude exactly what ReadHere turns into steps, or an element would be handled twice.
    /// </summary>
    private static bool IsNode(XElement element) =>
        !IsComponent(element)
        && element.Name != "template"
        && ViewElements.FindChildren(element.Name.LocalName) == null;

    /// <summary>
    /// Merges by precedence: the element's own attributes win over those of its style, and both win
    /// over the defaults of its kind. A column with vertical="false" keeps false, because TryAdd
    /// doesn't replace it.
    /// </summary>
    private Dictionary<string, string> Attributes(XElement element, ViewElement kind)
    {
        var attributes = element.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value);
        if (attributes.Remove("style", out var style))
        {
            if (package.Styles.Find(style) is { } looks)
                foreach (var (key, value) in looks)
                    attributes.TryAdd(key, value);
            else if (kind.StyleMeans != null)
                attributes.TryAdd(kind.StyleMeans, style);
            else
                throw Markup.Error(element, $"there is no style '{style}'");
        }
        foreach (var (key, value) in kind.Defaults)
            attributes.TryAdd(key, value);
        return attributes;
    }

    /// <summary>
    /// The steps that build a node's components. Each adds one component and sets the properties for which the element has
    /// attributes.
    /// </summary>
    private List<Action<Node>> Components(
        XElement element,
        List<Type> types,
        IReadOnlyList<Type> onDemand,
        Dictionary<string, string> attributes
    )
    {
        var setters = types.ToDictionary(t => t, _ => new List<Action<Component>>());
        foreach (var (attribute, text) in attributes)
        {
            // Types that the node already has come first; an on-demand type is considered only if
            // none of them has the property. Once added, it serves later attributes like the
            // others.
            var property = types.Select(t => Find(t, attribute)).FirstOrDefault(p => p != null);
            if (property == null && onDemand.FirstOrDefault(t => Find(t, attribute) != null) is { } extra)
            {
                property = Find(extra, attribute);
                if (setters.TryAdd(extra, []))
                    types.Add(extra);
            }
            if (property == null)
                throw Markup.Error(element, $"'{element.Name}' has no attribute '{attribute}'");
            // Converted once, outside the setter, so all copies receive the same value object.
            var value = Try(element, () => package.Read(property.PropertyType, text), attribute);
            // When several types have the property, the first in the list gets the value, and the
            // others keep their own.
            var owner = types.First(t => property.DeclaringType!.IsAssignableFrom(t) && Find(t, attribute) != null);
            setters[owner].Add(c => property.SetValue(c, value));
        }
        var steps = new List<Action<Node>>();
        foreach (var type in types)
        {
            var mine = setters[type].ToArray();
            steps.Add(node =>
            {
                try
                {
                    var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
                    // The component joins its node before its properties are set, so setters run
                    // with the node in place.
                    node.Add(component);
                    foreach (var set in mine)
                        set(component);
                }
                catch (Exception error) when (error is not ContentException)
                {
                    // Reflection wraps what a constructor or setter throws; the inner error has
                    // the useful message.
                    var cause = (error as TargetInvocationException)?.InnerException ?? error;
                    throw Markup.Error(element, $"{type.Name}: {cause.Message}", cause);
                }
            });
        }
        return steps;
    }

    /// <summary>Finds the property of a type that an attribute sets; null when there is none.</summary>
    internal static PropertyInfo? Find(Type type, string attribute)
    {
        // The attribute top-light becomes toplight, which matches TopLight because case is
        // ignored.
        var name = attribute.Replace("-", "");
        return type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .FirstOrDefault(p => p.CanWrite && p.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    private static Type FindType(XElement element, string name) =>
        Try(element, () => ComponentTypes.Find(name, PackageFiles.FeatureOf(Markup.FileOf(element))))
        ?? throw Markup.Error(element, $"there is no component '{name}'");

    /// <summary>
    /// The included template's steps and children are reused, not read again. Node attributes on
    /// the include become an extra last step, so they apply after the view's own.
    /// </summary>
    private Template Include(XElement element)
    {
        var view = (string?)element.Attribute("view") ?? throw Markup.Error(element, "an include names its view");
        var included = package.Template(view) ?? throw Markup.Error(element, $"there is no view '{view}'");
        var attributes = element.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value);
        attributes.Remove("view");
        attributes.Remove("name", out var name);
        return attributes.Count == 0
            ? included.Named(name)
            : included.Named(name).With(Try(element, () => NodeAttributes.Take(attributes)));
    }

    private Action<Node> Nested(XElement element, string place)
    {
        var name = (string?)element.Attribute("name") ?? throw Markup.Error(element, "a template needs a name");
        var root = element.Elements().ToArray() is [var only]
            ? only
            : throw Markup.Error(element, "a template has exactly one element");
        var template = Read(root, place);
        // The template is read once, and each copy gets an inactive child node that holds it.
        // ViewBinder finds that node by name, which is why the name is required.
        return node => new Node(name, node) { Active = false }.Add(new TemplateHolder(template));
    }

    /// <summary>
    /// Turns a FormatException into an error tied to the element; other exceptions pass through
    /// unchanged.
    /// </summary>
    private static T Try<T>(XElement element, Func<T> read, string? attribute = null)
    {
        try
        {
            return read();
        }
        catch (FormatException error)
        {
            throw Markup.Error(element, attribute == null ? error.Message : $"{attribute}: {error.Message}", error);
        }
    }
}

/// <summary>
/// Holds a template that a view defines for its own use, so that a field of type <see cref="Template"/> can find it.
/// </summary>
internal sealed class TemplateHolder(Template template) : Component
{
    public Template Template => template;
}
