/*
 * Builds outgoing messages from a code and ordered parameters, and turns text back into messages.
 * The generic overloads ask the commander which code belongs to a command type, then go through
 * the same creation path as the rest. Log lines are first rewritten as message text, so both
 * readers share one decoder and one way to fail.
 */
using System.Text.RegularExpressions;

namespace Kestrune.Client.Comms;

/// <summary>Creates messages to the game server, and reads messages from texts.</summary>
public static class BgMessages
{
    public static MMessage Create(string code) => QuillmarMessages.Create(code);

    /// <summary>Creates a message with the code that a command handles.</summary>
    public static MMessage Create<T>()
        where T : Command => Create(Bg.C.comms.commander.GetCode<T>());

    public static MMessage Create<T>(params object?[] parameters)
        where T : Command => QuillmarMessages.AddParamsToMessage(Create<T>(), parameters);

    /// <summary>
    /// Without data the echo has no parameter at all, not an empty one. ClientSocketMonitor looks
    /// for the server's time at the index equal to the echo's parameter count, so this count
    /// matters.
    /// </summary>
    public static MMessage CreateEcho(string data) =>
        data == "" ? Create("XX") : QuillmarMessages.Create("XX", SafeText.Clean(data));

    public static MMessage CreateSendEvent(int eventId, string eventData) =>
        QuillmarMessages.Create("LX", eventId, SafeText.Clean(eventData));

    /// <summary>
    /// Creates the login message. Values from links and profiles are cleaned, so that none is read as several values.
    /// </summary>
    public static MMessage CreateLogin(bool isConnectedToFacebook, string bonusCode, bool fullLogin)
    {
        // Reports only whether there is a bonus code, not the code itself.
        Bg.Report(
            $"createLoginRequest isConnectedToFacebook:{isConnectedToFacebook} bonusCode:{bonusCode != ""} fullLogin:{fullLogin}"
        );
        var (player, device) = (Bg.M.player, Bg.M.device);
        // Parameters are told apart by position alone. The empty composites, the 0 and the empty
        // texts hold their places, so removing one would shift all that follow.
        return QuillmarMessages.Create(
            "L1",
            device.deviceId,
            (int)device.platformId,
            Bg.consts.version.code,
            FacebookUser(player, isConnectedToFacebook),
            isConnectedToFacebook ? Texts([.. Bg.M.gifts.friendsList.Select(f => f.fbId)]) : new CompositeParam(),
            player.token,
            SafeText.Clean(player.ip),
            Texts(player.sid, player.cid, player.agid, player.adid, player.extData),
            SafeText.Clean(bonusCode),
            Bg.M.lobby.logInToFacebook,
            (int)device.userAgent,
            (int)player.disconnectType,
            SafeText.Clean(player.appsFlayerId),
            SafeText.Clean(device.advertiserId),
            Bg.M.text.lang?.iso ?? "",
            new CompositeParam(),
            SafeText.Clean(player.appleConnectUserId),
            0,
            "",
            "",
            device.deviceId_v2,
            Bg.C.device.GetAndroidDeviceId(),
            SafeText.Clean(player.country),
            fullLogin
        );
    }

    /// <summary>Reads a message from its text; null when the text isn't one.</summary>
    public static MMessage? FromString(string text)
    {
        try
        {
            // Only a FormatException becomes null; any other exception reaches the caller.
            return new StringDecoder().Decode(text);
        }
        catch (FormatException error)
        {
            Bg.Report($"DecodeError:{error.Message}");
            return null;
        }
    }

    /// <summary>Reads a message from the line in which a log shows it, for developers.</summary>
    public static MMessage? FromDisplayString(string logText)
    {
        // The last group is greedy and runs to the final bracket, so parameters may contain
        // brackets, and Singleline lets them contain line breaks. For example, "code=LX
        // params=5,hi]" becomes "LX{5,hi}".
        var match = Regex.Match(logText, @"code=(..).*?params=(.*)\]", RegexOptions.Singleline);
        return FromString(match.Success ? $"{match.Groups[1]}{{{match.Groups[2]}}}" : "");
    }

    /// <summary>
    /// Without a connection, the cached user is sent only if the player model asks for it; with no
    /// user, an empty composite keeps the place in the login.
    /// </summary>
    private static CompositeParam FacebookUser(PlayerModel player, bool isConnected)
    {
        var user = player.fbUserData;
        if (!isConnected)
        {
            user = player.sendCachedFbUserToServer ? player.cachedFbUserData : null;
            if (user != null)
                Bg.Report($"CachedFbId BgMessages CreateLogin sending cachedFbUserData:{user}");
        }
        return user == null
            ? new CompositeParam()
            : Texts(user.user_id, user.first_name, user.last_name, user.middle_name, user.gender, "", user.email);
    }

    /// <summary>
    /// Cleans each text before conversion and keeps the order, packing them all into one parameter
    /// of the outer message.
    /// </summary>
    private static CompositeParam Texts(params string?[] texts) =>
        new() { Params = MessageWriteExtension.Convert(texts.Select(SafeText.Clean)) };
}
