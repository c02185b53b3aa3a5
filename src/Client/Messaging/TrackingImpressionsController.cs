using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Reports that messages and the store were seen or clicked, if the configuration has addresses for such reports.
/// </summary>
public sealed class TrackingImpressionsController
{
    public static TrackingImpressionsController instance =>
        Scene.Current.Single(() => new TrackingImpressionsController());

    public string? impressionUrl { get; private set; }

    public string? clickUrl { get; private set; }

    public void Init(string? impressionAddress, string? clickAddress)
    {
        impressionUrl = impressionAddress;
        clickUrl = clickAddress;
    }

    /// <summary>Reports that a message was seen, if it is marked for such reports.</summary>
    public void FireImpressionTracking(IMSInteractionZone iZone)
    {
        if (!iZone.TrackImpressions)
            return;
        var data = iZone.TrackingData;
        data["mDa"] = iZone.Metadata;
        data["eId"] = iZone.OpeningEvent?.Id ?? "0";
        data["ts"] = Now.Seconds;
        if (iZone.LoadingStartTime is { } start)
            data["lt"] = (Now.Local - start).TotalSeconds;
        Send(impressionUrl, data);
    }

    public void FireImpressionTracking(Cashier cashier)
    {
        if (!cashier.TrackImpressions)
            return;
        if (cashier.TrackingData?.ContainsKey("mDa") is false)
            cashier.TrackingData["mDa"] = cashier.ImsMetadata;
        Send(impressionUrl, cashier.TrackingData);
    }

    public void FireClickTracking(IMSInteractionZone iZone, int actionId)
    {
        if (!iZone.TrackClicks)
            return;
        iZone.TrackingData["aId"] = actionId;
        Send(clickUrl, iZone.TrackingData);
    }

    public void FireClickTracking(Cashier cashier, CashierItem cashierItem)
    {
        if (!cashier.TrackClicks)
            return;
        cashier.TrackingData?["pId"] = cashierItem.Id;
        Send(clickUrl, cashier.TrackingData);
    }

    /// <summary>Sends a report, if there is an address for it. A report that gets lost isn't repeated.</summary>
    private static void Send(string? url, JsonObject? trackingData)
    {
        if (string.IsNullOrEmpty(url))
            return;
        var body = new JsonObject { ["d"] = GZipCompressor.CompressString($"{trackingData}") };
        PostTools
            .PostJson(url, body.ToString(), new Dictionary<string, string> { ["Cache-Control"] = "no-cache" })
            .Done(
                _ => Bg.Report($"Tracking data sent, Data: {trackingData}"),
                error => Bg.Report($"Tracking data not sent, Data: {trackingData}, error: {error.Message}")
            );
    }
}
