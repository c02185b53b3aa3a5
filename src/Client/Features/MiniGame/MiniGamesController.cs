using System.Collections;
using static Kestrune.Client.Features.MiniGame.MiniGameModel;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// Mini-games: a way of stages with chests, each with a prize or the end of the run. The player may stop and take what he has, or go
/// on. The server knows what is in the chests; here they are opened.
/// </summary>
public sealed class MiniGamesController : FeatureControllerBase
{
    private AssetsPaths _paths = new();
    private PlanType _shown = PlanType.Lobby;
    private Routine? _show;

    public MiniGamesController()
        : base("miniGame")
    {
        On("N1", MiniGameParser.ParsePlans, OnPlansMessageReceived);
        On("N2", MiniGameParser.ParseProgress, OnMiniGameCommandReceived);
        On("N3", MiniGameParser.ParseAction, OnPlayerAction, command: new MiniGameUserPlayCommand());
        Bg.M.player.onGemBalanceUpdate += UpdateGemBalance;
    }

    /// <summary>Anything of the mini-game that is shown has changed.</summary>
    public Signal onGameChanged { get; } = new();

    /// <summary>Something has happened on which the narrator speaks, or falls silent.</summary>
    public Signal<string> onDialogueEvent { get; } = new();

    /// <summary>The player wants to stop, and has to confirm it.</summary>
    public Signal onMessagePromptOpen { get; } = new();

    /// <summary>He has: his prizes are shown.</summary>
    public Signal onCollectScreenOpenRequest { get; } = new();

    /// <summary>It hangs on the shelf of the lobby, and games say nothing of it.</summary>
    public override bool isOnShow => false;

    public override bool isPlanActive => HasActiveMiniGame(_shown);

    public override int indicatorCount =>
        Model.GetMiniGame(PlanType.Lobby) is { IsInCoolDown: false } game ? game.indicatorCount : 0;

    /// <summary>The one in the lounge; none before the server has told it.</summary>
    public MiniGameModel? game => Model.GetMiniGame(_shown);

    protected override AssetsPaths? assetPaths => _paths;

    protected override int FeatureMinLevel => Bg.M.lobby.minigameMinLevel;

    private static MiniGamesModel Model => Bg.M.miniGames;

    public bool HasActiveMiniGame(PlanType planType) => Model.activePlans.Contains(planType);

    /// <summary>Each time the lobby is shown: games may have brought stars.</summary>
    public void SendMiniGameGetActivePlansCommand() => SendGetPlanCommand();

    public void SendMiniGameGetUserPlanProgressCommand(PlanType planType) => Send("N2", (int)planType);

    /// <summary>Opens one as soon as the server has told how the player stands.</summary>
    public void OpenMiniGame(PlanType planType)
    {
        if (isLoungeOpen)
            return;
        _shown = planType;
        OpenPopup();
    }

    public void SendUserAction(UserAction userAction)
    {
        if (game == null || !isInteractable)
            return;
        isInteractable = false;
        Send("N3", (int)_shown, (int)userAction);
    }

    public void SendRevive() => SendPaid(UserAction.REVIVE, game?.GetRevivalCost() ?? MiniGameModel.NoRevival);

    public void SendPayWithSecondaryCurrency() =>
        SendPaid(UserAction.PAY_WITH_ITEM_CURRENCY, game?.secondaryItemCurrency.entryFeeThreshold ?? 0);

    /// <summary>The server knows better how things stand.</summary>
    public override void OnErrorReceived(string code, string error)
    {
        if (code != "N3")
        {
            base.OnErrorReceived(code, error);
            return;
        }
        Bg.ReportError($"{GetType().Name} action refused: {error}");
        Release();
        SendGetProgressCommand();
    }

