using System.Globalization;
using System.Reflection;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Converts the texts of attributes to the values of properties.</summary>
public static class Values
{
    private static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = t => t,
        [typeof(bool)] = t => bool.Parse(t),
        [typeof(int)] = t => int.Parse(t, CultureInfo.InvariantCulture),
        [typeof(float)] = t => Number(t),
        [typeof(double)] = t => Finite(double.Parse(t, CultureInfo.InvariantCulture)),
        [typeof(SKColor)] = t => Color(t),
        [typeof(SKPoint)] = t => Pair(t, (x, y) => new SKPoint(x, y)),
        [typeof(SKPoint[])] = t =>
            t.Split(',').Select(p => Pair(p, (x, y) => new SKPoint(x, y))).Cast<SKPoint>().ToArray(),
        [typeof(SKSize)] = t => Pair(t, (x, y) => new SKSize(x, y)),
        [typeof(SKRect)] = t => Four(t),
        [typeof(Spread)] = t => Spread.Parse(t),
        [typeof(Ease)] = Ease.Parse,
        [typeof(Shades)] = Shades.Parse,
        [typeof(Hue)] = Hue.Parse,
        [typeof(IReadOnlyList<TextShadow>)] = TextShadow.ParseAll,
    };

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
        if (!Readers.TryGetValue(type, out var reader))
            throw new FormatException($"a {type.Name} can't be written in a view");
        try
        {
            return reader(text);
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
        {
            throw new FormatException($"'{text}' is not {Wanted(type)}", error);
        }
    }

    /// <summary>
    /// Sets properties of a new object from the attributes of the same names: <c>top-light="#fff"</c> sets <c>TopLight</c>.
    /// </summary>
    /// <exception cref="FormatException">
    /// The object has no such property, or the text isn't a value of the property's type.
    /// </exception>
    public static T Change<T>(T target, IReadOnlyDictionary<string, string> attributes)
        where T : class
    {
        foreach (var (attribute, text) in attributes)
        {
            var property = target
                .GetType()
                .GetProperty(
                    attribute.Replace("-", ""),
                    BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase
                );
            if (property is not { CanWrite: true })
                throw new FormatException($"a {target.GetType().Name} has no '{attribute}'");
            try
            {
                property.SetValue(target, Read(property.PropertyType, text));
            }
            catch (FormatException error)
            {
                throw new FormatException($"{attribute}: {error.Message}", error);
            }
        }
        return target;
    }

    public static float Number(string text) => (float)Finite(float.Parse(text, CultureInfo.InvariantCulture));

    /// <summary>
    /// Reads margins that are written as one, two or four numbers. One is for all sides; of two, the first is for left and right,
    /// the second for top and bottom; four are left, top, right, bottom.
    /// </summary>
    public static SKRect Four(string text)
    {
        var n = Numbers(text);
        return n.Length switch
        {
            1 => new SKRect(n[0], n[0], n[0], n[0]),
            2 => new SKRect(n[0], n[1], n[0], n[1]),
            4 => new SKRect(n[0], n[1], n[2], n[3]),
            _ => throw new FormatException($"'{text}' is not {Wanted(typeof(SKRect))}"),
        };
    }

    public static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    /// <summary>Reads a colour in the notation of <see cref="Css.Color"/>, or by its name, such as <c>white</c>.</summary>
    public static SKColor Color(string text)
    {
        if (text.StartsWith('#') || text.Contains('('))
            return Css.Color(text);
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

    /// <summary>Refuses infinite numbers and NaN, which would spoil every size or place computed with them.</summary>
    private static double Finite(double value) =>
        double.IsFinite(value) ? value : throw new FormatException($"{value} is no place, size or time");

    private static string Wanted(Type type) =>
        type.Name switch
        {
            "Single" or "Double" => "a number",
            "Int32" => "a whole number",
            "Boolean" => "true or false",
            "SKPoint" or "SKSize" => "two numbers",
            "SKRect" => "one, two or four numbers",
            "SKColor" => "a colour",
            _ => $"a {type.Name}",
        };
}
