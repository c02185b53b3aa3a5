using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// An invisible veil over a lounge whose plan has ended. It keeps clicks and keys from the lounge while nothing more can be done
/// there, since the server would count a roll or a draw for the next plan.
/// </summary>
internal sealed class EndVeil(Func<bool> isOver) : Graphic
{
    protected override SKRect Reach => SKRect.Empty;

    /// <summary>Lays the veil over a feature's open lounge.</summary>
    /// <param name="isOver">Whether nothing more can be done in the lounge now.</param>
    public static void Lay(FeatureControllerBase feature, Func<bool> isOver)
    {
        var veil = new Node("endVeil", feature.popup!.Node) { SortingOrder = FeatureUtils.MAX_LAYER_MINUS_ONE };
        veil.Add(new EndVeil(isOver));
    }

    protected override void Draw(DrawContext context) { }

    protected override bool Contains(SKPoint point) => isOver();
}
