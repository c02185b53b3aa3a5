using System.Globalization;

namespace Kestrune.Client.Messaging;

/// <summary>An advertising network, whose adverts fill the screen.</summary>
public interface IAdverts
{
    /// <summary>Raised when another advert is ready to be shown.</summary>
    Signal<Advert> onLoaded { get; }

    /// <summary>Raised when an advert that was shown has earned money.</summary>
    Signal<Advert> onPaid { get; }

    /// <param name="isRewarded">
    /// True for an advert that the player watches for a reward, false for one that comes by itself.
    /// </param>
    bool IsReady(bool isRewarded);

    /// <summary>Shows the next advert, and gets another one ready afterwards.</summary>
    /// <param name="isRewarded">Whether to show an advert that the player watches for a reward.</param>
    /// <param name="onEnd">Called once, when the advert has ended or couldn't be shown.</param>
    void Show(bool isRewarded, Action<AdvertEnd> onEnd);
}

/// <summary>An advert of a network, and what it earns.</summary>
/// <param name="isRewarded">Whether the player gets a reward for the advert.</param>
/// <param name="network">The network that pays for the advert.</param>
/// <param name="unit">The place in the game that the advert fills.</param>
/// <param name="revenue">The revenue in dollars.</param>
/// <param name="precision">How exactly the revenue is known: "exact", "estimated" and the like.</param>
public sealed record Advert(bool isRewarded, string network, string unit, double revenue, string precision);

/// <summary>How an advert has ended, which decides about its reward.</summary>
public enum AdvertEnd
{
    /// <summary>The player has seen enough of the advert to get the reward.</summary>
    Watched,
    LeftEarly,
    NotShown,
}

/// <summary>Shows the adverts of an advertising network. On a desktop there is none, so the game doesn't offer any.</summary>
public class AppLovinController
{
    private static readonly string[] Precisions =
    [
        "",
        "publisher_defined",
        "exact",
        "estimated",
        "undefined",
        "revenue",
    ];

    private readonly HashSet<bool> _valued = [];
    private IAdverts? _adverts;

    public bool isSupportedPlatform => _adverts != null;

    /// <param name="adverts">The network whose adverts are shown from now on; null for none. It can't be replaced.</param>
    public void Init(IAdverts? adverts = null)
    {
        if (_adverts != null)
        {
            Bg.ReportError("AppLovinController init aborted, already initalized!!!");
            return;
        }
        _adverts = adverts;
        adverts?.onLoaded.Add(OnLoaded);
        adverts?.onPaid.Add(SendVideoAnalyticsData);
        CheckAndRemoveWatchVideoBanners();
    }

    public bool IsInterstitialVideoAvailable() => _adverts?.IsReady(isRewarded: false) == true;

    public bool IsRewardVideoAvailable() => _adverts?.IsReady(isRewarded: true) == true;

    /// <returns>Whether an advert is shown.</returns>
    public bool ShowInterstitialVideo()
    {
        if (!IsInterstitialVideoAvailable())
            return false;
        Show(
            isRewarded: false,
            end => Report(end == AdvertEnd.NotShown ? "OnInterstitialDisplayFailedEvent" : "OnInterstitialHiddenEvent")
        );
        Report("OnInterstitialDisplayEvent");
        return true;
    }

    /// <summary>Shows a video. A player who has seen enough of it gets what the message gives.</summary>
    public void ShowRewardedVideo(IMSInteractionZone iZone, string bonusCode)
    {
        if (!IsRewardVideoAvailable())
        {
            Bg.ReportError("AppLovinController --> ShowRewardedVideo error, requested before ready.");
            return;
        }
        Report($"ShowRewardedVideo bonusCode: {bonusCode} izone:{iZone}");
        Show(
            isRewarded: true,
            end =>
            {
                Report(end == AdvertEnd.NotShown ? "OnRewardedVideoAdFailed" : "OnRewardedVideoClosed");
                if (end == AdvertEnd.Watched)
                    Bg.C.ims.SendClaimBonusData(iZone, 0)
                        .Catch(error => Bg.ReportError($"the reward of a video can't be had: {error.Message}"));
                else if (end == AdvertEnd.NotShown)
                    Bg.C.popups.AddPopUp(UnavailableRewardPopup.Create(), fifo: true);
            }
        );
    }

    /// <summary>Shows the button that leads to a video only while one is ready.</summary>
    public void CheckAndRemoveWatchVideoBanners() => Bg.M.lobby.showVideoButton = IsRewardVideoAvailable();

    private static void Report(string text) => Bg.ReportEvent(BgTrackedEvent.Custom, text);

    /// <summary>
    /// Called when an advert is ready. Tells the server the revenue of the first advert with a reward, and of the first one
    /// without.
    /// </summary>
    private void OnLoaded(Advert advert)
    {
        CheckAndRemoveWatchVideoBanners();
        if (_valued.Add(advert.isRewarded))
            Bg.C.ims.SendAdsData(
                advert.isRewarded ? "RV" : "I",
                advert.revenue,
                Math.Max(0, Array.IndexOf(Precisions, advert.precision))
            );
    }

    private static void SendVideoAnalyticsData(Advert advert) =>
        Bg.C.tracker.TrackFirebaseAnalyticsEvent(
            "ad_impression",
            new Dictionary<string, string>
            {
                ["ad_source"] = advert.network,
                ["ad_unit_name"] = advert.unit,
                ["ad_format"] = advert.isRewarded ? "REWARDED" : "INTER",
                ["value"] = advert.revenue.ToString(CultureInfo.InvariantCulture),
                ["currency"] = "USD",
            }
        );

    /// <summary>Stops the game's music and sounds, and shows an advert.</summary>
    private void Show(bool isRewarded, Action<AdvertEnd> onEnd)
    {
        Bg.C.sound.StopBackgroundSound();
        Bg.C.sound.StopFXSound();
        _adverts!.Show(
            isRewarded,
            end =>
            {
                if (Bg.C.sound.bgMusicOn)
                    Bg.C.sound.PlayBackgroundSound();
                CheckAndRemoveWatchVideoBanners();
                onEnd(end);
            }
        );
    }
}
