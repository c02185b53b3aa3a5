/*
 * Holds three fixed palettes of six colours each, and picks one by a village number that counts
 * from 1.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The colours of the houses in one village.</summary>
internal sealed record VillageTones(
    SKColor Plaster,
    SKColor Wall,
    SKColor SecondWall,
    SKColor Roof,
    SKColor SecondRoof,
    SKColor Cloth
)
{
    private static readonly VillageTones[] All =
    [
        Of("#fff0d8", "#f7c98f", "#f4a184", "#d8573f", "#4f8fa8", "#d8573f"),
        Of("#ffe3b0", "#eab46a", "#e0a05c", "#3f9c94", "#c8722f", "#7a5fc0"),
        Of("#f2f6ff", "#c9b8dc", "#9fb9dc", "#5b6fae", "#a5486a", "#3f7ec4"),
    ];

    /// <summary>
    /// The number is clamped before it becomes an index: 0 and 1 take the first palette, 3 and 7
    /// the last.
    /// </summary>
    public static VillageTones Of(int village) => All[Math.Clamp(village, 1, All.Length) - 1];

    private static VillageTones Of(params ReadOnlySpan<string> c) =>
        new(Css.Color(c[0]), Css.Color(c[1]), Css.Color(c[2]), Css.Color(c[3]), Css.Color(c[4]), Css.Color(c[5]));
}
