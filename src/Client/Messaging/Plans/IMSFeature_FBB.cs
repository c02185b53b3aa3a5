using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Messaging;

/// <summary>
/// An offer plan with one row of steps. If the steps don't all fit into the view, the row moves on as they are taken.
/// </summary>
public sealed class IMSFeature_FBB : BaseIMSFeature
{
    private const double _moveDuration = 0.6;
    private const int Motion = 1;

    private static readonly StepStates States = new("unlock", "unlock");

    /// <summary>The views of the steps, from the first to the last place of the row.</summary>
    private readonly List<FeatureStepView> _steps = [];

    private SKPoint[] _positions = [];
    private int _first;

    protected override void SetupTiers()
    {
        if (viewRefs.tiers.Count != model.FeatureTiers.Count)
            adapter.LogError(
                $"{nameof(IMSFeature_FBB)}: Tiers data and tiers views counts are not the same. Tiers in data - {model.FeatureTiers.Count}, tiers in View: {viewRefs.tiers.Count}"
            );
        foreach (var tier in viewRefs.tiers.Skip(1))
            tier.container.Active = false;
        foreach (var place in viewRefs.tiers.FirstOrDefault()?.steps ?? [])
        {
            var step = place.container.Add(new FeatureStepView());
            step.Init(this, place, States);
            _steps.Add(step);
        }
        UpdateViews();
    }

    protected override void UpdateViews()
    {
        viewRefs.timerTxt?.SayWhatEnds("time ends in");
        var stages = model.FeatureTiers.FirstOrDefault()?.Stages ?? [];
        _first = FirstOf(stages);
        for (var i = 0; i < _steps.Count; i++)
            _steps[i].Show(stages.ElementAtOrDefault(_first + i), _first + i + 1);
    }

    protected override IEnumerator GoOn(FeatureStepView step)
    {
        yield return step.animator.PlaySingleState(FeatureStepView.ANIMATION_STEP_COLLECT);
        if (FirstOf(model.FeatureTiers[0].Stages) != _first)
            yield return MoveOn();
    }

    /// <summary>
    /// The index of the first step that the view shows. When there are too many steps, the last ones are shown.
    /// </summary>
    private int FirstOf(List<FeatureStage> stages) => Math.Max(0, stages.Count - _steps.Count);

    /// <summary>
    /// Moves the view of the first step to the end of the row, where it shows the next step, and the other views up.
    /// </summary>
    private IEnumerator MoveOn()
    {
        if (_positions.Length == 0)
            _positions = [.. _steps.Select(step => step.Node.Position)];
        var taken = _steps[0];
        yield return taken.animator.PlaySingleState("exit", Motion);
        for (var i = 1; i < _steps.Count; i++)
        {
            _steps[i].Node.Tween().Move(_positions[i - 1], _moveDuration);
            if (_steps[i].animator is { } motion && motion.Has("move", Motion))
                motion.Play("move", Motion);
        }
        _steps.RemoveAt(0);
        _steps.Add(taken);
        taken.Node.Position = _positions[^1];
        Refresh();
        yield return taken.animator.PlaySingleState("enter", Motion);
        yield return Wait.Seconds(_moveDuration);
    }
}