    /// <summary>An action without an answer may have been done, or not.</summary>
    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        if (code == "N3" && isLoungeOpen)
            SendGetProgressCommand();
    }

    /// <summary>Whoever is under way can't just leave.</summary>
    public override void OnBackClick()
    {
        if (game is not { isUnderWay: true })
            base.OnBackClick();
        else if (isInteractable)
            popup?.TryCloseTop();
    }

    public override void SendGetTableConfigCommand() { }

    protected override void SendGetPlanCommand() => Send("N1");

    protected override void SendGetProgressCommand() => SendMiniGameGetUserPlanProgressCommand(_shown);

    protected override void ResetUserData()
    {
        Model.miniGames.Clear();
        Model.activePlans = [];
        base.ResetUserData();
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        _shown = PlanType.Lobby;
    }

    private void OnPlansMessageReceived((List<PlanType> Plans, AssetsPaths Paths) told)
    {
        (Model.activePlans, _paths) = told;
        if (told.Plans.Count == 0)
            Model.miniGames.Clear();
        onPlanChanged.Raise();
        if (isLoungeOpen)
            SendGetProgressCommand();
        else if (HasActiveMiniGame(PlanType.Lobby))
            SendMiniGameGetUserPlanProgressCommand(PlanType.Lobby);
    }

    private void OnMiniGameCommandReceived(MiniGameModel received)
    {
        if (_show != null)
            baseFeature.StopRoutine(_show);
        Model.AddMiniGame(received);
        StartPlanTimer(received.cooldownEndDate);
        // Outside of it, gems may have been bought that the player has yet to take.
        if (isLoungeOpen || isOpening)
            Bg.M.player.gemBalance = received.secondaryItemCurrency.balance;
        OnProgress();
        onGameChanged.Raise();
    }

    private void OnPlayerAction(MiniGameActionModel action)
    {
        if (Model.GetMiniGame(action.planType) is not { } played)
            return;
        played.mainCurrency.balance = action.mainCurrency;
        played.onCurrencyAmountChanged.Raise();
        // Gems among the prizes are counted when they arrive.
        if (action.actionType != UserAction.COLLECT)
            Bg.M.player.gemBalance = action.secondaryItemCurrency;
        played.revivesLeft = action.revivesLeft;
        _show = baseFeature.StartRoutine(
            action.actionType switch
            {
                UserAction.PLAY_NEXT_STAGE => ShowChests(played, action),
                UserAction.COLLECT => ShowCollection(action.wonGoods),
                UserAction.QUIT => AskAnew(),
                _ => Begin(played, action),
            }
        );
    }

    private IEnumerator Begin(MiniGameModel played, MiniGameActionModel action)
    {
        if (action.actionType != UserAction.REVIVE)
            played.currentStage = 0;
        played.tierGoods = action.tierGoods;
        Continue(played, action);
        yield break;
    }

    private IEnumerator ShowChests(MiniGameModel played, MiniGameActionModel action)
    {
        var chosen = played.nextStageWonGoods;
        if (GetSubView<IMiniGamePrizeBoxes>() is { } boxes)
            yield return boxes.OpenBoxes();
        played.tierGoods = action.tierGoods;
        if (action.state == MiniGameModel.STATE_RUNNING)
        {
            onGameChanged.Raise();
            if (GetSubView<IMiniGameStages>() is { } stages)
                yield return stages.MoveAvatar(Math.Min(chosen.Steps(), played.stagesAmount - 1 - played.currentStage));
        }
        Continue(played, action);
    }

    private void Continue(MiniGameModel played, MiniGameActionModel action)
    {
        played.state = action.state;
        played.assistant = action.assistant;
        played.SetGoods(action.wonGoods, action.otherGoods);
        isInteractable = true;
        onGameChanged.Raise();
        OfferGemsInTime(played);
    }

    private IEnumerator ShowCollection(QuillmarGoodsList goods)
    {
        if (GetSubView<IMiniGameCollectView>() is { } view)
            yield return view.CollectionRoutine(goods);
        else
            baseFeature.UpdateGoods(goods);
        SendGetProgressCommand();
    }

    private IEnumerator AskAnew()
    {
        SendGetProgressCommand();
        yield break;
    }

    private void SendPaid(UserAction action, int price)
    {
        if (Bg.M.player.gemBalance >= price)
            SendUserAction(action);
        else if (!Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_GEMS_BALANCE))
            Bg.C.ims.DisplayCashier(PopupDisplayMode.ShowAndKeep).Done();
    }

    /// <summary>Whoever will lack gems gets the right offer at once when he needs them.</summary>
    private static void OfferGemsInTime(MiniGameModel played)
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

    private void UpdateGemBalance(long balance)
    {
        foreach (var known in Model.miniGames)
            known.secondaryItemCurrency.balance = (int)Math.Min(balance, int.MaxValue);
        onGameChanged.Raise();
    }
}
