/*
 * Fills the opponent's profile from the shared opponent model when the view is added. Name,
 * country, level, coins, streak and highest win are read once at that point; a timer then rewrites
 * only the reserve of time until the view is removed. The ring and the cup are shown even if the
 * opponent has none, but dimmed and with a dash. During the tutorial, some figures are replaced by
 * fixed or borrowed ones.
 */
namespace Kestrune.Client.Game;

/// <summary>The opponent's profile: who they are and what they have won so far.</summary>
public class MiniProfileView : BgViewBehaviour
{
    /// <summary>
    /// Shown for a missing ring or cup, and also compared with the ring's text to decide whether
    /// the ring is dimmed.
    /// </summary>
    private const string None = "-";

    /// <summary>The opacity of the ring and the cup that the opponent hasn't won yet.</summary>
    private const float Dusk = 0.5f;

    [FromView]
    private readonly AvatarView _opponentPicture = null!;

    [FromView]
    private readonly TextField _trophiesTxt = null!;

    [FromView]
    private readonly TextField _noTrophyTxt = null!;

    [FromView]
    private readonly RuntimeImage _trophy = null!;

    [FromView]
    private readonly TextField _penaltyTxt = null!;

    [FromView]
    private readonly TextField _nameTxt = null!;

    [FromView]
    private readonly TextField _countryTxt = null!;

    [FromView]
    private readonly MultiImage _country = null!;

    [FromView]
    private readonly TextField _levelHeaderTxt = null!;

    [FromView]
    private readonly TextField _levelValueTxt = null!;

    [FromView]
    private readonly TextField _coinsHeaderTxt = null!;

    [FromView]
    private readonly TextField _coinsValueTxt = null!;

    [FromView]
    private readonly TextField _winStreakHeaderTxt = null!;

    [FromView]
    private readonly TextField _winStreakValueTxt = null!;

    [FromView]
    private readonly TextField _highestWinHeaderTxt = null!;

    [FromView]
    private readonly TextField _highestWinValueTxt = null!;

    [FromView]
    private readonly TextField _bestRingHeaderTxt = null!;

    [FromView]
    private readonly TextField _bestRing = null!;

    /// <summary>
    /// The attribute applies to both fields of this declaration.
    /// </summary>
    [FromView]
    private readonly Node _ring = null!,
        _cup = null!;

    /// <summary>Updates the opponent's reserve of time every second, since it may run while the profile is open.</summary>
    private Timer? _clock;

    private static OpponentModel opponent => Bg.M.opponent;

    protected override void OnAdded()
    {
        base.OnAdded();
        _opponentPicture.SetModel(opponent);
        _nameTxt.SetName(opponent.nickname);
        _countryTxt.text = CountryTextMap.NameOf(opponent.country, Bg.M.text.lang ?? BgLang.English);
        _country.SetFlagSprite(opponent.country);
        _levelHeaderTxt.SetTextMapping("mprofile level");
        _coinsHeaderTxt.SetTextMapping("mprofile coins");
        _winStreakHeaderTxt.SetTextMapping("mprofile win streak");
        _highestWinHeaderTxt.SetTextMapping("mprofile highest win");
        _bestRingHeaderTxt.SetTextMapping("mprofile best ring");
        _trophiesTxt.SetTextMapping("mprofile best cup");
        // Fills in the time at once, without relying on the clock's first tick.
        ShowTimeLeft();
        _clock = new Timer(1, 0, null, ShowTimeLeft).Start();
        ShowFame(Bg.C.game.IsTutorial());
        _trophy.Node.Active = opponent.cupId > 0;
        _noTrophyTxt.text = opponent.cupId > 0 ? "" : None;
        // Reads the text that ShowFame has just set, so it has to come after that call.
        _ring.Alpha = _bestRing.text == None ? Dusk : 1;
        _cup.Alpha = opponent.cupId > 0 ? 1 : Dusk;
        // An id of 0 means no cup, so nothing is loaded. A failed load is only reported, and the
        // rest of the profile stays usable.
        if (opponent.cupId > 0)
            _trophy.LoadCupImage(opponent.cupId).Catch(error => Bg.Report($"no picture of the cup:{error.Message}"));
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // OnAdded starts a new clock each time, so this one must end here or it would go on
        // updating a removed view.
        Timer.Dispose(ref _clock);
    }

    /// <summary>
    /// A reserve below zero counts as zero: -3 is shown like 0.
    /// </summary>
    private void ShowTimeLeft() =>
        _penaltyTxt.SetTextMapping(
            "mprofile penalty",
            Dates.Convert(Math.Max(0, opponent.globalTimeLeft), Dates.TimerTextMode.MMSS)
        );

    /// <summary>
    /// In the tutorial the opponent appears with level 1, no wins and the player's own balance. The
    /// ring still comes from the model: bestRing 1 picks the room at index 0, while 0 gives index
    /// -1, hence no room and the dash.
    /// </summary>
    private void ShowFame(bool isTutorial)
    {
        _levelValueTxt.text = isTutorial ? "1" : $"{opponent.level}";
        _coinsValueTxt.text = Currency.Short(isTutorial ? Bg.M.player.balance : opponent.balance);
        _winStreakValueTxt.text = isTutorial ? "0" : $"{opponent.winStreak}";
        _highestWinValueTxt.text = Currency.Short(isTutorial ? 0 : opponent.highestWin);
        // Each room has a ring, and the rings are numbered in the order of the rooms.
        _bestRing.text = Bg.M.lobby.GetCashRooms().ElementAtOrDefault(opponent.bestRing - 1)?.GetLocalName() ?? None;
    }
}
