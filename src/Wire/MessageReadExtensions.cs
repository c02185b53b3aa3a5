/*
 * Turns the texts of parameters into typed values. The value getters walk a path with Get and pass
 * the parameter they reach to Text, ToInt or another private parser, which throws on a group or a
 * malformed text. The checks for emptiness and for groups let a caller look first; IsEmpty and
 * IsEmptyComp call each other to go through nested groups. The list and matrix conversions work on
 * a group's children, and several drop empty ones first, so their indexes needn't match wire
 * positions.
 */
using System.Globalization;

namespace Kestrune.Wire;

/// <summary>
/// Reads values by position from a message, a composite or a bare list. Several positions lead into nested groups. A plain getter
/// throws on a missing or wrong value, while its <c>TryGet</c> returns a default for a missing one.
/// </summary>
public static class MessageReadExtensions
{
    /// <summary>
    /// Takes the first index from the list and each further one from the group reached so far:
    /// Get(1, 13) is child 13 of the group at 1. The path needs at least one index, and a simple
    /// parameter before its end fails the cast.
    /// </summary>
    public static Param Get(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path)
    {
        var param = list[path[0]];
        foreach (var index in path[1..])
            param = ((CompositeParam)param)[index];
        return param;
    }

    public static CompositeParam GetComp(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) =>
        (CompositeParam)list.Get(path);

    public static SimpleParam GetSimple(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) =>
        (SimpleParam)list.Get(path);

    public static string GetString(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) =>
        Text(list.Get(path));

    public static int GetInt(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) => ToInt(list.Get(path));

    public static long GetLong(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) => ToLong(list.Get(path));

    public static float GetFloat(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) =>
        ToFloat(list.Get(path));

    public static double GetDouble(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) =>
        ToDouble(list.Get(path));

    public static bool GetBool(this IReadOnlyList<Param> list, params ReadOnlySpan<int> path) => ToBool(list.Get(path));

    /// <summary>
    /// The default stands in only for a position past the end. An empty text that is present goes
    /// to the parser and throws a FormatException, unlike in the overload for a composite.
    /// </summary>
    public static int TryGetInt(this MMessage message, int x, int missing = 0) =>
        x < message.Count ? message.GetInt(x) : missing;

    public static long TryGetLong(this MMessage message, int x, long missing = 0) =>
        x < message.Count ? message.GetLong(x) : missing;

    /// <summary>
    /// An empty text that is present is returned as it is, not replaced by the default.
    /// </summary>
    public static string TryGetString(this MMessage message, int x, string missing = "") =>
        x < message.Count ? message.GetString(x) : missing;

    public static bool TryGetBool(this MMessage message, int x, bool missing = false) =>
        x < message.Count ? message.GetBool(x) : missing;

    // For an empty child, an integer or a float takes the default, too, but a long or a bool fails.
    public static int TryGetInt(this CompositeParam composite, int x, int missing) =>
        x >= composite.Count || composite[x].IsEmpty() ? missing : composite.GetInt(x);

    public static float TryGetFloat(this CompositeParam composite, int x, float missing) =>
        x >= composite.Count || composite[x].IsEmpty() ? missing : composite.GetFloat(x);

    public static long TryGetLong(this CompositeParam composite, int x, long missing) =>
        x < composite.Count ? composite.GetLong(x) : missing;

    public static string TryGetString(this CompositeParam composite, int x, string missing) =>
        x < composite.Count ? composite.GetString(x) : missing;

    public static bool TryGetBool(this CompositeParam composite, int x, bool missing) =>
        x < composite.Count ? composite.GetBool(x) : missing;

    /// <summary>
    /// Whether a parameter holds no value. An empty group arrives as a group of one empty text, so a group of empty values counts
    /// as empty.
    /// </summary>
    public static bool IsEmpty(this Param? param) =>
        param switch
        {
            SimpleParam simple => string.IsNullOrEmpty(simple.Value),
            CompositeParam composite => composite.IsEmptyComp(),
            _ => true,
        };

    public static bool IsEmpty(this IReadOnlyList<Param> list, int x) => !list.ContainsIndex(x) || list[x].IsEmpty();

    /// <summary>
    /// A missing group makes its children count as empty, but a simple parameter at x fails the
    /// cast in GetComp.
    /// </summary>
    public static bool IsEmpty(this IReadOnlyList<Param> list, int x, int y) =>
        !list.ContainsIndex(x) || list.GetComp(x).IsEmpty(y);

    /// <summary>
    /// Goes down through IsEmpty, so nested groups that hold only empty texts are empty, as is a
    /// group without children. A single "0" makes the whole group non-empty.
    /// </summary>
    public static bool IsEmptyComp(this CompositeParam? composite) =>
        composite?.Params is not { } children || children.TrueForAll(IsEmpty);

    public static bool IsEmptyComp(this IReadOnlyList<Param> list, int x) =>
        !list.ContainsIndex(x) || list.GetComp(x).IsEmptyComp();

    public static bool IsEmptyComp(this IReadOnlyList<Param> list, int x, int y) =>
        !list.ContainsIndex(x) || list.GetComp(x).IsEmptyComp(y);

    /// <summary>
    /// Throws for a position past the end, whereas the overload for a composite returns false
    /// there. IsFullComp differs between messages and composites in the same way.
    /// </summary>
    public static bool IsComp(this IReadOnlyList<Param> list, int x) => list[x] is CompositeParam;

    public static bool IsComp(this CompositeParam composite, int x) => composite.ContainsComp(x);

