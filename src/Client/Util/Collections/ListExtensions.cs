using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>Finds items in lists, and removes or replaces them.</summary>
public static class ListExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? self) =>
        self is not { Count: > 0 };

    /// <summary>Removes an item from the list. Returns the item, even if the list didn't contain it.</summary>
    public static T RemoveItem<T>(this IList<T> list, T item)
    {
        list.Remove(item);
        return item;
    }

    public static T RemoveItemAt<T>(this IList<T> list, int iIndexToRemove)
    {
        var item = list[iIndexToRemove];
        list.RemoveAt(iIndexToRemove);
        return item;
    }

    /// <summary>
    /// Returns the item after the current one. At the end of the list, returns the first item if <c>wrap</c> is true, and
    /// otherwise the last item again.
    /// </summary>
    public static T Next<T>(this IReadOnlyList<T> self, T current, bool wrap)
    {
        if (self.IsNullOrEmpty())
            throw new ArgumentNullException(nameof(self), "list is null or empty");
        var index = self.IndexOf(current);
        if (index < 0)
            throw new ArgumentException($"current:{current} is not a part of list:{self.Join(",")}");
        return wrap ? self[(index + 1) % self.Count] : self[Math.Min(index + 1, self.Count - 1)];
    }

    public static bool ContainsIndex<T>(this IReadOnlyCollection<T> list, int index) =>
        index >= 0 && index < list.Count;

    public static T? GetOrDefault<T>(this IReadOnlyList<T> self, int index) =>
        self.ContainsIndex(index) ? self[index] : default;

    public static T GetOrDefault<T>(this IReadOnlyList<T> self, int index, T defaultValue) =>
        self.ContainsIndex(index) ? self[index] : defaultValue;

    /// <summary>Replaces the items of a list and returns the same list. For null, a new list is made.</summary>
    public static List<T> Reset<T>(this List<T>? self, IEnumerable<T>? newValue = null)
    {
        self ??= [];
        self.Clear();
        self.AddRange(newValue ?? []);
        return self;
    }
}
