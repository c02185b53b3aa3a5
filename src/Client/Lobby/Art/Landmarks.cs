/*
 * Holds the drawings for the city views as lists of coloured SVG paths, created once with the
 * static fields. Landmark paints the parts in the order listed, so a later part covers an earlier
 * one. It fills by the even-odd rule, so a shape that lies inside another of the same part becomes
 * a hole, like the openings in IronTower. The helpers at the end only compose strings, and the
 * paths are parsed when a landmark is measured or painted. They write numbers in the invariant
 * culture, because a decimal comma would change the meaning of a path. Glass parts have no colour
 * here, since Landmark takes theirs from the hour.
 */
using static Kestrune.Client.Lobby.Art.Landmark;
using static Kestrune.Client.Lobby.Art.Surface;

namespace Kestrune.Client.Lobby.Art;

/// <summary>The landmarks in the views of the cities, in units of a view that is 138 high.</summary>
internal static class Landmarks
{
    /// <summary>
    /// Being a constant, it has its value whatever the order in which the static fields are
    /// initialised, also when MosqueOf runs for one of them.
    /// </summary>
    private const string Gold = "#f2c14e";

    /// <summary>A castle with four towers and battlements, over Lisbon.</summary>
    public static readonly Landmark Castle = new(
        new("#f3d3b4", "M-44 14V-18H44V14Z" + Row(12, -44, -18, 7.6f, "v-4.5h4.4v4.5z")),
        new("#f3d3b4", Tower(-44, 14, 32)),
        new("#f3d3b4", Tower(44, 14, 32)),
        new("#f3d3b4", Tower(-14, 16, 42)),
        new("#f3d3b4", Tower(14, 13, 36)),
        new("", Slit(-44, 32) + Slit(44, 32) + Slit(-14, 42) + Slit(14, 36), Glass)
    )
    {
        // Keeps the lamps off the walls: with stars in the sky, ColorOf still tints them by the
        // hour instead of mixing in the lamp colour. The slits are Glass, which is decided before
        // this flag is looked at, so they light up all the same.
        IsFloodlit = false,
    };

    /// <summary>The temple on its rock, over Athens.</summary>
    public static readonly Landmark Parthenon = new(
        new("#c9a987", "M-62 18L-50 -3L-43 -13L-34 -16L36 -16L45 -12L52 -2L64 18Z"),
        new(
            "#a98a6d",
            "M-50 -3L-43 -13L-40 -2L-44 12ZM-24 -15L-19 -4L-26 10L-31 -2ZM8 -15L15 -5L9 8L3 -4ZM38 -14L44 -3L38 10L33 -2Z",
            Flat
        ),
        new("#f6e8cf", "M-31 -16V-18.6H31V-16ZM-29 -18.6V-21H29V-18.6Z"),
        new("#8d7563", "M-26 -21V-39H26V-21Z", Flat),
        new("#f9edd6", Row(8, -27.4f, -21, 7.3f, "v-17h3.8v17z")),
        new("#f6e8cf", "M-29.5 -38V-43.5H29.5V-38ZM-31 -43.5L0 -54L31 -43.5Z"),
        new("#d9c4a4", "M-22 -45L0 -52L22 -45Z", Flat)
    );

    /// <summary>A round temple and cypresses, on a lower hill.</summary>
    public static readonly Landmark Tholos = new(
        new("#f6e8cf", "M-20 10V-2H20V10ZM-17 -2V-4.6H17V-2Z"),
        new("#8d7563", "M-12 -4.6V-24H12V-4.6Z", Flat),
        new("#f9edd6", Row(5, -14.4f, -4.6f, 6.5f, "v-19h3.2v19z")),
        new("#f6e8cf", "M-16.5 -23V-28H16.5V-23ZM-15 -28C-13 -36 -6 -39 0 -39.5C6 -39 13 -36 15 -28Z"),
        new(
            "#4f7d5c",
            "M-27 10C-32 -8 -28 -26 -26 -32C-24 -26 -20 -8 -25 10ZM26 10C21 -6 25 -22 27 -28C29 -22 33 -6 28 10Z"
        )
    );

