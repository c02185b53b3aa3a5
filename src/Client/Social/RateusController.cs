namespace Kestrune.Client.Social;

/// <summary>Asks players to rate the game. Those who give five stars are led to the shop from which they have the game.</summary>
public class RateusController
{
    public bool IsRateUs => Bg.M.player.rated;

    /// <summary>The coins that the player gets for a rating; five stars have a prize of their own.</summary>
    public static long GetRateUsCoinPrize(int starsAmount) =>
        (starsAmount == 5 ? Bg.M.bonus.rateUsStoreBonusData : Bg.M.bonus.rateUsSupportBonusData)[0];

    public void ShowRateDialog() => Bg.C.popups.DisplayPopup(() => RateUsPopup.CreateAsync(), PopupDisplayMode.AddLast);

    /// <summary>
    /// Opens the page of the shop from which the player has the game. Does nothing if the settings name no such page.
    /// </summary>
    public void OpenInternalPlatformRateUs()
    {
        if (Bg.initParams.social.reviewUrl is { Length: > 0 } page)
            Bg.C.web.OpenUrl(page);
    }
}
