namespace Kestrune.Client.Features.Tutorial;

/// <summary>How the player comes from the lobby to the next lesson, and out of the tutorial.</summary>
public sealed partial class SchoolingController
{
    private const int LessonsRoom = 1;

    /// <summary>Opens whatever comes next in the tutorial, unless it is on its way already.</summary>
    public void TryShowFeature()
    {
        Bg.Report($"{Name} {nameof(TryShowFeature)} isTutorialActive:{isTutorialActive} openPopup:{openPopup}");
        // The tutorial may have ended while the connection was lost.
        if (!isTutorialActive || openPopup || planType == ePlanType.invalidPlan || _isPlanOld)
            return;
        TurnOnSchoolingLayer();
        if (planType == ePlanType.popup)
            OpenFirstTimeLoadPopup(true, false, null);
        else
            OpenPopup();
    }

    /// <summary>Asks the server how far the player is. The answer leads to the next game, the lounge or the lobby.</summary>
    public void OpenPopup()
    {
        if (!hasFeature)
            return;
        openPopup = true;
        SendGetPlanProgressCommand();
    }

    /// <summary>Opens the table of the lesson that the player plays next.</summary>
    public void StartSchoolingGame() => StartGame(nameof(StartSchoolingGame), OpenTableRequestOrigin.Schooling);

    /// <summary>Opens the table of a lesson that the player has won before.</summary>
    /// <param name="index">The index of the lesson, from 0.</param>
    public void RepeatLesson(int index) => RepeatLessonAt(activePlan!.lessonTables[index]);

    public void StartAlternativeGame() => StartGame(nameof(StartAlternativeGame), OpenTableRequestOrigin.Lobby);

    /// <summary>Opens the popup that asks new players how well they know backgammon.</summary>
    public void OpenFirstTimeLoadPopup(bool show, bool fifo, Action? onClosed)
    {
        Bg.Report($"{Name} {nameof(OpenFirstTimeLoadPopup)}");
        if (Bg.V.currentViewState == BgViewState.Game)
        {
            Bg.Report($"{Name} {nameof(OpenFirstTimeLoadPopup)} already in game not opening popup ");
            return;
        }
        Open(Bg.assets.templates.schoolingFirstTimeLoadPopup, show, fifo, onClosed);
    }

    /// <summary>Opens the lounge, which shows the five lessons as stages.</summary>
    public void OpenSchoolingPopup(bool show, bool fifo, Action? onClosed)
    {
        Bg.Report($"{Name} {nameof(OpenSchoolingPopup)}");
        if (activePlan == null)
        {
            OnPopupFailed(new InvalidOperationException("cant open popup BgFeaturePopupBase because plan is null"));
            return;
        }
        LoadSkin().Done(_ => Open(Bg.assets.templates.schoolingPopup, show, fifo, onClosed), OnPopupFailed);
    }

    public IPromise<FeatureSkin> LoadSkin() =>
        skin != null
            ? Promise.Resolved(skin)
            : Bg.C.assetBundles.GetAllAssets(Address(activePlan?.assetPaths?.loungePath)).Then(found => skin = found);

    /// <summary>Called when the player says that they are new to backgammon.</summary>
    public void UserPreferenceSelectNew()
    {
        ReportHowToPlayPopupChoice("new player");
        TrySendUserPreference(SendUserPreferenceeRegular);
    }

    public void UserPreferenceSelectKnowTheBasics()
    {
        ReportHowToPlayPopupChoice("Know the basics");
        TrySendUserPreference(SendUserPreferenceeRegular);
    }

    /// <summary>Called when the player says that they know the game well.</summary>
    public void UserPreferenceSelectAlternative()
    {
        ReportHowToPlayPopupChoice("pro");
        TrySendUserPreference(SendUserPreferenceAlternative);
    }

    /// <summary>
    /// Finds the view with what the teacher says after the lesson that was won last; null when the skin lacks it.
    /// </summary>
    public Template? GetPostGameSequenceTemplate()
    {
        var name = $"{NC_SCHOOLING_SEQUENCE_PREFIX}{SequenceNumber}";
        var template = skin?.viewTemplates.GetValueOrDefault(name);
        if (template == null)
            Bg.ReportError($"{Name} the tutorial skin has no template {name}");
        return template;
    }

    /// <summary>
    /// Called when the teacher has finished speaking after a lesson. Only the words after the last lesson are repeated when the
    /// lounge opens again.
    /// </summary>
    public void OnSequenceEnded()
    {
        baseFeature.SaveKeyValue(SeenKey(currentTierOrder), true);
        TagStatus();
    }