    /// <summary>The tower of Paris.</summary>
    public static readonly Landmark IronTower = new(
        new(
            "#a47a58",
            "M-22 0C-14 -12 -9.4 -27 -7 -42L-3.4 -68L-1.2 -82L0 -91L1.2 -82L3.4 -68L7 -42C9.4 -27 14 -12 22 0L14 0C12 -10 7 -15 0 -15C-7 -15 -12 -10 -14 0Z"
                + "M-7.2 -26.5L7.2 -26.5L4.8 -39L-4.8 -39ZM-3.2 -47L3.2 -47L1.2 -66L-1.2 -66Z"
        ),
        new(
            "#a47a58",
            "M-7.2 -26.5L4.8 -39M7.2 -26.5L-4.8 -39M-3.2 -47L2 -56L-1.2 -66M3.2 -47L-2 -56L1.2 -66",
            Flat,
            .9f
        ),
        new("#c89a72", "M-13 -23.4H13V-27H-13ZM-8.6 -40.6H8.6V-43.8H-8.6ZM-3.8 -69H3.8V-71.4H-3.8Z"),
        new("#c89a72", "M-14.6 0C-12.4 -11 -7 -16 0 -16C7 -16 12.4 -11 14.6 0", Flat, 1.4f),
        new("", "M-11 -25.6h22v1h-22zM-7 -42.6h14v.9h-14zM-2.6 -70.6h5.2v.8h-5.2z", Glass)
    );

    /// <summary>The white church on the hill of Paris.</summary>
    public static readonly Landmark WhiteChurch = new(
        new("#f2e9da", "M-27 14V-14H27V14Z"),
        new("#fbf5ea", "M-12 14V-24H12V14ZM-9 -24V-31H9V-24Z"),
        new(
            "#fbf5ea",
            Dome(0, -31, 10, 24)
                + Dome(-20, -19, 6, 14)
                + Dome(20, -19, 6, 14)
                + "M-25.5 -14V-19H-14.5V-14ZM25.5 -14V-19H14.5V-14Z"
        ),
        new("#e3d6c2", "M-1.6 -54V-60H1.6V-54ZM0 -60V-65M-20 -32V-37M20 -32V-37", Flat, 1),
        new("#9a8a7c", Row(3, -8.6f, 14, 6.4f, "v-12a2.2 2.2 0 0 1 4.4 0v12z"), Flat),
        new(
            "",
            Row(4, -7.2f, -25, 4, "v-4h2v4z") + Row(2, -22, -3, 4.6f, "v-6h2v6z") + Row(2, 15.4f, -3, 4.6f, "v-6h2v6z"),
            Glass
        )
    );

    /// <summary>The clock tower of London with the long house beside it.</summary>
    public static readonly Landmark ClockTower = new(
        new("#d7b283", "M-20 10V-23H60V10Z" + Row(14, -19, -23, 5.9f, "v-4l1.1 -4l1.1 4v4z")),
        new("#b18a60", Row(15, -17.6f, 8, 5.3f, "v-26h1.1v26z"), Flat),
        new("", Row(14, -15.4f, -2, 5.3f, "v-5h2v5z") + Row(14, -15.4f, -11, 5.3f, "v-6h2v6z"), Glass),
        new("#dcb98b", "M-36 10V-56H-22V10ZM-37.4 -56V-73H-20.6V-56Z"),
        new("#b18a60", "M-33 8V-54h1.2V8ZM-29.6 8V-54h1.2V8ZM-26.2 8V-54h1.2V8Z", Flat),
        new("#5f7468", "M-37.4 -73L-34 -81H-24L-20.6 -73ZM-33 -81V-85H-25V-81ZM-33.6 -85L-29 -101L-24.4 -85Z"),
        new(Gold, "M-38 -73V-74.6H-20V-73ZM-29 -101V-105", Flat, .8f),
        new("#fff8e6", "M-34.8 -64.6a5.8 5.8 0 1 0 11.6 0a5.8 5.8 0 1 0 -11.6 0z", Flat),
        new("#3a3a44", "M-29 -64.6V-69M-29 -64.6L-26 -62.6", Flat, 1)
    );

