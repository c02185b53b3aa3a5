namespace Kestrune.Client.Social;

/// <summary>Whoever brings adverts that fill the screen.</summary>
public interface IAdverts
{
    /// <param name="isRewarded">One that the player chooses for its reward, not one that comes by itself.</param>
    bool IsReady(bool isRewarded);

    /// <summary>Shows the next one, and gets another ready afterwards.</summary>
    /// <param name="isRewarded">Which kind.</param>
    /// <param name="onEnd">Hears once how it ended.</param>
    void Show(bool isRewarded, Action<AdvertEnd> onEnd);
}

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
    private IAdverts? _adverts;

    public bool isSupportedPlatform => _adverts != null;

    public void Init(IAdverts? adverts = null)
    {
        _adverts = adverts;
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

    /// <summary>The game is silent meanwhile, however it ends.</summary>
    private bool Show(bool isRewarded, Action<AdvertEnd> onEnd)
    {
        Bg.C.sound.StopBackgroundSound();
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
