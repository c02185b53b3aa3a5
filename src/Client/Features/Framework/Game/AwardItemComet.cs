using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>A few items of a feature that burst from where a game has brought them, or fly from there to something else.</summary>
/// <param name="Icon">What each of them shows.</param>
/// <param name="Item">The view of one.</param>
public sealed record AwardItemComet(Sprite Icon, Template Item)
{
    /// <summary>More at one place can't be followed.</summary>
    private const int Most = 5;

    private const float DelayDuration = 0.02f;
    private const float ItemDuration = 1.2f;
    private const float PostExitDelayDuration = 0.4f;
    private const float ExitDuration = 0.3f;
    private const float FlightDuration = 0.6f;
    private const float WholeFlight = 2;

    /// <summary>They burst onto a circle and fade there.</summary>
    /// <param name="startPositions">In the scene; the items are shared out among them.</param>
    /// <param name="itemsAmount">How many were won.</param>
    /// <returns>Ends with the last of them.</returns>
    public IPromise ShowItemBurst(IReadOnlyList<SKPoint> startPositions, int itemsAmount)
    {
        var amount = AmountFor(startPositions, itemsAmount);
        foreach (var start in startPositions)
            Bg.C.cometEffects.CreateBurstOnCircle(
                Item,
                amount,
                Ease.OutQuint,
                Ease.OutExpo,
                fadeOut: true,
                Ease.InExpo,
                randomizeAngles: true,
                start,
                DelayDuration,
                ItemDuration,
                scaleStart: 0,
                scaleEnd: 2 / 3f,
                mean: 1.2f,
                strDev: 0.1f,
                PostExitDelayDuration,
                scaleOnExit: 0.2f,
                ExitDuration,
                Ease.InExpo,
                addedAngle: 0,
                Icon
            );
        return Promise.Delay(DelayDuration * amount + ItemDuration + PostExitDelayDuration + ExitDuration);
    }

    /// <summary>They burst apart and fly on; for a routine that goes on when they are there.</summary>
    public IEnumerator DeliverHearts(IReadOnlyList<SKPoint> startPositions, SKPoint endPosition, int itemsAmount)
    {
        foreach (var start in startPositions)
            Bg.C.cometEffects.CreateTopicalCometBurst(
                Item,
                start,
                endPosition,
                AmountFor(startPositions, itemsAmount),
                FlightDuration,
                FlightDuration,
                Ease.OutSine,
                Ease.InSine,
                radius: 1.5f,
                picture: Icon
            );
        yield return Wait.Seconds(WholeFlight);
    }

    private static int AmountFor(IReadOnlyList<SKPoint> places, int items) =>
        Math.Clamp(items / Math.Max(1, places.Count), 1, Most);
}
