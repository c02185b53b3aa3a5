using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>
/// An element that views can use: the components that its node always has, and those that are added when a view sets one of their
/// properties.
/// </summary>
public sealed record ViewElement(string Name, params Type[] Components)
{
    /// <summary>The components that a node gets only when the view sets one of their properties.</summary>
    public IReadOnlyList<Type> OnDemand { get; init; } = [];

    /// <summary>The attributes that the element has unless the view sets them.</summary>
    public IReadOnlyDictionary<string, string> Defaults { get; init; } = new Dictionary<string, string>();

    /// <summary>
    /// The attribute, such as <c>painter</c>, that <c>style="x"</c> sets if there is no style x; null if that is an error.
    /// </summary>
    public string? StyleMeans { get; init; }
}

/// <summary>
/// Reads all child elements of one name together, such as the animation states of a view, and returns the action that applies
/// them to a node.
/// </summary>
public delegate Action<Node> ChildReader(IReadOnlyList<XElement> elements, Package package);

/// <summary>The elements that views can use. Other assemblies register theirs before the first view is read.</summary>
public static class ViewElements
{
    private static readonly Dictionary<string, ViewElement> Elements = [];
    private static readonly Dictionary<string, ChildReader> Children = [];

    static ViewElements()
    {
        Register(new ViewElement("node"));
        Register(new ViewElement("view"));
        Register(new ViewElement("picture", typeof(Picture)));
        Register(new ViewElement("panel", typeof(Panel)) { StyleMeans = "painter" });
        Register(new ViewElement("text", typeof(Label)) { StyleMeans = "text-style", OnDemand = [typeof(LocalText)] });
        Register(new ViewElement("input", typeof(TextInput)) { StyleMeans = "text-style" });
        Register(new ViewElement("scroll", typeof(Clip), typeof(ScrollView)));
        Register(new ViewElement("list", typeof(Clip), typeof(ScrollView), typeof(RecyclingList)));
        Register(new ViewElement("clip", typeof(Clip)));
        Register(new ViewElement("row", typeof(StackLayout)));
        Register(
            new ViewElement("column", typeof(StackLayout))
            {
                Defaults = new Dictionary<string, string> { ["vertical"] = "true" },
            }
        );
        Register(new ViewElement("grid", typeof(GridLayout)));
        RegisterChildren("state", AnimationReader.ReadAll);
    }

    public static void Register(ViewElement element)
    {
        lock (Elements)
            Elements[element.Name] = element;
    }

    public static void RegisterChildren(string name, ChildReader reader)
    {
        lock (Children)
            Children[name] = reader;
    }

    internal static ViewElement? Find(string name)
    {
        lock (Elements)
            return Elements.GetValueOrDefault(name);
    }

    internal static ChildReader? FindChildren(string name)
    {
        lock (Children)
            return Children.GetValueOrDefault(name);
    }
}
