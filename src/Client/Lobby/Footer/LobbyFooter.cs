namespace Kestrune.Client.Lobby;

/// <summary>The shelf at the foot of the lobby. It shows what the player can open, and the next thing to come.</summary>
public class LobbyFooter : BgViewBehaviour
{
    private const float WidestThing = 150;

    [FromView]
    private readonly Node _things = null!;

    [FromView]
    private readonly FooterButton_Collectibles _btnCollectibles = null!;

    [FromView]
    private readonly FooterButton_Leagues _btnLeagues = null!;

    [FromView]
    private readonly LockedButton _btnSocial = null!;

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
        _btnSocial.Initialize("social button", 0, () => Bg.C.social.ShowInviteFriendsPopup(fifo: true));
        UpdateGiftIndicator();
        listeners.Add(Bg.M.gifts, nameof(GiftsModel.onRequestsChanged), UpdateGiftIndicator);
        // Where there are none any more, achievements have taken their place.
        _challenges.Active = Bg.C.missions.isOffered || !Bg.M.lobby.isAchievementsActive;
        _achievements.Active = Bg.M.lobby.isAchievementsActive;
        foreach (var button in _buttons)
            listeners.Add(button.onOpenChanged, Arrange);
        Arrange();
    }

    private void Arrange()
    {
        var present = _buttons.Where(button => button.Node.Active).ToList();
        var next = present.Where(button => !button.isOpen).MinBy(button => button.minLevel);
        var shown = present.Where(button => button.isOpen || button == next).ToHashSet();
        var width = Math.Min(WidestThing, _things.Width / (shown.Count + 1));
        _btnSocial.Node.GetOrAdd<LayoutItem>().Width = width;
        foreach (var button in present)
        {
            button.SetShown(shown.Contains(button));
            button.Node.GetOrAdd<LayoutItem>().Width = width;
        }
        _things.RequestLayout();
    }

    private void UpdateGiftIndicator() => _giftIndicator.UpdateIndicator(Bg.M.gifts.requests.Count);
}