    /// <summary>The bridge with two towers over the river of London.</summary>
    public static readonly Landmark TowerBridge = new(
        new("#7fa6c4", "M-95 -12Q-62 -14 -36 -40M95 -12Q62 -14 36 -40", Flat, 2.2f),
        new(
            "#7fa6c4",
            "M-84 -12V-8M-74 -14V-8M-64 -18V-8M-54 -24V-8M-46 -30V-8M84 -12V-8M74 -14V-8M64 -18V-8M54 -24V-8M46 -30V-8",
            Flat,
            .9f
        ),
        new("#8db4d0", "M-24 -38H24V-33H-24Z"),
        new("#5d83a3", "M-24 -38l6 5l6 -5l6 5l6 -5l6 5l6 -5l6 5l6 -5", Flat, .9f),
        new("#6c8ca6", "M-95 -9H95V-4.4H-95Z"),
        new("#e0cfb0", "M-38 8V-46H-22V8ZM38 8V-46H22V8Z"),
        new(
            "#c3ae8b",
            "M-39.5 -30V-32H-20.5V-30ZM39.5 -30V-32H20.5V-30ZM-39.5 -46V-48.4H-20.5V-46ZM39.5 -46V-48.4H20.5V-46Z",
            Flat
        ),
        new(
            "#66788a",
            "M-36 -48L-30 -64L-24 -48ZM36 -48L30 -64L24 -48ZM-39 -48L-37.4 -56L-35.8 -48ZM-24.2 -48L-22.6 -56L-21 -48ZM39 -48L37.4 -56L35.8 -48ZM24.2 -48L22.6 -56L21 -48Z"
        ),
        new(
            "",
            Row(3, -35, -35, 4.2f, "v-7h1.8v7z")
                + Row(3, 25, -35, 4.2f, "v-7h1.8v7z")
                + Row(3, -35, -16, 4.2f, "v-8h1.8v8z")
                + Row(3, 25, -16, 4.2f, "v-8h1.8v8z"),
            Glass
        ),
        new("#bfae92", "M-43 12V3H-17V12ZM43 12V3H17V12Z")
    );

    /// <summary>The red bus with two decks.</summary>
    public static readonly Landmark DoubleDecker = new(
        new("#3a2a4a55", "M-30 0a30 3 0 1 0 60 0a30 3 0 1 0 -60 0z", Flat),
        new("#d8362f", "M-27 -3V-33A4 4 0 0 1 -23 -37H24A3 3 0 0 1 27 -34V-3Z"),
        new("#f6ead8", "M-27 -20.6H27V-18.8H-27Z", Flat),
        new(
            "",
            Row(5, -24.4f, -23, 10, "v-9a1.4 1.4 0 0 1 1.4 -1.4h5.6a1.4 1.4 0 0 1 1.4 1.4v9z")
                + Row(4, -24.4f, -9, 10, "v-7h8.4v7z"),
            Glass
        ),
        new("#8f1d22", "M16 -3V-16.6H24.6V-3ZM-27 -5H27V-3H-27Z", Flat),
        new("#2a2430", "M-20 -3a5 5 0 1 0 10 0a5 5 0 1 0 -10 0zM8 -3a5 5 0 1 0 10 0a5 5 0 1 0 -10 0z", Flat),
        new(
            "#d9dde2",
            "M-17.2 -3a2.2 2.2 0 1 0 4.4 0a2.2 2.2 0 1 0 -4.4 0zM10.8 -3a2.2 2.2 0 1 0 4.4 0a2.2 2.2 0 1 0 -4.4 0z",
            Flat
        )
    );

