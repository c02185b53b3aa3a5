/*
 * Draws a mini-game button from the data object given to Init, and redraws it when that object
 * signals a new currency amount. UpdateView is the centre: it either disables the button or fills
 * in the balance and indicator and hands the rest period to CheckCooldown. That method keeps a
 * one-second timer, which exists only while the component is enabled and is disposed before
 * another is made.
 */
using System.Globalization;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// The button of a mini-game. It shows the player's balance, whether it is enough for a run, and how long the mini-game rests.
/// </summary>
public sealed class CollectiblesGiftsBtnView : Component
{
    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Node _progressContainer = null!,
        _timerContainer = null!;

    [FromView]
    private readonly TextField _progressText = null!;

    [FromView]
    private readonly Label _timerText = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    private IMiniGameButtonData? _iData;
    private Timer? _timer;

    public TextField progressText => _progressText;

    public void Init(IMiniGameButtonData data)
    {
        // Unsubscribing from the earlier data first keeps repeated calls from stacking handlers,
        // and stops replaced data from redrawing this button.
        _iData?.onCurrencyAmountChanged.Remove(UpdateView);
        _iData = data;
        data.onCurrencyAmountChanged.Add(UpdateView);
        Node.Active = true;
        UpdateView();
    }

    /// <param name="action">Opens the mini-game.</param>
    /// <param name="interval">The seconds after a click in which further clicks don't count.</param>
    public void RegisterOnClick(Action action, float interval)
    {
        _btn.Cooldown = interval;
        _btn.OnClick.Add(action);
    }

    public void UpdateView()
    {
        // Before Init there is no data, so an early OnEnable ends here with a disabled button.
        if (_iData is not { } data || !data.CheckIfActive())
        {
            DisableButton();
            return;
        }
        _btn.Interactable = true;
        CheckCooldown(data);
        // The balance is hidden during a rest, and also when the entry threshold is 0.
        _progressContainer.Active = !data.IsInCoolDown && data.mainCurrency.entryFeeThreshold > 0;
        _progressText.text = data.currencyAmount.ToString(CultureInfo.InvariantCulture);
        _indicator.UpdateIndicator(data.IsInCoolDown ? 0 : data.indicatorCount);
    }

    protected override void OnEnable() => UpdateView();

    protected override void OnDisable() => Timer.Dispose(ref _timer);

    protected override void OnDestroy() => _iData?.onCurrencyAmountChanged.Remove(UpdateView);

    private void CheckCooldown(IMiniGameButtonData data)
    {
        // UpdateView can run many times during one rest, so the running timer must go before a new
        // one starts.
        Timer.Dispose(ref _timer);
        var remaining = data.cooldownEndDate - Now.Seconds;
        _timerContainer.Active = remaining >= 1;
        if (remaining < 1)
            return;
        // With an end date of 1000 and a current time of 940, this counts 60 steps of one second.
        // The cap keeps the cast to int from overflowing.
        _timer = new Timer(1, (int)Math.Min(remaining, int.MaxValue), UpdateView);
        _timer.onRepeat += ShowTime;
        _timer.Start();
        // Shows the time at once instead of waiting for the first repeat; _timer must already be
        // set, because ShowTime reads it.
        ShowTime();
    }

    private void ShowTime() => _timerText.SetTimerText(_timer, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);

    private void DisableButton()
    {
        Timer.Dispose(ref _timer);
        _btn.Interactable = false;
        _indicator.UpdateIndicator(0);
        _timerContainer.Active = _progressContainer.Active = false;
    }
}
