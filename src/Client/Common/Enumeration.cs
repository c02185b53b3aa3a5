using System.Reflection;

namespace Kestrune.Client.Common;

/// <summary>The base of classes with a fixed set of named instances, such as the languages.</summary>
public abstract class Enumeration(string name)
{
    public string name { get; } = name;

    /// <summary>The position of this instance among those of its class, from 0.</summary>
    public int id => Array.IndexOf(All(GetType()), this);

    /// <summary>All instances of a class, in the order of their declarations.</summary>
    public static IEnumerable<T> GetAll<T>()
        where T : Enumeration => All(typeof(T)).Cast<T>();

    /// <exception cref="ArgumentException">The class has no instance of this name.</exception>
    public static T FromDisplayName<T>(string name)
        where T : Enumeration =>
        GetAll<T>().FirstOrDefault(value => value.name == name)
        ?? throw new ArgumentException($"'{name}' is not a valid display name in {typeof(T).Name}");

    public override string ToString() => name;

    private static Enumeration[] All(Type type) =>
        [
            .. type.GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
                .Select(field => field.GetValue(null))
                .OfType<Enumeration>(),
        ];
}