    public void SendCollectPlanPrizes()
    {
        if (isInteractable)
            Hold(SendCollectPrizeCommand());
    }

    /// <param name="isGame">Whether the player leaves the tutorial at the end of a game, and not in the lounge.</param>
    public void OnClickSkipTutorial(bool isGame)
    {
        _quitTutorialFromGame = isGame;
        ReportQuitTutorial(isGame);
        SendSkipTutorialCommand();
        // If the connection breaks before the answer, the tutorial would otherwise open again after the login.
        if (tutorialStatus == SchoolingLounge.STATE_IN_PROGRESS)
            activePlan!.tutorialStatus = SchoolingLounge.STATE_SKIP;
    }

    /// <summary>Closes the tutorial's popup, and uncovers the lobby.</summary>
    public void ExitFeature()
    {
        Bg.Report($"{Name} {nameof(ExitFeature)}");
        TurnOffSchoolingLayer();
        if (popup is { IsDestroyed: false })
            Bg.C.popups.ClosePopUp(popup);
        onClosePrompt.Raise();
    }

    /// <summary>Leaves the lounge after the prize, with which the tutorial ends.</summary>
    public void ExitLounge()
    {
        TriggerIMSEvent(BgIMSConsts.TRIGGER_SCHOOLING_CLOSE_LOUNGE);
        ExitFeature();
    }

    /// <summary>
    /// Called for the Escape key in the lounge: asks whether the player wants to leave the tutorial, unless the teacher speaks
    /// or the prize is shown. A player who has come to repeat a lesson leaves at once.
    /// </summary>
    public void OnBackClick()
    {
        if (popup is SchoolingPopup { lounge.isForRepeating: true })
        {
            ExitFeature();
            return;
        }
        if (popup is not SchoolingPopup { lounge: var lounge } || HasSequenceToShow || lounge.winScreen.isInWinView)
            return;
        lounge.quitView.Show();
    }

    /// <summary>Repeats a lesson that was lost.</summary>
    public void OnClickGameEndRepeatStage()
    {
        if (canRepeatLessons)
            RepeatLessonAt(Bg.M.gameCollection.tableId);
        else
            StartSchoolingGame();
    }

    /// <summary>Leaves a lesson that was won. The lobby then opens the lounge.</summary>
    public void OnClickGameEndContinueToNextStage()
    {
        wantsNextLesson = !canRepeatLessons;
        Bg.V.ShowLobby();
        if (canRepeatLessons)
            Bg.V.GetLobbyQueue().AddCommand(Name, () => OpenSchoolingPopup(true, false, null));
    }

    /// <summary>
    /// Called after the first game for players who know backgammon: begins the second one, or shows the lobby if the player can't
    /// afford it.
    /// </summary>
    /// <returns>False when the table can't be opened, so that the player may try again.</returns>
    public IPromise<bool> OnClickNewAlternativePlayNextGame()
    {
        Bg.Report($"[NEW_FTUE] {Name} {nameof(OnClickNewAlternativePlayNextGame)}");
        var (collection, game) = (Bg.M.gameCollection, Bg.M.game);
        collection.firstGameId = 0;
        Bg.M.opponent.profilePicture = null;
        if (Bg.C.game.IsTutorial())
            collection.tableId = NextTable();
        if (Bg.M.player.totalBalance < game.gameBet)
        {
            Bg.V.ShowLobby();
            Bg.C.ims.HandleInsufficiantBalanceEvent(game.gameBet, true);
            return Promise.Resolved(true);
        }
        return Bg.C.tables.OnPlayClick(
            LessonsRoom,
            collection.tableId,
            TableGameType.Cash,
            false,
            OpenTableRequestOrigin.Unknown
        );
    }

    private static string Name => nameof(SchoolingController);

    private static int FirstTable => Bg.M.lobby.GetFirstTable()?.id ?? 1;

    private int NextTable()
    {
        if (activePlan?.progress is { } progress)
            return progress.tableId;
        Bg.ReportError(
            $"[NEW_FTUE] {nameof(OnClickNewAlternativePlayNextGame)} activePlan.progress.tableId is null — falling back to tableId={FirstTable}"
        );
        return FirstTable;
    }

    private static void RepeatLessonAt(int table)
    {
        if (Bg.M.lobby.gameInProcces)
            return;
        // The last two lessons would otherwise leave out what they have explained before.
        SchoolingTooltipGameControllerFourFiveBase.ForgetSharedTooltips();
        Bg.C.tables.OnPlayClick(LessonsRoom, table, TableGameType.Cash, false, OpenTableRequestOrigin.Schooling);
    }

