using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The exclusive stage, and the prizes of tiers and of the plan.</summary>
public abstract partial class BaseSnLController
{
    /// <summary>The player has landed on its entry just now.</summary>
    private bool _needToReportExcluisveEnter;

    /// <summary>How it stands there has to be asked for when the turn ends.</summary>
    private bool _needToSendExclusiveProgress;

    private bool _requireExclusiveTransition;

    public void OnExclusiveStageDataCommandReceived(SnLExclusiveStageModel stage)
    {
        if (progress is not { } known)
            return;
        activePlan!.exclusive = stage;
        UpdateGemsFromModel(stage.gemBalance);
        known.isExclusiveStageActive = true;
        if (_needToReportExcluisveEnter)
            ReportExclusiveEnter();
        _needToReportExcluisveEnter = false;
        var isOpen = isLoungeOpen;
        OnProgress();
        if (isOpen)
            baseFeature.StartRoutine(OpenExclusiveStageRoutine(_requireExclusiveTransition));
        _requireExclusiveTransition = false;
    }

    /// <summary>The player wants to go back to the regular board.</summary>
    public void CloseExclusiveStage()
    {
        isInteractable = false;
        comms.SendCloseExclusiveStageCommand();
    }

    public void OnCloseExclusiveStageCommandReceived(bool isClosed)
    {
        ReportExclusiveExit();
        baseFeature.StartRoutine(CloseExclusiveRoutine());
    }

    public void CollectTier() => comms.SendCollectTierCommand();

    public void CollectPlan() => comms.SendCollectPlanCommand();

    public void CollectExclusiveTier() => comms.SendCollectExclusiveTierCommand();

    public void OnCollectionMessageReceived(SnLCollectionModel collection) => UpdateCollectionData(collection);

    public virtual void UpdateCollectionData(SnLCollectionModel collection)
    {
        isInteractable = false;
        baseFeature.StartRoutine(
            collection.collectionType switch
            {
                SnLCollectionModel.eCollectionType.tier => TierCollectionRoutine(collection.goods),
                SnLCollectionModel.eCollectionType.plan => PlanCollectionRoutine(collection.goods),
                _ => ExclusiveTierCollectionRoutine(collection.goods),
            }
        );
    }

    /// <summary>The tile before the last one has opened it.</summary>
    private void OnReceivedExclusiveGood() =>
        _needToReportExcluisveEnter = _needToSendExclusiveProgress = _requireExclusiveTransition = true;

    private IEnumerator OpenExclusiveStageRoutine(bool requireTransition)
    {
        isInteractable = false;
        if (requireTransition && GetSubView<ITransitionHandler>() is { } curtain)
            yield return curtain.EnterExclusiveTransition();
        yield return InitializeOnExclusivePlanProgress(requireTransition);
        SwitchStageAmbientSound();
        TryContinue();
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
        isInteractable = false;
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
        TryContinue();
    }

    private IEnumerator TierCollectionRoutine(QuillmarGoodsList? goods)
    {
        yield return Collect(GetSubView<ITierCollector>(), goods);
        if (progress is not { } known)
            yield break;
        known.tierState = SnLPlanProgressModel.STATE_PLAYING;
        if (currentTier == tiersAmount && planState != SnLPlanProgressModel.STATE_LOOP && hasPlanGoods)
        {
            known.planState = SnLPlanProgressModel.STATE_COMPLETE;
            isInteractable = true;
            onPlanCompleted.Raise();
        }
        else
            yield return GoToNextTier();
    }

    private IEnumerator PlanCollectionRoutine(QuillmarGoodsList? goods)
    {
        yield return Collect(GetSubView<IPlanCollector>(), goods);
        yield return GoToNextTier();
    }

    /// <summary>The stage ends with its prize.</summary>
    private IEnumerator ExclusiveTierCollectionRoutine(QuillmarGoodsList? goods)
    {
        yield return Collect(GetSubView<IExclusiveTierCollector>(), goods);
        if (exclusive != null)
            exclusive.tierState = SnLPlanProgressModel.STATE_PLAYING;
        yield return CloseExclusiveRoutine();
    }

    private IEnumerator GoToNextTier()
    {
        _requireTierTransition = true;
        if (GetSubView<ITransitionHandler>() is { } curtain)
            yield return curtain.EnterTierTransition();
        comms.SendGetPlanProgressCommand();
    }

    private IEnumerator Collect(IGoodsCollector? collector, QuillmarGoodsList? goods)
    {
        if (collector != null)
            yield return collector.CollectionRoutine();
        else if (goods != null)
            baseFeature.UpdateGoods(goods);
    }
}