    public static bool IsComp(this IReadOnlyList<Param> list, int x, int y) =>
        list[x] is CompositeParam inner && inner.ContainsComp(y);

    public static bool IsFullComp(this MMessage message, int x) => message.IsComp(x) && !message[x].IsEmpty();

    public static bool IsFullComp(this CompositeParam composite, int x) =>
        composite.IsComp(x) && !composite[x].IsEmpty();

    /// <summary>
    /// Checks just the upper end, so x must not be negative.
    /// </summary>
    public static bool ContainsComp(this IReadOnlyList<Param> list, int x) =>
        x < list.Count && list[x] is CompositeParam;

    /// <summary>Whether the list has a group with a value at this position; false beyond the end of the list.</summary>
    public static bool ContainsFullComp(this IReadOnlyList<Param> list, int x) =>
        list.ContainsComp(x) && !list[x].IsEmpty();

    public static bool ContainsComp(this IReadOnlyList<Param> list, int x, int y) =>
        list.ContainsComp(x) && list.GetComp(x).ContainsComp(y);

    public static bool ContainsIndex<T>(this IReadOnlyList<T> list, int index) => index >= 0 && index < list.Count;

    /// <summary>
    /// Counts children without looking into them: a list of one empty text isn't empty here, though
    /// IsEmpty calls such a group empty.
    /// </summary>
    public static bool IsNullOrEmpty<T>(this IReadOnlyList<T>? list) => list is null || list.Count == 0;

    /// <summary>
    /// Every child of a group as an integer; an empty list for an empty group. Unlike <see cref="ToIntList"/>, this fails when
    /// only some of the children are empty.
    /// </summary>
    public static List<int> AsIntList(this CompositeParam? composite) =>
        composite is null || composite.IsEmptyComp() ? [] : [.. composite.Params.Select(ToInt)];

    /// <summary>
    /// Skips empty children: "1", "", "3" gives [1, 3], so an index in the result may differ from
    /// the child's position.
    /// </summary>
    public static List<int> ToIntList(this CompositeParam composite) => composite.ToList(ToInt);

    public static List<long> ToLongList(this CompositeParam composite) => composite.ToList(ToLong);

    public static List<float> ToFloatList(this CompositeParam composite) => composite.ToList(ToFloat);

    public static List<bool> ToBoolList(this CompositeParam composite) => composite.ToList(ToBool);

    public static List<List<int>> ToIntMatrix(this CompositeParam composite) => composite.ToMatrix(ToIntList);

    public static List<List<float>> ToFloatMatrix(this CompositeParam composite) => composite.ToMatrix(ToFloatList);

    public static List<Param> ToObjectList(this CompositeParam composite) => [.. composite.Params];

    /// <summary>
    /// Drops empty rows but keeps empty values within the remaining rows, since ToObjectList
    /// filters nothing.
    /// </summary>
    public static List<List<Param>> ToObjectMatrix(this CompositeParam composite) => composite.ToMatrix(ToObjectList);

    /// <summary>
    /// Keeps empty texts, so the indexes match the children's positions.
    /// </summary>
    public static List<string> ToStringList(this CompositeParam composite) =>
        [.. composite.Params.Select(child => child.Value ?? "")];

    /// <summary>
    /// Keeps empty rows, unlike the matrices built by ToMatrix, because this class's Select only
    /// casts and converts.
    /// </summary>
    public static List<List<string>> ToStringMatrix(this CompositeParam composite) =>
        [.. composite.Select(ToStringList)];

    public static IEnumerable<T> Select<T>(this CompositeParam composite, Func<CompositeParam, T> converter) =>
        composite.Params.Cast<CompositeParam>().Select(converter);

    public static IEnumerable<T> NoneEmpty<T>(this IEnumerable<T> items)
        where T : Param => items.Where(item => !item.IsEmpty());

    /// <summary>
    /// The cast comes before the filter, so a nested group fails here even when it is empty.
    /// </summary>
    private static List<T> ToList<T>(this CompositeParam composite, Func<Param, T> parse) =>
        [.. composite.Params.Cast<SimpleParam>().NoneEmpty().Select(parse)];

    private static List<List<T>> ToMatrix<T>(this CompositeParam composite, Func<CompositeParam, List<T>> convert) =>
        [.. composite.Params.Cast<CompositeParam>().NoneEmpty().Select(convert)];

    /// <summary>
    /// The cast is what makes the value getters refuse a group. A null becomes an empty text, which
    /// GetString returns and the number parsers reject.
    /// </summary>
    private static string Text(Param param) => ((SimpleParam)param).Value ?? "";

    private static int ToInt(Param param) => int.Parse(Text(param), CultureInfo.InvariantCulture);

    private static long ToLong(Param param) => long.Parse(Text(param), CultureInfo.InvariantCulture);

    /// <summary>
    /// Reads a number, not a word: "0" is false, "1" and "2" are true, and "true" throws.
    /// </summary>
    private static bool ToBool(Param param) => ToInt(param) != 0;

    private static float ToFloat(Param param)
    {
        // NumberStyles.Float leaves out thousands separators, so "1,5" throws instead of being
        // read as 15.
        var number = float.Parse(Text(param), NumberStyles.Float, CultureInfo.InvariantCulture);
        return float.IsFinite(number) ? number : throw new OverflowException($"{param} is out of range");
    }

    private static double ToDouble(Param param)
    {
        var number = double.Parse(Text(param), NumberStyles.Float, CultureInfo.InvariantCulture);
        return double.IsFinite(number) ? number : throw new OverflowException($"{param} is out of range");
    }
}
