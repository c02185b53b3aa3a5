/*
 * Shows the result of a won game and offers the win for sharing as a picture. The game's win type
 * is turned into one title key, and that key picks the title node, the sound and the caption, so
 * that the three agree. The overrides hook into the base popup's flow, while sharing goes through
 * the share view, on a click for a rematch and at the start of the exit animation.
 */
using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>The result of a game that the player has won outside of tournaments.</summary>
public class SummaryWinPopup : SummaryPopupBase, ISharesWin
{
    private const string Gammon = "gammon";
    private const string Backgammon = "backgammon";

    [FromView]
    private readonly Node _winnerTitle = null!;

    [FromView]
    private readonly Node _gammonTitle = null!;

    [FromView]
    private readonly Node _backgammonTitle = null!;

    [FromView]
    private readonly ShareToggleView _share = null!;

    [FromView]
    private readonly Button _shareBtn = null!;

    /// <summary>The switch for a picture of every win, shown to players who share pictures.</summary>
    [FromView]
    private readonly Node _shareContainer = null!;

    public SharedWin sharedWin =>
        new(
            game.isPlayWithFriendGame
                ? FaceookShareEventId.PLAY_WITH_FRIEND_WIN_EVENT
                : FaceookShareEventId.CASH_GAME_WIN_EVENT,
            Caption,
            game.gameBalance
        );

    private string Caption
    {
        get
        {
            var name = RichText.Escape(Bg.M.opponent.nickname ?? "");
            // The pattern names the key and tests it at once: a gammon asks for the text "share
            // picture gammon" with the opponent's name, while a plain win asks for the score text,
            // with game.winsCount before the opponent's count.
            return GetTitleSpriteKey() is var height and (Gammon or Backgammon)
                ? Bg.M.text.GetText($"share picture {height}", name)
                : Bg.M.text.GetText("share picture score", $"{game.winsCount} : {Bg.M.opponent.winsCount}", name);
        }
    }

    protected override string rematchBtnTextMapping => "summary win rematch";

    protected override string newGameBtnTextMapping => "summary win new game";

    protected override string acceptRematchBtnTextMapping => "summary win accept";

    protected override bool IsWinner() => true;

    /// <summary>
    /// A win type other than G and B, null included, counts as a plain win.
    /// </summary>
    protected override string GetTitleSpriteKey() =>
        game.winType switch
        {
            "G" => Gammon,
            "B" => Backgammon,
            _ => "winner",
        };

    protected override string GetSound() =>
        GetTitleSpriteKey() switch
        {
            Gammon => "WIN_GAMMON",
            Backgammon => "WIN_BACKGAMMON",
            _ => "WIN",
        };

    protected override void OnAdded()
    {
        base.OnAdded();
        _shareContainer.Active = player.shareAvailable;
        // For players without shareAvailable the container starts hidden, and this click brings it
        // up.
        listeners.Add(_shareBtn.OnClick, () => _shareContainer.Active = true);
        // A rematch may have begun when the popup leaves, and the board would no longer show the win.
        listeners.Add(_view.rematchBtn.OnClick, _share.Share);
    }

    protected override void OnExitAnimationStart()
    {
        base.OnExitAnimationStart();
        _share.Share();
    }

    protected override void UpdateModel() => player.Win();

    protected override void ShowTitle()
    {
        var title = GetTitleSpriteKey();
        _gammonTitle.Active = title == Gammon;
        _backgammonTitle.Active = title == Backgammon;
        _winnerTitle.Active = title is not (Gammon or Backgammon);
    }

    /// <summary>
    /// The header has slid in before coins and XP are sent. SendCoins is not waited for, so the XP
    /// follows at once.
    /// </summary>
    protected override IEnumerator ShowBar()
    {
        yield return Wait.RealSeconds(2.5);
        ShowChallenge();
        yield return SlideInHeader();
        // A game for fun brings none.
        if (game.gameBalance > 0)
            SendCoins();
        yield return SendXp();
    }
}
