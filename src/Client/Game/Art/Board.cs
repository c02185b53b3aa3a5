using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The leather of every other point of a board: its shades from the rail to the tip, and the thread of its seams.</summary>
public sealed record Leather(Shades Tones, SKColor Thread)
{
    public Leather(Shades tones, string thread)
        : this(tones, Css.Color(thread)) { }
}

/// <summary>The colours of a backgammon board and its parts.</summary>
public sealed record Board(string Name, Shades Wood, Shades Bar, Shades Felt, Shades Well, Leather Odd, Leather Even)
{
    /// <summary>Sea-green and sandy points on teal felt, in a walnut frame.</summary>
    public static readonly Board Lisbon = new(
        "lisbon",
        Wood: WoodPainter.Walnut,
        Bar: "#b2713f, #8f4f25, #6d3a1b",
        Felt: "#27626d, #184853 55%, #113741",
        Well: "#1b4f5b, #133d48 55%, #0e2f39",
        Odd: new("#2c6f7b, #41939b", "rgba(196,240,238,.34)"),
        Even: new("#cda572, #e6c999", "rgba(110,58,20,.42)")
    );

    /// <summary>Blue and chalk-white points on navy felt, in a frame of pale olive wood.</summary>
    public static readonly Board Athens = new(
        "athens",
        Wood: "#c08d55, #99683a, #6f4722",
        Bar: "#c49159, #a06e3f, #7c5029",
        Felt: "#3a5d96, #274474 55%, #1a315a",
        Well: "#2c4a7d, #1e3761 55%, #15284a",
        Odd: new("#4a78b6, #76a3da", "rgba(222,236,255,.4)"),
        Even: new("#d3c6ad, #f0e7d4", "rgba(84,72,50,.42)")
    );

    /// <summary>Ruby and saffron points on dark red felt, in a frame of cherry wood.</summary>
    public static readonly Board Istanbul = new(
        "istanbul",
        Wood: "#a4573a, #763522, #4d1d12",
        Bar: "#a85c3e, #7e3c27, #5a2618",
        Felt: "#7d3540, #5c232f 55%, #441823",
        Well: "#662a35, #4a1c27 55%, #37131c",
        Odd: new("#a23f44, #cc6a63", "rgba(255,214,196,.36)"),
        Even: new("#cf9f52, #ecc98a", "rgba(112,58,12,.45)")
    );

    /// <summary>Moss-green and straw-coloured points on green felt, in an oak frame.</summary>
    public static readonly Board London = new(
        "london",
        Wood: "#a97f4b, #7d5a30, #54391c",
        Bar: "#ad844f, #856035, #5f4222",
        Felt: "#3f6a4a, #2a4e37 55%, #1d3a29",
        Well: "#33583e, #22412e 55%, #182f21",
        Odd: new("#46805a, #6fab7d", "rgba(206,240,208,.34)"),
        Even: new("#c9a97c, #e7d1a8", "rgba(94,60,24,.42)")
    );

    /// <summary>Plum and rose points on purple felt, in a mahogany frame.</summary>
    public static readonly Board Paris = new(
        "paris",
        Wood: "#a8613f, #7c3f28, #532416",
        Bar: "#ac6643, #84452d, #602d1d",
        Felt: "#70466c, #523254 55%, #3c2340",
        Well: "#5b3a5b, #432846 55%, #311c35",
        Odd: new("#8a5a88, #b585ae", "rgba(242,214,250,.36)"),
        Even: new("#d2a593, #efcfbd", "rgba(112,52,44,.42)")
    );

    /// <summary>Slate and amber points on grey-blue felt, in a frame of dark brown wood.</summary>
    public static readonly Board Tokyo = new(
        "tokyo",
        Wood: "#6f5648, #4a372e, #2c1f1a",
        Bar: "#745b4c, #513d33, #372820",
        Felt: "#4b5a68, #35424e 55%, #25303a",
        Well: "#3e4b58, #2b3641 55%, #1f2830",
        Odd: new("#5b7288, #88a1b7", "rgba(214,230,244,.36)"),
        Even: new("#d0975a, #efc38a", "rgba(104,52,12,.45)")
    );

    /// <summary>Jade and bamboo-coloured points on green felt, in a frame of bleached wood.</summary>
    public static readonly Board Kyoto = new(
        "kyoto",
        Wood: "#b79a6e, #8d7249, #62502f",
        Bar: "#bb9e72, #94794e, #6d5936",
        Felt: "#2f7461, #1f5648 55%, #143e34",
        Well: "#266150, #18463a 55%, #10332a",
        Odd: new("#3f9474, #6fbf9f", "rgba(214,250,234,.36)"),
        Even: new("#d2c08a, #efe3ba", "rgba(88,74,26,.42)")
    );

    /// <summary>Wine-red and golden points on dark red felt, in a frame of dark walnut.</summary>
    public static readonly Board Vienna = new(
        "vienna",
        Wood: "#84553a, #5c3725, #381f14",
        Bar: "#895a3e, #633d2a, #452819",
        Felt: "#742f3f, #551f2e 55%, #3c1420",
        Well: "#5e2532, #431823 55%, #300f18",
        Odd: new("#8a2f40, #b9566a", "rgba(255,216,196,.36)"),
        Even: new("#d9ab4e, #f3d58f", "rgba(110,66,12,.45)")
    );

    /// <summary>Copper and cream points on dark brown felt, in a frame of blackened oak. Short games are played on it.</summary>
    public static readonly Board Short = new(
        "short",
        Wood: "#5d4a3f, #3d2f28, #241b17",
        Bar: "#624f43, #43342c, #2c211c",
        Felt: "#5a4436, #413026 55%, #2e211a",
        Well: "#4a372c, #35271f 55%, #251a14",
        Odd: new("#a85c36, #d08a5c", "rgba(255,220,196,.36)"),
        Even: new("#cdb994, #efe2c4", "rgba(96,66,30,.42)")
    );

    public static IReadOnlyList<Board> All { get; } =
    [Lisbon, Athens, Istanbul, London, Paris, Tokyo, Kyoto, Vienna, Short];
}
