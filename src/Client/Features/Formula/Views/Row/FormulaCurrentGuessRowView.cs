/*
 * Builds the places of the player's row and plays the judgement of a guess on them. One routine
 * shows right or wrong place by place, and another sends sparks from the newly found orbs to the
 * stone. Both skip places that were confirmed before, and use one index for the result, the
 * earlier state and the place. The places are rebuilt when the plan changes and redrawn from the
 * controller's data after moves.
 */
using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The row into which the player lays orbs. A click on an orb that wasn't judged yet takes it back.</summary>
public sealed class FormulaCurrentGuessRowView : FormulaBaseModelReceiverView, IFormulaGuessRowView
{
    private const float DelayBetweenFeedbackAnimations = 0.35f;

    [FromView]
    private readonly Node _orbsContainer = null!;

    private readonly List<FormulaCurrentGuessOrbView> _currentGuessRowOrbs = [];

    public FormulaCurrentGuessOrbView? GetCurrentGuessOrbViewByIndex(int orbIndex) =>
        _currentGuessRowOrbs.ElementAtOrDefault(orbIndex);

    /// <summary>
    /// Starts the animations from left to right, overlapping if they outlast the delay. The second
    /// list needs an entry for each result.
    /// </summary>
    public IEnumerator ShowFeedbackForOrb(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    )
    {
        // Only the animation started last is awaited at the end; it stays null when no place was
        // newly judged.
        Routine? last = null;
        for (var i = 0; i < attemptResult.Count; i++)
        {
            if (wasAlreadyConfirmed[i] || GetCurrentGuessOrbViewByIndex(i) is not { } orb)
                continue;
            var isRight = attemptResult[i].state == FormulaOrbModel.eBankOrbState.confirmed;
            services.PlaySound(
                isRight ? FormulaLounge.SOUND_CORRECT_ORB_FEEDBACK : FormulaLounge.SOUND_WRONG_ORB_FEEDBACK
            );
            last = services.StartRoutine(
                isRight ? orb.PlayTransitionToConfirmedAnimation() : orb.PlayTransitionToFailedAnimation()
            );
            // Skipped places add no pause. With four places of which the second was already
            // confirmed, the others start at 0, 0.35 and 0.7 seconds.
            if (i < attemptResult.Count - 1)
                yield return Wait.Seconds(DelayBetweenFeedbackAnimations);
        }
        yield return last;
    }

    /// <summary>Lets a spark fly from each newly found orb to its socket in the stone. Ends when all have arrived.</summary>
    public IEnumerator FlyConfirmedParticlesToSlotRoutine(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    )
    {
        // Without the stone no flight is created, and the routine ends at once.
        var stone = controller.GetSubView<FormulaCorrectOrbsView>();
        // ToArray runs the query here, so the sparks set off together. Left lazy, the loop below
        // would start each one only after the one before had arrived.
        var flights = attemptResult
            .Select(
                (orb, i) =>
                    !wasAlreadyConfirmed[i]
                    && orb.state == FormulaOrbModel.eBankOrbState.confirmed
                    && stone?.GetSlotViewByIndex(i) is { } target
                        ? GetCurrentGuessOrbViewByIndex(i)?.FlyParticlesToConfirmedSlotRoutine(target, orb.colorId)
                        : null
            )
            .OfType<IEnumerator>()
            .Select(services.StartRoutine)
            .ToArray();
        // The flights already run side by side, so this takes as long as the longest, not their
        // sum.
        foreach (var flight in flights)
            yield return flight;
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, CreateOrbs);
        Listen(controller.onUndoMoveStart, UpdateCurrentGuessOrbsView);
        Listen(controller.onNewHistoryRowAnimationMoveStarted, UpdateCurrentGuessOrbsView);
        Listen(controller.onMoveBankOrbToTargetComplete, UpdateCurrentGuessOrbsView);
        CreateOrbs();
    }

    private void CreateOrbs()
    {
        _currentGuessRowOrbs.ForEach(orb => orb.Node.Destroy());
        _currentGuessRowOrbs.Clear();
        if (controller.GetCurrentGuessOrbTemplate() is not { } template)
            return;
        // The count sets spacing and size: five orbs stand 384 / 4 = 96 apart at full size, seven
        // stand 64 apart at two thirds.
        var count = controller.currentGuessRow.Count;
        for (var i = 0; i < count; i++)
        {
            var orb = template.Create<FormulaCurrentGuessOrbView>(_orbsContainer);
            FormulaColumns.Place(orb.Node, i, count);
            orb.Init(controller, i, controller.TrySendOrbUndoCommand);
            _currentGuessRowOrbs.Add(orb);
        }
    }

    private void UpdateCurrentGuessOrbsView() => _currentGuessRowOrbs.ForEach(orb => orb.UpdateView());
}
