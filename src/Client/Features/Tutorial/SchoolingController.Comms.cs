namespace Kestrune.Client.Features.Tutorial;

/// <summary>What is asked of the server, and what its answers do.</summary>
public sealed partial class SchoolingController
{
    public void SendGetPlanCommand() => Send("S1");

    public void SendGetPlanProgressCommand() => Send("S3");

    public void SendCollectPrizeCommand()
    {
        ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_collect_chest);
        Send("S4");
    }

    public void SendSkipTutorialCommand() => Send("S6");

    public void SendUserPreferenceAlternative() =>
        Send("S7", SchoolingTutorialUserPreferenceCommand.TUTORIAL_PREFERENCE_ALTERNATIVE);

    public void SendUserPreferenceeRegular() =>
        Send("S7", SchoolingTutorialUserPreferenceCommand.TUTORIAL_PREFERENCE_REGULAR);

    public void OnPlanMessageReceived(SchoolingPlanModel plan)
    {
        activePlan = plan;
        onPlanChanged.Raise();
        // After a loss of the connection the lobby is there first, and has asked what isn't asked any more.
        if (popup is SchoolingFirstTimeLoadPopup && planType != ePlanType.popup)
            Bg.C.popups.ClosePopUp(popup.OnClosed(ShowWhatComesNext));
        else if (popup == null)
            ShowWhatComesNext();
    }

    public void OnUserNotAssignedToPlan() => ResetData();

    public void OnEndGameMessageReceived(SchoolingEndGameModel endGame)
    {
        activePlan!.tutorialStatus = endGame.tutorialStatus;
        activePlan.currentTutorialTierOrder = endGame.currentTutorialGameOrder;
        // The next lesson is held at another table.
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
        isInteractable = true;
        onPlanChanged.Raise();
        if (popup is SchoolingPopup { IsDestroyed: false, lounge: var lounge })
            lounge.winScreen.StartOpenChest(prize.planPrize);
        else
            baseFeature.UpdateGoods(prize.planPrize);
    }

    /// <summary>The game tells of these moves itself.</summary>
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

    /// <summary>The player's choice is known: how far he is says where it leads.</summary>
    public void OnTutorialUserPreferenceReceived(ePlanType type)
    {
        isInteractable = true;
        OpenPopup();
    }

    public void OnErrorReceived(string code, string error)
    {
        openPopup = false;
        isInteractable = true;
        Bg.ReportError($"{Name} error received with code:{code},error{error} ");
        if (popup == null)
            TurnOffSchoolingLayer();
    }

    private static void ShowWhatComesNext()
    {
        if (Bg.V.currentViewState == BgViewState.Lobby)
            Bg.V.TryShowTutorial();
    }

    private void Send(string code, params object?[] values) =>
        Bg
            .C.comms.SendAsync(QuillmarMessages.Create(code, values))
            .Done(_ => { }, error => OnErrorReceived(code, error.Message));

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
