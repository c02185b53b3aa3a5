/*
 * Mirrors the piggy bank controller's state. Changes of the plan or the filling go through
 * OnPiggyUpdate, which loads another skin first if the level has changed, and then calls Show. The
 * ends of the timers only hide their own nodes.
 */
namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy bank in the lobby's header: shows how full it is, and opens it.</summary>
public class HeaderPiggyEvolutionView : BgViewBehaviour
{
    [FromView]
    private readonly Node _piggyContainer = null!,
        _piggyImage = null!,
        _fullCoins = null!,
        _rushGo = null!,
        _boostGo = null!;

    [FromView]
    private readonly Button _piggyBtn = null!;

    [FromView]
    private readonly ProgressBar _fullness = null!;

    /// <summary>
    /// The level whose image was last put into _piggyImage. As long as it matches the controller's
    /// level, no skin is loaded.
    /// </summary>
    private int _currentTier;

    private static BgPiggyEvolutionController controller => Bg.C.piggyEvolution;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(controller.onPlanChanged, OnPiggyUpdate);
        listeners.Add(controller.onPiggyFillChanged, OnPiggyUpdate);
        listeners.Add(controller.onPlanTimerEnd, RemovePiggy);
        listeners.Add(controller.onRushTimerEnd, DeactivateRush);
        listeners.Add(controller.onBoostTimerEnd, DeactivateBoost);
        listeners.Add(_piggyBtn.OnClick, OnPiggyClick);
        OnPiggyUpdate();
    }

    private void RemovePiggy() => _piggyContainer.Active = false;

    private void DeactivateRush() => _rushGo.Active = false;

    private void DeactivateBoost() => _boostGo.Active = false;

    private void OnPiggyUpdate()
    {
        // Hidden first, so that no outdated piggy bank is seen while a skin loads, after a failed
        // load or without an active plan.
        RemovePiggy();
        if (!controller.isPlanActive)
            return;
        if (_currentTier == controller.currentPiggyLevel)
            Show();
        else
            controller.LoadSkin().Then(_ => ShowTier()).Catch(error => Bg.ReportError($"No piggy: {error.Message}"));
    }

    private void ShowTier()
    {
        // Read after loading, so the image follows the level that holds by then.
        _currentTier = controller.currentPiggyLevel;
        _piggyImage.DestroyChildren();
        controller.GetPiggyTemplate(_currentTier)?.Create(_piggyImage);
        Show();
    }

    private void Show()
    {
        _piggyContainer.Active = true;
        _boostGo.Active = controller.isBoostActive;
        // A boost takes precedence: when both bonuses run, only its sign is shown.
        _rushGo.Active = controller is { isRushActive: true, isBoostActive: false };
        _fullCoins.Active = controller.isFull;
        _fullness.SetValue(controller.progression);
    }

    private static void OnPiggyClick()
    {
        Bg.ReportEvent(BgTrackedEvent.PressedPiggy);
        controller.OpenPopup();
    }
}
