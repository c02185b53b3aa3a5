using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Client.Core;

/// <summary>
/// How the servers know this device. Its ids give access to the player's account, so the client's log hides them.
/// </summary>
public class DeviceModel
{
    /// <summary>The platforms, as the server numbers them.</summary>
    public enum PlatformId
    {
        IOS = 1,
        ANDROID = 2,
        FACEBOOK = 3,
        WEB_STAND_ALONE = 4,
    }

    /// <summary>The kinds of devices, as the server numbers them.</summary>
    public enum UserAgent
    {
        IPHONE_USER_AGENT = 1,
        IPAD_USER_AGENT = 2,
        ANDROID_USER_AGENT = 3,
        WEB_USER_AGENT = 4,
    }

    public string deviceId { get; private set; } = "";

    public string deviceId_v2 { get; private set; } = "";

    /// <summary>Identifies this device for the support team. It gives no access to the account.</summary>
    public string fingerprint => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(deviceId)))[..20];

    public string advertiserId { get; set; } = "";

    public string? pushToken { get; set; }

    public int webPlatfrom { get; set; } = 3;

    public PlatformId platformId => PlatformId.ANDROID;

    public UserAgent userAgent => UserAgent.ANDROID_USER_AGENT;

    public void SetDeviceId(string id) => deviceId = id;

    public void SetDeviceId_v2(string id) => deviceId_v2 = id;
}
