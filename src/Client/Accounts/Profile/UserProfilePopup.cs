namespace Kestrune.Client.Accounts;

/// <summary>The player's own card: who he is, what he has, and how he has played so far.</summary>
public sealed class UserProfilePopup : BgPopupBase
{
    private const int MostCharacters = 20;
    private const int HighestCube = 64;

    /// <summary>So many quick taps on the flag let the player send his log.</summary>
    private const int TapsForLog = 5;

    [FromView]
    private readonly AvatarView _userProfileImage = null!;

    [FromView]
    private readonly MultiImage _flag = null!;

    [FromView]
    private readonly TextField _nameTxt = null!,
        _levelTxt = null!,
        _balanceTxt = null!;

    [FromView]
    private readonly TextField _gamesPlayed = null!,
        _tournamentsWon = null!,
        _highestDouble = null!,
        _winRatio = null!,
        _highestBet = null!,
        _currentStreak = null!,
        _biggestWin = null!,
        _doublesOffered = null!;

    [FromView]
    private readonly Button _editBtn = null!,
        _trophiesBtn = null!;

    public UserProfilePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
        // Its picture reaches over the upper rail.
        scaleFromCenterOffset = new(0, 24);
    }

    private static PlayerModel player => Bg.M.player;

    /// <summary>A new player has other things to see first.</summary>
    private static bool CanEdit => !BgConsts.IsWeb && !player.isNewUser;

    public static UserProfilePopup Create(Node? parent = null) =>
        Bg.assets.templates.userProfile.Instantiate<UserProfilePopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        _userProfileImage.SetModel(player);
        _flag.SetFlagSprite(player.country);
        _nameTxt.SetName((player.nickname ?? "").Max(MostCharacters));
        _levelTxt.text = $"{player.level}";
        _balanceTxt.text = Currency.Short(player.balance);
        ShowRecord();

        _editBtn.Node.Active = CanEdit;
        _userProfileImage.SetInteractable(CanEdit);
        listeners.Add(_editBtn.OnClick, OnEditClick);
        listeners.Add(_trophiesBtn.OnClick, OpenTrophiesPopup);
        listeners.Add(_userProfileImage.onProfileClick, OnEditClick);
        listeners.Add(
            _flag.Node.GetOrAdd<ButtonBehaviour>().onClick,
            new SecretTaps(TapsForLog, () => BgErrorController.ShowSendLogView(Node)).Tap
        );
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
    }

    private static void OpenTrophiesPopup() =>
        Bg
            .C.trophies.OpenTrophiesPopup(null, PopupDisplayMode.ShowAndRemove)
            .Catch(error => Bg.ReportError($"UserProfilePopup OpenTrophiesPopup error:{error}"));

    private void ShowRecord()
    {
        _gamesPlayed.text = $"{player.gamePlayed}";
        _tournamentsWon.text = $"{player.tournamentWin}";
        _highestDouble.text = $"{player.highestDouble}/{HighestCube}";
        _winRatio.text = $"{player.winRatio}%";
        _highestBet.text = Currency.Long(player.highestBet);
        _currentStreak.text = $"{player.winStreak}";
        _biggestWin.text = Currency.Long(player.biggestWin);
        _doublesOffered.text = $"{player.doubleOffer}";
    }

    private void OnEditClick()
    {
        Bg.C.popups.AddPopUp(AvatarShopPopup.Create(), fifo: false);
        Close();
    }
}
