using System.Globalization;
using System.Reflection;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Turns the texts of attributes into the values of properties.</summary>
public static class Values
{
    private static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = t => t,
        [typeof(bool)] = t => bool.Parse(t),
        [typeof(int)] = t => int.Parse(t, CultureInfo.InvariantCulture),
        [typeof(float)] = t => Number(t),
        [typeof(double)] = t => double.Parse(t, CultureInfo.InvariantCulture),
        [typeof(SKColor)] = t => Color(t),
        [typeof(SKPoint)] = t => Pair(t, (x, y) => new SKPoint(x, y)),
        [typeof(SKSize)] = t => Pair(t, (x, y) => new SKSize(x, y)),
        [typeof(SKRect)] = t => Four(t),
        [typeof(Ease)] = Ease.Parse,
    };

    /// <summary>Teaches how a type is written in views and styles.</summary>
    public static void Register<T>(Func<string, T> read)
        where T : notnull
    {
        lock (Readers)
            Readers[typeof(T)] = t => read(t);
    }

    public static bool CanRead(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        lock (Readers)
            return type.IsEnum || Readers.ContainsKey(type);
    }

    /// <exception cref="FormatException">The text doesn't name a value of this type.</exception>
    public static object Read(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace("-", ""), ignoreCase: true, out var value)
                ? value
                : throw new FormatException(
                    $"'{text}' is none of {string.Join(", ", Enum.GetNames(type)).ToLowerInvariant()}"
                );
        Func<string, object>? reader;
        lock (Readers)
            Readers.TryGetValue(type, out reader);
        if (reader == null)
            throw new FormatException($"a {type.Name} can't be written in a view");
        try
        {
            return reader(text);
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
        {
            throw new FormatException($"'{text}' is no {type.Name}", error);
        }
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>One to four numbers as margins are written: all, or vertical and horizontal, or left, top, right, bottom.</summary>
    public static SKRect Four(string text)
    {
        var n = Numbers(text);
        return n.Length switch
        {
            1 => new SKRect(n[0], n[0], n[0], n[0]),
            2 => new SKRect(n[0], n[1], n[0], n[1]),
            4 => new SKRect(n[0], n[1], n[2], n[3]),
            _ => throw new FormatException(),
        };
    }

    public static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    /// <summary>A colour as <c>#rrggbb</c>, <c>#aarrggbb</c>, <c>rgba(r,g,b,a)</c> or by one of its common names.</summary>
    public static SKColor Color(string text)
    {
        if (text.StartsWith("rgba(", StringComparison.Ordinal) && text.EndsWith(')'))
        {
            var n = Numbers(text[5..^1]);
            return new SKColor((byte)n[0], (byte)n[1], (byte)n[2], (byte)Math.Round(n[3] * 255));
        }
        if (text.StartsWith('#'))
            return SKColor.Parse(text);
        var named = typeof(SKColors).GetField(
            text,
            BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase
        );
        return named?.GetValue(null) is SKColor color ? color : throw new FormatException();
    }

    private static object Pair(string text, Func<float, float, object> make)
    {
        var n = Numbers(text);
        return n.Length is 1 or 2 ? make(n[0], n[^1]) : throw new FormatException();
    }
}
