using System.Collections.Concurrent;
using System.Reflection;

namespace Kestrune.Stage;

/// <summary>Fills a component's <see cref="FromViewAttribute"/> fields from the nodes below it.</summary>
internal static class ViewBinder
{
    private static readonly ConcurrentDictionary<Type, Slot[]> Known = new();

    /// <summary>Fills the fields; the result names those that found nothing.</summary>
    public static List<string> Bind(Component component)
    {
        var missing = new List<string>();
        foreach (var slot in Known.GetOrAdd(component.GetType(), Read))
            if (slot.Fill(component) is { } problem)
                missing.Add(problem);
        return missing;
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
                    slots.Add(new Slot(field, mark.Name ?? field.Name.TrimStart('_'), mark.Optional));
        return [.. slots];
    }

    /// <summary>The node of this name that lies least deep, so that a nested view's own names don't shadow it.</summary>
    internal static Node? Nearest(Node root, string name)
    {
        var level = new List<Node> { root };
        while (level.Count > 0)
        {
            if (level.Find(n => n.Name == name) is { } found)
                return found;
            level = [.. level.SelectMany(n => n.Children)];
        }
        return null;
    }

    private sealed record Slot(FieldInfo Field, string Name, bool Optional)
    {
        public string? Fill(Component component)
        {
            var node = Nearest(component.Node, Name);
            var value = node == null ? null : Pick(node, Field.FieldType);
            if (value == null)
                return Optional
                    ? null
                    : $"{component.GetType().Name}.{Field.Name} finds no {Wanted} on a node '{Name}'";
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