    /// <summary>The great wheel on the bank of London.</summary>
    public static readonly Landmark Wheel = new(
        new("#dfe8ee", "M-14 2L0 -38L14 2", Flat, 2),
        new("#c4d2dc", Spokes(0, -38, 32, 12), Flat, .5f),
        new(
            "#f3f7fa",
            "M-32 -38a32 32 0 1 0 64 0a32 32 0 1 0 -64 0M-29.6 -38a29.6 29.6 0 1 0 59.2 0a29.6 29.6 0 1 0 -59.2 0",
            Flat,
            .9f
        ),
        new("", Cabins(0, -38, 34, 16), Glass),
        new("#f3f7fa", "M-3 -38a3 3 0 1 0 6 0a3 3 0 1 0 -6 0z", Flat)
    );

    /// <summary>The round tower of Istanbul.</summary>
    public static readonly Landmark RoundTower = new(
        new("#dcc2a0", "M-11 12V-38H11V12Z"),
        new("#c3a684", "M-13 -38V-41.6H13V-38ZM-11.6 -22V-23.6H11.6V-22Z"),
        new("#e6cfae", "M-10 -41.6V-50H10V-41.6ZM-11.4 -50V-52H11.4V-50Z"),
        new("#7a8ca0", "M-12 -52L0 -76L12 -52Z"),
        new(Gold, "M0 -76V-81", Flat, 1),
        new(
            "",
            Row(4, -8.4f, -43, 4.8f, "v-4a1.2 1.2 0 0 1 2.4 0v4z")
                + Row(3, -6.4f, -27, 5.3f, "v-4a1.1 1.1 0 0 1 2.2 0v4z")
                + Row(2, -4, -8, 5.8f, "v-4a1.1 1.1 0 0 1 2.2 0v4z"),
            Glass
        )
    );

    /// <summary>The mosque of Istanbul: domes rising over domes between slender minarets.</summary>
    public static readonly Landmark Mosque = MosqueOf("#ebe0cf", "#93a8b6", 2);

    /// <summary>The mosque of Cairo, in sand colours.</summary>
    public static readonly Landmark CitadelMosque = MosqueOf("#ecd2a4", "#c9b28c", 1);

    /// <summary>Three pyramids in the sand.</summary>
    public static readonly Landmark Pyramids = new(
        new("#e9c07e", "M-104 8L-58 -34L-46 8Z"),
        new("#bd8d55", "M-58 -34L-46 8L-14 8Z", Flat),
        new("#f0c987", "M-52 10L8 -54L24 10Z"),
        new("#c39359", "M8 -54L24 10L66 10Z", Flat),
        new("#f7e3b8", "M8 -54L-1.4 -44L3 -41.6L7 -44L10.5 -42L8 -54Z", Flat),
        new("#d9ad74", "M8 -54L10.5 -42L14 -45L16.6 -45.4Z", Flat),
        new("#ecc583", "M50 10L80 -20L88 10Z"),
        new("#c0905a", "M80 -20L88 10L110 10Z", Flat),
        new("#a87a49", "M-34 -9L19 -9M-22 -22L16 -22M-41 2L22 2M-10 -35L13 -35", Flat, .5f)
    );

    /// <summary>A pagoda of five roofs.</summary>
    public static readonly Landmark Pagoda = new(
        new(
            "#f0e2cc",
            "M-13 8V-12H13V8ZM-11 -17V-26H11V-17ZM-9.4 -31V-39H9.4V-31ZM-8 -44V-51H8V-44ZM-6.6 -56V-62H6.6V-56Z"
        ),
        new(
            "#c94f40",
            Row(4, -12.2f, 8, 7.5f, "v-20h1.9v20z")
                + Row(4, -10.4f, -17, 6.4f, "v-9h1.5v9z")
                + Row(4, -8.8f, -31, 5.4f, "v-8h1.3v8z")
                + Row(3, -7.4f, -44, 6.8f, "v-7h1.2v7z"),
            Flat
        ),
        new("#4f6577", Eaves(-12, 24) + Eaves(-26, 21) + Eaves(-39, 18) + Eaves(-51, 15.5f) + Eaves(-62, 13)),
        new("#d96452", "M-22 -11.4H22M-19 -25.4H19M-16 -38.4H16M-13.6 -50.4H13.6M-11 -61.4H11", Flat, 1),
        new(Gold, "M0 -68V-82M-2 -71H2M-1.6 -74H1.6M-1.2 -77H1.2", Flat, 1)
    );

