using System.Collections.Concurrent;
using System.Reflection;

namespace Kestrune.Client.Util;

/// <summary>Finds an event, field or property with callbacks by its name.</summary>
public static class EventAccess
{
    private const BindingFlags AnyMember =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static readonly ConcurrentDictionary<(Type, string), EventIO> Known = new();

    /// <summary>
    /// Finds a member of an object by its name. Throws when there is none, or when it takes callbacks of another type.
    /// </summary>
    public static EventIO Resolve(object dispatcher, string name, Delegate listener)
    {
        var member = Known.GetOrAdd((dispatcher.GetType(), name), key => Find(key.Item1, key.Item2));
        if (member.eventType != listener.GetType())
            throw new ArgumentException(
                $"{member.kind} {name} is not of type {Name(listener.GetType())} but:{Name(member.eventType)}"
            );
        return member;
    }

    private static EventIO Find(Type type, string name)
    {
        if (type.GetEvent(name, AnyMember) is { } found)
            return new EventIO(
                "event",
                found.EventHandlerType!,
                (target, listener) => found.GetAddMethod(true)!.Invoke(target, [listener]),
                (target, listener) => found.GetRemoveMethod(true)!.Invoke(target, [listener])
            );
        if (type.GetField(name, AnyMember) is { } field)
            return Held("field", field.FieldType, field.GetValue, field.SetValue);
        if (type.GetProperty(name, AnyMember) is { } property)
            return Held("property", property.PropertyType, property.GetValue, property.SetValue);
        throw new ArgumentException($"no field or property named:{name} exists on type:{Name(type)}");
    }

    private static EventIO Held(string kind, Type type, Func<object, object?> get, Action<object, object?> set) =>
        new(
            kind,
            type,
            (target, listener) => set(target, Delegate.Combine((Delegate?)get(target), listener)),
            (target, listener) => set(target, Delegate.Remove((Delegate?)get(target), listener))
        );

    private static string Name(Type type) =>
        type.IsGenericType
            ? $"{type.Name.Split('`')[0]}<{string.Join(",", type.GetGenericArguments().Select(Name))}>"
            : type.Name;
}

/// <summary>A member that takes callbacks, with the functions that add and remove them.</summary>
public sealed record EventIO(
    string kind,
    Type eventType,
    Action<object, Delegate> Add,
    Action<object, Delegate> Remove
);
