namespace Kestrune.Client.Messaging;

/// <summary>A text in a promotion that tells how long a feature's booster still runs.</summary>
public sealed class PromotionBoosterTimer : BgViewBehaviour
{
    /// <summary>The id of the feature whose booster is shown.</summary>
    public int feature { get; set; }

    protected override void OnAdded()
    {
        base.OnAdded();
        var (text, bridge) = (Node.Get<TextField>()!, Bg.C.promotionBridgeController);
        if (bridge.BoosterTimerUpdate(feature) is not { } update)
        {
            Bg.ReportError($"{nameof(PromotionBoosterTimer)} couldnt find a booster of feature {feature}");
            return;
        }
        listeners.Add(update, seconds => text.text = Dates.Convert(seconds, Dates.TimerTextMode.DDHHMMSS_Short));
        listeners.Add(bridge.BoosterTimerEnd(feature)!, () => text.SetTextMapping("challenge expired txt"));
    }
}
