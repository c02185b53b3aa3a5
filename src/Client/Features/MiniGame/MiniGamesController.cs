using System.Collections;
using static Kestrune.Client.Features.MiniGame.MiniGameModel;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// The mini-games: a path of stages with chests, each of which holds a prize or the end of the run. The player can stop and take
/// what was won, or go on. The server decides what the chests hold; here they are opened.
/// </summary>
public sealed class MiniGamesController : FeatureControllerBase
{
    private AssetsPaths _paths = new();
    private PlanType _shown = PlanType.Lobby;
    private Routine? _show;

    public MiniGamesController()
        : base("miniGame")
    {
        HasPlan("N1", MiniGameParser.ParsePlans, OnPlansMessageReceived, command: new MiniGameGetActivePlansCommand());
        On(
            "N2",
            MiniGameParser.ParseProgress,
            OnMiniGameCommandReceived,
            command: new MiniGameGetUserPlanProgressCommand()
        );
        On("N3", MiniGameParser.ParseAction, OnPlayerAction, command: new MiniGameUserPlayCommand());
        Bg.M.player.onGemBalanceUpdate += balance => Model.miniGames.ForEach(known => known.UpdateGemBalance(balance));
    }

    /// <summary>False, since the mini-games have a place of their own on the lobby's shelf, and none in games.</summary>
    public override bool isOnShow => false;

    public override bool isPlanActive => HasActiveMiniGame(_shown);

    public override int indicatorCount =>
        Model.GetMiniGame(PlanType.Lobby) is { IsInCoolDown: false } game ? game.indicatorCount : 0;

    /// <summary>The mini-game that the lounge shows; null until the server has sent it.</summary>
    public MiniGameModel? game => Model.GetMiniGame(_shown);

    protected override AssetsPaths? assetPaths => _paths;

    protected override int FeatureMinLevel => Bg.M.lobby.minigameMinLevel;

    private static MiniGamesModel Model => Bg.M.miniGames;

    public bool HasActiveMiniGame(PlanType planType) => Model.activePlans.Contains(planType);

    /// <summary>
    /// Asks at which places there are mini-games, and then for the player's progress, since games may have brought stars.
    /// </summary>
    public void SendMiniGameGetActivePlansCommand() => SendGetPlanCommand();

    /// <returns>A promise that is settled when the answer was handled, or none came.</returns>
    public IPromise SendMiniGameGetUserPlanProgressCommand(PlanType planType) => Send("N2", (int)planType);

    /// <summary>Opens a mini-game as soon as the server has told the player's progress.</summary>
    public void OpenMiniGame(PlanType planType)
    {
        if (isLoungeOpen)
            return;
        _shown = planType;
        OpenPopup();
    }

    public void SendUserAction(UserAction userAction)
    {
        if (game != null && isInteractable)
            Hold("a choice", Send("N3", (int)_shown, (int)userAction));
    }

    public void SendRevive() => SendPaid(UserAction.REVIVE, game?.GetRevivalCost() ?? MiniGameModel.NoRevival);

    public void SendPayWithSecondaryCurrency() =>
        SendPaid(UserAction.PAY_WITH_ITEM_CURRENCY, game?.secondaryItemCurrency.entryFeeThreshold ?? 0);

    /// <summary>Called when a request was refused, or its answer couldn't be read.</summary>
    public override void OnErrorReceived(string code, string error)
    {
        if (code != "N3")
        {
            base.OnErrorReceived(code, error);
            return;
        }
        Bg.ReportError($"{GetType().Name} action refused: {error}");
        Release();
        Recover(code, error);
    }

