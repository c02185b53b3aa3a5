/*
 * Turns a word from a view into a pair of delegates that read and write one property as a Vector4,
 * so that motions can work on numbers whatever the property's type. Find locates the property
 * through FindProperty and picks the converter for its type from Kinds; a type without an entry
 * there can't be animated. SetCue calls FindProperty directly, because setting a value needs no
 * conversion to numbers.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Reads and sets an animated property of a node or of one of its components as up to four numbers. Views name the property by a
/// word.
/// </summary>
internal sealed record Dial(Func<Vector4> Get, Action<Vector4> Set)
{
    private static readonly Dictionary<string, string> Words = new()
    {
        ["move"] = nameof(Node.Offset),
        ["rotate"] = nameof(Node.Rotation),
        ["fade"] = nameof(Node.Alpha),
    };

    /// <summary>
    /// The key has to be the exact property type, since Of binds typed delegates. An int is rounded
    /// on writing. Text is never read back: it counts as 0, and writing shows the first number
    /// without decimals.
    /// </summary>
    private static readonly Dictionary<Type, Func<object, PropertyInfo, Dial>> Kinds = new()
    {
        [typeof(float)] = Of<float>(v => new Vector4(v), v => v.X),
        [typeof(double)] = Of<double>(v => new Vector4((float)v), v => v.X),
        [typeof(int)] = Of<int>(v => new Vector4(v), v => (int)MathF.Round(v.X)),
        [typeof(SKPoint)] = Of<SKPoint>(v => new Vector4(v.X, v.Y, 0, 0), v => new SKPoint(v.X, v.Y)),
        [typeof(SKSize)] = Of<SKSize>(v => new Vector4(v.Width, v.Height, 0, 0), v => new SKSize(v.X, v.Y)),
        [typeof(SKColor)] = Of(FromColor, ToColor),
        [typeof(string)] = Of<string>(_ => default, v => v.X.ToString("N0", CultureInfo.CurrentCulture)),
    };

    /// <exception cref="FormatException">The node and its components have no such property that can be animated.</exception>
    public static Dial Find(Node node, string word)
    {
        var (owner, property) = FindProperty(node, word);
        return Kinds.TryGetValue(property.PropertyType, out var make)
            ? make(owner, property)
            : throw new FormatException($"'{word}' can only be set");
    }

    public static (object Owner, PropertyInfo Property) FindProperty(Node node, string word)
    {
        var name = Words.GetValueOrDefault(word, word);
        // The node comes before its components, so a property of the node hides one of the same
        // name on a component.
        foreach (var owner in node.Components.Prepend<object>(node))
            if (ViewReader.Find(owner.GetType(), name) is { } property)
                return (owner, property);
        throw new FormatException($"'{node.Name}' has no '{word}'");
    }

    public static Vector4 FromColor(SKColor color) => new(color.Red, color.Green, color.Blue, color.Alpha);

    private static SKColor ToColor(Vector4 value)
    {
        // An ease such as out-back overshoots, so a channel can leave 0 to 255; without the clamp,
        // the cast to byte wouldn't keep it at the nearest limit.
        var v = Vector4.Round(Vector4.Clamp(value, Vector4.Zero, new Vector4(255)));
        return new SKColor((byte)v.X, (byte)v.Y, (byte)v.Z, (byte)v.W);
    }

    private static Func<object, PropertyInfo, Dial> Of<T>(Func<T, Vector4> read, Func<Vector4, T> write) =>
        (owner, property) =>
        {
            // The delegates are bound to the owner once, so later reads and writes don't go
            // through reflection.
            var get = property.GetMethod!.CreateDelegate<Func<T>>(owner);
            var set = property.SetMethod!.CreateDelegate<Action<T>>(owner);
            return new Dial(() => read(get()), v => set(write(v)));
        };
}
