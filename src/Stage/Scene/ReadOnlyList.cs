using System.Collections;

namespace Kestrune.Stage;

/// <summary>
/// A list that only its owner changes. A frame goes through thousands of them: other than with an interface, that leaves
/// no garbage.
/// </summary>
public readonly struct ReadOnlyList<T>(List<T> items) : IReadOnlyList<T>
{
    public int Count => items.Count;

    public T this[int index] => items[index];

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
