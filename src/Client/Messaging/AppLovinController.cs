using System.Globalization;

namespace Kestrune.Client.Messaging;

/// <summary>Whoever brings adverts that fill the screen.</summary>
public interface IAdverts
{
    /// <summary>Another one is there.</summary>
    Signal<Advert> onLoaded { get; }

    /// <summary>One was seen, and has earned something.</summary>
    Signal<Advert> onPaid { get; }

    /// <param name="isRewarded">One that the player chooses for its reward, not one that comes by itself.</param>
    bool IsReady(bool isRewarded);

    /// <summary>Shows the next one, and gets another ready afterwards.</summary>
    /// <param name="isRewarded">Which kind.</param>
    /// <param name="onEnd">Hears once how it ended.</param>
    void Show(bool isRewarded, Action<AdvertEnd> onEnd);
}

/// <param name="isRewarded">Which kind it is.</param>
/// <param name="network">Who pays for it.</param>
/// <param name="unit">The place that it fills.</param>
/// <param name="revenue">In dollars.</param>
/// <param name="precision">How exactly that is known: "exact", "estimated" and the like.</param>
public sealed record Advert(bool isRewarded, string network, string unit, double revenue, string precision);

public enum AdvertEnd
{
    /// <summary>The player has seen so much of it that he gets what was promised.</summary>
    Watched,
    LeftEarly,
    NotShown,
}

/// <summary>Shows adverts where somebody brings them. Nobody does on a desktop, so there nothing offers any.</summary>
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

    public void Init(IAdverts? adverts = null)
    {
        _adverts = adverts;
        adverts?.onLoaded.Add(OnLoaded);
        adverts?.onPaid.Add(SendVideoAnalyticsData);
        CheckAndRemoveWatchVideoBanners();
    }

    public bool IsInterstitialVideoAvailable() => _adverts?.IsReady(isRewarded: false) == true;

    public bool IsRewardVideoAvailable() => _adverts?.IsReady(isRewarded: true) == true;

    /// <returns>Whether one is shown.</returns>
    public bool ShowInterstitialVideo() => IsInterstitialVideoAvailable() && Show(isRewarded: false, _ => { });

    /// <summary>Who has watched it to its end gets what the message gives.</summary>
    public void ShowRewardedVideo(IMSInteractionZone iZone, string bonusCode)
    {
        if (!IsRewardVideoAvailable())
        {
            Bg.ReportError("AppLovinController --> ShowRewardedVideo error, requested before ready.");
            return;
        }
        Bg.ReportEvent(BgTrackedEvent.Custom, $"ShowRewardedVideo bonusCode: {bonusCode} izone:{iZone}");
        Show(
            isRewarded: true,
            end =>
            {
                if (end == AdvertEnd.Watched)
                    Bg.C.ims.SendClaimBonusData(iZone, 0)
                        .Catch(error => Bg.ReportError($"the reward of a video can't be had: {error.Message}"));
                else if (end == AdvertEnd.NotShown)
                    Bg.C.popups.AddPopUp(UnavailableRewardPopup.Create(), fifo: true);
            }
        );
    }

    /// <summary>What leads to a video is there only while one is ready.</summary>
    public void CheckAndRemoveWatchVideoBanners() => Bg.M.lobby.showVideoButton = IsRewardVideoAvailable();

    /// <summary>The first one of a kind in a run tells the server what that kind is worth now.</summary>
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

    /// <summary>The game is silent meanwhile, however it ends.</summary>
    private bool Show(bool isRewarded, Action<AdvertEnd> onEnd)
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
        return true;
    }
}
