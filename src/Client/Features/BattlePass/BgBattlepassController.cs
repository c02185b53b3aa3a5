using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>The battle passes in the game: their messages, popups and purchases.</summary>
public partial class BgBattlepassController : BaseBattlepassController
{
    /// <summary>The routine that opens the rewards of ended passes in the lobby; null before the first.</summary>
    private Routine? _lastRewards;

    public BgBattlepassController()
    {
        On("F1", BattlepassParser.ParsePlanCommand, OnPlanMessageRecieved);
        On("F2", BattlepassParser.ParseInGameAwardCommand, OnInGameAwardMessageRecieved, hasStatus: false);
        HasTables("F3");
        On("F4", BattlepassParser.ParseProgressCommand, OnPlanProgressMessageRecieved);
        On(StageAward, BattlepassParser.ParseStageAwardCommand, OnStageAwardMessageRecieved);
        On("F6", BattlepassParser.ParseEndPlanAwardCommand, OnEndOfPlanAwardMessageRecieved);
        On("F7", BattlepassParser.ParseEndGameCommand, OnBattlepassItemMessageRecieved);
        On("F8", BattlepassParser.ParseOpenOfferCommand, OnOpenOfferModelRecieved);
        Bg.C.store.OnPurchaseRecovered += () => model.planTypes.ToList().ForEach(SendGetPlanCommand);
        Bg.C.store.onFailureRead.Add(OfferAgain);
        GameController.OnGameControllerChange += () => Bg.C.game.onTurnStart += OnBGTurnStart;
    }

    /// <summary>False, since only hits bring more keys at dearer tables. The end of a game brings the same everywhere.</summary>
    public override bool growsWithTable => false;

    public override void SendGetPlanCommand(int planType) => Send("F1", planType);

    /// <summary>Asks how many keys the player's last game has brought.</summary>
    public void SendGetInGameAwardCommand() => Send("F2");

    public override void SendGetTableConfigCommand() => Send("F3");

    public override void SendGetProgressCommand(int planType) => Send("F4", planType);

    /// <summary>Claims the reward of a stage.</summary>
    public IPromise SendGetStageAwardCommand(int planType, int stageId, bool isPremium) =>
        Send(StageAward, planType, stageId, isPremium ? 1 : 0);

    public override IPromise SendGetEndPlanAwardCommand() => Send("F6");

    /// <summary>
    /// Asks for the offer of a pass's premium side. Does nothing while the open pass has yet to show that it was just bought.
    /// </summary>
    public void SendOpenOfferCommand(int planType)
    {
        if (loungePlanType != planType || progress?.isPremiumActive != true)
            Send("F8", planType);
    }

    /// <summary>Opens a pass as soon as the server has told how far the player is in it.</summary>
    /// <param name="planType">The type of the pass.</param>
    /// <param name="addToQueue">Whether the pass waits for its turn among the popups.</param>
    public void TryOpenFeatureBattlepass(int planType, bool addToQueue)
    {
        if (isOpening || popup is { IsDestroyed: false } || model.GetPlanByType(planType) is null)
            return;
        shownPlanType = planType;
        Open(addToQueue);
    }

    /// <summary>Lets messages of the message service open a pass.</summary>
    internal IMessagedFeature Of(int planType) =>
        new MessagedPass(() => TryOpenFeatureBattlepass(planType, addToQueue: true));

    /// <summary>Lets messages of the message service open the offer of a pass's premium side.</summary>
    internal IMessagedFeature OfferOf(int planType) => new MessagedPass(() => SendOpenOfferCommand(planType));

    /// <summary>
    /// Asks how far the player is in the shown pass. If the pass has ended, asks for the rewards that are left instead.
    /// </summary>
    protected override void SendGetProgressCommand()
    {
        if (IsPlanInGraceTime(shownPlanType))
            SendGetEndPlanAwardCommand();
        else
            SendGetProgressCommand(shownPlanType);
    }

    /// <summary>
    /// Shows the pass now, or when its turn comes. A popup that it covers, such as the lounge of its feature, comes back
    /// afterwards.
    /// </summary>
    protected override void Present(BgFeaturePopupBase lounge, bool show, bool fifo)
    {
        EndPurchase();
        // Asked for now, so that the messages are there when the player leaves.
        if (shownPlanType == Main)
            Bg.C.ims.RequestCloseBattlepassLoungeEventData().DoneQuietly();
        if (show)
            Bg.C.popups.ShowPopup(lounge, removeCurrent: false, fifo: false);
        else
            Bg.C.popups.AddPopUp(lounge, fifo: false);
    }

    internal override void OnLoungeLeft()
    {
        var isMain = shownPlanType == Main;
        EndPurchase();
        base.OnLoungeLeft();
        if (isMain)
            Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_BATTLEPASS, deleteAfterTriggering: true);
    }

    public override void OnEndOfPlanAwardMessageRecieved(BattlepassEndPlanAwardModel award)
    {
        _lastRewards?.Stop();
        // All ended passes are paid at once. Only the main one's next plan must be requested; the server sends the others.
        var isMainOver = IsPlanInGraceTime(Main) || award.vaultAwardedPrizes.Goods.Count > 0;
        EndOpening();
        var popup = Bg.assets.templates.battlepassEndOfSeasonPopup.Instantiate<BattlepassEndGamePopupHandler>();
        if (popup.TurnOnEndPlanPanel(award, this))
        {
            if (isMainOver)
                popup.OnClosed(() => OnPlanEnd(Main));
            // The lounge of another feature, in which the player has collected the rewards of its pass, comes back afterwards.
            Bg.C.popups.ShowPopup(popup, removeCurrent: isLoungeOpen, fifo: false);
            return;
        }
        popup.DestroyPopup();
        if (isMainOver)
            OnPlanEnd(Main);
    }

    /// <summary>Opens the rewards that still wait in ended passes, as soon as nothing else is shown in the lobby.</summary>
    private void OpenLastRewards()
    {
        _lastRewards?.Stop();
        _lastRewards = FrameHooks.StartRoutine(Open());

        IEnumerator Open()
        {
            yield return Wait.Until(() =>
                Bg.V.lobby is { isDisplayed: true }
                && !Bg.M.lobby.gameInProcces
                && Bg.C.popups.activePopup == null
                && Bg.V.GetLobbyQueue().isEmpty
            );
            if (model.planTypes.Any(IsPlanInGraceTime))
                SendGetEndPlanAwardCommand();
        }
    }

    private void OnBGTurnStart()
    {
        if (Bg.M.game.playerTurnsCount == 0)
            model.ClearAwardModels();
    }

    private sealed class MessagedPass(Action open) : IMessagedFeature
    {
        public IPromise OpenPopupByDecision()
        {
            open();
            return Promise.Resolved();
        }
    }
}
