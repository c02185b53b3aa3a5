using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>A few items of a feature that burst from where a game has brought them, or fly from there to something else.</summary>
/// <param name="Icon">What each of them shows.</param>
/// <param name="Item">The view of one.</param>
public record AwardItemComet(Sprite Icon, Template Item)
{
    /// <summary>More at one place can't be followed.</summary>
    private const int Most = 5;

    private const float FlightDuration = 0.6f;
    private const float WholeFlight = 2;
    private const float Scatter = 108;

    /// <summary>They burst onto a circle and fade there.</summary>
    /// <param name="startPositions">In the scene; the items are shared out among them.</param>
    /// <param name="itemsAmount">How many were won.</param>
    /// <returns>Ends with the last of them.</returns>
    public IPromise ShowItemBurst(IReadOnlyList<SKPoint> startPositions, int itemsAmount)
    {
        var burst = new CircleBurst(AmountFor(startPositions, itemsAmount));
        foreach (var start in startPositions)
            Bg.C.cometEffects.CreateBurstOnCircle(Item, start, burst, Icon);
        return Promise.Delay(burst.Gap * burst.Amount + burst.Seconds + burst.Rest + burst.ExitTime);
    }

    /// <summary>They burst apart and fly on; for a routine that goes on when they are there.</summary>
    public IEnumerator DeliverHearts(IReadOnlyList<SKPoint> startPositions, SKPoint endPosition, int itemsAmount)
    {
        // The panel there says by itself how many they are.
        var flight = new PrizeFlight
        {
            Pieces = AmountFor(startPositions, itemsAmount),
            Scatter = Scatter,
            ScatterTime = FlightDuration,
            Seconds = FlightDuration,
            Ease = Ease.InSine,
        };
        foreach (var start in startPositions)
            Bg.C.cometEffects.CreateTopicalCometBurst(Item, start, endPosition, flight, picture: Icon);
        yield return Wait.Seconds(WholeFlight);
    }

    private static int AmountFor(IReadOnlyList<SKPoint> places, int items) =>
        Math.Clamp(items / Math.Max(1, places.Count), 1, Most);
}
