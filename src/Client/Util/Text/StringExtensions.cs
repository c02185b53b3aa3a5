using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Security.Cryptography;

namespace Kestrune.Client.Util;

/// <summary>Methods that test texts, read numbers from them, and cut them.</summary>
public static class StringExtensions
{
    private const string Alphanumeric = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? value) => string.IsNullOrEmpty(value);

    public static bool IsEmptyOrWhiteSpace(this string value) => value.All(char.IsWhiteSpace);

    public static int ToInt(this string value) => int.Parse(value, CultureInfo.InvariantCulture);

    public static long ToLong(this string value) => long.Parse(value, CultureInfo.InvariantCulture);

    public static float ToFloat(this string value) => float.Parse(value, CultureInfo.InvariantCulture);

    public static bool ToBool(this string? value) => value != null && bool.Parse(value);

    public static int ToIntOrDefault(this string? value, int defaultValue = 0) =>
        int.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    public static float ToFloatOrDefault(this string? value, float defaultValue = 0) =>
        float.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    /// <summary>The part of a text from one index up to another. A negative end counts from the end of the text.</summary>
    public static string Slice(this string source, int start, int end) =>
        source[start..(end < 0 ? source.Length + end : end)];

    /// <summary>Cuts a text to a maximum length, without splitting a surrogate pair.</summary>
    public static string Max(this string value, int size)
    {
        if (value.Length <= size)
            return value;
        return value[..(size > 0 && char.IsHighSurrogate(value[size - 1]) ? size - 1 : size)];
    }

    /// <summary>Cuts a text to a maximum length, and adds an ellipsis if anything was cut off.</summary>
    public static string Shorten(this string value, int size) =>
        value.Length <= size ? value : $"{value.Max(size).TrimEnd()}…";

    /// <summary>Creates a text of random letters and digits that nobody can guess.</summary>
    public static string Random(int length) => RandomNumberGenerator.GetString(Alphanumeric, length);

    public static string ReverseString(this string s) => string.Concat(s.Reverse());

    /// <summary>
    /// Cuts a text into pieces of the given length, one whenever the caller asks for the next. The last piece may be shorter.
    /// </summary>
    /// <exception cref="ArgumentException">The text is empty, or the length below 1. Thrown with the first piece.</exception>
    public static IEnumerable<string> Divide(this string str, int maxChunkSize)
    {
        ArgumentException.ThrowIfNullOrEmpty(str);
        ArgumentOutOfRangeException.ThrowIfLessThan(maxChunkSize, 1);
        for (var start = 0; start < str.Length; start += maxChunkSize)
            yield return str.Substring(start, Math.Min(maxChunkSize, str.Length - start));
    }
}
