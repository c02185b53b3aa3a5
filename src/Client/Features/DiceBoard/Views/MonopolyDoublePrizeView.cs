namespace Kestrune.Client.Features.DiceBoard;

/// <summary>A ribbon over the boss while prizes count twice, with the time that is left.</summary>
public sealed class MonopolyDoublePrizeView : BaseEnterExitAnimatedView, ILoungeModuleReceiver<BaseMonopolyController>
{
    [FromView]
    private readonly Label _timerText = null!;

    /// <summary>Lights up the whole board when double prizes begin.</summary>
    [FromView]
    private readonly Animator _screenAnim = null!;

    private BaseMonopolyController _controller = null!;

    public void SetModel(BaseMonopolyController model)
    {
        _controller = model;
        isInside = false;
        Node.Get<Animator>()!.KeepsState = true;
        var listeners = model.loungeListeners;
        listeners.Add(model.onPlanChanged, UpdateView);
        listeners.Add(model.onDoublePrizeStart, OnPeriodStart);
        listeners.Add(model.onDoublePrizeTimerUpdate, ShowTime);
        listeners.Add(model.onDoublePrizeTimerEnd, TryPlayExitAnimation);
        listeners.Add(model.onLoungeLoadingFinish, UpdateView);
    }

    private void OnPeriodStart()
    {
        _controller.baseFeature.PlaySound("monopoly_double_start");
        UpdateView();
        _screenAnim.Play("start");
    }

    private void UpdateView()
    {
        if (!_controller.isDoublePrizeActive)
        {
            TryPlayExitAnimation();
            return;
        }
        ShowTime(_controller.doublePrizeRemainingSeconds);
        TryPlayEnterAnimation();
    }

    private void ShowTime(int seconds) => _timerText.SetTimerText(seconds, Dates.TimerTextMode.HHMMSS);
}
