namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// What games mean for the lava quest. After a lost game that counts, the player pays gems to stay in the quest, or gives up.
/// </summary>
public abstract partial class BaseLavaQuestController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 1;

    private readonly OfferPause _offerPause = new(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT);

    /// <summary>
    /// Whether the player has yet to pay for a lost game or to give up, because the popup that asks was closed too soon or never
    /// opened.
    /// </summary>
    private bool _owesAnswer;

    /// <summary>Whether a payment was sent that the server hasn't accepted or refused yet.</summary>
    private bool _isPaying;

    /// <summary>Raised when the payment for staying in the quest has failed, so that the player can try again.</summary>
    public Signal onReviveFailed { get; } = new();

    public abstract long gemBalance { get; }

    protected abstract int TRIGGER_INSUFFICIENT_GEM_BALANCE { get; }

    protected abstract bool isLastGameWon { get; }

    /// <summary>Whether the last game was left too early to count for its winner.</summary>
    protected abstract bool isLastGameTooShort { get; }

    protected abstract long lastGameId { get; }

    /// <summary>The view that asks after a lost game whether the player pays or gives up; null when none is open.</summary>
    protected abstract ILavaQuestEndGameView? endGameView { get; }

    public void OnGameModelReceived(LavaQuestInGameModel game)
    {
        activePlan?.reviveCost = game.reviveCost;
        if (game.gameId != 0)
        {
            inGameModel = game;
            return;
        }
        // Without a game's id, the message means that the player has yet to pay for a lost game, or to give up.
        InterruptRevive();
        AskInLobby();
    }

    /// <summary>Whether the present or last game counts for the quest.</summary>
    public bool GameParticipatedInLavaQuest() => inGameModel != null && inGameModel.gameId == lastGameId;

    /// <summary>
    /// The stage to which the last game has led and the number of stages; null when that game was lost or didn't count.
    /// </summary>
    public (int Stage, int Last)? wonStage =>
        isLastGameWon && !isLastGameTooShort && GameParticipatedInLavaQuest()
            ? (inGameModel!.currentStage + 1, inGameModel.stagesThreshold)
            : null;

    /// <summary>Whether the last game has cost the player the way so far. Before the first jump there is nothing to lose.</summary>
    public bool ShouldShowLavaLosePopup() =>
        !isLastGameWon && GameParticipatedInLavaQuest() && inGameModel!.currentStage > 0;

    /// <summary>
    /// After a lost game that counts, asks the player to pay or give up, and calls back when that popup has closed.
    /// </summary>
    /// <returns>False when there is nothing to ask. <paramref name="onPopupClose"/> is then never called.</returns>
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
        // The lost game may have changed which tables count, and the server tells that only while the quest goes on.
        SendGetTableConfigCommand();
    }

    /// <summary>
    /// Called when the player has given up, or the server has refused a payment after the popup that asks for it was closed.
    /// </summary>
    public void EndGameUserGaveUp()
    {
        _owesAnswer = _isPaying = false;
        UpdateTableConfigs(null);
        ReportEventLavaGaveUp();
        // The request for the progress tells the server that the player doesn't pay, and has fallen.
        if (activePlan != null)
            comms.SendGetPlanProgressCommand();
    }

    /// <summary>
    /// Called when the player couldn't answer after a lost game whether they pay or give up, mostly because the connection was
    /// lost. The lobby asks them again.
    /// </summary>
    public void InterruptRevive() => _owesAnswer = isLavaQuestActive;

    /// <summary>Asks in the lobby whether the player pays or gives up, if that wasn't answered after the game.</summary>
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
        if (wonStage == null && !ShouldShowLavaLosePopup())
            return;
        needToShowMetaButtonProgressNotification = true;
        // After the last stage no further game counts.
        if (wonStage is var (stage, last) && stage >= last)
            UpdateTableConfigs(null);
    }

    /// <summary>Whether the player still has to be asked to pay or give up, and no view is asking that.</summary>
    protected bool hasToAsk => _owesAnswer && !_isPaying && isLavaQuestActive && endGameView == null;

    /// <summary>
    /// Called when the server has sent the plan again, mostly after a lost connection: repeats a payment that got no answer.
    /// The server takes it only once.
    /// </summary>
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
        // The payment was accepted or dropped meanwhile.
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