    /// <summary>The mountain behind Tokyo.</summary>
    public static readonly Landmark SnowMountain = new(
        new("#5f80b4", "M-120 30C-74 14 -40 -24 -20 -52L-13 -56L-4 -54L4 -57L13 -54L20 -51C40 -24 76 14 122 30Z"),
        new(
            "#fbfdff",
            "M-26.5 -43.5C-24 -47 -22 -49.5 -20 -52L-13 -56L-4 -54L4 -57L13 -54L20 -51C22 -48.5 24 -45.5 26 -43L20 -45L16 -38L10 -45L5 -36L-1 -45L-7 -37L-13 -45L-19 -39L-22 -45Z"
        )
    )
    {
        IsFloodlit = false,
    };

    /// <summary>The flat mountain over Cape Town, with a cloud on its edge.</summary>
    public static readonly Landmark TableMountain = new(
        new(
            "#7f93a3",
            "M-128 30C-108 18 -96 2 -88 -14L-82 -23L-76 -21L-68 -9C-64 -8 -61 -14 -58 -24L-53 -38L-44 -41L-12 -42L18 -41L48 -42L56 -38L62 -24C70 -8 98 16 128 30Z"
        ),
        new(
            "#66798b",
            "M-46 -40L-40 -16L-50 8L-52 -14ZM-24 -41L-20 -20L-28 2L-31 -18ZM2 -41L8 -18L0 6L-5 -16ZM28 -41L32 -20L24 0L20 -20Z",
            Flat
        ),
        new(
            "#fbfdff",
            "M-57 -33C-58 -42 -48 -47 -38 -45C-32 -50 -20 -50 -14 -46C-6 -51 8 -51 14 -46C22 -50 34 -49 39 -45C50 -48 60 -42 59 -33C54 -37 48 -33 43 -36C36 -33 28 -38 20 -35C12 -32 4 -38 -4 -35C-12 -32 -20 -38 -27 -35C-34 -32 -44 -37 -57 -33Z",
            Flat
        )
    )
    {
        IsFloodlit = false,
    };

    /// <summary>The red and white tower of Tokyo.</summary>
    public static readonly Landmark RedTower = new(
        new(
            "#ea6247",
            "M-17 0C-11 -14 -7.6 -30 -5.4 -46L-2.4 -70L2.4 -70L5.4 -46C7.6 -30 11 -14 17 0L11 0C9 -9 5 -13 0 -13C-5 -13 -9 -9 -11 0Z"
                + "M-6.4 -21L6.4 -21L4.4 -35L-4.4 -35ZM-2.9 -50L2.9 -50L1.5 -66L-1.5 -66Z"
        ),
        new("#ea6247", "M-6.4 -21L4.4 -35M6.4 -21L-4.4 -35M-2.9 -50L2 -58L-1.5 -66M2.9 -50L-2 -58L1.5 -66", Flat, .9f),
        new("#fff4ea", "M-9.4 -37.4V-45H9.4V-37.4ZM-3.8 -69V-74H3.8V-69ZM-1 -81H1V-88H-1Z"),
        new("#ea6247", "M-1.2 -74V-81H1.2V-74ZM-.6 -88V-97H.6V-88Z"),
        new("", "M-8 -42.6h16v2.6h-16zM-2.8 -72.4h5.6v1.6h-5.6z", Glass)
    );

