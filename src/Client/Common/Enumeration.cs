using System.Reflection;

namespace Kestrune.Client.Common;

/// <summary>The base of closed sets of named instances, which are public static members of their own class.</summary>
public abstract class Enumeration(string name)
{
    public string name { get; } = name;

    /// <summary>The index among the instances of the class.</summary>
    public int id => Array.IndexOf(All(GetType()), this);

    /// <summary>All instances, in the order of their declarations.</summary>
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
