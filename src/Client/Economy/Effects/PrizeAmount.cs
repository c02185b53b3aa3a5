using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// An amount such as "+250", which rises beside the place where goods have arrived. While the amount is shown, it grows with
/// each further good of the same kind that arrives there. Strips show such amounts themselves.
/// </summary>
public sealed class PrizeAmount : Component
{
    private const float RiseTime = 1;
    private const float HoldTime = 0.5f;
    private const float FadeTime = 0.35f;
    private const float Rise = 22;

    private const float LineHeight = 34;

    /// <summary>Half the width that the longest amount needs, in units of the scene.</summary>
    private const float Margin = 110;

    // From the place where goods have arrived to the middle of the amount.
    private static readonly SKPoint Above = new(0, -62);
    private static readonly SKPoint Below = new(40, 47);

    private SKPoint _place;
    private string _kind = "";
    private long _sum;
    private Tween? _stay;

    /// <summary>Shows how many goods have arrived at a place, or nothing for goods whose quantity is a time.</summary>
    public static void Show(QuillmarGood prize, SKPoint place, Node? layer = null)
    {
        if (prize is { Quantity: <= 0 } or GoodCollectiblesBooster or GoodInGameBooster or GoodAdsRemoval)
            return;
        // The goods may arrive after the popup from which they came has closed.
        if (layer is { IsDestroyed: true })
            return;
        if (MiniHeaderView.At(place) is { } strip)
        {
            strip.ShowWon(prize.Quantity);
            return;
        }
        // It would lie over the title of a great prize.
        if (GreatMoment.isOnShow)
            return;
        layer ??= Bg.V.effectsLayer;
        var there = layer.FindAll<PrizeAmount>().FindAll(shown => shown._place == place);
        var amount = there.Find(shown => shown._kind == prize.TypeCode);
        if (amount == null)
        {
            amount = Bg.assets.templates.prizeAmount.Instantiate<PrizeAmount>(layer);
            (amount._place, amount._kind) = (place, prize.TypeCode);
            amount.Enter(there.Count);
        }
        amount.Add(prize.Quantity);
    }

    /// <summary>Lets all amounts fade at once, so that none lies over what comes next.</summary>
    public static void MakeRoom() => Bg.V.effectsLayer.FindAll<PrizeAmount>().ForEach(shown => shown.Leave());

    /// <summary>Waits until neither amounts nor strips are shown over the screen, so that nothing opens under them.</summary>
    public static IEnumerator WaitUntilRead()
    {
        while (Bg.V.effectsLayer.Find<PrizeAmount>() != null || MiniHeaderView.IsAnySeen)
            yield return null;
    }

    /// <summary>Lets the amount rise above its goods' target or, near the upper edge of the window, below it.</summary>
    /// <param name="line">The number of other amounts at the same place.</param>
    private void Enter(int line)
    {
        var size = Scene.Size;
        var way =
            _place.Y < size.Height / 4
                ? Below + new SKPoint(0, line * LineHeight)
                : Above - new SKPoint(0, line * LineHeight);
        var end = _place + way;
        end.X = Math.Clamp(end.X, Margin, size.Width - Margin);
        Node.Tween().MoveWorld(end, RiseTime, Ease.OutCubic, from: end + new SKPoint(0, Rise));
        Node.Alpha = 0;
    }

    private void Add(long amount)
    {
        _sum += amount;
        Node.Get<Label>()!.Text = $"+{Currency.Long(_sum)}";
        _stay?.Kill();
        _stay = Node.Tween()
            .Sequence()
            .Append(Node.Tween().Fade(1, FadeTime))
            .Wait(RiseTime + HoldTime - FadeTime)
            .Append(Node.Tween().Fade(0, FadeTime))
            .OnDone(Node.Destroy);
    }

    private void Leave()
    {
        _stay?.Kill();
        Node.Tween().Fade(0, FadeTime).OnDone(Node.Destroy);
    }
}
