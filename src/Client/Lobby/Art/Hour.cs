using SkiaSharp;

namespace Kestrune.Client.Lobby.Art;

/// <summary>The light of a time of day: the sky over a city, and how all colours below look in it.</summary>
public sealed record Hour(string Name)
{
    public required Shades Sky { get; init; }

    /// <summary>The sun or the moon: its colour, its place as shares of the view, and its radius.</summary>
    public required (SKColor Color, float X, float Y, float Radius) Orb { get; init; }

    /// <summary>The opacity of the clouds; 0 for none.</summary>
    public required float Clouds { get; init; }

    /// <summary>The colours of the hills, from far to near.</summary>
    public required Shades Hills { get; init; }
    public required SKColor Haze { get; init; }
    public required Shades Water { get; init; }
    public required SKColor Glint { get; init; }
    public required Shades Street { get; init; }

    /// <summary>The colour that darkens those sides of buildings that are turned away from the light.</summary>
    public required SKColor Shade { get; init; }
    public required SKColor Window { get; init; }

    /// <summary>The share of the windows that are lit.</summary>
    public required float Lit { get; init; }

    /// <summary>The colour of the light; white by day.</summary>
    public required SKColor Light { get; init; }

    /// <summary>The colour that white has on roofs, which turn away from a low sun.</summary>
    public required SKColor RoofLight { get; init; }

    /// <summary>The colour that <see cref="On"/> mixes into every other, as strongly as its opacity says.</summary>
    public required SKColor Veil { get; init; }

    public bool HasStars { get; init; }

    public static readonly Hour Day = new("day")
    {
        Sky = "#6fbcd8, #bfe3e4, #fdeccb",
        Orb = (Css.Color("#fff6d8"), .76f, .30f, 15),
        Clouds = .7f,
        Hills = "#a9c9b8, #7fae9c, #5b8f86",
        Haze = Css.Color("#d6ece8"),
        Water = "#5fb6c6, #2f8399",
        Glint = Css.White(.55f),
        Street = "#c8b099, #94796f",
        Shade = Css.Rgba(60, 70, 110, .18f),
        Window = Css.Color("#5c7f92"),
        Lit = 0,
        Light = SKColors.White,
        RoofLight = SKColors.White,
        Veil = Css.White(0),
    };

    public static readonly Hour Sunset = new("sunset")
    {
        Sky = "#5a3f86, #d9607a, #ffb765",
        Orb = (Css.Color("#fff0b8"), .24f, .52f, 20),
        Clouds = .28f,
        Hills = "#b0587c, #8a4470, #643462",
        Haze = Css.Color("#ff966e"),
        Water = "#e5806c, #7c4576",
        Glint = Css.Rgba(255, 232, 170, .7f),
        Street = "#a5667a, #5e3a5e",
        Shade = Css.Rgba(70, 20, 80, .24f),
        Window = Css.Color("#6a3a5c"),
        Lit = .45f,
        Light = Css.Color("#ffdebc"),
        RoofLight = Css.Color("#cf8fc4"),
        Veil = Css.Rgba(206, 62, 66, .05f),
    };

    public static readonly Hour Night = new("night")
    {
        Sky = "#101c49, #2a3a7c, #5a5f9c",
        Orb = (Css.Color("#fdf6d8"), .72f, .26f, 15),
        Clouds = 0,
        Hills = "#3a477f, #2c3a6c, #202c56",
        Haze = Css.Color("#465696"),
        Water = "#33468a, #18244f",
        Glint = Css.Rgba(255, 240, 190, .5f),
        Street = "#2b3767, #1a2348",
        Shade = Css.Rgba(8, 12, 40, .3f),
        Window = Css.Color("#2b3566"),
        Lit = .8f,
        Light = Css.Color("#7a8ecb"),
        RoofLight = Css.Color("#4c82ff"),
        Veil = Css.Rgba(42, 50, 116, .34f),
        HasStars = true,
    };

    public static IReadOnlyList<Hour> All { get; } = [Day, Sunset, Night];

    /// <summary>A colour as this light shows it.</summary>
    public SKColor On(SKColor color) => color.Under(Light).Towards(Veil.WithAlpha(color.Alpha), Veil.Alpha / 255f);
}
