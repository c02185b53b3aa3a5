using System.Globalization;

namespace Kestrune.Client.Tracking;

/// <summary>Reports purchases, and how often players do certain things, to the analytics service.</summary>
public partial class BgTrackingController
{
    private static readonly int[] Purchases = [3, 5, 10];
    private static readonly int[] Dollars = [20, 50, 100];

    /// <summary>Reports a purchase, unless a tester has made it and the server wants no reports of those.</summary>
    public void AppsFlyerTrackPurchase(string packageId, string priceUsd, bool isTestUser, long invoiceId)
    {
        if (isTestUser && Bg.M.lobby.blockTestersAppsFlyerEvent)
            return;
        Bg.Report(
            $"AppsFlyer AppsFlyerTrackPurchaseByPackage for packageId:{packageId} priceUsd:{priceUsd} isTestUser:{isTestUser} invoiceId:{invoiceId}"
        );
        Report(BgTrackedEvent.AppsFlyerPurchaseEventAboutToSend);
        AppsFlyerTrackEvent(
            "af_purchase",
            new()
            {
                ["af_currency"] = "USD",
                ["af_revenue"] = priceUsd,
                ["af_quantity"] = "1",
            }
        );
        Report(BgTrackedEvent.AppsFlyerPurchaseEventSent);
        AppsFlyerTrackIncrementalEvent("DepositTimes", 1, Purchases);
        Report(BgTrackedEvent.AppsFlyerDepositTimesEventTryToSend);
        if (decimal.TryParse(priceUsd, CultureInfo.InvariantCulture, out var price))
            AppsFlyerTrackIncrementalEvent("TotalDeposit", (int)Math.Round(price), Dollars);
        Report(BgTrackedEvent.AppsFlyerTotalDepositEventTryToSend);

        void Report(BgTrackedEvent step) => Bg.ReportEvent(step, $"invoiceId:{invoiceId}");
    }

    /// <summary>
    /// Changes a count that is kept for the player on this device, and reports it when it is exactly one of the milestones.
    /// </summary>
    /// <param name="eventName">The name of the count, and the beginning of the event's name.</param>
    /// <param name="eventValue">What is added to the count, or takes its place.</param>
    /// <param name="eventMilestones">The counts that are reported.</param>
    /// <param name="incremental">Whether the value is added to the count; otherwise it replaces it.</param>
    public void AppsFlyerTrackIncrementalEvent(
        string eventName,
        int eventValue,
        IReadOnlyCollection<int> eventMilestones,
        bool incremental = true
    )
    {
        Bg.Report(
            $"AppsFlyerTrackIncrementalEvent, eventName = : {eventName}, value = {eventValue}, milestones = {string.Join(',', eventMilestones)}"
        );
        var total = eventValue + (incremental ? Bg.M.localData.LoadInt(OwnKey(eventName)) : 0);
        Bg.M.localData.SaveInt(OwnKey(eventName), total);
        if (eventMilestones.Contains(total))
            AppsFlyerTrackMilestone($"{eventName}{total}");
    }

    /// <summary>Reports an event only the first time that the player causes it on this device.</summary>
    public void AppsFlyerTrackOneTimeEvent(string eventName)
    {
        Bg.Report($"AppsFlyerTrackOneTimeEvent, eventName = : {eventName}");
        if (Bg.M.localData.LoadInt(OwnKey(eventName)) != 0)
            return;
        Bg.M.localData.SaveInt(OwnKey(eventName), 1);
        AppsFlyerTrackMilestone(eventName);
    }

    /// <summary>The stored key of an event. It has the player's id, as several players may share a device.</summary>
    private static string OwnKey(string eventName) => $"{Bg.M.player.user_id}{eventName}";

    private static void AppsFlyerTrackMilestone(string name)
    {
        Bg.Report($"AppsFlyerTrackEvents, eventName = : {name}");
        AppsFlyerTrackEvent(name);
    }

    private static void AppsFlyerTrackEvent(string name, Dictionary<string, string>? eventParams = null) =>
        Analytics.LogEvent(name, eventParams ?? []);
}
