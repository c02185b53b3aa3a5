using System.Collections.Concurrent;
using System.Reflection;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Painters by the names that styles use, made from the attributes that stand beside the name.</summary>
public static class Painters
{
    private static readonly ConcurrentDictionary<string, Func<IReadOnlyDictionary<string, string>, Painter>> Makers =
        new();

    static Painters()
    {
        Register("room", new RoomPainter());
        Register("wood", new WoodPainter());
        Register("wood-frame", new WoodFramePainter());
        Register("popup", new WoodFramePainter { Stitch = 10 });
        Register("tray", new WoodFramePainter { Radius = 28, Bed = Hue.Plum.Felt });
        Register("felt", new FeltPainter());
        Register("recess", new RecessPainter());
        Register("leather", new LeatherPainter());
        Register("plate", new PlatePainter());
        Register("button", new ButtonPainter());
        Register("main-button", new ButtonPainter { Kind = ButtonKind.Main });
        Register("danger-button", new ButtonPainter { Kind = ButtonKind.Danger });
        Register("close-button", new ButtonPainter { Sign = ButtonSign.Cross, Radius = 20 });
        Register("sunk", new SunkPainter());
        Register(
            "track",
            new SunkPainter
            {
                Face = Css.Color("#0a2029"),
                Shade = Css.Black(.65f),
                Depth = 2,
            }
        );
        Register("fill", new FillPainter());
        Register("badge", new BadgePainter());
        Register(
            "chip",
            new BadgePainter
            {
                Tones = "#0b222be6, #0b222be6",
                Ring = Css.Color("#5d7c84"),
                RingWidth = 2,
            }
        );
        Register("card", new CardPainter());
        Register("photo", new PhotoPainter());
        Register("avatar", new AvatarPainter());
        Register("ring", new RingPainter());
        Register("shelf", new ShelfPainter());
        Register("groove", new GroovePainter());
        Register("ribbon", new RibbonPainter());
        Register("scrim", new ScrimPainter());
        Register("glow", new GlowPainter());
        Register("rays", new RaysPainter());
    }

    public static IEnumerable<string> Names => Makers.Keys;

    /// <summary>
    /// Names a painter. The attributes beside the name change its properties: <c>rail="18"</c> sets <c>Rail</c>,
    /// <c>top-light="#fff"</c> sets <c>TopLight</c>. An attribute that it doesn't have is an error.
    /// </summary>
    public static void Register(string name, Painter preset) =>
        Register(name, attributes => Change(preset, name, attributes));

    public static void Register(string name, Func<IReadOnlyDictionary<string, string>, Painter> make) =>
        Makers[name] = make;

    public static Painter Create(string name, IReadOnlyDictionary<string, string>? attributes = null) =>
        Makers.TryGetValue(name, out var make)
            ? make(attributes ?? new Dictionary<string, string>())
            : throw new ArgumentException($"There is no painter '{name}'.");

    private static Painter Change(Painter preset, string name, IReadOnlyDictionary<string, string> attributes)
    {
        var painter = preset with { };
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
        if (type == typeof(Hue))
            return Hue.Parse(text);
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace("-", ""), true, out var value)
                ? value!
                : throw new FormatException();
        return text;
    }
}
