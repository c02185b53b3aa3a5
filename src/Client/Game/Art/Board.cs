using Kestrune.Stage;
using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>One of the two leathers of a board's points, from the rail to the tip, and the thread of its seams.</summary>
public sealed record Leather(Shades Tones, SKColor Thread)
{
    public Leather(Shades tones, string thread)
        : this(tones, Css.Color(thread)) { }
}

/// <summary>What a board is made of.</summary>
public sealed record Board(string Name, Shades Wood, Shades Bar, Shades Felt, Shades Well, Leather Odd, Leather Even)
{
    /// <summary>A morning at the river: sea leather on teal felt.</summary>
    public static readonly Board Lisbon = new(
        "lisbon",
        Wood: WoodPainter.Walnut,
        Bar: "#b2713f, #8f4f25, #6d3a1b",
        Felt: "#27626d, #184853 55%, #113741",
        Well: "#1b4f5b, #133d48 55%, #0e2f39",
        Odd: new("#2c6f7b, #41939b", "rgba(196,240,238,.34)"),
        Even: new("#cda572, #e6c999", "rgba(110,58,20,.42)")
    );

    /// <summary>White walls over a blue bay: navy and chalk in pale olive wood.</summary>
    public static readonly Board Athens = new(
        "athens",
        Wood: "#c08d55, #99683a, #6f4722",
        Bar: "#c49159, #a06e3f, #7c5029",
        Felt: "#3a5d96, #274474 55%, #1a315a",
        Well: "#2c4a7d, #1e3761 55%, #15284a",
        Odd: new("#4a78b6, #76a3da", "rgba(222,236,255,.4)"),
        Even: new("#d3c6ad, #f0e7d4", "rgba(84,72,50,.42)")
    );

    /// <summary>A tea house at night: ruby and saffron in dark cherry.</summary>
    public static readonly Board Istanbul = new(
        "istanbul",
        Wood: "#a4573a, #763522, #4d1d12",
        Bar: "#a85c3e, #7e3c27, #5a2618",
        Felt: "#7d3540, #5c232f 55%, #441823",
        Well: "#662a35, #4a1c27 55%, #37131c",
        Odd: new("#a23f44, #cc6a63", "rgba(255,214,196,.36)"),
        Even: new("#cf9f52, #ecc98a", "rgba(112,58,12,.45)")
    );

    /// <summary>A garden behind the club: moss and straw in honey-coloured oak.</summary>
    public static readonly Board London = new(
        "london",
        Wood: "#a97f4b, #7d5a30, #54391c",
        Bar: "#ad844f, #856035, #5f4222",
        Felt: "#3f6a4a, #2a4e37 55%, #1d3a29",
        Well: "#33583e, #22412e 55%, #182f21",
        Odd: new("#46805a, #6fab7d", "rgba(206,240,208,.34)"),
        Even: new("#c9a97c, #e7d1a8", "rgba(94,60,24,.42)")
    );

    /// <summary>A box at the opera: plum and rose in mahogany.</summary>
    public static readonly Board Paris = new(
        "paris",
        Wood: "#a8613f, #7c3f28, #532416",
        Bar: "#ac6643, #84452d, #602d1d",
        Felt: "#70466c, #523254 55%, #3c2340",
        Well: "#5b3a5b, #432846 55%, #311c35",
        Odd: new("#8a5a88, #b585ae", "rgba(242,214,250,.36)"),
        Even: new("#d2a593, #efcfbd", "rgba(112,52,44,.42)")
    );

    /// <summary>Rain on a side street: slate and amber in near-black wood.</summary>
    public static readonly Board Tokyo = new(
        "tokyo",
        Wood: "#6f5648, #4a372e, #2c1f1a",
        Bar: "#745b4c, #513d33, #372820",
        Felt: "#4b5a68, #35424e 55%, #25303a",
        Well: "#3e4b58, #2b3641 55%, #1f2830",
        Odd: new("#5b7288, #88a1b7", "rgba(214,230,244,.36)"),
        Even: new("#d0975a, #efc38a", "rgba(104,52,12,.45)")
    );

    public static IReadOnlyList<Board> All { get; } = [Lisbon, Athens, Istanbul, London, Paris, Tokyo];
}
