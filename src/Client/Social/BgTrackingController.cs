/*
 * Passes events and the player's details on to the analytics service. Init hooks the login signals
 * and the change of user id, and identifies the player at once; the Track methods can then be
 * called from anywhere. Values are turned into text by Text, and steps of newcomers are remembered
 * in the local data so that they aren't counted twice.
 */
using System.Globalization;

namespace Kestrune.Client.Social;

/// <summary>How far players come, and who they are, for those who count it.</summary>
public class BgTrackingController
{
    private const string NewUserEvents = "NEW_USER_EVENTS";

    private static FirebaseManager Analytics => Bg.C.firebase;

    /// <summary>
    /// Meant for a single call: each one adds its handlers again, and nothing here removes them.
    /// </summary>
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

    public void TrackAppsFlyerEvent(string eventName) =>
        Analytics.LogEvent(eventName, new Dictionary<string, string>());

    public void TrackFbEvent(string eventName, string paramValue) => TrackFbEvent(eventName, "name", paramValue);

    /// <summary>A step of newcomers counts once for each of them, and for nobody else.</summary>
    public void TrackFbEvent(string eventName, string paramKey, string paramValue)
    {
        if (!Analytics.isAvailable)
            return;
        if (eventName == NewUserEvents)
        {
            // The key holds the step and the user: step "A" of user 7 is kept as
            // NEW_USER_EVENTS_A_7, so another user on the same device still counts.
            var step = $"{eventName}_{paramValue}_{Bg.M.player.user_id}";
            if (!Bg.M.player.isNewUser || Bg.M.localData.HasProperty(step))
                return;
            Bg.M.localData.SaveBool(step, true);
        }
        Analytics.LogEvent(eventName, paramKey, paramValue);
    }

    /// <summary>
    /// The message joins the properties under "msg", so they must not have that key themselves:
    /// ToDictionary throws on a duplicate. Null properties send the message alone.
    /// </summary>
    public void TrackMixPanel(BgTrackedEvent eventId, string msg, IReadOnlyDictionary<string, object?>? properties) =>
        Analytics.LogEvent(
            $"{eventId}",
            (properties ?? new Dictionary<string, object?>())
                .Append(new("msg", msg.Trim()))
                .ToDictionary(entry => entry.Key, entry => Text(entry.Value))
        );

    /// <summary>
    /// Reads the player at the moment of the call, so it must run after the model is filled; a
    /// missing name or country is sent as empty text.
    /// </summary>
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
                ["balance"] = Text(player.balance),
                ["numGames"] = Text(player.numGames),
            }
        );
    }

    /// <summary>
    /// The invariant culture keeps 1.5 as "1.5" in every system language; null becomes empty text.
    /// </summary>
    private static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
