/*
 * Holds a fixed palette of colour sets, each known by a lower-case name, and finds a set by that
 * name. The sets are static fields built when the type is initialised, then gathered in one list,
 * which the lookup searches from the front. If building any one of them throws, the whole type
 * becomes unusable, so a mistake in one set's colours can take down all the others. A new set
 * needs both a field and an entry in the list, or the lookup won't find it.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The colours of one place in the game, such as a room: its walls, its felt and its plates.</summary>
public sealed record Hue(string Name, Shades Room, Shades Felt, Shades Plate, SKColor Tiles, SKColor Lamp, SKColor Sunk)
{
    /// <summary>
    /// Room, Felt and Plate are written as text and converted implicitly to Shades. All three have
    /// the same type, so swapped values would still compile; the argument names guard against that.
    /// Css.Rgba turns the opacities into bytes: .05 gives 0.05 * 255 + 0.5 = 13.25, cut to 13, and
    /// .62 gives 158. The 46% in Room is particular to this set; the others have 48% there.
    /// </summary>
    public static readonly Hue Sea = new(
        "sea",
        Room: "#1f5363, #133a47 46%, #0a222c",
        Felt: "#1c4e5b, #143f4b 55%, #0f313b",
        Plate: "#23596a, #174352 60%, #133945",
        Tiles: Css.Rgba(160, 226, 232, .05f),
        Lamp: Css.Rgba(255, 226, 170, .15f),
        Sunk: Css.Rgba(5, 22, 28, .62f)
    );

    /// <summary>
    /// The opacity .045 becomes 11, since 0.045 * 255 + 0.5 = 11.975 is cut, not rounded up. Such
    /// faint colours move in visible steps: the next usual value, .05, is already 13.
    /// </summary>
    public static readonly Hue Plum = new(
        "plum",
        Room: "#5a3a5c, #38243f 48%, #1d1226",
        Felt: "#7a4a74, #5c3459 55%, #45264a",
        Plate: "#6b4569, #4b2f50 60%, #3d2643",
        Tiles: Css.Rgba(236, 190, 226, .045f),
        Lamp: Css.Rgba(255, 206, 190, .15f),
        Sunk: Css.Rgba(18, 8, 24, .6f)
    );

    public static readonly Hue Moss = new(
        "moss",
        Room: "#3f5a36, #293f26 48%, #142113",
        Felt: "#55743f, #3d5a31 55%, #2c4426",
        Plate: "#4c693f, #34502e 60%, #294125",
        Tiles: Css.Rgba(214, 236, 176, .045f),
        Lamp: Css.Rgba(255, 232, 170, .15f),
        Sunk: Css.Rgba(9, 20, 8, .6f)
    );

    public static readonly Hue Wine = new(
        "wine",
        Room: "#6a3340, #43202c 48%, #230f18",
        Felt: "#8a4350, #692f3d 55%, #4e212f",
        Plate: "#7a3d4a, #572937 60%, #47202d",
        Tiles: Css.Rgba(246, 196, 190, .045f),
        Lamp: Css.Rgba(255, 212, 170, .15f),
        Sunk: Css.Rgba(26, 7, 12, .6f)
    );

    /// <summary>
    /// Lamp is the faintest of all sets: .13 becomes the alpha 33, against 38 for the common .15.
    /// </summary>
    public static readonly Hue Night = new(
        "night",
        Room: "#34477c, #212e57 48%, #0f1734",
        Felt: "#41599a, #2f4379 55%, #22315f",
        Plate: "#3d528c, #2a3b69 60%, #213059",
        Tiles: Css.Rgba(176, 200, 246, .05f),
        Lamp: Css.Rgba(255, 226, 190, .13f),
        Sunk: Css.Rgba(6, 11, 32, .6f)
    );

    public static readonly Hue Slate = new(
        "slate",
        Room: "#47545f, #2d3841 48%, #161d24",
        Felt: "#5a6a77, #43515d 55%, #313d48",
        Plate: "#52616d, #394650 60%, #2e3942",
        Tiles: Css.Rgba(206, 222, 236, .045f),
        Lamp: Css.Rgba(255, 230, 190, .14f),
        Sunk: Css.Rgba(9, 14, 19, .6f)
    );

    public static readonly Hue Jade = new(
        "jade",
        Room: "#2b5546, #173328 48%, #0a1c15",
        Felt: "#37705b, #235343 55%, #173c30",
        Plate: "#356452, #1f4638 60%, #17392d",
        Tiles: Css.Rgba(190, 240, 216, .045f),
        Lamp: Css.Rgba(255, 232, 170, .15f),
        Sunk: Css.Rgba(6, 20, 14, .6f)
    );

    public static readonly Hue Azure = new(
        "azure",
        Room: "#1f6399, #133f68 48%, #08213c",
        Felt: "#2f7db5, #1d5a8a 55%, #134168",
        Plate: "#2d6ca0, #1b4b76 60%, #143a5e",
        Tiles: Css.Rgba(176, 226, 250, .05f),
        Lamp: Css.Rgba(255, 214, 170, .15f),
        Sunk: Css.Rgba(4, 24, 44, .6f)
    );

    /// <summary>A redder and deeper variant of <see cref="Wine"/>.</summary>
    public static readonly Hue Claret = new(
        "claret",
        Room: "#6b2c3c, #451a27 48%, #240b14",
        Felt: "#8f3c50, #6c2839 55%, #501a2a",
        Plate: "#7e3a4b, #5b2433 60%, #481b29",
        Tiles: Css.Rgba(255, 190, 200, .045f),
        Lamp: Css.Rgba(255, 214, 170, .15f),
        Sunk: Css.Rgba(10, 2, 6, .5f)
    );

    /// <summary>A bluer variant of <see cref="Slate"/>.</summary>
    public static readonly Hue Steel = new(
        "steel",
        Room: "#46566b, #283343 48%, #121922",
        Felt: "#60799a, #435872 55%, #2d3e54",
        Plate: "#52657d, #394859 60%, #2b3746",
        Tiles: Css.Rgba(200, 220, 244, .045f),
        Lamp: Css.Rgba(255, 214, 170, .15f),
        Sunk: Css.Rgba(8, 10, 18, .6f)
    );

    /// <summary>A variant of <see cref="Night"/> with more violet.</summary>
    public static readonly Hue Indigo = new(
        "indigo",
        Room: "#3a4684, #212a58 48%, #0f1430",
        Felt: "#4a589e, #353f7c 55%, #252d5e",
        Plate: "#434f8c, #2e3768 60%, #232a54",
        Tiles: Css.Rgba(196, 206, 255, .045f),
        Lamp: Css.Rgba(255, 214, 170, .15f),
        Sunk: Css.Rgba(8, 10, 18, .6f)
    );

    public static readonly Hue Violet = new(
        "violet",
        Room: "#4a3a70, #2f244c 48%, #17102b",
        Felt: "#624d94, #483873 55%, #37295c",
        Plate: "#584880, #3f3360 60%, #332850",
        Tiles: Css.Rgba(214, 196, 255, .045f),
        Lamp: Css.Rgba(255, 216, 180, .15f),
        Sunk: Css.Rgba(14, 8, 32, .6f)
    );

    public static readonly Hue Ember = new(
        "ember",
        Room: "#5e3a30, #3e221c 48%, #1e0f0c",
        Felt: "#7c3a2c, #54251e 55%, #331612",
        Plate: "#6e3b2c, #4c281f 60%, #3a1c15",
        Tiles: Css.Rgba(255, 200, 170, .045f),
        Lamp: Css.Rgba(255, 206, 150, .15f),
        Sunk: Css.Rgba(20, 8, 6, .6f)
    );

    /// <summary>
    /// Lamp is stronger here and in Honey than in the other sets: .17 becomes the alpha 43.
    /// </summary>
    public static readonly Hue Olive = new(
        "olive",
        Room: "#56583a, #363824 48%, #1a1b10",
        Felt: "#757850, #54573a 55%, #3c3f29",
        Plate: "#676a48, #474a31 60%, #393c27",
        Tiles: Css.Rgba(238, 232, 186, .045f),
        Lamp: Css.Rgba(255, 226, 170, .17f),
        Sunk: Css.Rgba(16, 16, 6, .6f)
    );

    public static readonly Hue Honey = new(
        "honey",
        Room: "#6c5021, #443113 48%, #21170a",
        Felt: "#87672b, #644b1f 55%, #493616",
        Plate: "#775b28, #53401b 60%, #433313",
        Tiles: Css.Rgba(250, 232, 176, .045f),
        Lamp: Css.Rgba(255, 222, 150, .17f),
        Sunk: Css.Rgba(20, 15, 4, .6f)
    );

    /// <summary>
    /// Has to stay below the fields, because static initialisers run in the order of the text; a
    /// field declared further down would still be null when it is put in this list.
    /// </summary>
    public static IReadOnlyList<Hue> All { get; } =
    [Sea, Plum, Moss, Wine, Night, Slate, Jade, Azure, Claret, Steel, Indigo, Violet, Ember, Olive, Honey];

    /// <summary>
    /// Compares names exactly, including case and spaces: "sea" gives Sea, while "Sea" or " sea"
    /// throws a FormatException, as does null. If two sets shared a name, the earlier one in All
    /// would win and the later could not be reached by name.
    /// </summary>
    public static Hue Parse(string name) =>
        All.FirstOrDefault(h => h.Name == name) ?? throw new FormatException($"There is no hue '{name}'.");
}
