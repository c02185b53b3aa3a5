using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// A prize on its way to the place that counts it, where an amount such as "+250" then rises. One thing flies by
/// <c>new PrizeFlight(gems).Send(picture, balance, picture.Destroy)</c>. For coins, of which there are many, there is
/// <see cref="Coins"/>.
/// </summary>
/// <param name="Prize">The goods that fly; null where another flight tells the amount.</param>
public sealed record PrizeFlight(QuillmarGood? Prize = null)
{
    /// <summary>The number of pictures that stand for the prize.</summary>
    public int Pieces { get; init; } = 1;

    /// <summary>The seconds in which the prize can be looked at before it flies.</summary>
    public float Delay { get; init; }

    /// <summary>How far the pieces burst out of their place before they fly on.</summary>
    public float Scatter { get; init; }

    public float ScatterTime { get; init; } = 0.6f;

    public Ease ScatterEase { get; init; } = Ease.OutSine;

    /// <summary>The seconds that the flight takes.</summary>
    public float Seconds { get; init; } = 1;

    public Ease? Ease { get; init; }

    /// <summary>The prize's size at the end, as a part of the size that it starts with.</summary>
    public float EndScale { get; init; } = 1;

    /// <summary>The last seconds of the flight in which the prize fades. It is counted when they begin.</summary>
    public float Fade { get; init; }

    /// <summary>The node above which the amount rises; without one, above everything else.</summary>
    public Node? Layer { get; init; }

    /// <summary>Called when the first piece has arrived.</summary>
    public Action? Counted { get; init; }

    /// <summary>A prize of coins, which burst out of something and fly to a balance.</summary>
    public static PrizeFlight Coins(long worth) =>
        new(new GoodCoins(worth))
        {
            Pieces = 10,
            Scatter = 108,
            Ease = Ease.InSine,
        };

    /// <summary>Lets one thing fly to its place.</summary>
    /// <param name="thing">The prize's own picture, or a likeness.</param>
    /// <param name="target">The place to which it flies, in the scene.</param>
    /// <param name="arrived">Called at the end, mostly to remove the thing.</param>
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
            PrizeAmount.Tell(Prize, target, Layer);
        Counted?.Invoke();
    }

    private float Far() => (2 * Random.Shared.NextSingle() - 1) * Scatter;
}
