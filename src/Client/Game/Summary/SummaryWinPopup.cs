using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>The player has won.</summary>
public class SummaryWinPopup : SummaryPopupBase
{
    private const string Gammon = "gammon";
    private const string Backgammon = "backgammon";

    [FromView]
    private readonly Node _shareContainer = null!;

    [FromView]
    private readonly Toggle _shareChk = null!;

    [FromView]
    private readonly TextField _shareTxt = null!;

    [FromView]
    private readonly Node _winnerTitle = null!;

    [FromView]
    private readonly Node _gammonTitle = null!;

    [FromView]
    private readonly Node _backgammonTitle = null!;

    protected override string rematchBtnTextMapping => "summary win rematch";

    protected override string newGameBtnTextMapping => "summary win new game";

    protected override string acceptRematchBtnTextMapping => "summary win accept";

    protected override bool IsWinner() => true;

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

    protected override void UpdateModel() => player.Win();

    protected override void ShowTitle()
    {
        var title = GetTitleSpriteKey();
        _gammonTitle.Active = title == Gammon;
        _backgammonTitle.Active = title == Backgammon;
        _winnerTitle.Active = title is not (Gammon or Backgammon);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _shareContainer.Active = false;
    }

    protected override IEnumerator ShowBar()
    {
        yield return Wait.RealSeconds(2.5);
        ShowChallenge();
        ShowShareOption();
        yield return SlideInHeader();
        SendCoins();
        yield return SendXp();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        var isShared = _shareContainer.Active && _shareChk.IsOn && !Bg.M.lobby.inMaintenance;
        if (isShared && !GoesOn)
            Bg.C.facebook.Share(
                game.isPlayWithFriendGame
                    ? FaceookShareEventId.PLAY_WITH_FRIEND_WIN_EVENT
                    : FaceookShareEventId.CASH_GAME_WIN_EVENT
            );
    }

    /// <summary>Posts of wins need a social account that takes them.</summary>
    private void ShowShareOption()
    {
        if (!player.IsConnectedToFacebook() || !Bg.C.facebook.canShare)
            return;
        _shareTxt.SetTextMapping("summary share");
        _shareChk.SetSilently(player.shareAvailable && !Bg.C.game.IsTutorial());
        listeners.Add<bool>(_shareChk.OnChange, isOn => player.shareAvailable = isOn);
        _shareContainer.Active = true;
    }
}
