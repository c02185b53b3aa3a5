using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Accounts;

/// <summary>The player's own profile: who they are, what they have, and how they have played so far.</summary>
public sealed class UserProfilePopup : BgPopupBase
{
    private const int MostCharacters = 20;

    /// <summary>The seconds from the hop of one object in the profile to the hop of the next.</summary>
    private const double HopGap = 0.04;

    /// <summary>The number of quick taps on the profile's flag with which the player can send the log.</summary>
    private const int TapsForLog = 5;

    /// <summary>Coins from this number on are written as "25M", since two long sums side by side would touch.</summary>
    private const int LongestSum = 10_000_000;

    [FromView]
    private readonly AvatarView _userProfileImage = null!;

    [FromView]
    private readonly MultiImage _flag = null!;

    [FromView]
    private readonly TextField _nameTxt = null!,
        _levelTxt = null!,
        _balanceTxt = null!;

    [FromView]
    private readonly RecordView _gamesPlayed = null!,
        _winRatio = null!,
        _currentStreak = null!,
        _tournamentsWon = null!,
        _biggestWin = null!,
        _highestBet = null!,
        _highestDouble = null!,
        _doublesOffered = null!;

    [FromView]
    private readonly Panel _cube = null!;

    [FromView]
    private readonly Button _editBtn = null!,
        _trophiesBtn = null!,
        _profileImage = null!;

    public UserProfilePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
        // The popup's picture extends above its frame, so the middle of the frame is lower.
        scaleFromCenterOffset = new(0, 37);
    }

    private static PlayerModel player => Bg.M.player;

    /// <summary>Whether the player can change name and picture. A new player can't yet.</summary>
    private static bool CanEdit => !BgConsts.IsWeb && !player.isNewUser;

    public static UserProfilePopup Create(Node? parent = null) =>
        Bg.assets.templates.userProfile.Instantiate<UserProfilePopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        _userProfileImage.SetModel(player);
        _flag.SetFlagSprite(player.country);
        _nameTxt.SetName((player.nickname ?? "").Shorten(MostCharacters));
        _levelTxt.text = $"{player.level}";
        _balanceTxt.text = Currency.Short(player.balance);
        ShowRecord();

        _editBtn.Node.Active = CanEdit;
        _userProfileImage.SetInteractable(true);
        _profileImage.Interactable = CanEdit;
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
        var hops = 0;
        Show(_gamesPlayed, player.gamePlayed, Count);
        Show(_winRatio, player.winRatio, share => $"{share}%");
        Show(_currentStreak, player.winStreak, Count);
        Show(_tournamentsWon, player.tournamentWin, Count);
        Show(_biggestWin, player.biggestWin, Sum);
        Show(_highestBet, player.highestBet, Sum);
        // This number stands on the cube itself.
        Show(_highestDouble, player.highestDouble, null);
        if (player.highestDouble > 0)
            _cube.Painter = new CubePainter(player.highestDouble);
        Show(_doublesOffered, player.doubleOffer, Count);

        void Show(RecordView view, double record, Func<double, string>? write) =>
            view.Show(record, write, hops++ * HopGap);
        static string Count(double count) => $"{count}";
        static string Sum(double coins) => coins < LongestSum ? Currency.Long((long)coins) : Currency.Short(coins);
    }

    private void OnEditClick()
    {
        Bg.C.popups.AddPopUp(AvatarShopPopup.Create(), fifo: false);
        Close();
    }
}
