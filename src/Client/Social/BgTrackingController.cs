namespace Kestrune.Client.Social;

/// <summary>Analytics and attribution of phones. A desktop has no such services, so nothing is sent.</summary>
public class BgTrackingController
{
    public void Init(long userId) { }

    public void TrackAppsFlyerEvent(string eventName) { }

    public void TrackFbEvent(string eventName, string paramValue) { }

    public void TrackFbEvent(string eventName, string paramKey, string paramValue) { }

    public void TrackFirebaseAnalyticsEvent(string name, IReadOnlyDictionary<string, string> eventParams) { }

    public void TrackMixPanel(BgTrackedEvent eventId, string msg, IReadOnlyDictionary<string, object?>? properties) { }
}
