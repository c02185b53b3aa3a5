namespace Kestrune.Client.Economy;

/// <summary>Counts down to the next hourly bonus, and claims bonuses of other kinds.</summary>
public partial class BonusController : ITimerOwner
{
    /// <summary>The seconds in which the server has to answer the claim of an hourly bonus.</summary>
    private const float AnswerTimeout = 10;

    private readonly FeatureTimer _timer = new();
    private Action<BonusCodeModel>? _onCollectBonusMessageReceived;

    public BonusController() => _timer.onPlanTimerUpdate.Add(seconds => Bonus.hourlyBonusTimeForNextStage = seconds);

    private static BonusModel Bonus => Bg.M.bonus;

    /// <summary>Starts the countdown to the next hourly bonus, unless it is running or the bonus is ready.</summary>
    public void StartTimer()
    {
        if (!_timer.isRunning && Bonus.hourlyBonusTimeForNextStage > 0)
            _timer.StartTimerByDuration(Math.Max(1, (long)Bonus.hourlyBonusTimeForNextStage));
    }

    public void StopTimer() => _timer.RemoveTimer();

    /// <summary>Stops the countdown while the connection is lost, and starts it again afterwards.</summary>
    public void OnTimeStateChange(bool isRunning)
    {
        if (isRunning)
            StartTimer();
        else
            StopTimer();
    }

    /// <summary>Claims the next hourly bonus, or the turn of the wheel that comes in its place.</summary>
    /// <param name="onFailed">
    /// Called when the claim can't be sent, when it fails, and ten seconds later even if the server has answered.
    /// </param>
    public void ClaimHourlyBonus(Action onFailed)
    {
        if (
            !Bg.M.player.CheckUserIsLoggedIn(nameof(ClaimHourlyBonus))
            || !Bg.C.comms.Send(BgMessages.Create<ClaimBonusCommand>(ClaimBonusCommand.BONUS_TYPE_HOURLY))
        )
        {
            onFailed();
            return;
        }
        Timer.Delay(AnswerTimeout).Done(onFailed);
        Bg.C.commander.OnNextFailure<ClaimBonusCommand>(onFailed);
    }

    /// <summary>Claims a bonus that needs no code.</summary>
    /// <param name="commandType">One of the bonus types in <see cref="ClaimBonusCommand"/>.</param>
    /// <param name="onReceived">Called with the bonus when the server has paid it; not called when the server refuses.</param>
    public void SendCollectBonusMessage(int commandType, Action<BonusCodeModel> onReceived)
    {
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(ClaimBonusCommand)))
            return;
        var claim = BgMessages.Create<ClaimBonusCommand>(commandType, QuillmarMessages.Group(), "", 0, 0, 0);
        if (Bg.C.comms.Send(claim))
            // An earlier callback belongs to a claim that wasn't paid, and is dropped.
            _onCollectBonusMessageReceived = onReceived;
    }

    public void OnClaimBonusMessageReceived(BonusCodeModel bonusCodeModel)
    {
        var callbacks = _onCollectBonusMessageReceived;
        _onCollectBonusMessageReceived = null;
        callbacks?.Invoke(bonusCodeModel);
    }
}
