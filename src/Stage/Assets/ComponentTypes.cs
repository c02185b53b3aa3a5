using System.Reflection;

namespace Kestrune.Stage;

/// <summary>Component types by their name, as views write them.</summary>
public static class ComponentTypes
{
    private static readonly Lock Lock = new();
    private static readonly HashSet<Assembly> Read = [];
    private static readonly Dictionary<string, Type> ByName = [];

    /// <summary>Makes all components of an assembly known to views.</summary>
    public static void Register(Assembly assembly)
    {
        lock (Lock)
        {
            if (!Read.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes())
                if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
                    ByName.TryAdd(type.Name, type);
        }
    }

    public static Type? Find(string name)
    {
        Register(typeof(ComponentTypes).Assembly);
        lock (Lock)
            return ByName.GetValueOrDefault(name);
    }
}
