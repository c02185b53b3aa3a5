using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>The buttons of the summary, which lead to a rematch, a new search or the lobby.</summary>
public abstract partial class SummaryPopupBase
{
    /// <summary>
    /// The number of letters at which the player's name counts as long. The offer of a rematch has a text of its own for long
    /// names.
    /// </summary>
    private const int ShortName = 7;

    private static readonly SKPoint InMiddle = new(0, 44);

    private bool _isAsked;
    private bool _friendGame;

    public void SetRematchGame(bool value)
    {
        _rematchGame = value;
        if (!value)
            _view.newGameBtn.Interactable = true;
    }

    /// <summary>Turns off the button for a rematch, also when the opponent has withdrawn an offer.</summary>
    public void HideRematchButton()
    {
        _view.rematchBtn.SetTextMapping(rematchBtnTextMapping);
        _view.rematchBtn.Interactable = false;
    }

    public void DisableButtons() => _view.rematchBtn.Interactable = _view.newGameBtn.Interactable = false;

    /// <summary>Lets the button for a rematch accept the opponent's offer of another game.</summary>
    public void ShowAcceptRematchButtons()
    {
        _isAsked = true;
        _view.rematchBtn.SetTextMapping(acceptRematchBtnTextMapping);
        _view.rematchBtn.Interactable = true;
    }

    /// <summary>Shows a balloon about a rematch, such as that the player waits for an answer, is asked, or was refused.</summary>
    public void ShowBuble(string key)
    {
        _view.bubbleContainer.Active = true;
        var name = player.nickname ?? "";
        switch (key)
        {
            case "WaitForRematch":
                _view.bubbleTxt.SetTextMapping("summary waitforrematch");
                break;
            case "RematchRequest":
                _view.bubbleTxt.SetTextMapping(
                    $"summary rematchrequest {(name.Length < ShortName ? "small" : "big")}",
                    RichText.Escape(name)
                );
                break;
            case "RematchDecline":
                _view.bubbleTxt.SetTextMapping("summary rematchdecline");
                break;
            case "RematchTimeout":
                _view.bubbleTxt.SetTextMapping("summary rematch time up");
                break;
            case "OpponentLeft":
                _view.bubbleTxt.SetTextMapping("summary opponent left", RichText.Escape(Bg.M.opponent.nickname ?? ""));
                break;
        }
    }

    /// <summary>
    /// True, since the result still holds after a lost connection: the player closes the popup after reading it. If a rematch has
    /// begun, it takes the result's place.
    /// </summary>
    protected internal override bool LeaveWhenSeen()
    {
        if (Bg.M.lobby.inReconnectMode)
            return false;
        EndRematch();
        return true;
    }

    /// <summary>
    /// Turns off all that leads to a rematch. After a lost connection none can be agreed on any more, and it isn't known what the
    /// opponent wants.
    /// </summary>
    public void EndRematch()
    {
        _isAsked = false;
        SetRematchGame(false);
        HideRematchButton();
        _view.bubbleContainer.Active = false;
    }

    public override void OnCloseClick()
    {
        Bg.C.playWithFriends.playWithFriendGameStarted = false;
        TellOpponent();
        _rematchGame = _playNewGame = false;
        base.OnCloseClick();
    }

    /// <summary>Closes the summary for a friend's invitation that the player can't pay. The free coins are in the lobby.</summary>
    public void LeaveForCoins(long stake)
    {
        if (isLeaving)
            return;
        this.LeadsTo(() => Bg.C.ims.HandleInsufficiantBalanceEvent(stake, fifo: true));
        OnCloseClick();
    }

    public void OnRematchClick()
    {
        if (Bg.M.lobby.inMaintenance)
        {
            Close();
            return;
        }
        DeclineInvitation();
        _view.rematchBtn.Interactable = false;
        OfferRematch();
    }

    public void OnRematchAccept()
    {
        DeclineInvitation();
        if (Bg.M.lobby.inMaintenance)
        {
            Close();
            return;
        }
        DisableButtons();
        AcceptRematch();
    }

    public void OnNewGameClick()
    {
        if (!Bg.M.lobby.inMaintenance)
        {
            DeclineInvitation();
            _playNewGame = true;
            TellOpponent();
        }
        Close();
    }

    /// <summary>Replaces the button for a rematch by that for a new game, since a lesson isn't played again.</summary>
    private void OfferOnlyNewGame()
    {
        var next = _view.newGameBtn;
        var place = _view.rematchBtn.Node;
        next.Node.Get<Panel>()!.Painter = Painters.Create("main-button").In(next.State);
        (next.Node.SizeDelta, next.Node.Position) = (place.SizeDelta, place.Position);
        next.Node.Find<Label>()!.FontSize = place.Find<Label>()!.FontSize;
        // After a win, the button for sharing it needs the room below.
        if (!IsWinner())
            next.Node.Offset = InMiddle;
        place.Active = false;
    }

