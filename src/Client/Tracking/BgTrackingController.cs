using System.Globalization;

namespace Kestrune.Client.Tracking;

/// <summary>How far players come, and who they are, for those who count it.</summary>
public partial class BgTrackingController
{
    private const string NewUserEvents = "NEW_USER_EVENTS";

    private static FirebaseManager Analytics => Bg.C.firebase;

    public void Init()
    {
        Bg.C.facebook.onLoginStart.Add(() => TrackAppsFlyerEvent("CL_THIRD_PARTY_LOGIN_PRE"));
        Bg.C.facebook.onLoginComplete.Add(isSignedIn =>
        {
            if (isSignedIn)
                TrackAppsFlyerEvent("CL_THIRD_PARTY_LOGIN_POST");
        });
        // The rest of the login is in the model a moment later.
        Bg.M.player.onUserIdChange += _ => FrameHooks.OnEnterFrame(Identify);
        Identify();
    }

    /// <summary>Whether others may learn what the player does; until he is asked, nobody knows.</summary>
    public TrackingPermissionStatus GetIDFAStatus() =>
        Bg.C.sourcePoint.mayReport ? TrackingPermissionStatus.AUTHORISED
        : Bg.C.sourcePoint.isAnswered ? TrackingPermissionStatus.DENIED
        : TrackingPermissionStatus.NOT_DETERMINED;

    /// <summary>Asks him, if that is still open.</summary>
    /// <param name="forceRequest">Asks again whoever has answered.</param>
    public void RequestIDFA(bool forceRequest)
    {
        var status = GetIDFAStatus();
        if (status == TrackingPermissionStatus.NOT_DETERMINED || (forceRequest && Bg.C.sourcePoint.isNeeded))
            Bg.C.sourcePoint.RequestConsent().Done(Tell);
        else
            Tell(false);

        void Tell(bool isGranted) =>
            Bg.ReportEvent(
                BgTrackedEvent.ShowIdfaPopup,
                "",
                new Dictionary<string, object?> { ["auth status"] = status, ["IDFA popup appear"] = isGranted }
            );
    }

    public void TrackAppsFlyerEvent(string eventName) => AppsFlyerTrackEvent(eventName);

    public void TrackFirebaseAnalyticsEvent(string name, IReadOnlyDictionary<string, string> eventParams) =>
        Analytics.LogEvent(name, eventParams);

    public void TrackFbEvent(string eventName, string paramValue) => TrackFbEvent(eventName, "name", paramValue);

    /// <summary>A step of newcomers counts once for each of them, and for nobody else.</summary>
    public void TrackFbEvent(string eventName, string paramKey, string paramValue)
    {
        if (!Analytics.isAvailable)
            return;
        if (eventName == NewUserEvents)
        {
            var step = $"{eventName}_{paramValue}_{Bg.M.player.user_id}";
            if (!Bg.M.player.isNewUser || Bg.M.localData.HasProperty(step))
                return;
            Bg.M.localData.SaveBool(step, true);
        }
        Analytics.LogEvent(eventName, paramKey, paramValue);
    }

    public void TrackMixPanel(BgTrackedEvent eventId, string msg, IReadOnlyDictionary<string, object?>? properties)
    {
        var values = new Dictionary<string, string> { ["id"] = Text((int)eventId) };
        if (msg != "")
            values["_msg"] = msg;
        foreach (var (name, value) in properties ?? new Dictionary<string, object?>())
            values[name] = Text(value);
        Analytics.LogEvent($"{eventId}", values);
    }

    private static void Identify()
    {
        var player = Bg.M.player;
        Analytics.Identify(
            $"{player.user_id}",
            new Dictionary<string, string>
            {
                ["name"] = player.nickname ?? "",
                ["country"] = player.country ?? "",
                ["level"] = Text(player.level),
                ["UVS"] = Text(player.uvsLevel),
                ["lastDigit"] = Text(player.user_id % 10),
                ["balance"] = Text(player.balance),
                ["gamesPlayed"] = Text(player.numGames),
                ["daysFromRegistration"] = Text(player.daysFromRegistration),
            }
        );
    }

    private static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}

/// <summary>What the player has said to being counted.</summary>
public enum TrackingPermissionStatus
{
    NOT_DETERMINED = 0,
    RESTRICTED = 1,
    DENIED = 2,
    AUTHORISED = 3,
}
