/*
 * Builds one view for each orb of the controller's bank and moves orbs between the bank and the
 * player's row. A click only sends a guess command through the controller; the flights are
 * separate routines that take the indexes of the orb and the place. Both routines use the
 * expectation stored in the row's place to agree on whether a landing orb still belongs there. A
 * changed plan replaces the views, while a completed move only refreshes them.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>The bank of orbs. A click on one lays it into the row.</summary>
public sealed class FormulaBankView : FormulaBaseModelReceiverView, IFormulaBankView
{
    /// <summary>The seconds from one orb's appearance in the bank to the next one's.</summary>
    private const double SpawnGap = 0.04;

    [FromView]
    private readonly Node _orbsContainer = null!;

    /// <summary>
    /// An orb's position in this list is its index in controller.bankOrbs, which its view also
    /// keeps for looking up its data.
    /// </summary>
    private readonly List<FormulaBankOrbView> _bankOrbViews = [];

    public IEnumerator MoveBankOrbToTargetRoutine(int bankOrbIndex, int targetCurrentGuessOrbIndex, int colorId)
    {
        if (
            _bankOrbViews.ElementAtOrDefault(bankOrbIndex) is not { } orb
            || Slot(targetCurrentGuessOrbIndex) is not { } slot
        )
            yield break;
        // Must come before the flight: while an orb is expected, the place draws itself as empty
        // unless it is confirmed.
        slot.Expect(bankOrbIndex);
        services.PlaySound(FormulaLounge.SOUND_PLACE_AND_UNDO_ORB);
        yield return orb.MoveToCurrentGuessOrbPosition(slot.orbPosition);
        // If orb 2 is taken back in the air, the place expects null, so orb 2 is no longer laid
        // here.
        if (slot.IsExpecting(bankOrbIndex))
            yield return slot.PlaceOrb(colorId);
    }

    public IEnumerator UndoOrbRoutine(int currentGuessOrbIndex, int bankOrbIndex)
    {
        if (_bankOrbViews.ElementAtOrDefault(bankOrbIndex) is not { } orb || Slot(currentGuessOrbIndex) is not { } slot)
            yield break;
        // Cleared before the redraw, because UpdateView reads the expectation, and a throw still
        // under way checks it on landing.
        slot.Expect(null);
        slot.UpdateView();
        services.PlaySound(FormulaLounge.SOUND_PLACE_AND_UNDO_ORB);
        // The place's position is only the start for an orb at rest; one still in the air turns
        // back from where it is.
        yield return orb.MoveBackToOrigin(slot.orbPosition);
    }

    public void PullUIForFtue() => InternalPullUIForFtue();

    public void RestoreUIAfterFtue() => InternalRestoreUIAfterFtue();

    /// <summary>
    /// The index must have a view, as the list is read without a range check.
    /// </summary>
    public SKPoint GetBankOrbPosition(int orbIndex) => _bankOrbViews[orbIndex].orbPosition;

    protected override void OnModel()
    {
        Listen(controller.onLoungeReady, PlayBankOrbsSpawn);
        Listen(controller.onPlanChanged, OnPlanChanged);
        Listen(controller.onMoveBankOrbToTargetComplete, UpdateBankOrbsView);
        CreateOrbs();
    }

    private FormulaCurrentGuessOrbView? Slot(int index) =>
        controller.GetSubView<FormulaCurrentGuessRowView>()?.GetCurrentGuessOrbViewByIndex(index);

    /// <summary>Creates the bank's orbs anew. Behind a closed curtain, the orbs appear only after it has opened.</summary>
    private void OnPlanChanged()
    {
        CreateOrbs();
        // Init leaves the orbs in their "empty" animation, and this update switches them to an
        // idle one. Without a transition screen the pattern also matches, so they show at once.
        if (controller.GetSubView<TransitionScreenView>() is not { isInside: true })
            UpdateBankOrbsView();
    }

    private void CreateOrbs()
    {
        _bankOrbViews.ForEach(orb => orb.Node.Destroy());
        _bankOrbViews.Clear();
        if (controller.GetBankOrbTemplate() is not { } template)
            return;
        for (var i = 0; i < controller.bankOrbs.Count; i++)
        {
            var orb = template.Create<FormulaBankOrbView>(_orbsContainer);
            orb.Init(controller, i, controller.TrySendOrbGuessCommand);
            _bankOrbViews.Add(orb);
        }
    }

    private void PlayBankOrbsSpawn()
    {
        services.PlaySound(FormulaLounge.SOUND_BANKORB_SPAWN);
        // The delay follows the index: the third orb waits 2 × 0.04 = 0.08 seconds, even if an
        // earlier one isn't available and stays still.
        for (var i = 0; i < _bankOrbViews.Count; i++)
            _bankOrbViews[i].PlaySpawnAnimation(i * SpawnGap);
    }

    private void UpdateBankOrbsView() => _bankOrbViews.ForEach(orb => orb.UpdateView());
}