    protected virtual void OfferRematch()
    {
        _rematchGame = true;
        Bg.C.rematch.OfferRematch().Catch(OnNoAnswer);
    }

    protected virtual void AcceptRematch() => Bg.C.rematch.AcceptRematch().Catch(OnNoAnswer);

    /// <summary>
    /// Closes the summary for a new search, since the player can't pay for a rematch. Without a voucher for the table,
    /// the player is offered coins instead.
    /// </summary>
    protected void SearchInstead()
    {
        _rematchGame = false;
        _playNewGame = true;
        Close();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        // What comes next may reset this flag before it is read.
        _friendGame = Bg.C.playWithFriends.playWithFriendGameStarted;
    }

    private void OnRematchButtonClick()
    {
        if (_isAsked)
            OnRematchAccept();
        else
            OnRematchClick();
    }

    /// <summary>Lets the player ask for a rematch again, since the server hasn't answered.</summary>
    private void OnNoAnswer(Exception error)
    {
        Bg.ReportError($"No answer about a rematch: {error.Message}");
        if (IsDestroyed || isLeaving)
            return;
        SetRematchGame(false);
        _view.rematchBtn.Interactable = true;
    }

    private void TellOpponent()
    {
        if (_rematchGame)
            Bg.C.rematch.CancelRematch();
        else if (_isAsked)
            Bg.C.rematch.DeclineRematch();
        else
            Bg.C.rematch.OpponentExitFromSummary();
    }

    private static void DeclineInvitation()
    {
        var friends = Bg.C.playWithFriends;
        // An invitation that was put off comes out only after the header.
        if (!friends.IsSliderDisplayed() && !friends.userHasOpenInvitation)
            return;
        friends.playWithFriendGameStarted = false;
        friends.SendDeclineRequest();
    }

    /// <summary>Takes the player to what they have chosen, now that the summary has gone.</summary>
    private void GoOn()
    {
        // A new login, for instance, may have led the player to the lobby already.
        if (Bg.V.currentViewState == BgViewState.Lobby)
            return;
        if (Bg.M.lobby.inMaintenance)
        {
            Bg.V.ShowLobby();
            return;
        }
        var collection = Bg.M.gameCollection;
        if (!_playNewGame && !_friendGame && _rematchGame)
            return;
        collection.firstGameId = 0;
        if (_playNewGame)
            PlayNewGame(collection);
        else if (_friendGame)
            Bg.C.playWithFriends.playWithFriendGameStarted = false;
        else
            ReturnToLobby();
    }

    private static void PlayNewGame(GameCollectionModel collection)
    {
        Bg.M.opponent.profilePicture = null;
        // A lesson isn't played again, so the player goes on to the first table.
        if (Bg.C.game.IsTutorial() && Bg.M.lobby.GetFirstTable() is { } first)
        {
            (collection.roomId, collection.tableId) = (Bg.M.lobby.GetRoomIdByTableId(first.id), first.id);
            (game.gameBet, game.maxDoubleValue) = (first.bet, first.maxDoubleValue);
        }
        if (CanEnterAgain)
        {
            Bg.C.game.ShowFindGamePopup(collection.tableId, true, OpenTableRequestOrigin.Unknown);
            return;
        }
        Bg.V.ShowLobby();
        Bg.C.ims.HandleInsufficiantBalanceEvent(game.gameBet, true);
    }

    private void ReturnToLobby()
    {
        Bg.M.lobby.endGameEvent = true;
        if (Bg.M.lobby.GetNewlyCompletedMission() is { } completed)
        {
            completed.showChallengesView = false;
            AddPostGameAction(PostGameAction.Challenges);
        }
        if (Bg.C.piggyEvolution.endGameBreakButtonClicked)
            AddPostGameAction(PostGameAction.PiggyEvolution);
        if (Bg.C.raceEvolution.endGameButtonClicked)
            AddPostGameAction(PostGameAction.RaceEvolution);
        if (Bg.C.piggy.endGameBreakButtonClicked)
            AddPostGameAction(PostGameAction.Piggy);
        Bg.C.piggyEvolution.endGameBreakButtonClicked = Bg.C.piggy.endGameBreakButtonClicked = false;
        Bg.C.raceEvolution.endGameButtonClicked = false;
        Bg.V.ShowLobby(_postGameData);
    }
}
