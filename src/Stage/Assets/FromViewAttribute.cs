namespace Kestrune.Stage;

/// <summary>
/// Fills a field from the view. The field <c>_titleText</c> gets the component of its type on the node <c>titleText</c>. A <see
/// cref="Node"/> field gets the node itself, and an array gets every such component directly below the node. For public access,
/// the attribute is put on a property's field: <c>[field: FromView] public Button closeButton { get; } = null!;</c>
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromViewAttribute : Attribute
{
    public FromViewAttribute(string? name = null)
    {
        Name = name;
    }

    /// <summary>The node's name; null when it follows from the name of the field.</summary>
    public string? Name { get; }

    /// <summary>Whether the view may lack this node; the field then stays null.</summary>
    public bool Optional { get; init; }
}
