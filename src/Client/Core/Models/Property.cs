/*
 * Gives stored values typed names that turn into strings by themselves, so that they can be passed
 * straight to the load and save methods of LocalDataModel, which put its prefix and the user id in
 * front.
 */
namespace Kestrune.Client.Core;

/// <summary>The names of values that the core of the client keeps between two runs.</summary>
public sealed class Property : Enumeration
{
    /// <summary>
    /// The text, not the field's name, ends up in the stored key; changing it would leave values
    /// saved under the old key unread.
    /// </summary>
    public static readonly Property DeviceID = new("DeviceId");
    public static readonly Property DeviceID_v2 = new("DeviceId_v2");
    public static readonly Property AdvertiserID = new("AdId");
    public static readonly Property PushToken = new("PushToken");
    public static readonly Property LeaderboardData = new("LeaderboardData");
    public static readonly Property ContestNotificationData = new("contestNotificationObject");
    public static readonly Property ClientLang = new("clientLanguage");
    public static readonly Property ShareAvailable = new("shareAvailable");
    public static readonly Property Music = new("bgSound");
    public static readonly Property Sfx = new("fxSound");
    public static readonly Property MutedSounds = new("mutedSounds");
    public static readonly Property LastSocialTab = new("lastSocialTabIndex");
    public static readonly Property CollectGifts = new("collectGiftObj");
    public static readonly Property LaunchParams = new("launchParams");
    public static readonly Property FacebookData = new("FacebookData");
    public static readonly Property QaURLConfigIndexPref = new("QaURLConfigIndex");
    public static readonly Property PushRequestCount = new("PushRequestCount");
    public static readonly Property InstallID = new("InstallID");
    public static readonly Property Notifications = new("notifications");
    public static readonly Property AnalyticsConsent = new("analyticsConsent");

    /// <summary>
    /// Private, so a new name can only be added inside this class.
    /// </summary>
    private Property(string name)
        : base(name) { }

    /// <summary>
    /// Lets LoadBool(Property.ShareAvailable) compile and read the key made of "kestrunebg_",
    /// userId and "shareAvailable".
    /// </summary>
    public static implicit operator string(Property property) => property.name;
}
