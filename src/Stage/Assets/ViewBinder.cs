using System.Collections.Concurrent;
using System.Reflection;

namespace Kestrune.Stage;

/// <summary>Fills a component's <see cref="FromViewAttribute"/> fields from its node and those below.</summary>
internal static class ViewBinder
{
    private static readonly ConcurrentDictionary<Type, Slot[]> Known = new();

    /// <summary>Fills the fields of a component, and adds to the list what the view lacks.</summary>
    public static void Bind(Component component, List<string> missing)
    {
        var slots = Known.GetOrAdd(component.GetType(), Read);
        if (slots.Length == 0)
            return;
        var below = new Breadth(component.Node);
        foreach (var slot in slots)
            if (slot.Fill(component, below) is { } problem)
                missing.Add(problem);
    }

    private static Slot[] Read(Type type)
    {
        var slots = new List<Slot>();
        // Private fields of a base type are found only by asking that type itself.
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
            foreach (
                var field in t.GetFields(
                    BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
                )
            )
                if (field.GetCustomAttribute<FromViewAttribute>() is { } mark)
                    slots.Add(new Slot(field, mark.Name ?? NameOf(field), mark.Optional));
        return [.. slots];
    }

    /// <summary>
    /// The name of the node that fills a field. The field behind a property <c>title</c> is called
    /// <c>&lt;title&gt;k__BackingField</c> by the compiler.
    /// </summary>
    private static string NameOf(FieldInfo field) =>
        field.Name is ['<', ..] name ? name[1..name.IndexOf('>')] : field.Name.TrimStart('_');

    /// <summary>Searches a root and the nodes below it level by level, and no further than necessary.</summary>
    internal sealed class Breadth(Node root)
    {
        private readonly List<Node> _nodes = [root];
        private int _opened;

        /// <summary>
        /// The node of this name that is nearest to the root, so that the names inside a nested view don't shadow it.
        /// </summary>
        public Node? Find(string name)
        {
            for (var i = 0; i < _nodes.Count; i++)
            {
                if (_nodes[i].Name == name)
                    return _nodes[i];
                if (i < _opened)
                    continue;
                _opened++;
                foreach (var child in _nodes[i].Children)
                    _nodes.Add(child);
            }
            return null;
        }
    }

    private sealed record Slot(FieldInfo Field, string Name, bool Optional)
    {
        public string? Fill(Component component, Breadth below)
        {
            var node = below.Find(Name);
            var value = node == null ? null : Pick(node, Field.FieldType);
            if (value == null)
                return Optional
                    ? null
                    : $"{component.GetType().Name}.{(Field.Name is ['<', ..] ? NameOf(Field) : Field.Name)} finds no {Wanted} on a node '{Name}'";
            Field.SetValue(component, value);
            return null;
        }

        private string Wanted =>
            Field.FieldType.IsArray ? Field.FieldType.GetElementType()!.Name : Field.FieldType.Name;

        private static object? Pick(Node node, Type type)
        {
            if (type == typeof(Node))
                return node;
            if (type == typeof(Template))
                return node.Get<TemplateHolder>()?.Template;
            if (!type.IsArray)
                return node.Components.FirstOrDefault(type.IsInstanceOfType);
            var element = type.GetElementType()!;
            var found = node.Children.Select(c => Pick(c, element)).Where(v => v != null).ToArray();
            var array = Array.CreateInstance(element, found.Length);
            found.CopyTo(array, 0);
            return array;
        }
    }
}
