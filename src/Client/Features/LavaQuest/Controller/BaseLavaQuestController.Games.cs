namespace Kestrune.Client.Features.LavaQuest;

/// <summary>What games do to the quest: who loses one buys himself back, or gives up.</summary>
public abstract partial class BaseLavaQuestController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 1;

    private bool _isOpeningPurchaseWindow;

    /// <summary>The player was asked for gems, and a lost connection has taken the question away.</summary>
    private bool _isInterrupted;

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
        inGameModel = game;
        activePlan?.reviveCost = game.reviveCost;
    }

    /// <summary>The last game has counted for the quest.</summary>
    public bool GameParticipatedInLavaQuest() => inGameModel != null && inGameModel.gameId == lastGameId;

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
        _isInterrupted = _isPaying = false;
        UpdateGemsFromModel(revived.gemBalance);
        needToShowMetaButtonProgressNotification = false;
        ReportEventRevived();
        endGameView?.OnRevive();
        isInteractable = true;
        if (tableConfigs == null)
            SendGetTableConfigCommand();
    }

    /// <summary>The player hasn't bought himself back.</summary>
    public void EndGameUserGaveUp()
    {
        _isInterrupted = _isPaying = false;
        UpdateTableConfigs(null);
        ReportEventLavaGaveUp();
        // Who asks how he stands has made up his mind: from now on he lies in the lava.
        if (activePlan != null)
            comms.SendGetPlanProgressCommand();
    }

    /// <summary>The connection was lost while he was asked: he has yet to answer.</summary>
    public void InterruptRevive() => _isInterrupted = activePlan != null;

    public void OpenPurchaseGemsView()
    {
        if (_isOpeningPurchaseWindow)
            return;
        _isOpeningPurchaseWindow = true;
        TriggerIMSEvent(TRIGGER_INSUFFICIENT_GEM_BALANCE);
        Timer.Delay(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT, () => _isOpeningPurchaseWindow = false);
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

    /// <summary>A lost connection is no answer: he pays as he wanted to, which costs nothing twice, or is asked again.</summary>
    private void ResumeRevive()
    {
        _isInterrupted = false;
        if (questStatus != LavaQuestStatus.InProgress)
            (isInteractable, _isPaying) = (true, false);
        else if (_isPaying)
            SendReviveCommand();
        else
            OpenEndGameLosePopup(() => { });
    }

    private void SendReviveCommand()
    {
        (isInteractable, _isPaying) = (false, true);
        comms.SendReviveCommand();
    }

    private void OnReviveUnanswered()
    {
        // Another request has been answered since.
        if (!_isPaying)
            return;
        _isInterrupted |= endGameView == null;
        isInteractable = true;
        onReviveFailed.Raise();
    }

    private void OnReviveFailed(string error)
    {
        _isPaying = false;
        Bg.ReportError($"{GetType().Name} Revive failed: {error}");
        isInteractable = true;
        if (endGameView == null)
            EndGameUserGaveUp();
        else
            onReviveFailed.Raise();
    }
}
