namespace Kestrune.Client.Features.LavaQuest;

/// <summary>What games do to the quest: after a lost one the player pays gems to stay in it, or gives up.</summary>
public abstract partial class BaseLavaQuestController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 1;

    private readonly OfferPause _offerPause = new(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT);

    /// <summary>Whether the player has lost a game, and hasn't decided yet whether to pay for it.</summary>
    private bool _owesAnswer;

    /// <summary>Whether the player has paid, and the server hasn't answered.</summary>
    private bool _isPaying;

    /// <summary>Raised when the payment has failed, so that the player can try again.</summary>
    public Signal onReviveFailed { get; } = new();

    public abstract long gemBalance { get; }

    protected abstract int TRIGGER_INSUFFICIENT_GEM_BALANCE { get; }

    protected abstract bool isLastGameWon { get; }

    protected abstract long lastGameId { get; }

    /// <summary>The view that asks the player to pay or give up; null when none is open.</summary>
    protected abstract ILavaQuestEndGameView? endGameView { get; }

    public void OnGameModelReceived(LavaQuestInGameModel game)
    {
        activePlan?.reviveCost = game.reviveCost;
        if (game.gameId != 0)
        {
            inGameModel = game;
            return;
        }
        // The last game is lost, and nobody was told of its end.
        InterruptRevive();
        AskInLobby();
    }

    /// <summary>Whether the last game has counted for the quest.</summary>
    public bool GameParticipatedInLavaQuest() => inGameModel != null && inGameModel.gameId == lastGameId;

    /// <summary>The stone to which the last game has led, and the number of the last one; null when it led nowhere.</summary>
    public (int Stage, int Last)? wonStage =>
        isLastGameWon && GameParticipatedInLavaQuest()
            ? (inGameModel!.currentStage + 1, inGameModel.stagesThreshold)
            : null;

    public bool ShouldShowLavaLosePopup() => !isLastGameWon && GameParticipatedInLavaQuest();

    /// <summary>Shows what a lost game means for the quest, and calls back when that is closed.</summary>
    /// <returns>False when there is nothing to show, and so no call.</returns>
    public bool TryShowLavaLosePopup(Action onPopupClose)
    {
        var isDue = ShouldShowLavaLosePopup();
        Bg.Report($"{GetType().Name} {nameof(TryShowLavaLosePopup)} called ,should show lose popup:{isDue}");
        if (isDue)
        {
            ReportEventLavaEndGameFailScreen();
            OpenEndGameLosePopup(onPopupClose);
        }
        return isDue;
    }

    public void PurchaseRevive()
    {
        if (!isInteractable)
            return;
        if (gemBalance < gemsReviveCost)
        {
            ReportEventInsufficient();
            OpenPurchaseGemsView();
            return;
        }
        SendReviveCommand();
    }

    public void OnReviveReceived(LavaQuestReviveModel revived)
    {
        _owesAnswer = _isPaying = false;
        UpdateGemsFromModel(revived.gemBalance);
        needToShowMetaButtonProgressNotification = false;
        ReportEventRevived();
        endGameView?.OnRevive();
        if (tableConfigs == null)
            SendGetTableConfigCommand();
    }

    /// <summary>Called when the player has given up instead of paying.</summary>
    public void EndGameUserGaveUp()
    {
        _owesAnswer = _isPaying = false;
        UpdateTableConfigs(null);
        ReportEventLavaGaveUp();
        // For the server, asking for the progress decides the matter: the player has fallen.
        if (activePlan != null)
            comms.SendGetPlanProgressCommand();
    }

    /// <summary>Called when the connection was lost before the player could answer: the lobby asks again.</summary>
    public void InterruptRevive() => _owesAnswer = activePlan != null;

    /// <summary>Asks the player what a lost connection has prevented; otherwise does nothing.</summary>
    public abstract void AskInLobby();

    public void OpenPurchaseGemsView()
    {
        if (_offerPause.TryBegin())
            TriggerIMSEvent(TRIGGER_INSUFFICIENT_GEM_BALANCE);
    }

    protected abstract void OpenEndGameLosePopup(Action onPopupClose);

    protected abstract void TriggerIMSEvent(int trigger);

    protected abstract void UpdateGemsFromModel(long gems);

    protected void OnGameEnd()
    {
        if (!GameParticipatedInLavaQuest())
            return;
        needToShowMetaButtonProgressNotification = true;
        // The end is reached, so the next games don't count.
        if (isLastGameWon && inGameModel!.currentStage + 1 >= inGameModel.stagesThreshold)
            UpdateTableConfigs(null);
    }

    /// <summary>Whether the player still has to be asked, and no view is asking.</summary>
    protected bool hasToAsk => _owesAnswer && !_isPaying && isLavaQuestActive && endGameView == null;

    /// <summary>Called after a lost connection: repeats the payment, which is never taken twice.</summary>
    private void ResumeRevive()
    {
        if (questStatus != LavaQuestStatus.InProgress)
            _owesAnswer = _isPaying = false;
        else if (_isPaying)
            SendReviveCommand();
    }

    private void SendReviveCommand()
    {
        _isPaying = true;
        Hold("another try", comms.SendReviveCommand());
    }

    private void OnReviveUnanswered()
    {
        // Another request has been answered meanwhile.
        if (!_isPaying)
            return;
        _owesAnswer |= endGameView == null;
        onReviveFailed.Raise();
    }

    private void OnReviveFailed(string error)
    {
        _isPaying = false;
        Bg.ReportError($"{GetType().Name} Revive failed: {error}");
        if (endGameView == null)
            EndGameUserGaveUp();
        else
            onReviveFailed.Raise();
    }
}
