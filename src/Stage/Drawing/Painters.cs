using System.Collections.Concurrent;
using System.Reflection;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Painters by the names that styles use, made from the attributes that stand beside the name.</summary>
public static class Painters
{
    private static readonly ConcurrentDictionary<string, Func<IReadOnlyDictionary<string, string>, Painter>> Makers =
        new();

    /// <summary>
    /// A painter whose properties are its attributes: <c>rail="18"</c> sets <c>Rail</c>, <c>top-light="#fff"</c> sets
    /// <c>TopLight</c>. An attribute that it doesn't have is an error.
    /// </summary>
    public static void Register<T>(string name)
        where T : Painter, new() => Register(name, attributes => Fill(new T(), name, attributes));

    public static void Register(string name, Func<IReadOnlyDictionary<string, string>, Painter> make) =>
        Makers[name] = make;

    public static bool Has(string name) => Makers.ContainsKey(name);

    public static Painter Create(string name, IReadOnlyDictionary<string, string>? attributes = null) =>
        Makers.TryGetValue(name, out var make)
            ? make(attributes ?? new Dictionary<string, string>())
            : throw new ArgumentException($"There is no painter '{name}'.");

    private static Painter Fill(Painter painter, string name, IReadOnlyDictionary<string, string> attributes)
    {
        foreach (var (attribute, text) in attributes)
        {
            var property = painter
                .GetType()
                .GetProperty(
                    attribute.Replace("-", ""),
                    BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase
                );
            if (property is not { CanWrite: true })
                throw new ArgumentException($"The painter '{name}' has no '{attribute}'.");
            try
            {
                property.SetValue(painter, Read(property.PropertyType, text));
            }
            catch (FormatException error)
            {
                throw new ArgumentException($"'{text}' is no good {attribute} for the painter '{name}'.", error);
            }
        }
        return painter;
    }

    private static object Read(Type type, string text)
    {
        if (type == typeof(float))
            return Css.Number(text);
        if (type == typeof(int))
            return (int)Css.Number(text);
        if (type == typeof(bool))
            return text == "true" || (text == "false" ? false : throw new FormatException());
        if (type == typeof(SKColor))
            return Css.Color(text);
        if (type == typeof(Shades))
            return Shades.Parse(text);
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace("-", ""), true, out var value)
                ? value!
                : throw new FormatException();
        return text;
    }
}
