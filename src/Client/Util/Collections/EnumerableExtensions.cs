/*
 * Loops over, joins, searches, filters and sorts sequences. The loops, joins and searches read the
 * source during the call, while the filter and the sorting return lazy queries that read it when
 * enumerated.
 */
namespace Kestrune.Client.Util;

/// <summary>Methods for sequences that LINQ doesn't have.</summary>
public static class EnumerableExtensions
{
    public static void Each<T>(this IEnumerable<T> source, Action<T> fn)
    {
        foreach (var item in source)
            fn(item);
    }

    /// <summary>Runs an action for each item and its index.</summary>
    public static void Each<T>(this IEnumerable<T> source, Action<T, int> fn)
    {
        var index = 0;
        foreach (var item in source)
            fn(item, index++);
    }

    public static string Join<T>(this IEnumerable<T> self, string? seperator) => string.Join(seperator, self);

    /// <summary>
    /// Joins each group first, then the results: [[1, 2], [3]] with ";" between groups and ","
    /// between elements gives "1,2;3".
    /// </summary>
    public static string JoinMany<T>(
        this IEnumerable<IEnumerable<T>> self,
        string? groupSeperator,
        string? elementSeperator
    ) => self.Select(group => group.Join(elementSeperator)).Join(groupSeperator);

    /// <summary>The index of the first item for which the function is true; -1 when there is none.</summary>
    public static int FindIndex<T>(this IEnumerable<T> items, Func<T, bool> predicate)
    {
        var index = 0;
        foreach (var item in items)
        {
            if (predicate(item))
                return index;
            index++;
        }
        return -1;
    }

    /// <summary>
    /// Uses the default equality of the type, so null can be sought too. Of duplicates the first
    /// counts; -1 means none.
    /// </summary>
    public static int IndexOf<T>(this IEnumerable<T> items, T item) =>
        items.FindIndex(other => EqualityComparer<T>.Default.Equals(other, item));

    public static bool None<T>(this IEnumerable<T> source) => !source.Any();

    /// <summary>
    /// True for an empty source; reading stops at the first match.
    /// </summary>
    public static bool None<T>(this IEnumerable<T> source, Func<T, bool> predicate) => !source.Any(predicate);

    /// <summary>
    /// OfType drops null, which passes no type test.
    /// </summary>
    public static IEnumerable<T> NotNull<T>(this IEnumerable<T?> source)
        where T : class => source.OfType<T>();

    /// <summary>
    /// Items with equal keys keep their order.
    /// </summary>
    public static IEnumerable<T> OrderByAscending<T, TKey>(
        this IEnumerable<T> source,
        Func<T, TKey> keySelector,
        IComparer<TKey>? comparer = null
    ) => source.OrderBy(keySelector, comparer);
}
