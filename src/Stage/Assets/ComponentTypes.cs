using System.Reflection;

namespace Kestrune.Stage;

/// <summary>The component types that views can use, by name.</summary>
public static class ComponentTypes
{
    private static readonly Lock Lock = new();
    private static readonly HashSet<Assembly> Read = [];
    private static readonly Dictionary<string, List<Type>> ByName = [];

    /// <summary>Makes all components of an assembly available to views.</summary>
    public static void Register(Assembly assembly)
    {
        lock (Lock)
        {
            if (!Read.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes())
                if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
                    if (!ByName.TryAdd(type.Name, [type]))
                        ByName[type.Name].Add(type);
        }
    }

    /// <summary>
    /// Finds a component type by the name in a view. When several types share the name, that of the view's own feature is found.
    /// For any other, the view has to write the end of the namespace too: <c>Bingo.CloseView</c>.
    /// </summary>
    /// <param name="feature">The feature to which the view belongs, or null.</param>
    /// <returns>Null when there is no such component.</returns>
    /// <exception cref="FormatException">The name fits several components equally well.</exception>
    public static Type? Find(string name, string? feature = null)
    {
        Register(typeof(ComponentTypes).Assembly);
        List<Type> found;
        lock (Lock)
            found = [.. ByName.GetValueOrDefault(name[(name.LastIndexOf('.') + 1)..]) ?? []];
        if (name.Contains('.'))
            found = found.FindAll(type => $".{type.FullName}".EndsWith($".{name}", StringComparison.Ordinal));
        if (found.Count > 1 && feature != null)
            found = found.FindAll(type => IsOf(type, feature)) is [var own] ? [own] : found;
        return found.Count > 1
            ? throw new FormatException(
                $"'{name}' can be {string.Join(" or ", found.Select(type => type.FullName).Order())}"
            )
            : found.FirstOrDefault();
    }

    private static bool IsOf(Type type, string feature) =>
        type.Namespace?.Split('.').Contains(feature, StringComparer.OrdinalIgnoreCase) == true;
}
