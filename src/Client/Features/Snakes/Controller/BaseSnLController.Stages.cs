using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Opens and closes the exclusive stage, and collects the prizes of tiers and of the plan.</summary>
public abstract partial class BaseSnLController
{
    /// <summary>Whether the state of the exclusive stage has to be requested at the end of the turn.</summary>
    private bool _needToSendExclusiveProgress;

    /// <summary>Whether the player has yet to enter the exclusive stage, which a curtain hides and the statistics note.</summary>
    private bool _requireExclusiveTransition;

    public void OnExclusiveStageDataCommandReceived(SnLExclusiveStageModel stage)
    {
        if (progress is not { } known)
            return;
        activePlan!.exclusive = stage;
        UpdateGemsFromModel(stage.gemBalance);
        if (_requireExclusiveTransition)
            ReportExclusiveEnter();
        if (isLoungeOpen)
            baseFeature.StartRoutine(OpenExclusiveStageRoutine(known, _requireExclusiveTransition));
        else
        {
            known.isExclusiveStageActive = true;
            OnProgress();
        }
        _requireExclusiveTransition = false;
    }

    /// <summary>Asks the server to lead the player back to the regular board.</summary>
    public void CloseExclusiveStage() => Hold("the way back", comms.SendCloseExclusiveStageCommand());

    public void OnCloseExclusiveStageCommandReceived(bool isClosed)
    {
        ReportExclusiveExit();
        baseFeature.StartRoutine(CloseExclusiveRoutine());
    }

    public void CollectTier() => Hold("the prize of a tier", comms.SendCollectTierCommand());

    public void CollectPlan() => Hold("the prize of the plan", comms.SendCollectPlanCommand());

    public void CollectExclusiveTier() => Hold("the prize of the stage", comms.SendCollectExclusiveTierCommand());

    public void OnCollectionMessageReceived(SnLCollectionModel collection) => UpdateCollectionData(collection);

    public virtual void UpdateCollectionData(SnLCollectionModel collection) =>
        baseFeature.StartRoutine(CollectionRoutine(collection));

    /// <summary>Called when a tile has opened the exclusive stage, which the player enters after the turn.</summary>
    private void OnReceivedExclusiveGood() => _needToSendExclusiveProgress = _requireExclusiveTransition = true;

    private IEnumerator OpenExclusiveStageRoutine(SnLPlanProgressModel known, bool requireTransition)
    {
        using var way = Hold("the exclusive stage");
        if (requireTransition && GetSubView<ITransitionHandler>() is { } curtain)
            yield return curtain.EnterExclusiveTransition();
        // The lounge changes only now, since a curtain may have had to hide it first.
        known.isExclusiveStageActive = true;
        yield return InitializeOnExclusivePlanProgress(requireTransition);
        SwitchStageAmbientSound();
    }

    private IEnumerator InitializeOnExclusivePlanProgress(bool requireTransition)
    {
        var curtain = GetSubView<ITransitionHandler>();
        if (requireTransition)
            curtain?.SetExclusiveInsideIdle();
        onExclusiveStageStateChange.Raise();
        yield return WaitForCameraInitializeRoutine();
        GetExclusiveBoardView()?.InitializeBoard();
        yield return AdjustCharacterAndCameraRoutine();
        if (requireTransition && curtain != null)
            yield return curtain.FinishExclusiveTransition();
    }

    private IEnumerator CloseExclusiveRoutine()
    {
        using var way = Hold("the way back");
        var curtain = GetSubView<ITransitionHandler>();
        if (curtain != null)
            yield return curtain.EnterRegularTransition();
        if (progress != null)
            progress.isExclusiveStageActive = false;
        onExclusiveStageStateChange.Raise();
        SwitchStageAmbientSound();
        yield return AdjustCharacterAndCameraRoutine();
        if (curtain != null)
            yield return curtain.FinishRegularTransition();
    }

    private IEnumerator CollectionRoutine(SnLCollectionModel collection)
    {
        using var show = Hold("a prize");
        var known = progress;
        IGoodsCollector? collector = collection.collectionType switch
        {
            SnLCollectionModel.eCollectionType.tier => GetSubView<ITierCollector>(),
            SnLCollectionModel.eCollectionType.plan => GetSubView<IPlanCollector>(),
            _ => GetSubView<IExclusiveTierCollector>(),
        };
        if (collector != null)
            yield return collector.CollectionRoutine();
        else if (collection.goods != null)
            baseFeature.UpdateGoods(collection.goods);
        // Progress that the server has sent meanwhile already shows what follows the prize.
        if (known == null || known != progress)
            yield break;
        yield return collection.collectionType switch
        {
            SnLCollectionModel.eCollectionType.tier => EndTier(known, show),
            SnLCollectionModel.eCollectionType.plan => GoToNextTier(),
            _ => EndExclusiveStage(),
        };
    }

    private IEnumerator EndTier(SnLPlanProgressModel known, LoungeHold show)
    {
        known.tierState = SnLPlanProgressModel.STATE_PLAYING;
        if (currentTier != tiersAmount || planState == SnLPlanProgressModel.STATE_LOOP || !hasPlanGoods)
            yield return GoToNextTier();
        else
        {
            show.Dispose();
            known.planState = SnLPlanProgressModel.STATE_COMPLETE;
            onPlanCompleted.Raise();
        }
    }

    /// <summary>Returns to the regular board when the prize of the exclusive stage was collected.</summary>
    private IEnumerator EndExclusiveStage()
    {
        if (exclusive != null)
            exclusive.tierState = SnLPlanProgressModel.STATE_PLAYING;
        yield return CloseExclusiveRoutine();
    }

    private IEnumerator GoToNextTier()
    {
        if (isTimeUp)
            yield break;
        _requireTierTransition = true;
        if (GetSubView<ITransitionHandler>() is { } curtain)
            yield return curtain.EnterTierTransition();
        HoldUntilAnswered("the next tier", comms.SendGetPlanProgressCommand);
    }
}
