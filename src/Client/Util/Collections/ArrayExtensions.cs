namespace Kestrune.Client.Util;

/// <summary>Arrays read with care at their edges.</summary>
public static class ArrayExtensions
{
    public static T? TryGetValueOrDefault<T>(this T[] array, int index, T? defaultValue = default) =>
        index >= 0 && index < array.Length ? array[index] : defaultValue;
}