    /// <summary>Called when a request got no answer. The server may have carried out an action all the same.</summary>
    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        if (code == "N3")
            Recover(code, error);
    }

    /// <summary>
    /// Called for the Escape key. During a run, the player can't leave and is told why. After a run, a choice has to be made.
    /// </summary>
    public override void OnBackClick()
    {
        if (game is not { isUnderWay: true })
            base.OnBackClick();
        else if (!isInteractable || popup?.TryCloseTop() != false || GetSubView<MiniGameMessage>()?.TryClose() == true)
            return;
        else if (game.state == MiniGameModel.STATE_RUNNING)
            GetSubView<MiniGameCloseButton>()?.Explain();
    }

    public override void SendGetTableConfigCommand() { }

    /// <summary>
    /// The table that suits the player best, out of all rooms; null when none is open. Games for a small stake may bring no stars.
    /// </summary>
    public override TableModel? FindTable() =>
        RoomAdvice.FindWayOn(Bg.M.lobby.GetCashRooms().SelectMany(room => room.tables));

    protected override void SendGetPlanCommand() => Send("N1");

    protected override void SendGetProgressCommand() => SendMiniGameGetUserPlanProgressCommand(_shown);

    protected override void ResetUserData()
    {
        Model.activePlans = [];
        Model.ClearMiniGames();
        base.ResetUserData();
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        _shown = PlanType.Lobby;
        // All mini-games share one countdown, and the lobby's shelf shows it.
        StartPlanTimer(game?.cooldownEndDate ?? 0);
    }

    private void OnPlansMessageReceived((List<PlanType> Plans, AssetsPaths Paths) told)
    {
        (Model.activePlans, _paths) = told;
        if (told.Plans.Count == 0)
            Model.ClearMiniGames();
        onPlanChanged.Raise();
        if (isLoungeOpen)
            SendGetProgressCommand();
        else if (HasActiveMiniGame(PlanType.Lobby))
            SendMiniGameGetUserPlanProgressCommand(PlanType.Lobby);
    }

    /// <summary>Called when the rest after a run is over, and the next run can begin.</summary>
    protected override void OnPlanTimerEnd() => AwaitNextPlan();

    private void OnMiniGameCommandReceived(MiniGameModel received)
    {
        if (_show != null)
            baseFeature.StopRoutine(_show);
        Model.AddMiniGame(received);
        StartPlanTimer(received.cooldownEndDate);
        var isShown = isLoungeOpen || isOpening;
        // Outside the mini-game, this number may contain bought gems that the player has yet to take.
        if (isShown)
            Bg.M.player.SetTotalGems(received.secondaryItemCurrency.balance);
        OnProgress();
        if (!isShown || received != game)
            return;
        (popup as MiniGameView)?.SetModel(received);
        CheckForIMSContent(received);
    }

    private void OnPlayerAction(MiniGameActionModel action)
    {
        if (Model.GetMiniGame(action.planType) is not { } played)
            return;
        // Collected prizes add their gems to the balance themselves.
        if (action.actionType != UserAction.COLLECT)
            played.UpdateItemCurrencyBalance(action.secondaryItemCurrency);
        played.UpdateMainCurrencyBalance(action.mainCurrency);
        played.SetLives(action.revivesLeft);
        if (played.state != MiniGameModel.STATE_COMPLETED)
            played.SetState(action.state);
        if (played.isUnderWay)
        {
            played.cooldownEndDate = 0;
            StartPlanTimer(0);
        }
        played.SetAssistant(action.assistant);
        CheckForIMSContent(played);
        played.keptGoods = action.keptGoods;
        switch (action.actionType)
        {
            case UserAction.PLAY_NEXT_STAGE:
                _show = baseFeature.StartRoutine(UpdateModel(played, action));
                break;
            case UserAction.COLLECT:
                Collect(played, action.wonGoods);
                break;
            case UserAction.QUIT:
                HoldUntilAnswered("the next run", () => SendMiniGameGetUserPlanProgressCommand(_shown));
                break;
            default:
                played.UpdateTierGoods(action.tierGoods);
                played.SetGoods(action.wonGoods, action.otherGoods);
                if (action.actionType == UserAction.REVIVE)
                    played.onGameRevived.Raise();
                break;
        }
    }

    /// <summary>
    /// Called when an action of the player has failed: asks for the progress if the lounge is open. During a run, the player couldn't
    /// close the lounge, and is therefore led out. The run waits for their return.
    /// </summary>
    private void Recover(string code, string error)
    {
        if (!isLoungeOpen)
            return;
        SendGetProgressCommand();
        if (game is { isUnderWay: true })
            ShowErrorMessage(code, error);
    }

    /// <summary>Opens the chests, and then leads the player to the next ones or to the end of the run.</summary>
    private IEnumerator UpdateModel(MiniGameModel played, MiniGameActionModel action)
    {
        if (action.opened is { } opened)
            (played.nextStageWonGoods, played.nextStageOtherGoods) = opened;
        using (Hold("the chests"))
            if (GetSubView<MiniGamePrizeBoxesView>() is { } boxes)
                yield return boxes.OpenBoxes();
        if (played.nextStageWonGoods.IsFakeFailItem())
        {
            played.onGameDisqualified.Raise();
            yield break;
        }
        played.UpdateTierGoods(action.tierGoods);
        if (played.isLastStage)
        {
            played.onFinalLevelCompleted.Raise();
            yield break;
        }
        using (Hold("the way to the next chests"))
            if (GetSubView<MiniGameAvatar>() is { } avatar)
                yield return avatar.MoveAvatar();
            else
                played.AddToCurrentStage(played.nextSteps);
        played.onMaxStageUpdated.Raise();
        played.SetGoods(action.wonGoods, action.otherGoods);
    }

    /// <summary>
    /// Shows the prizes that the server has paid, or adds them to the player's balances at once when the lounge is closed.
    /// </summary>
    private void Collect(MiniGameModel played, QuillmarGoodsList goods)
    {
        if (isLoungeOpen)
            played.onPrizesCollected.Raise(goods);
        else
            baseFeature.UpdateGoods(goods);
    }

    private void SendPaid(UserAction action, int price)
    {
        if (Bg.M.player.gemBalance >= price)
            SendUserAction(action);
        else if (!Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_GEMS_BALANCE))
            Bg.C.ims.DisplayCashier(PopupDisplayMode.ShowAndKeep).Done();
    }

    /// <summary>
    /// Asks the message service ahead of time for an offer of gems, if the player has too few for the next payment.
    /// </summary>
    private static void CheckForIMSContent(MiniGameModel played)
    {
        var price = played.state switch
        {
            MiniGameModel.STATE_DISQUALIFIED => played.GetRevivalCost(),
            MiniGameModel.STATE_RUNNING or MiniGameModel.STATE_COMPLETED => 0,
            _ => played.secondaryItemCurrency.entryFeeThreshold,
        };
        var missing = price - Bg.M.player.gemBalance;
        if (missing > 0)
            Bg.C.ims.RequestMiniGameInsufficientHeartsData(missing).DoneQuietly();
    }
}
