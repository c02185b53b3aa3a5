using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The colours of a pair of dice.</summary>
public sealed record Die(string Name)
{
    public required Shades Side { get; init; }
    public required Shades Face { get; init; }

    /// <summary>How brightly the middle of a face shines, from 0 to 1.</summary>
    public required float Shine { get; init; }
    public required Shades Rim { get; init; }
    public required Shades Pip { get; init; }

    /// <summary>The colour of the light or the shadow along the edge of a pip.</summary>
    public required SKColor PipEdge { get; init; }
    public float PipEdgeDown { get; init; } = 1.2f;

    public static readonly Die White = new("white")
    {
        Side = "#c7ab7c, #8a6d44",
        Face = "#fffdf8, #f8edd8 55%, #e9d5b1",
        Shine = .75f,
        Rim = "#ffffff, rgba(150,112,62,.55)",
        Pip = "#2a1409, #6b4028",
        PipEdge = Css.White(.95f),
    };

    public static readonly Die Red = new("red")
    {
        Side = "#6a161b, #3f0a0e",
        Face = "#e2555a, #bf3239 55%, #9a2028",
        Shine = .2f,
        Rim = "#ffb9b4, rgba(70,8,12,.7)",
        Pip = "#f3e2c8, #fffaf0",
        PipEdge = Css.Rgba(70, 6, 12, .65f),
        PipEdgeDown = -1,
    };

    public static readonly Die Blue = new("blue")
    {
        Side = "#142f63, #0a1b3d",
        Face = "#4f86d6, #2f62b0 55%, #214a8c",
        Shine = .2f,
        Rim = "#bcd8ff, rgba(8,24,60,.7)",
        Pip = "#e6ecf6, #ffffff",
        PipEdge = Css.Rgba(6, 20, 56, .65f),
        PipEdgeDown = -1,
    };

    public static readonly Die Jade = new("jade")
    {
        Side = "#0f4a35, #06281c",
        Face = "#56b893, #2f8c69 55%, #1f6a4f",
        Shine = .25f,
        Rim = "#c2f5e0, rgba(4,40,26,.7)",
        Pip = "#f3ead2, #fffaf0",
        PipEdge = Css.Rgba(3, 36, 24, .65f),
        PipEdgeDown = -1,
    };

    public static readonly Die Gold = new("gold")
    {
        Side = "#a8701a, #6b430c",
        Face = "#fff0b8, #ffcf57 50%, #e09a28",
        Shine = .5f,
        Rim = "#fffbe6, rgba(110,66,8,.7)",
        Pip = "#4a2a08, #7a4a14",
        PipEdge = Css.White(.8f),
    };

    public static readonly Die Amethyst = new("amethyst")
    {
        Side = "#3c1f66, #20103a",
        Face = "#a47ce0, #7b50bd 55%, #5b3794",
        Shine = .22f,
        Rim = "#e2cdff, rgba(30,10,60,.7)",
        Pip = "#efe6fb, #ffffff",
        PipEdge = Css.Rgba(28, 10, 56, .65f),
        PipEdgeDown = -1,
    };

    /// <summary>The usual dice of the player with the dark checkers.</summary>
    public static readonly Die Walnut = new("walnut")
    {
        Side = "#2a150b, #160a05",
        Face = "#855435, #5c3520, #432413",
        Shine = .1f,
        Rim = "#d39a70, #1d0e07",
        Pip = "#e6d3b0, #fff8ea",
        PipEdge = Css.Rgba(20, 8, 2, .7f),
        PipEdgeDown = -1,
    };

    private static readonly Die[] Skins = [White, Red, Blue, Jade, Gold, Amethyst];

    /// <summary>The dice with the given number; the white ones if the number is unknown.</summary>
    public static Die OfSkin(int id) => Find(id) ?? White;

    public static bool HasSkin(int id) => Find(id) != null;

    /// <summary>Reads the colours of a pair of dice from the styles of its package on the content server.</summary>
    public static Die Read(string name, IReadOnlyDictionary<string, string>? look) =>
        Values.Change(White with { Name = name }, look ?? throw new FormatException($"there are no dice '{name}'"));

    private static Die? Find(int id) => Skins.ElementAtOrDefault(id) ?? LaterSkins.Current.FindDie(id);
}
