using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Items of a feature that burst from a place, or fly from there to another one.</summary>
/// <param name="Icon">The picture of each item.</param>
/// <param name="Item">The view of one item.</param>
public record AwardItemComet(Sprite Icon, Template Item)
{
    /// <summary>The most items that burst from one place.</summary>
    private const int Most = 5;

    private const float FlightDuration = 0.6f;
    private const float WholeFlight = 2;
    private const float Scatter = 108;

    /// <summary>Lets items burst onto a circle and fade there.</summary>
    /// <param name="startPositions">Places in the scene, among which the items are divided.</param>
    /// <param name="itemsAmount">How many items there are. From each place, one to five of them burst.</param>
    /// <returns>Settled when the last item has faded.</returns>
    public IPromise ShowItemBurst(IReadOnlyList<SKPoint> startPositions, int itemsAmount)
    {
        var burst = new CircleBurst(AmountFor(startPositions, itemsAmount));
        foreach (var start in startPositions)
            Bg.C.cometEffects.CreateBurstOnCircle(Item, start, burst, Icon);
        return Promise.Delay(burst.Gap * burst.Amount + burst.Seconds + burst.StayTime + burst.ExitTime);
    }

    /// <summary>Lets items burst apart and fly to a place, and ends when they are there.</summary>
    public IEnumerator DeliverHearts(IReadOnlyList<SKPoint> startPositions, SKPoint endPosition, int itemsAmount)
    {
        // The flight shows no amount, since the panel where it ends does.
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
