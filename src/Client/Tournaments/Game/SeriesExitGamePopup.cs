namespace Kestrune.Client.Tournaments;

/// <summary>Asks whether the player gives up the game only, or the whole match.</summary>
public class SeriesExitGamePopup : BgPopupBase
{
    private const int ResignGame = 0;
    private const int QuitMatch = 1;

    [FromView("titleTxt")]
    private readonly TextField _title = null!;

    [FromView]
    private readonly TextField _quitMatch = null!,
        _popupText0 = null!,
        _popupText1 = null!;

    [FromView]
    private readonly Button _resignGameBtn = null!,
        _resignMatchBtn = null!,
        _stayBtn = null!;

    [FromView]
    private readonly Toggle _quitMatchToggle = null!;

    private string _looseType = "";

    public SeriesExitGamePopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>The points that the opponent gets if the player gives up the game.</summary>
    private int Points =>
        Bg.M.game.doubleValue
        * _looseType switch
        {
            "R" => 1,
            "G" => 2,
            "B" => 3,
            _ => 0,
        };

    /// <summary>Whether the opponent would win the match with the points for this game.</summary>
    private bool IsDecided =>
        Bg.M.tournament.activeRound is { matchTo: > 0 } round && round.opponentWinsCount + Points >= round.matchTo;

    /// <param name="looseType">How high the game would be lost: "R" for a plain loss, "G" for a gammon, "B" for a backgammon.</param>
    /// <param name="parent">The node in which the popup is created; without one, the popup waits to be shown.</param>
    public static SeriesExitGamePopup Create(string looseType, Node? parent = null)
    {
        var popup = Bg.assets.templates.seriesExitGame.Instantiate<SeriesExitGamePopup>(parent);
        popup._looseType = looseType;
        return popup;
    }

    /// <summary>Shows how many points giving up would cost now, since the game has gone on under the popup.</summary>
    public void Show(string looseType)
    {
        _looseType = looseType;
        OnQuitMatchChange(_quitMatchToggle.IsOn);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _title.SetTextMapping("series end game title");
        _quitMatch.SetTextMapping("series end game quit ck");
        _resignGameBtn.SetTextMapping("series end game resign");
        _resignMatchBtn.SetTextMapping("series end game quit");
        _quitMatchToggle.SetSilently(false);
        OnQuitMatchChange(false);
        listeners.Add<bool>(_quitMatchToggle.OnChange, OnQuitMatchChange);
        listeners.Add(_resignGameBtn.OnClick, () => Quit(ResignGame));
        listeners.Add(_resignMatchBtn.OnClick, () => Quit(QuitMatch));
        listeners.Add(_stayBtn.OnClick, OnCloseClick);
        QuitGameAmountCommand.Follow(listeners);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.V.game?.footer.SetResignInteractable(true);
    }

    private void OnQuitMatchChange(bool isWholeMatch)
    {
        _resignMatchBtn.Node.Active = isWholeMatch;
        _resignGameBtn.Node.Active = !isWholeMatch;
        if (isWholeMatch || IsDecided)
        {
            _popupText0.SetTextMapping("series end game quit forfeit");
            _popupText1.SetTextMapping("series end game quit tournament");
            return;
        }
        _popupText0.SetTextMapping("series end game quit warning");
        if (Points > 1)
            _popupText1.SetTextMapping("series end game quit msg2", Points);
        else
            _popupText1.SetTextMapping("series end game quit msg1");
    }

    private void Quit(int what)
    {
        Bg.C.game.QuitGame(what, Bg.M.gameCollection.tableType, _looseType);
        Close();
    }
}
