namespace Kestrune.Client.Social;

/// <summary>Adverts for a reward. A desktop has none, so none is ever ready.</summary>
public class AppLovinController
{
    public bool isSupportedPlatform => false;

    public void Init() { }

    public bool IsInterstitialVideoAvailable() => false;

    public bool IsRewardVideoAvailable() => false;

    /// <returns>Whether one is shown.</returns>
    public bool ShowInterstitialVideo() => false;

    /// <summary>Who has watched it to its end gets what the message gives.</summary>
    public void ShowRewardedVideo(IMSInteractionZone iZone, string bonusCode) { }
}
