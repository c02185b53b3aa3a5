using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// A prize on its way to where it is counted. It knows how much it is, and says so there: "+250" rises when it arrives.
/// <c>new PrizeFlight(gems).Send(picture, balance, picture.Destroy)</c> lets one thing fly; coins, of which there are many, are
/// <see cref="Coins"/>.
/// </summary>
/// <param name="Prize">None where somebody else says how much it is.</param>
public sealed record PrizeFlight(QuillmarGood? Prize = null)
{
    /// <summary>So many pictures stand for it.</summary>
    public int Pieces { get; init; } = 1;

    /// <summary>Seconds in which it can be looked at first.</summary>
    public float Delay { get; init; }

    /// <summary>How far it bursts out of its place before it flies on.</summary>
    public float Scatter { get; init; }

    public float ScatterTime { get; init; } = 0.6f;

    public Ease ScatterEase { get; init; } = Ease.OutSine;

    /// <summary>Seconds that it is on its way.</summary>
    public float Seconds { get; init; } = 1;

    public Ease? Ease { get; init; }

    /// <summary>Its size at the end, as a part of the size that it has.</summary>
    public float EndScale { get; init; } = 1;

    /// <summary>Seconds before its end in which it fades. When they begin, it counts as there.</summary>
    public float Fade { get; init; }

    /// <summary>Where its amount rises; without one, above everything else.</summary>
    public Node? Layer { get; init; }

    /// <summary>Called when the first of it is there.</summary>
    public Action? Counted { get; init; }

    /// <summary>Coins that burst out of something and fly to a balance.</summary>
    public static PrizeFlight Coins(long worth) =>
        new(new GoodCoins(worth))
        {
            Pieces = 10,
            Scatter = 108,
            Ease = Ease.InSine,
        };

    /// <summary>Lets one thing fly.</summary>
    /// <param name="thing">Itself, or a likeness.</param>
    /// <param name="target">In the scene, as all places here.</param>
    /// <param name="arrived">Takes it away.</param>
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

    /// <summary>Lets small pictures of it fly, one after another.</summary>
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
