using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Items of a feature that fly from where a game has brought them to the feature's panel.</summary>
public sealed record AwardItemComet(Sprite Icon, Node Panel)
{
    private const int Most = 5;

    /// <summary>Sends off as many items as were won, but not more than the eye can follow.</summary>
    public void ShowItemBurst(SKPoint from, int itemsAmount)
    {
        var layer = Bg.V.gameEffectsLayer;
        var start = new Node("start", layer) { Hittable = false };
        start.WorldPosition = from;
        new Flight
        {
            Picture = Icon,
            Count = Math.Clamp(itemsAmount, 1, Most),
            Size = 40,
            Seconds = 0.9,
            Gap = 0.1,
        }
            .Start(layer, start, Panel)
            .OnDone(start.Destroy);
    }
}