    private void StartGame(string name, OpenTableRequestOrigin origin)
    {
        Bg.Report($"{Name} {name} ");
        if (Bg.M.lobby.gameInProcces)
        {
            Bg.Report($"{Name} {name} game still in progress returning");
            return;
        }
        if (activePlan?.progress is not { } progress)
        {
            Bg.Report($"{Name} {name} no plan progress ,sending and will callback");
            _onProgressCallback = () => StartGame(name, origin);
            SendGetPlanProgressCommand();
            return;
        }
        Bg.C.tables.OnPlayClick(LessonsRoom, progress.tableId, TableGameType.Cash, false, origin);
    }

    private void TryCallHandleLoungeStartup()
    {
        Bg.Report(
            $"{Name} {nameof(TryCallHandleLoungeStartup)} active plan null:{activePlan == null},needToShowLounge:{isTutorialActive} openPopup:{openPopup}"
        );
        if (!isTutorialActive || !openPopup)
            return;
        openPopup = false;
        HandleLoungeStartup();
    }

    private void HandleLoungeStartup()
    {
        Bg.Report($"{Name} {nameof(HandleLoungeStartup)} called with plan type {planType},isFirstGame:{isFirstGame}");
        TurnOnSchoolingLayer();
        switch (planType)
        {
            case ePlanType.fullOnBoarding when isFirstGame:
                StartSchoolingGame();
                break;
            case ePlanType.fullOnBoarding:
                OpenSchoolingPopup(true, false, null);
                break;
            case ePlanType.partialOnBoarding or ePlanType.alternative or ePlanType.newAlternative when isFirstGame:
                Bg.Report(
                    $"[NEW_FTUE] HandleLoungeStartup branching to StartAlternativeGame planType={planType} status={tutorialStatus} tierOrderId={activePlan!.currentTutorialTierOrder}"
                );
                StartAlternativeGame();
                break;
            case ePlanType.newAlternative:
                Bg.Report(
                    "[NEW_FTUE] HandleLoungeStartup new-alt tier-2 — handing off to lobby. Player taps 'Play now' on the table to enter Game 2."
                );
                ExitFeature();
                break;
            case ePlanType.popup:
                OpenFirstTimeLoadPopup(true, false, null);
                break;
            default:
                // Nothing will be opened, so the lobby must not stay covered.
                Bg.ReportError($"{Name} {nameof(HandleLoungeStartup)} invalid plan type:{planType}");
                ExitFeature();
                break;
        }
    }

    private void Open(SceneObjectRef template, bool show, bool fifo, Action? onClosed)
    {
        try
        {
            var opened = template.Instantiate<BgPopupBase>();
            popup = opened;
            opened.OnClosed(() =>
            {
                // By now the next popup may be open, which mustn't be forgotten.
                if (popup == opened)
                    popup = null;
                onClosed?.Invoke();
            });
            if (show)
                Bg.C.popups.ShowPopup(opened, removeCurrent: true, fifo);
            else
                Bg.C.popups.AddPopUp(opened, fifo);
        }
        catch (Exception error)
        {
            OnPopupFailed(error);
        }
        openPopup = false;
    }

    private void OnPopupFailed(Exception error)
    {
        openPopup = false;
        TurnOffSchoolingLayer();
        Bg.HandleError($"{Name} failed to open popup", error);
    }

    /// <summary>Tells the server how well the player knows backgammon. Only the first of several quick clicks counts.</summary>
    private void TrySendUserPreference(Func<IPromise> send)
    {
        if (!isInteractable)
            return;
        if (planType != ePlanType.popup)
        {
            Bg.Report("called TrySendUserPreference when plan type is not popup");
            // The player has answered before, but the first game couldn't be opened.
            OpenPopup();
            return;
        }
        Hold(send());
    }

    private void OnViewChange(BgView.BgViewChangeEvent change)
    {
        Bg.Report($"{Name} {nameof(OnViewChange)} new state:{change.newState}");
        if (change.newState != BgViewState.Game)
            return;
        // A late answer about the player's progress would otherwise open the lounge over the game.
        openPopup = false;
        if (isTutorialActive || popup != null)
            ExitFeature();
    }

    private void OnReconnect() => (openPopup, _isPlanOld) = (false, true);

    private void TagStatus() => Bg.C.notifications.SetStringTag(SET_STRING_TUTORIAL_STATUS_KEY, tutorialStatus);

    private static void TriggerIMSEvent(int trigger) =>
        Bg
            .C.ims.HandleRealEventRequestAndTrigger((BgIMSController.EventDataRequestId)trigger, trigger)
            .Catch(error => Bg.ReportError($"No messages for the end of the tutorial: {error.Message}"));
}
