namespace Kestrune.Client.Features.LavaQuest;

/// <summary>What games do to the quest: who loses one buys himself back, or gives up.</summary>
public abstract partial class BaseLavaQuestController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 1;

    private readonly OfferPause _offerPause = new(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT);

    /// <summary>The player has lost a game, and nobody has heard yet whether he pays for it.</summary>
    private bool _owesAnswer;

    /// <summary>He wants to pay, and hasn't got an answer yet.</summary>
    private bool _isPaying;

    /// <summary>The player has paid nothing, and may try again.</summary>
    public Signal onReviveFailed { get; } = new();

    public abstract long gemBalance { get; }

    protected abstract int TRIGGER_INSUFFICIENT_GEM_BALANCE { get; }

    protected abstract bool isLastGameWon { get; }

    protected abstract long lastGameId { get; }

    /// <summary>Where the player is asked whether he gives up; none when nobody asks.</summary>
    protected abstract ILavaQuestEndGameView? endGameView { get; }

    public void OnGameModelReceived(LavaQuestInGameModel game)
    {
        activePlan?.reviveCost = game.reviveCost;
        if (game.gameId != 0)
        {
            inGameModel = game;
            return;
        }
        // The last one is lost, and its end was told to nobody.
        InterruptRevive();
        AskInLobby();
    }

    /// <summary>The last game has counted for the quest.</summary>
    public bool GameParticipatedInLavaQuest() => inGameModel != null && inGameModel.gameId == lastGameId;

    /// <summary>To which stone the last game has led, and which is the last one; none when it has led nowhere.</summary>
    public (int Stage, int Last)? wonStage =>
        isLastGameWon && GameParticipatedInLavaQuest()
            ? (inGameModel!.currentStage + 1, inGameModel.stagesThreshold)
            : null;

    public bool ShouldShowLavaLosePopup() => !isLastGameWon && GameParticipatedInLavaQuest();

    /// <summary>Shows what a lost game means for the quest, and calls back when that is closed.</summary>
    /// <returns>False when there is nothing to show; then nobody calls back.</returns>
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

    /// <summary>The player hasn't bought himself back.</summary>
    public void EndGameUserGaveUp()
    {
        _owesAnswer = _isPaying = false;
        UpdateTableConfigs(null);
        ReportEventLavaGaveUp();
        // Who asks how he stands has made up his mind: from now on he lies in the lava.
        if (activePlan != null)
            comms.SendGetPlanProgressCommand();
    }

    /// <summary>The connection was lost before he could answer: he will be asked in the lobby.</summary>
    public void InterruptRevive() => _owesAnswer = activePlan != null;

    /// <summary>Asks what a lost connection has kept from being asked; otherwise nothing happens.</summary>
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
        // The next games don't bring him any further.
        if (isLastGameWon && inGameModel!.currentStage + 1 >= inGameModel.stagesThreshold)
            UpdateTableConfigs(null);
    }

    /// <summary>Whether there is still something to ask for, and nobody else is asking.</summary>
    protected bool hasToAsk => _owesAnswer && !_isPaying && isLavaQuestActive && endGameView == null;

    /// <summary>A lost connection is no answer: he pays as he wanted to, which costs nothing twice.</summary>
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
        // Another request has been answered since.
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
