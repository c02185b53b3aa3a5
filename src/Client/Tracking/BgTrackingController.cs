using System.Globalization;
using Kestrune.Client.Common.Models;

namespace Kestrune.Client.Tracking;

/// <summary>Reports how far players come, and who they are, to the analytics service, and asks for their permission.</summary>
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
        Bg.M.player.onUserIdChange += OnUserChange;
        Identify();
    }

    /// <summary>Whether reports about the player may be sent. Where no consent is needed, they always may.</summary>
    public TrackingPermissionStatus GetIDFAStatus() =>
        Bg.C.sourcePoint.mayReport ? TrackingPermissionStatus.AUTHORISED
        : Bg.C.sourcePoint.isAnswered ? TrackingPermissionStatus.DENIED
        : TrackingPermissionStatus.NOT_DETERMINED;

    /// <summary>Asks the player for the permission to report, if it is needed and they haven't answered yet.</summary>
    /// <param name="forceRequest">Whether to ask again a player who has answered.</param>
    public void RequestIDFA(bool forceRequest)
    {
        var status = GetIDFAStatus();
        if (status == TrackingPermissionStatus.NOT_DETERMINED || (forceRequest && Bg.C.sourcePoint.isNeeded))
            Bg.C.sourcePoint.RequestConsent().Done(answer => Report(answer.privacyConsent?.analyticsConsent == true));
        else
            Report(false);

        void Report(bool isGranted) =>
            Bg.ReportEvent(
                BgTrackedEvent.ShowIdfaPopup,
                "",
                new Dictionary<string, object?> { ["auth status"] = status, ["IDFA popup appear"] = isGranted }
            );
    }

    /// <summary>Collects the player's data for the analytics service.</summary>
    public static CommonUser GetCommonUser()
    {
        var player = Bg.M.player;
        var user = new CommonUser
        {
            m_user_id = player.user_id,
            m_country = player.country ?? "",
            m_uvs_level = player.uvsLevel,
            m_activity_level = player.activityLevel,
            m_days_from_reg = (int)player.daysFromRegistration,
        };
        user.SetCoins(player.balance);
        user.SetLevel(
            player.level,
            (long)(player.maxlevelXp - player.minlevelXp),
            (long)Math.Max(0, player.xp - player.minlevelXp)
        );
        return user;
    }

    public void TrackAppsFlyerEvent(string eventName) => AppsFlyerTrackEvent(eventName);

    public void TrackFirebaseAnalyticsEvent(string name, IReadOnlyDictionary<string, string> eventParams) =>
        Analytics.LogEvent(name, eventParams);

    /// <summary>Reports an event to the advertising network and, every time, to the statistics.</summary>
    public void TrackFbEvent(string eventName, string paramValue)
    {
        TrackFbEvent(eventName, "name", paramValue);
        Analytics.LogEvent(eventName, "name", paramValue);
    }

    /// <summary>
    /// Reports an event to the advertising network that has brought the player. Of NEW_USER_EVENTS, it hears for new players only,
    /// and of each step once.
    /// </summary>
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
        Analytics.LogEvent($"FB_{eventName}", paramKey, paramValue);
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

    private static void OnUserChange((long newId, long previousId) change)
    {
        if (change.previousId != 0)
            Analytics.Reset();
        // The rest of the login is in the model one frame later.
        FrameHooks.OnEnterFrame(Identify);
    }

    private static void Identify() => SetFirebaseUserProperties(GetCommonUser());

    private static void SetFirebaseUserProperties(CommonUser user) =>
        Analytics.Identify(
            $"{user.m_user_id}",
            new Dictionary<string, string>
            {
                ["Env"] = BgConsts.IsProdcution ? "PROD" : "QA",
                ["name"] = Bg.M.player.nickname ?? "",
                ["country"] = user.m_country,
                ["level"] = Text(user.m_level),
                ["UVS"] = Text(user.m_uvs_level),
                ["ActivityLevel"] = Text(user.m_activity_level),
                ["lastDigit"] = Text(user.m_user_id % 10),
                ["balance"] = Text(user.m_coins_balance),
                ["xp"] = Text(Bg.M.player.xp),
                ["rated"] = Text(Bg.C.rateus.IsRateUs),
                ["gamesPlayed"] = Text(Bg.M.player.numGames),
                ["daysFromRegistration"] = Text(user.m_days_from_reg),
                // By this id, the service for notices knows the player, too.
                ["$onesignal_user_id"] = Text(user.m_user_id),
            }
        );

    private static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}

/// <summary>Whether the game may report about the player.</summary>
public enum TrackingPermissionStatus
{
    NOT_DETERMINED = 0,
    RESTRICTED = 1,
    DENIED = 2,
    AUTHORISED = 3,
}
