namespace Kestrune.Client.Lobby;

/// <summary>
/// The shelf at the lower edge of the lobby, with the buttons of features. Those that the player can't open yet are
/// shown in less light.
/// </summary>
public class LobbyFooter : BgViewBehaviour
{
    [FromView]
    private readonly Node _things = null!;

    [FromView]
    private readonly FooterButton_Collectibles _btnCollectibles = null!;

    [FromView]
    private readonly FooterButton_Leagues _btnLeagues = null!;

    [FromView]
    private readonly LockedButton _btnSocial = null!,
        _btnTournaments = null!,
        _btnTrophies = null!;

    [FromView]
    private readonly ButtonIndicator _giftIndicator = null!;

    [FromView]
    private readonly Node _challenges = null!;

    [FromView]
    private readonly Node _achievements = null!;

    private FooterButton[] _buttons = [];

    public FooterButton_Collectibles collectiblesButton => _btnCollectibles;

    public FooterButton_Leagues leaguesButton => _btnLeagues;

    protected override void Init()
    {
        base.Init();
        _buttons = [.. _things.FindAll<FooterButton>(includeInactive: true)];
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _btnSocial.Initialize(
            "social button",
            0,
            () => Bg.C.popups.AddPopUp(SocialPopup.Create(SocialPopup.Tab.PlayWithFriends), fifo: true)
        );
        _btnTournaments.Initialize(
            "hamburger menu tournaments button",
            0,
            () => Bg.C.popups.DisplayPopup(TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove)
        );
        _btnTrophies.Initialize("shelf trophies", 0, OpenTrophies);
        UpdateGiftIndicator();
        listeners.Add(Bg.M.gifts, nameof(GiftsModel.onRequestsChanged), UpdateGiftIndicator);
        // Where there are no challenges any more, achievements have taken their place.
        _challenges.Active = Bg.C.missions.isOffered || !Bg.M.lobby.isAchievementsActive;
        _achievements.Active = Bg.M.lobby.isAchievementsActive;
        foreach (var button in _buttons)
            listeners.Add(button.onOpenChanged, Arrange);
        Arrange();
    }

    /// <summary>Shows the closed feature that opens next in more light than those that open later.</summary>
    private void Arrange()
    {
        var next = _buttons.Where(button => button.Node.Active && !button.isOpen).MinBy(button => button.minLevel);
        foreach (var button in _buttons)
            button.isLater = button != next && Bg.M.player.level < button.minLevel;
    }

    private static void OpenTrophies() =>
        Bg
            .C.trophies.OpenTrophiesPopup(null, PopupDisplayMode.ShowAndRemove)
            .Catch(error => Bg.ReportError($"The trophies can't be shown: {error.Message}"))
            .Done();

    private void UpdateGiftIndicator() => _giftIndicator.UpdateIndicator(Bg.M.gifts.requests.Count);
}
