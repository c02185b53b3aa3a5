/*
 * Runs the exclusive stage's single reel and its button. A click goes to the controller, and
 * RollRoutine later receives the rolled values, spins the reel and waits until onSpinEnd clears
 * _reelSpinning. The button's cost display follows the controller's events.
 */
using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The machine that rolls the die in the exclusive stage, and shows how many gems the next roll costs.</summary>
public sealed class SnlExclusiveRollDiceView : LoungeModule<BaseSnLController>, IExclusiveRollButton
{
    private const float REEL_TIMEOUT_SECONDS = 60;

    [FromView]
    private readonly Node _container = null!,
        _spinCostContainer = null!,
        _freeSpinContainer = null!;

    [FromView]
    private readonly Label _costAmountText = null!;

    [FromView]
    private readonly Button _exclusiveRollButton = null!;

    [FromView]
    private readonly SnLDieReelView _exclusiveReel = null!;

    private bool _reelSpinning;

    public IEnumerator RollRoutine(IReadOnlyList<int> diceValues)
    {
        if (diceValues.Count == 0)
            yield break;
        // Set before the spin starts, so that an end reported early is not overwritten and then
        // waited for until the timeout.
        _reelSpinning = true;
        // The reel counts its faces from 0, so a roll of 4 is passed as 3. Only the first value is
        // used, and the reel may stop without waiting for others.
        _exclusiveReel.StartSpin(diceValues[0] - 1, canEnd: true);
        services.PlaySound(SnLLounge.SOUND_ROLL_MACHINE_START, loop: true);
        try
        {
            yield return Wait.Until(() => !_reelSpinning, REEL_TIMEOUT_SECONDS);
        }
        finally
        {
            // The start sound loops, so it has to be stopped even if the routine is disposed
            // during the wait.
            services.StopSound(SnLLounge.SOUND_ROLL_MACHINE_START);
        }
        // The flag is still set only if the wait ran out. The routine then logs this and ends as
        // usual, so a stuck reel can't hold up its caller for good.
        if (_reelSpinning)
            QuillmarLogger.Error($"{GetType().Name} REEL SPIN TIMED OUT");
        services.PlaySound(SnLLounge.SOUND_ROLL_MACHINE_END);
    }

    protected override void OnModel()
    {
        _exclusiveRollButton.OnClick.Add(OnRollButtonClick);
        _exclusiveReel.onSpinEnd.Add(() => _reelSpinning = false);
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        Listen(controller.onExclusiveGemCostChangeAmount, UpdateView);
        Listen(controller.onInteractableChange, isFree => _exclusiveRollButton.Interactable = isFree);
        UpdateView();
    }

    private void UpdateView()
    {
        _container.Active = controller.isExclusiveStageActive;
        var cost = controller.exclusiveRollGemCost;
        // A cost of 0 shows the free roll instead of the price; the two containers are never
        // visible together.
        _freeSpinContainer.Active = cost == 0;
        _spinCostContainer.Active = cost > 0;
        _costAmountText.Text = $"X{cost}";
    }

    private void OnRollButtonClick()
    {
        // The button's own state changes only with onInteractableChange, so the controller's
        // current state is checked again at the click.
        if (!controller.isInteractable)
            return;
        services.PlaySound(SnLLounge.SOUND_BUTTON_ROLL);
        controller.OnExclusiveRollDiceClick();
    }
}
