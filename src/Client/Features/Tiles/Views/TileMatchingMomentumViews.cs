/*
 * Shows the momentum as a row of steps with a timer and a tooltip, and gives other views a shared
 * glow. GoUpMomentum and DropMomentum play the steps' animations one after another and then call
 * UpdateView, which sets everything to what the controller reports. Plan changes also lead to
 * UpdateView, while timer updates touch only the text. Step indexes start at zero, and the first
 * step is where a drop ends.
 */
using System.Collections;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Shows the steps of the momentum, and how long it still lasts. A click explains what momentum is.</summary>
public sealed class TileMatchingTileContainerMomentumView
    : LoungeModule<BaseTileMatchingController>,
        ITileContainerMomentumView
{
    private const double _tooltipShowDuration = 4;

    [FromView]
    private readonly TileMatchingTileContainerMomentumItemView[] _momentumViews = null!;

    [FromView]
    private readonly Node _timerOffContainer = null!,
        _timerOnContainer = null!,
        _tooltipContainer = null!;

    [FromView]
    private readonly Label _timerText = null!,
        _tooltipText = null!;

    [FromView]
    private readonly Button _tooltipBtn = null!;

    /// <summary>
    /// Kept so that the next click can stop a tooltip that is still waiting.
    /// </summary>
    private Routine? _tooltipRoutine;

    public IEnumerator GoUpMomentum(int momentumIndex)
    {
        if (!IsStep(momentumIndex, nameof(GoUpMomentum)))
            yield break;
        // The step before goes out first, which is why index 0 isn't accepted. For index 2, step 1
        // goes dark and then step 2 lights up.
        yield return _momentumViews[momentumIndex - 1].TransitionFromOnToOff();
        yield return _momentumViews[momentumIndex].TransitionFromOffToOn();
        UpdateView();
    }

    /// <summary>Shows how the momentum ends: the light runs back to the first step.</summary>
    public IEnumerator DropMomentum(int previousIndex)
    {
        if (!IsStep(previousIndex, nameof(DropMomentum)))
            yield break;
        yield return _momentumViews[previousIndex].TransitionFromOnToOff();
        // Steps between the old one and the first only flash. From index 3, step 3 goes out, 2 and
        // 1 flash in turn, and step 0 stays lit; from index 1 the loop does nothing.
        for (var i = previousIndex - 1; i > 0; i--)
            yield return _momentumViews[i].TransitionFromOffToOnToOff();
        yield return _momentumViews[0].TransitionFromOffToOn();
        UpdateView();
    }

    protected override void OnModel()
    {
        _tooltipContainer.Active = false;
        _tooltipBtn.OnClick.Add(OnTooltipButtonClick);
        services.LocaliseText(_tooltipText, "TileMatching momentum tooltip");
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onMomentumTimerUpdate, UpdateTimerText);
        UpdateView();
    }

    private void UpdateView()
    {
        // Without an active plan there are no steps, so all the item views are hidden.
        var steps = controller.activePlan?.momentumsList.Count ?? 0;
        for (var i = 0; i < _momentumViews.Length; i++)
        {
            _momentumViews[i].Node.Active = i < steps;
            // Views beyond the plan's steps are only hidden, so the controller isn't asked for a
            // value past the end of its list.
            if (i < steps)
                _momentumViews[i]
                    .UpdateView(controller.GetMomentumValueByIndex(i), controller.currentMomentumIndex == i);
        }
        (_timerOnContainer.Active, _timerOffContainer.Active) = (
            controller.isMomentumActive,
            !controller.isMomentumActive
        );
        UpdateTimerText(controller.momentumRemainingSeconds);
    }

    private void UpdateTimerText(int seconds) =>
        _timerText.Text = DateUtils.MinutesTimespanToDetailedLetter(TimeSpan.FromSeconds(seconds));

    private void OnTooltipButtonClick()
    {
        // Read before the tooltip is hidden below, so a click on an open tooltip just closes it.
        // Stopping the old routine keeps its wait from later hiding a tooltip that was opened
        // anew.
        var isShown = _tooltipContainer.Active;
        _tooltipRoutine?.Stop();
        _tooltipContainer.Active = false;
        if (!isShown)
            _tooltipRoutine = services.StartRoutine(ShowTooltip());
    }

    private IEnumerator ShowTooltip()
    {
        _tooltipContainer.Active = true;
        yield return FeatureUtils.WaitForClick(_tooltipShowDuration);
        _tooltipContainer.Active = false;
    }

    /// <summary>
    /// Accepts 1 up to the last item view. Anything else is logged, and the caller then ends
    /// without animating or updating the view.
    /// </summary>
    private bool IsStep(int index, string operation)
    {
        if (index > 0 && index < _momentumViews.Length)
            return true;
        QuillmarLogger.Error($"{GetType().Name} {operation} newMomentumIndex:{index} invalid");
        return false;
    }
}

/// <summary>A step of the momentum, lit while it is the one that the momentum has reached.</summary>
public sealed class TileMatchingTileContainerMomentumItemView : Component
{
    private const string MOMENTUM_PREFIX = "X";

    [FromView]
    private readonly Label _plainText = null!,
        _litText = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void UpdateView(int value, bool isReached)
    {
        Anim.KeepStateOnDisable(true);
        // Both labels get the same text, for example "X3" for the value 3, so the number stays the
        // same whether the step is lit or not.
        _plainText.Text = _litText.Text = $"{MOMENTUM_PREFIX}{value}";
        Anim.Play(isReached ? "idle_on" : "idle_off");
    }

    public IEnumerator TransitionFromOffToOn() => Anim.PlaySingleState("transition_off_to_on");

    public IEnumerator TransitionFromOnToOff() => Anim.PlaySingleState("transition_on_to_off");

    public IEnumerator TransitionFromOffToOnToOff() => Anim.PlaySingleState("transition_off_to_on_to_off");
}

/// <summary>Base of the views that glow while there is momentum.</summary>
public abstract class TileMatchingMomentumImpactedBaseView
    : LoungeModule<BaseTileMatchingController>,
        IMomentumImpactedView
{
    private const int MOMENTUM = 1;

    protected Animator Anim => Node.Get<Animator>()!;

    public void OnMomentumStart() => Anim.Play("momentum_transition_off_to_on", MOMENTUM);

    public void OnMomentumEnd() => Anim.Play("momentum_transition_on_to_off", MOMENTUM);

    /// <summary>
    /// Goes straight to the lasting state, for a view that is being set up or redrawn;
    /// OnMomentumStart and OnMomentumEnd play the change itself.
    /// </summary>
    protected void UpdateMomentumIdle() =>
        Anim.Play(controller.isMomentumActive ? "momentum_idle_on" : "momentum_idle_off", MOMENTUM);
}
