namespace Kestrune.Stage;

/// <summary>
/// Fills a field from the view: <c>_titleText</c> gets the component of its type on the node <c>titleText</c>, a
/// <see cref="Node"/> field the node itself, an array every such component directly below that node. What others may see is a
/// property: <c>[field: FromView] public Button closeButton { get; } = null!;</c>
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromViewAttribute : Attribute
{
    public FromViewAttribute(string? name = null)
    {
        Name = name;
    }

    /// <summary>The node's name, where it isn't the field's.</summary>
    public string? Name { get; }

    /// <summary>The view may do without this node; the field then stays null.</summary>
    public bool Optional { get; init; }
}
