/*
 * Shows one stage of the road in one of three looks: not reached, ready to collect, or collected.
 * Init has to run first, since it stores the controller that the other methods use; it also ties
 * Refresh to the controller's progress signal. Refresh derives the look from the progress alone,
 * while CollectionRoutine plays the passage from ready to collected and ends in Refresh.
 */
using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>A milestone with its prize. When the player has reached it, a button collects the prize.</summary>
public sealed class MilestoneStageView : Component
{
    private const string ANIM_COLLECTED = "Collected";
    private const string ANIM_COLLECTED_IDLE = "Collected_Idle";
    private const string ANIM_COMPLETED_IDLE = "Completed_Idle";
    private const string ANIM_NOT_COMPLETED = "NotCompleted";

    [FromView]
    private readonly Node _goodsContainer = null!,
        _checkmark = null!;

    [FromView]
    private readonly Label _number = null!;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView(Optional = true)]
    private readonly Node? _lastStageEffect = null;

    private BaseMilestoneController _controller = null!;

    /// <summary>The number of the stage, from 0.</summary>
    public int stageIndex { get; private set; }

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(BaseMilestoneController controller, int index)
    {
        (_controller, stageIndex) = (controller, index);
        _number.Text = $"{index + 1}";
        // The controller gets the number from 1 that the label shows: index 0 sends 1.
        _collectButton.OnClick.Add(() => _controller.CollectStage(stageIndex + 1));
        // These listeners are kept in the controller's list, not by this view, so the callbacks
        // check IsDestroyed themselves before they touch a node.
        controller.loungeListeners.Add(controller.onPlanProgressChanged, Refresh);
        controller.loungeListeners.Add(
            controller.onInteractableChange,
            isFree =>
            {
                if (!IsDestroyed)
                    _collectButton.Interactable = isFree;
            }
        );
        Refresh();
    }

    /// <summary>Lets the milestone's prize fly to the player, and marks it as collected.</summary>
    public IEnumerator CollectionRoutine(QuillmarGoodsList goods)
    {
        _collectButton.Node.Active = false;
        _lastStageEffect?.Active = false;
        _controller.baseFeature.PlaySound("milestone");
        yield return _controller.Deliver(_goodsContainer, goods);
        _goodsContainer.Active = false;
        _checkmark.Active = true;
        yield return Anim.PlaySingleState(ANIM_COLLECTED);
        // Replaces the finished animation with an idle one, chosen by the progress; a stage still
        // listed as complete there would get its button back.
        Refresh();
    }

    private void Refresh()
    {
        if (IsDestroyed || _controller.progress is not { } progress)
            return;
        // A stage past the end of the list gets the default value instead of an exception; below,
        // missing goods likewise leave the container unfilled.
        var state = progress.stageStates.ElementAtOrDefault(stageIndex);
        var isCollected = state == MilestoneProgressModel.STATE_AWARDED;
        var isCompleted = state == MilestoneProgressModel.STATE_COMPLETE;
        _goodsContainer.Active = !isCollected;
        _checkmark.Active = isCollected;
        _collectButton.Node.Active = isCompleted;
        _lastStageEffect?.Active = isCompleted;
        if (!isCollected && progress.stagesJackpots.ElementAtOrDefault(stageIndex) is { } goods)
            _controller.baseFeature.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
        Anim.Play(
            isCollected ? ANIM_COLLECTED_IDLE
            : isCompleted ? ANIM_COMPLETED_IDLE
            : ANIM_NOT_COMPLETED
        );
    }
}
