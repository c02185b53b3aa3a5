using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Handles the server's messages about the battle passes.</summary>
public abstract partial class BaseBattlepassController
{
    protected const string StageAward = "F5";

    public virtual void OnPlanMessageRecieved(BattlepassPlanModel received)
    {
        var type = received.planType;
        if (type == loungePlanType && IsTooEarly())
            return;
        model.SetPlanByType(received);
        foreach (var timer in new[] { received.planTimer, received.graceTimer })
        {
            timer.onPlanTimerUpdate.Add(seconds => OnPlanTimerUpdate(type, seconds));
            timer.onPlanTimerEnd.Add(() => OnTimeUp(type));
        }
        if (received.planDuration < 1)
            received.graceTimer.StartTimerByDuration(received.graceDuration);
        else
            received.planTimer.StartTimerByDuration(received.planDuration);
        if (type == Main)
            SendGetTableConfigCommand();
        onPlanChanged.Raise();
        // The plan also arrives after a reconnection, and the lounge may then wait for a reply that was lost.
        if (loungePlanType != type)
            return;
        Release();
        SendGetProgressCommand(type);
    }

    public virtual void OnInGameAwardMessageRecieved(BattlepassInGameAwardModel award)
    {
        award.planType = Main;
        model.SetInGameAwardByType(award);
        OnAwardDataReceived(
            new()
            {
                gameId = $"{award.gameId}",
                gameEvent = award.gameEventId,
                awardedItemsAmount = award.awardedItems,
                awardedGameItemsAmount = award.numOfItemsAwardedDuringGame,
                gameItemsBalance = award.itemsBalance,
                stageThreshold = award.itemsThreshold,
            }
        );
        onInGameAwardRecieved.Raise(Main);
    }

    public virtual void OnPlanProgressMessageRecieved(BattlepassProgressModel received)
    {
        var type = received.planType;
        model.SetProgressByType(received);
        if (model.GetPlanByType(type) is { } known)
            (known.itemsBalance, known.itemsThreshold) = (received.itemBalance, received.itemThreshold);
        else
            QuillmarLogger.Error("Battlepass Plan Progress model has no matching plan");
        CountCollectable(type);
        // A full vault is paid instead of opening the lounge, unless the premium side was bought a moment ago.
        var isVaultFull = type == Main && IsVaultThresholdReached(received) && !openedFromPurchase;
        if (type == shownPlanType && !(isVaultFull && isOpening))
            OnProgress();
        else
            onPlanChanged.Raise();
        onProgressChange.Raise(type);
        if (isVaultFull)
            SendGetEndPlanAwardCommand();
    }

    public virtual void OnStageAwardMessageRecieved(BattlepasStageAwardModel award)
    {
        if (model.GetProgressByType(award.planType) is { } known)
        {
            var track = award.isPremium ? known.premiumPassData : known.freemiumPassData;
            track[award.stageId].state = BattlepassStageData.STAGE_STATE_AWARDED;
            CountCollectable(award.planType);
        }
        _owed.Add(award.awardedPrizes);
        if (loungePlanType == award.planType && GetStages() is { } stages)
            stages.OnStageAwarded(award);
        else
            _owed.Pay();
    }

    public abstract void OnEndOfPlanAwardMessageRecieved(BattlepassEndPlanAwardModel award);

    public abstract void OnOpenOfferModelRecieved(BattlepassOpenOfferModel offer);

    public virtual void OnBattlepassItemMessageRecieved(BattlepassEndGameModel endGame)
    {
        var type = endGame.planType;
        if (model.GetPlanByType(type) is not { } known)
        {
            QuillmarLogger.Error("Battlepass End Game model has no matching plan");
            return;
        }
        var reached = model.GetProgressByType(type);
        known.stagesCompletedAmount = endGame.stagesCompletedAmount;
        (known.itemsBalance, known.itemsThreshold) = (endGame.stageBalance, endGame.stageThreshold);
        if (reached != null)
        {
            (reached.prevItemsBalance, reached.previousStageThreshold) = (reached.itemBalance, reached.itemThreshold);
            (reached.itemBalance, reached.itemThreshold) = (endGame.stageBalance, endGame.stageThreshold);
        }
        var award = model.GetInGameAwardByType(type) ?? new() { planType = type };
        // The stored award may be of an earlier game, if this one was over before its first turn.
        award.gameId = Bg.M.game.gameId;
        award.numOfItemsAwardedDuringGame = endGame.itemsAwardedDuringGame;
        model.SetInGameAwardByType(award);
        var isOnward = reached?.currentStage < endGame.currentStage;
        if (loungePlanType == type && (isOnward || endGame.currentStage >= reached?.freemiumPassData.Count - 1))
            SendGetProgressCommand(type);
        onBattlepassItemCommandRecieved.Raise(endGame);
        onItemBalanceChange.Raise(type);
        onPlanChanged.Raise();
    }

    /// <summary>
    /// Called when a plan's time is up, and after the main pass has paid its vault or unclaimed rewards: forgets the plan, and asks
    /// the server for the present one.
    /// </summary>
    public virtual void OnPlanEnd(int planType)
    {
        // The lounge of this plan may still be opening.
        if (shownPlanType == planType)
            GiveUpLounge();
        model.ClearPlanModel(planType);
        if (planType == Main)
        {
            tableConfigs = null;
            onTableConfigsChanged.Raise();
        }
        onPlanChanged.Raise();
        SendGetPlanCommand(planType);
    }

    public override void OnErrorReceived(string code, string error)
    {
        base.OnErrorReceived(code, error);
        TakeClaimBack(code);
    }

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        TakeClaimBack(code);
    }

    private void TakeClaimBack(string code)
    {
        if (code == StageAward)
            GetStages()?.OnStageAwardFailed();
    }

    private void OnTimeUp(int planType)
    {
        if (loungePlanType == planType)
            WhenSeen(End);
        else if (Bg.C.store.isSelling)
            FrameHooks.StartRoutine(EndWhenPaid());
        else
            OnPlanEnd(planType);

        void End()
        {
            if (loungePlanType != planType)
            {
                OnPlanEnd(planType);
                return;
            }
            // The closing lounge still shows the pass, which the end of the plan clears.
            popup!.OnClosed(() => OnPlanEnd(planType));
            CloseFeatureOnTimerEnded();
        }

        // The next plan must not get what is being bought for this one.
        IEnumerator EndWhenPaid()
        {
            yield return Wait.Until(() => !Bg.C.store.isSelling);
            OnTimeUp(planType);
        }
    }

    private void OnPlanTimerUpdate(int planType, int seconds)
    {
        onTimeChange.Raise(planType);
        if (planType == shownPlanType)
            onPlanTimerUpdate.Raise(seconds);
    }
}
