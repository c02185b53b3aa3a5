using System.Collections.Concurrent;

namespace Kestrune.Stage;

/// <summary>Creates painters by the names that styles use, with properties from the attributes beside the name.</summary>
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
        Register("bubble", new BubblePainter());
        Register("card", new CardPainter());
        Register("photo", new PhotoPainter());
        Register("avatar", new AvatarPainter());
        Register("ring", new RingPainter());
        Register("shelf", new ShelfPainter());
        Register("ledge", new LedgePainter());
        Register("tab", new TabPainter());
        Register("groove", new GroovePainter());
        Register("seam", new SeamPainter());
        Register("ribbon", new RibbonPainter());
        Register("scrim", new ScrimPainter());
        Register("glow", new GlowPainter());
        Register("rays", new RaysPainter());
    }

    public static IEnumerable<string> Names => Makers.Keys;

    /// <summary>
    /// Registers a painter under a name. The attributes beside the name change its properties: <c>rail="18"</c> sets <c>Rail</c>,
    /// <c>top-light="#fff"</c> sets <c>TopLight</c>. An attribute without such a property is an error.
    /// </summary>
    public static void Register(string name, Painter preset) =>
        Register(name, attributes => Values.Change(preset with { }, attributes));

    public static void Register(string name, Func<IReadOnlyDictionary<string, string>, Painter> make) =>
        Makers[name] = make;

    /// <exception cref="FormatException">There is no such painter, or it can't take one of the attributes.</exception>
    public static Painter Create(string name, IReadOnlyDictionary<string, string>? attributes = null) =>
        Makers.TryGetValue(name, out var make)
            ? make(attributes ?? new Dictionary<string, string>())
            : throw new FormatException($"there is no painter '{name}'");

    /// <summary>
    /// The painter that a view names: one defined in the styles, <c>&lt;painter name="chest" is="popup" rail="24"/&gt;</c>, or a
    /// registered one.
    /// </summary>
    internal static Painter Read(string name, IReadOnlyDictionary<string, string>? definition)
    {
        if (definition == null)
            return Create(name);
        var attributes = new Dictionary<string, string>(definition);
        return attributes.Remove("is", out var kind)
            ? Create(kind, attributes)
            : throw new FormatException($"the painter '{name}' doesn't say which one it is");
    }
}