    /// <summary>The towers of Manhattan.</summary>
    public static readonly Landmark Skyscrapers = new(
        new("#a9b9c6", "M-70 12V-34H-54V12ZM-52 12V-50H-38V12ZM46 12V-42H60V12ZM62 12V-28H76V12Z"),
        new("#c8b7a4", "M-36 12V-40H-20V12ZM24 12V-58H42V12Z"),
        new("#93a6b8", "M27 -58V-64H39V-58ZM30 -64L33 -78L36 -64Z"),
        new("#e2d3bd", "M-16 12V-44H18V12ZM-12 -44V-64H14V-44ZM-8 -64V-78H10V-64ZM-4 -78V-84H6V-78Z"),
        new("#b8a791", "M-.4 -84V-92H2.4V-84ZM1 -92V-104", Flat, 1.2f),
        new(
            "",
            Panes(-67, -31, 4, 12)
                + Panes(-49, -47, 3, 15)
                + Panes(-33, -37, 3, 13)
                + Panes(-9, -61, 6, 5)
                + Panes(-13, -41, 8, 14)
                + Panes(-5, -75, 3, 3)
                + Panes(27, -55, 4, 18)
                + Panes(49, -39, 3, 13)
                + Panes(65, -25, 3, 9),
            Glass
        )
    );

    /// <summary>The islet in the harbour of New York on which the statue stands.</summary>
    public static readonly Landmark Islet = new(
        new("#7fa58a", "M-34 6C-30 -2 -18 -4 0 -4C18 -4 30 -2 34 6Z"),
        new("#cbb594", "M-22 -2L-18 -8H18L22 -2ZM-11 -8L-8 -27H8L11 -8Z"),
        new("#e2cfb0", "M-10 -27V-30H10V-27ZM-12 -8V-10.4H12V-8Z")
    );

    /// <summary>The bridge of stone and steel from Brooklyn.</summary>
    public static readonly Landmark CableBridge = new(
        new("#a98d78", "M-130 -14Q-92 -16 -52 -56Q0 2 52 -56Q92 -16 130 -14", Flat, 1.8f),
        new("#a98d78", Cables(), Flat, .5f),
        new("#8d7465", "M-130 -11H130V-6H-130Z"),
        new(
            "#cfae90",
            "M-62 12V-58H-42V12ZM-59 -12V-40L-56 -47L-53 -40V-12ZM-51 -12V-40L-48 -47L-45 -40V-12ZM62 12V-58H42V12ZM59 -12V-40L56 -47L53 -40V-12ZM51 -12V-40L48 -47L45 -40V-12Z"
        ),
        new("#b8967a", "M-64 -58V-61.4H-40V-58ZM64 -58V-61.4H40V-58Z"),
        new("", Row(27, -126, -12.6f, 9.6f, "h1.4v-1.4h-1.4z"), Glass)
    );

    /// <summary>
    /// Composes a mosque that is symmetrical about x = 0, with its foot at y = 14. The number of
    /// minarets counts those on each side: 2 gives four in all, and any other value leaves just the
    /// outer pair. The tiers of the wall end at y = -10, -18 and -31, and the domes start at these
    /// same heights, so a change to a tier has to move its domes too.
    /// </summary>
    private static Landmark MosqueOf(string wall, string lead, int minarets)
    {
        // The outer pair stands clear of the main block, which reaches from -38 to 38.
        var towers = new List<float> { -45, 45 };
        // The inner pair stands within the width of the block. Its feet are hidden only because
        // the block is painted after the minarets.
        if (minarets == 2)
            towers.AddRange([-32, 32]);
        // The test on x gives the outer minarets a height of 64 and the inner ones 74. It is
        // repeated for the caps, and both must agree or a cap would float above its shaft or cut
        // into it. A solid part is shaded from the left to the right edge of its whole path, so
        // the minarets share one run of light and shade, while the main dome, a part of its own,
        // gets a full run to itself. The gold tip starts at y = -50, the top of that dome: -31 -
        // 19.
        return new Landmark(
            new(wall, string.Concat(towers.Select(x => Minaret(x, MathF.Abs(x) > 40 ? 64 : 74)))),
            new(lead, string.Concat(towers.Select(x => Cap(x, MathF.Abs(x) > 40 ? 64 : 74)))),
            new(wall, "M-38 14V-10H38V14ZM-27 -10V-18H27V-10ZM-17 -18V-31H17V-18Z"),
            new(lead, Dome(-22, -18, 8, 9) + Dome(22, -18, 8, 9) + Dome(-32, -10, 6, 7) + Dome(32, -10, 6, 7)),
            new(lead, Dome(0, -31, 18, 19)),
            new(Gold, "M0 -50V-57", Flat, 1.2f),
            new(
                "",
                Row(7, -14.6f, -20, 4.5f, "v-6a1.1 1.1 0 0 1 2.2 0v6z") + Row(9, -34, 6, 8, "v-7a2 2 0 0 1 4 0v7z"),
                Glass
            )
        );
    }

