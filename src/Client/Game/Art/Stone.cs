/*
 * Defines the materials of checkers as sets of colours that painters read, as SlabPainter does for
 * a checker seen from its edge. Each stone is built once, in a static field, and All gathers them
 * into one list. The colours are written as text that converts to Shades, in which a colour may
 * carry its position in percent.
 */
using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The pattern in the material of a checker.</summary>
public enum Figure
{
    /// <summary>
    /// Has to stay first: as the zero value, it is what a stone gets that sets no Figure, such as
    /// Navy.
    /// </summary>
    None,
    Veins,
    Grain,
}

/// <summary>What a checker is made of.</summary>
public sealed record Stone(string Name)
{
    public required Shades Side { get; init; }
    public required Shades Face { get; init; }
    /// <summary>
    /// SlabPainter takes the first colour by index for its upper line, so this can't be empty.
    /// </summary>
    public required Shades Rim { get; init; }
    public required Shades Dish { get; init; }

    /// <summary>The colours of the groove in a checker: its shadow at the top, its light at the bottom.</summary>
    public required Shades Lines { get; init; }
    public required SKColor Edge { get; init; }
    public required SKColor Sheen { get; init; }
    /// <summary>
    /// Runs from top to bottom: on a slab 20 high, a stop at 30% lies 6 below the top.
    /// </summary>
    public required Shades Slab { get; init; }
    public Figure Figure { get; init; }

    /// <summary>Whether the stone is dark, so that numbers on it are light.</summary>
    public bool IsDark { get; init; } = true;

    public static readonly Stone Ivory = new("ivory")
    {
        Side = "#b79a6d, #8c7048",
        Face = "#fffaf0, #f1e2c6, #dcc59c",
        Rim = "#fffdf6, #a98653",
        Dish = "#dcc7a0, #fff8ea",
        Lines = "rgba(120,84,40,.42), rgba(255,255,255,.95)",
        Edge = Css.Color("#7d603a"),
        Sheen = Css.White(.7f),
        Slab = "#fffaf0, #f1e2c6 35%, #b79a6d",
        Figure = Figure.Veins,
        IsDark = false,
    };

    /// <summary>
    /// The slab's last two colours repeat the first and last of Face, as in Navy, Wine and Jade, so
    /// change them together.
    /// </summary>
    public static readonly Stone Walnut = new("walnut")
    {
        Side = "#2a150b, #160a05",
        Face = "#7a4a2e, #54301c, #3a1f11",
        Rim = "#d39a70, #1d0e07",
        Dish = "#2f180d, #643b23",
        Lines = "rgba(14,5,1,.7), rgba(224,168,124,.5)",
        Edge = Css.Color("#120804"),
        Sheen = Css.Rgba(255, 236, 214, .4f),
        Slab = "#a56d49, #7a4a2e 30%, #3a1f11",
        Figure = Figure.Grain,
    };

    public static readonly Stone Navy = new("navy")
    {
        Side = "#12203d, #0a1226",
        Face = "#4668a6, #2a4579, #1b2f58",
        Rim = "#9dbbf0, #0d1830",
        Dish = "#16284c, #34548f",
        Lines = "rgba(4,10,26,.65), rgba(150,186,245,.55)",
        Edge = Css.Color("#060c1b"),
        Sheen = Css.Rgba(226, 238, 255, .4f),
        Slab = "#7795cf, #4668a6 30%, #1b2f58",
    };

    public static readonly Stone Wine = new("wine")
    {
        Side = "#3d0f18, #22070d",
        Face = "#a33a48, #782431, #541521",
        Rim = "#ef9fa4, #2c0a11",
        Dish = "#4c121d, #8c2f3c",
        Lines = "rgba(28,4,8,.65), rgba(246,172,176,.5)",
        Edge = Css.Color("#1b0509"),
        Sheen = Css.Rgba(255, 228, 226, .4f),
        Slab = "#cc6670, #a33a48 30%, #541521",
    };

    public static readonly Stone Jade = new("jade")
    {
        Side = "#0f3a2c, #072219",
        Face = "#3f9474, #27694f, #184936",
        Rim = "#a4e4c8, #0a2a1f",
        Dish = "#133f30, #33795d",
        Lines = "rgba(3,24,16,.65), rgba(168,232,204,.5)",
        Edge = Css.Color("#041a12"),
        Sheen = Css.Rgba(228, 255, 242, .4f),
        Slab = "#70bd9f, #3f9474 30%, #184936",
    };

    /// <summary>
    /// Has to stand below the stones: static initialisers run in textual order, so higher up it
    /// would gather nulls.
    /// </summary>
    public static IReadOnlyList<Stone> All { get; } = [Ivory, Walnut, Navy, Wine, Jade];
}
