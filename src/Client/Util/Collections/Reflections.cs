using System.Reflection;
using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Lists the properties of objects, and copies them.</summary>
public static class Reflections
{
    private const BindingFlags OwnFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly MethodInfo ShallowCopy = typeof(object).GetMethod(
        nameof(MemberwiseClone),
        BindingFlags.Instance | BindingFlags.NonPublic
    )!;

    /// <summary>
    /// Returns the names and values of an object's public properties as a text. Not for objects with secrets.
    /// </summary>
    public static string ToString(object obj)
    {
        var text = new StringBuilder();
        foreach (var property in obj.GetType().GetProperties())
            text.Append($"{property.Name}={property.GetValue(obj)} ");
        return text.ToString();
    }

    /// <summary>Copies the values of properties that both objects have.</summary>
    public static void CopyPropertiesTo<TSource, TDestination>(TSource source, TDestination destination)
    {
        var places = typeof(TDestination).GetProperties().Where(place => place.CanWrite).ToArray();
        foreach (var property in typeof(TSource).GetProperties().Where(property => property.CanRead))
            Array.Find(places, place => place.Name == property.Name)?.SetValue(destination, property.GetValue(source));
    }

    /// <summary>Makes a copy of an object and of all objects in it, such as lists. Callbacks are shared.</summary>
    /// <exception cref="ArgumentException">The type isn't marked as serializable.</exception>
    public static T DeepCopy<T>(T obj)
        where T : notnull =>
        obj.GetType().IsDefined(typeof(SerializableAttribute), inherit: false)
            ? (T)Copy(obj, new(ReferenceEqualityComparer.Instance))!
            : throw new ArgumentException($"{obj.GetType().Name} is not serializable");

    private static object? Copy(object? value, Dictionary<object, object> done)
    {
        if (value is null or string or Delegate or Type || value.GetType() is { IsPrimitive: true } or { IsEnum: true })
            return value;
        if (done.TryGetValue(value, out var known))
            return known;
        var copy = done[value] = ShallowCopy.Invoke(value, null)!;
        if (copy is Array { Rank: 1 } items)
            for (var i = 0; i < items.Length; i++)
                items.SetValue(Copy(items.GetValue(i), done), i);
        for (var type = copy.GetType(); type != null; type = type.BaseType)
            foreach (var field in type.GetFields(OwnFields))
                field.SetValue(copy, Copy(field.GetValue(copy), done));
        return copy;
    }
}
