namespace Kestrune.Client.Lobby;

/// <summary>The shelf at the foot of the lobby, with all there is to discover.</summary>
public class LobbyFooter : BgViewBehaviour
{
    [FromView]
    private readonly FooterButton_Collectibles _btnCollectibles = null!;

    [FromView]
    private readonly FooterButton_Leagues _btnLeagues = null!;

    [FromView]
    private readonly LockedButton _btnSocial = null!;

    [FromView]
    private readonly TextField _giftIndicatorText = null!;

    [FromView]
    private readonly Node _giftIndicator = null!;

    [FromView]
    private readonly Node _challenges = null!;

    [FromView]
    private readonly Node _achievements = null!;

    public FooterButton_Collectibles collectiblesButton => _btnCollectibles;

    public FooterButton_Leagues leaguesButton => _btnLeagues;

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowSocial();
        UpdateGiftIndicator();
        listeners.Add(Bg.M.gifts, nameof(GiftsModel.onRequestsChanged), UpdateGiftIndicator);
        _challenges.Active = !Bg.M.lobby.isAchievementsActive;
        _achievements.Active = Bg.M.lobby.isAchievementsActive;
    }

    /// <summary>Gifts come from friends, and there is no place yet to find any.</summary>
    private void ShowSocial()
    {
        _btnSocial.Initialize("lobby footer gifts button", 0, null);
        _btnSocial.Close("COMING SOON");
    }

    private void UpdateGiftIndicator()
    {
        var waiting = Bg.M.gifts.requests.Count;
        _giftIndicator.Active = waiting >= 1;
        _giftIndicatorText.text = $"{waiting}";
    }
}
