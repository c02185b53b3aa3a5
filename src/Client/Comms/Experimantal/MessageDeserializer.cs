using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Kestrune.Client.Comms.Experimantal;

/// <summary>
/// Makes records from messages. An <see cref="IndexAttribute"/> on each member tells where its value is. Groups become lists,
/// tuples and nested records. Members beyond the message's end keep their values, and empty values become the defaults of their
/// types.
/// </summary>
public sealed class MessageDeserializer
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<Type, Func<IReadOnlyList<Param>, int, object>> Values = new()
    {
        [typeof(string)] = (list, at) => list.GetString(at),
        [typeof(int)] = (list, at) => list.GetInt(at),
        [typeof(long)] = (list, at) => list.GetLong(at),
        [typeof(float)] = (list, at) => list.GetFloat(at),
        [typeof(double)] = (list, at) => list.GetDouble(at),
        [typeof(bool)] = (list, at) => list.GetBool(at),
    };

    private readonly string _code;

    private MessageDeserializer(string code) => _code = code;

    public static T Deserialize<T>(MMessage message)
        where T : new() => (T)new MessageDeserializer(message.Code).ProcessRoot(typeof(T), message.Params);

    /// <summary>Makes a record from a message; an error when the message has another form.</summary>
    public static Result<T> TryDeserialize<T>(MMessage message)
        where T : new()
    {
        try
        {
            return Deserialize<T>(message);
        }
        catch (Exception error)
        {
            return error;
        }
    }

    private object ProcessRoot(Type type, IReadOnlyList<Param> list)
    {
        var record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields(Members).Where(IsMarked))
            if (GetIndex(field) is var at && at < list.Count)
                field.SetValue(record, GetValue(field.FieldType, list, at));
        foreach (var property in type.GetProperties(Members).Where(IsMarked))
            if (GetIndex(property) is var at && at < list.Count)
                property.SetValue(record, GetValue(property.PropertyType, list, at));
        return record;
    }

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(IndexAttribute));

    private int GetIndex(MemberInfo member)
    {
        var marks = member.GetCustomAttributes<IndexAttribute>().ToArray();
        return (
            Array.Find(marks, mark => mark.remap == _code) ?? Array.Find(marks, mark => mark.remap == null) ?? marks[0]
        ).index;
    }

    /// <exception cref="NotSupportedException">Messages have no values of this type.</exception>
    private object? GetValue(Type type, IReadOnlyList<Param> list, int at)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return list[at].IsEmpty() ? null : GetValue(inner, list, at);
        var isList = type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
        var isTuple = type.IsValueType && type.IsAssignableTo(typeof(ITuple));
        if (!isList && !isTuple && !Values.ContainsKey(type) && !type.IsDefined(typeof(RootAttribute)))
            throw new NotSupportedException($"Not:{type}");
        if (list[at].IsEmpty())
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (Values.TryGetValue(type, out var read))
            return read(list, at);
        if (type.IsEnum)
            return Enum.ToObject(type, list.GetInt(at));
        var group = list.GetComp(at);
        return isList ? GetList(type, group)
            : isTuple ? GetTuple(type, group)
            : ProcessRoot(type, group);
    }

    /// <summary>Makes a list from a group. Empty items become empty values.</summary>
    private IList GetList(Type type, CompositeParam group)
    {
        var items = (IList)Activator.CreateInstance(type)!;
        var item = type.GetGenericArguments()[0];
        for (var i = 0; i < group.Count; i++)
            items.Add(GetValue(item, group, i) ?? (item == typeof(string) ? "" : Activator.CreateInstance(item)));
        return items;
    }

    /// <summary>Makes a tuple from a group. After seven values, a tuple holds another one with the rest.</summary>
    private object GetTuple(Type type, CompositeParam group, int start = 0) =>
        Activator.CreateInstance(
            type,
            [
                .. type.GetGenericArguments()
                    .Select((item, i) => i < 7 ? GetValue(item, group, start + i) : GetTuple(item, group, start + i)),
            ]
        )!;
}