    /// <summary>
    /// A tower with its middle at x, from y = 14 up to -height, and three merlons 4 high on its top
    /// edge. The merlons are spread over the width plus 2, so that they jut out a little. For
    /// Tower(-44, 14, 32) the wall runs from -51 to -37. The merlons start at -52, are 16 / 4.6 =
    /// 3.5 wide and stand 16 / 2.7 = 5.9 apart, so the last ends near -36.7. They only touch the
    /// wall and don't overlap it, as the even-odd rule would cut out a shared area.
    /// </summary>
    private static string Tower(float x, float width, float height) =>
        FormattableString.Invariant($"M{x - width / 2} 14V{-height}H{x + width / 2}V14Z")
        + Row(
            3,
            x - width / 2 - 1,
            -height,
            (width + 2) / 2.7f,
            FormattableString.Invariant($"v-4h{(width + 2) / 4.6f}v4z")
        );

    /// <summary>
    /// A window with a round top, 3.2 wide, whose sill is 13 below the top of a tower. Pass the x
    /// and height given to Tower, or the window leaves its place. With a height of 32, the sill is
    /// at y = -19, the sides end at -23 and the half circle of radius 1.6 reaches -24.6.
    /// </summary>
    private static string Slit(float x, float height) =>
        FormattableString.Invariant($"M{x - 1.6f} {-height + 13}v-4a1.6 1.6 0 0 1 3.2 0v4z");

    /// <summary>
    /// Two mirrored cubic curves that meet at the top, closed by a straight base at y. The first
    /// control point lies straight above the edge, so the sides rise upright. The second is a
    /// little lower than the top, so the curves meet in a slight point instead of a flat crown.
    /// Dome(0, -31, 18, 19) starts at (-18, -31), bends by way of (-18, -44.3) and (-7.2, -48.5),
    /// and peaks at (0, -50).
    /// </summary>
    private static string Dome(float x, float y, float radius, float height) =>
        FormattableString.Invariant(
            $"M{x - radius} {y}C{x - radius} {y - height * .7f} {x - radius * .4f} {y - height * .92f} {x} {y - height}C{x + radius * .4f} {y - height * .92f} {x + radius} {y - height * .7f} {x + radius} {y}Z"
        );

    /// <summary>
    /// A shaft 3.8 wide from y = 14 up to -height, with two balconies 6.4 wide. The balconies sit
    /// at fixed shares of the height, so they move along when it changes: for 64 their lower edges
    /// are at about -46.1 and -29.4.
    /// </summary>
    private static string Minaret(float x, float height) =>
        FormattableString.Invariant(
            $"M{x - 1.9f} 14V{-height}H{x + 1.9f}V14ZM{x - 3.2f} {-height * .72f}h6.4v-2.2h-6.4zM{x - 3.2f} {-height * .46f}h6.4v-2.2h-6.4z"
        );

    /// <summary>
    /// The pointed roof of a minaret, 13 high and .6 wider than the shaft on either side. It starts
    /// where the shaft ends, so it needs the same x and height as Minaret: for 64 it runs from y =
    /// -64 to -77.
    /// </summary>
    private static string Cap(float x, float height) =>
        FormattableString.Invariant($"M{x - 2.5f} {-height}L{x} {-height - 13}L{x + 2.5f} {-height}Z");

