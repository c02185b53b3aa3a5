/*
 * Paints a fixed table of sprites, keyed by name, when the class is first used. For each kind from
 * 1 to OrbPainter.Colors, Of yields five pairs of name and sprite, and Paint wraps each painter in
 * a square sprite. The kind ends each name, which keeps the keys distinct, as ToDictionary throws
 * on a duplicate.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>The usual pictures of orbs, for skins without their own. They have the names that skins use.</summary>
public static class OrbPictures
{
    private const float Width = 82;

    public static IReadOnlyDictionary<string, Sprite> All { get; } =
        Enumerable.Range(1, OrbPainter.Colors).SelectMany(Of).ToDictionary();

    private static IEnumerable<(string, Sprite)> Of(int kind)
    {
        // Lit orbs and their light get a square scaled by Reach, the others the plain width.
        var light = Width * LitOrbPainter.Reach;
        return
        [
            ($"NC_Orb_{kind}", Paint(new OrbPainter { Kind = kind }, Width)),
            ($"NC_BrokenOrb_{kind}", Paint(new OrbPainter { Kind = kind, IsBroken = true }, Width)),
            ($"NC_OrbAlpha_{kind}", Paint(new LitOrbPainter { Kind = kind }, light)),
            ($"NC_OrbGlow_{kind}", Paint(new OrbLightPainter { Kind = kind }, light)),
            (
                $"NC_OrbReflection_{kind}",
                Paint(new GlowPainter { Color = OrbPainter.ColorOf(kind).WithAlpha(150) }, Width)
            ),
        ];
    }

    private static Sprite Paint(Painter painter, float width) => new PaintedSprite(painter, new SKSize(width, width));
}
