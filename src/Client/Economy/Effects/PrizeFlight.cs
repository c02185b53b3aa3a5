using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// How a prize flies to the place that counts it, where an amount such as "+250" then rises. Example:
/// <c>new PrizeFlight(gems).Send(picture, balance, picture.Destroy)</c>
/// </summary>
/// <param name="Prize">The goods that fly; null when no amount is to rise where they arrive.</param>
public sealed record PrizeFlight(QuillmarGood? Prize = null)
{
    /// <summary>The number of pictures that fly for the prize.</summary>
    public int Pieces { get; init; } = 1;

    /// <summary>The seconds in which the prize can be looked at before it flies.</summary>
    public float Delay { get; init; }

    /// <summary>
    /// The greatest distance in x and in y, in units of the scene, that each picture first moves aside at random.
    /// </summary>
    public float Scatter { get; init; }

    public float ScatterTime { get; init; } = 0.6f;

    public Ease ScatterEase { get; init; } = Ease.OutSine;

    /// <summary>The seconds that the flight takes.</summary>
    public float Seconds { get; init; } = 1;

    public Ease? Ease { get; init; }

    /// <summary>The prize's size at the end, as a share of its size at the start.</summary>
    public float EndScale { get; init; } = 1;

    /// <summary>
    /// The seconds at the end of the flight in which the prize fades. The prize counts as arrived when the fading begins.
    /// </summary>
    public float Fade { get; init; }

    /// <summary>The node in which the amount rises; null for the layer of effects.</summary>
    public Node? Layer { get; init; }

    /// <summary>Called when the first picture has arrived, mostly to count the prize.</summary>
    public Action? Counted { get; init; }

    /// <summary>The flight of ten coins, which together stand for the given sum.</summary>
    public static PrizeFlight Coins(long worth) =>
        new(new GoodCoins(worth))
        {
            Pieces = 10,
            Scatter = 108,
            Ease = Ease.InSine,
        };

    /// <summary>Lets a single picture fly to a place.</summary>
    /// <param name="thing">The picture, or any other node that stands for the prize.</param>
    /// <param name="target">The point of the scene where the flight ends.</param>
    /// <param name="arrived">Called at the end, mostly to remove the picture.</param>
    public Tween Send(Node thing, SKPoint target, Action? arrived = null)
    {
        var flight = thing.Tween().Sequence().Wait(Delay);
        var start = Delay;
        if (Scatter > 0)
        {
            var aside = thing.WorldPosition + new SKPoint(Far(), Far());
            flight.Append(thing.Tween().MoveWorld(aside, ScatterTime, ScatterEase));
            start += ScatterTime;
        }
        flight.Append(thing.Tween().MoveWorld(target, Seconds, Ease));
        if (EndScale != 1)
            flight.Insert(start, thing.Tween().Scale(EndScale * thing.Scale.X, Seconds));
        if (Fade > 0)
            flight.Insert(start + Seconds - Fade, thing.Tween().Fade(0, Fade));
        flight.CallAt(start + Seconds - Fade, () => Arrive(target));
        return arrived == null ? flight : flight.OnDone(arrived);
    }

    /// <summary>Lets small pictures of the prize fly, one after another.</summary>
    public Sequence Send(Flight pictures, Node layer, Node from, Node to) =>
        pictures.Start(
            layer,
            from,
            to,
            number =>
            {
                if (number == 0)
                    Arrive(to.WorldCenter);
            }
        );

    private void Arrive(SKPoint target)
    {
        if (Prize != null)
            PrizeAmount.Show(Prize, target, Layer);
        Counted?.Invoke();
    }

    private float Far() => (2 * Random.Shared.NextSingle() - 1) * Scatter;
}