    /// <summary>
    /// One pagoda roof, symmetrical about x = 0, with half as the distance from the middle to a
    /// tip. The control points of the slopes lie low, so the slopes sag, and the tips end 1.6 above
    /// the lower edge, so they seem to turn up. Eaves(-12, 24) has its tips at (±24, -12.6), a flat
    /// top at y = -18 between ±10.1 and a lower edge at y = -11 between ±20.6. The flat top covers
    /// the foot of the next storey, which starts at -17.
    /// </summary>
    private static string Eaves(float y, float half) =>
        FormattableString.Invariant(
            $"M{-half} {y - .6f}Q{-half * .6f} {y - 1.6f} {-half * .42f} {y - 6}H{half * .42f}Q{half * .6f} {y - 1.6f} {half} {y - .6f}L{half * .86f} {y + 1}H{-half * .86f}Z"
        );

    /// <summary>
    /// A grid of lit windows, where (x, y) is the lower left corner of the top left pane. Rows go
    /// down by 3.6 and columns to the right by 3.4, and a pane is 1.7 wide and 2 high, which leaves
    /// gaps between them. The caller has to choose counts that fit the house: Panes(-67, -31, 4,
    /// 12) fills x from -67 to -55.1 and y from -33 to 8.6, inside the house from -70 to -54 that
    /// is 46 high.
    /// </summary>
    private static string Panes(float x, float y, int columns, int rows) =>
        string.Concat(Enumerable.Range(0, rows).Select(r => Row(columns, x, y + r * 3.6f, 3.4f, "h1.7v-2h-1.7z")));

    /// <summary>
    /// Separate lines from the hub to the rim. They enclose no area, so the part needs a line
    /// width, as a fill would show nothing. The centre and radius have to match the circles of the
    /// rim, which Wheel writes out as numbers: (0, -38) and 32.
    /// </summary>
    private static string Spokes(float x, float y, float radius, int count) =>
        string.Concat(
            Angles(count)
                .Select(a =>
                    FormattableString.Invariant($"M{x} {y}L{x + radius * MathF.Cos(a)} {y + radius * MathF.Sin(a)}")
                )
        );

    /// <summary>
    /// Small ellipses, 4 wide and 3.4 high, each made of two half arcs that start at its left end,
    /// hence the - 2. Only their centres follow the circle, so the cabins stay level all the way
    /// round. Wheel passes a radius of 34 for a rim of 32, which hangs them just outside it, and 16
    /// of them are about 13 apart, so they don't overlap.
    /// </summary>
    private static string Cabins(float x, float y, float radius, int count) =>
        string.Concat(
            Angles(count)
                .Select(a =>
                    FormattableString.Invariant(
                        $"M{x + radius * MathF.Cos(a) - 2} {y + radius * MathF.Sin(a)}a2 1.7 0 1 0 4 0a2 1.7 0 1 0 -4 0z"
                    )
                )
        );

    /// <summary>
    /// The hangers between the towers of CableBridge: 17 of them, 5.6 apart, from x = -44.8 to
    /// 44.8. Their tops follow the main cable, whose middle curve from (-52, -56) to (52, -56) with
    /// the control point (0, 2) is the parabola y = -27 - 29(x / 52)². That gives -27 in the middle
    /// and about -48.5 at the outermost hangers. If that curve changes, this formula must change
    /// with it. The lower ends at y = -10 lie within the deck, which is painted later and hides
    /// them.
    /// </summary>
    private static string Cables() =>
        string.Concat(
            Enumerable
                .Range(-8, 17)
                .Select(i => i * 5.6f)
                .Select(x => FormattableString.Invariant($"M{x} -10V{-27 - 29 * (x / 52) * (x / 52)}"))
        );

    /// <summary>
    /// Angles in radians, evenly spread over a full turn without repeating the first at the end.
    /// The .1 turns them all by nearly 6 degrees, so that with 12 or 16 none points exactly level
    /// or straight up. Spokes and Cabins share it and so turn together: 12 spokes are 30 degrees
    /// apart and 16 cabins 22.5, so they line up at every quarter turn.
    /// </summary>
    private static IEnumerable<float> Angles(int count) =>
        Enumerable.Range(0, count).Select(i => i * 2 * MathF.PI / count + .1f);
}
