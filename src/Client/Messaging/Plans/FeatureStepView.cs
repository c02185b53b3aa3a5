namespace Kestrune.Client.Messaging;

/// <summary>The names of the animation states for the steps of an offer plan. They differ between the types of plans.</summary>
/// <param name="Uncollected">The state of a step that can be taken.</param>
/// <param name="Opening">The state of a step that has just opened by itself.</param>
public sealed record StepStates(string Uncollected, string Opening);

/// <summary>Shows a step of an offer plan: its goods, its price, and the button that buys or takes it.</summary>
public sealed class FeatureStepView : Component
{
    public const string ANIMATION_STEP_COLLECTED = "collected";
    public const string ANIMATION_STEP_LOCKED = "locked";
    public const string ANIMATION_STEP_COLLECT = "collect";
    public const string ANIMATION_STEP_UNAVAILABLE_SHAKE = "unavailable_shake";

    private BaseIMSFeature _feature = null!;
    private StepViewReferences _viewRef = null!;
    private StepStates _states = null!;
    private FeatureStage? _stage;

    public Node? goodsContainer => _viewRef.containerGoods;

    public Animator? animator => Node.Find<Animator>(includeInactive: true);

    public void Init(BaseIMSFeature feature, StepViewReferences viewRef, StepStates states) =>
        (_feature, _viewRef, _states) = (feature, viewRef, states);

    /// <summary>Shows a step of the plan; null leaves the view as it is.</summary>
    public void Show(FeatureStage? stage, int day)
    {
        _stage?.OnStageTimerEnd.Remove(OnOpened);
        _stage = stage;
        if (stage == null)
            return;
        stage.OnStageTimerEnd.Add(OnOpened);
        Node.Active = true;
        _viewRef.stepHeader?.SetTextMapping("calendar day txt", day);
        if (_viewRef.buttonAction is { } button)
        {
            button.Interactable = true;
            button.OnClick.RemoveAll();
            button.OnClick.Add(ExecuteStepAction);
        }
        if (stage.StageStatus != FeatureStage.FEATURE_STAGE_STATUS_AWARDED)
            ShowOffer(stage);
        Play(
            stage.StageStatus switch
            {
                FeatureStage.FEATURE_STAGE_STATUS_AWARDED => ANIMATION_STEP_COLLECTED,
                FeatureStage.FEATURE_STAGE_STATUS_LOCKED => ANIMATION_STEP_LOCKED,
                _ => _states.Uncollected,
            }
        );
    }

    protected override void OnDestroy() => _stage?.OnStageTimerEnd.Remove(OnOpened);

    private void ShowOffer(FeatureStage stage)
    {
        var isOffered = _feature.model.FeaturePlanStatus != FeatureBaseModel.FEATURE_PLAN_STATUS_LOCKED;
        var offers = _feature.iZone.Content;
        var item =
            isOffered && stage.ActionIndex < offers.Count
                ? _feature.adapter.ParseCashierItem(_feature.iZone, stage.ActionIndex)
                : null;
        var goods = item?.GoodsList ?? stage.StageGoodsList;
        _feature.adapter.PopulateGoods(_viewRef.containerGoods, goods, _viewRef.goodsContainerType);
        ViewReferencesTools.SetTextPrizes(goods, _viewRef.textPrize, _viewRef.textPrizeLong);
        _viewRef.textPrice?.Node.Active = item != null;
        if (item != null)
            _viewRef.textPrice?.text = _feature.adapter.GetPriceText(item);
    }

    private void ExecuteStepAction()
    {
        if (_stage is not { } stage)
            return;
        if (stage.StageStatus == FeatureStage.FEATURE_STAGE_STATUS_LOCKED)
            Play(ANIMATION_STEP_UNAVAILABLE_SHAKE);
        if (stage.StageStatus != FeatureStage.FEATURE_STAGE_STATUS_OPEN)
            return;
        _feature.asked = this;
        ViewReferencesTools.Pause(_viewRef.buttonAction!);
        _feature.adapter.ExecuteAction(_feature.iZone, stage.ActionIndex);
    }

    private void OnOpened() => Play(_states.Opening);

    private void Play(string state)
    {
        if (animator is { } found && found.Has(state))
            found.Play(state);
    }
}
