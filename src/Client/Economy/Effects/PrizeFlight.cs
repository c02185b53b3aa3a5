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
    public void Send(Node thing, SKPoint target, Action arrived)
    {
        if (Scatter > 0)
            thing
                .Tween()
                .MoveWorld(thing.WorldPosition + new SKPoint(Far(), Far()), ScatterTime, ScatterEase)
                .After(Delay)
                .OnDone(() => Fly(thing, target, 0, arrived));
        else
            Fly(thing, target, Delay, arrived);
    }

    private void Fly(Node thing, SKPoint target, float delay, Action arrived)
    {
        thing.Tween().MoveWorld(target, Seconds, Ease).After(delay).OnDone(arrived);
        if (EndScale != 1)
            thing.Tween().Scale(EndScale * thing.Scale.X, Seconds).After(delay);
        if (Fade > 0)
            thing.Tween().Fade(0, Fade).After(delay + Seconds - Fade);
        if (Prize != null || Counted != null)
            Timer.Delay(delay + Seconds - Fade).Done(() => Arrive(target));
    }

    private void Arrive(SKPoint target)
    {
        if (Prize != null)
            PrizeAmount.Tell(Prize, target);
        Counted?.Invoke();
    }

    private float Far() => (2 * Random.Shared.NextSingle() - 1) * Scatter;
}
