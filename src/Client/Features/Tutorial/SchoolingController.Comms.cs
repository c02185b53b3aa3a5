namespace Kestrune.Client.Features.Tutorial;

/// <summary>The tutorial's requests, and what their answers lead to.</summary>
public sealed partial class SchoolingController
{
    public void SendGetPlanCommand() => Send("S1");

    public void SendGetPlanProgressCommand() => Send("S3");

    public IPromise SendCollectPrizeCommand()
    {
        ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_collect_chest);
        return Send("S4");
    }

    public void SendSkipTutorialCommand() => Send("S6");

    public IPromise SendUserPreferenceAlternative() =>
        Send("S7", SchoolingTutorialUserPreferenceCommand.TUTORIAL_PREFERENCE_ALTERNATIVE);

    public IPromise SendUserPreferenceeRegular() =>
        Send("S7", SchoolingTutorialUserPreferenceCommand.TUTORIAL_PREFERENCE_REGULAR);

    public void OnPlanMessageReceived(SchoolingPlanModel plan)
    {
        var isAwaited = _isPlanOld;
        (activePlan, _isPlanOld) = (plan, false);
        onPlanChanged.Raise();
        // After a lost connection, the lobby may have opened a question that isn't due any more.
        if (popup is SchoolingFirstTimeLoadPopup && planType != ePlanType.popup)
            Bg.C.popups.ClosePopUp(popup.OnClosed(ShowWhatComesNext));
        else if (popup == null || isAwaited)
            ShowWhatComesNext();
    }

    public void OnUserNotAssignedToPlan() => ResetData();

    public void OnEndGameMessageReceived(SchoolingEndGameModel endGame)
    {
        activePlan!.tutorialStatus = endGame.tutorialStatus;
        activePlan.currentTutorialTierOrder = endGame.currentTutorialGameOrder;
        // The old progress names the table of the last lesson. Without a progress, the server is asked for the next table.
        activePlan.progress = null;
    }

    public void OnPlanProgressMessageReceived(SchoolingPlanProgressModel progress)
    {
        var plan = activePlan!;
        (plan.tutorialStatus, plan.planType) = (progress.tutorialStatus, progress.planType);
        (plan.currentTutorialTierOrder, plan.userMaxLevel) = (progress.currentTutorialTierOrder, progress.userMaxLevel);
        plan.progress = progress;
        TryCallHandleLoungeStartup();
        onPlanProgressChanged.Raise();
        var callback = _onProgressCallback;
        _onProgressCallback = null;
        callback?.Invoke();
    }

    public void OnPrizeCollectMessageReceived(SchoolingCollectPrizeModel prize)
    {
        activePlan!.tutorialStatus = SchoolingLounge.STATE_COLLECTED;
        TagStatus();
        onPlanChanged.Raise();
        if (popup is SchoolingPopup { IsDestroyed: false, lounge: var lounge })
            lounge.winScreen.StartOpenChest(prize.planPrize);
        else
            baseFeature.UpdateGoods(prize.planPrize);
    }

    /// <summary>Does nothing, since the teacher's moves also come as moves of the game.</summary>
    public void OnTutorialMovementMessageReceived(SchoolingTutorialMovementModel movement) { }

    public void OnSkipTutorialMessageReceived(bool success)
    {
        if (!success)
        {
            Bg.ReportError($"{Name}{nameof(OnSkipTutorialMessageReceived)} failed ");
            return;
        }
        activePlan!.tutorialStatus = SchoolingLounge.STATE_SKIP;
        ExitFeature();
        if (!_quitTutorialFromGame)
            TriggerIMSEvent(BgIMSConsts.TRIGGER_SCHOOLING_CLOSE_LOUNGE);
        Bg.V.ShowLobby();
    }

    /// <summary>
    /// Called when the server has stored how well the player knows backgammon: asks for the player's progress, with which the
    /// first game begins.
    /// </summary>
    public void OnTutorialUserPreferenceReceived(ePlanType type) => OpenPopup();

    public void OnErrorReceived(string code, string error)
    {
        openPopup = false;
        // Opening the lounge later would otherwise begin a lesson.
        _onProgressCallback = null;
        Free();
        Bg.ReportError($"{Name} error received with code:{code},error{error} ");
        if (popup == null)
            TurnOffSchoolingLayer();
    }

    private static void ShowWhatComesNext()
    {
        if (Bg.V.currentViewState == BgViewState.Lobby)
            Bg.V.TryShowTutorial();
    }

    /// <summary>Lets the player ask the server again, since the last request was answered or doesn't matter any more.</summary>
    internal void Free()
    {
        if (isInteractable)
            return;
        _request = null;
        onInteractableChange.Raise(true);
    }

    /// <summary>Keeps the player from choosing how to learn, or collecting the prize, while a request is under way.</summary>
    private void Hold(IPromise request)
    {
        if (request.State != PromiseState.Pending)
            return;
        _request = request;
        onInteractableChange.Raise(false);
        request.OnSettled(() =>
        {
            if (_request == request)
                Free();
        });
    }

    private IPromise Send(string code, params object?[] values)
    {
        var answer = Bg.C.comms.SendAsync(QuillmarMessages.Create(code, values));
        answer.Done(_ => { }, error => OnErrorReceived(code, error.Message));
        return answer;
    }

    private void CheckIfUserStillValidForTutorial()
    {
        if (activePlan != null && Bg.M.player.level < userMaxLevel)
            return;
        Bg.Report(
            $"{Name} user passed max level for tutorial reseting data,user level:{Bg.M.player.level},tutorial max level:{userMaxLevel}"
        );
        ResetData();
    }

    private void ResetData()
    {
        activePlan = null;
        onPlanChanged.Raise();
        TurnOffSchoolingLayer();
    }
}
