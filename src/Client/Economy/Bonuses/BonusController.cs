namespace Kestrune.Client.Economy;

/// <summary>Counts down to the next hourly bonus, and claims bonuses of other kinds.</summary>
public partial class BonusController : ITimerOwner
{
    /// <summary>The seconds in which the server has to answer the claim of an hourly bonus.</summary>
    private const float AnswerTimeout = 10;

    private readonly FeatureTimer _timer = new();
    private Action<BonusCodeModel>? _onCollectBonusMessageReceived;

    /// <summary>The kind of the bonus that was claimed last without a code, and the player who claimed it.</summary>
    private (int Type, long Player) _claimed;

    /// <summary>The claim of the hourly bonus that the server hasn't answered; null without one.</summary>
    private Promise? _hourlyClaim;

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
    /// <returns>
    /// A promise that resolves when the server has paid or refused the bonus. It is rejected if the claim can't be sent, if it
    /// fails, and after ten seconds without an answer.
    /// </returns>
    public IPromise ClaimHourlyBonus()
    {
        if (
            !Player.CheckUserIsLoggedIn(nameof(ClaimHourlyBonus))
            || !Bg.C.comms.Send(BgMessages.Create<ClaimBonusCommand>(ClaimBonusCommand.BONUS_TYPE_HOURLY))
        )
            return Promises.Reject("The hourly bonus can't be claimed now");
        var claim = _hourlyClaim = new Promise();
        Bg.C.commander.OnNextFailure<ClaimBonusCommand>(() =>
            EndHourlyClaim()?.Reject(new RejectedException("The claim of the hourly bonus has failed"))
        );
        return claim.SetTimeout(AnswerTimeout);
    }

    /// <summary>Called when the server has paid or refused the hourly bonus, or the turn of the wheel.</summary>
    public void OnHourlyBonusAnswered() => EndHourlyClaim()?.Resolve();

    /// <summary>Claims a bonus that needs no code.</summary>
    /// <param name="commandType">One of the bonus types in <see cref="ClaimBonusCommand"/>.</param>
    /// <param name="onReceived">Called with the bonus when the server has paid it; not called when the server refuses.</param>
    public void SendCollectBonusMessage(int commandType, Action<BonusCodeModel> onReceived)
    {
        // An earlier callback belongs to a claim that wasn't paid, and is dropped.
        (_claimed, _onCollectBonusMessageReceived) = ((commandType, Player.user_id), onReceived);
        if (Player.CheckUserIsLoggedIn(nameof(ClaimBonusCommand)))
            Bg.C.comms.Send(BgMessages.Create<ClaimBonusCommand>(commandType, QuillmarMessages.Group(), "", 0, 0, 0));
    }

    /// <summary>
    /// Claims a bonus again that wasn't paid before a login, since the claim may have been lost. The server pays it only once.
    /// </summary>
    public void ClaimAgain()
    {
        if (_onCollectBonusMessageReceived is { } onReceived && _claimed.Player == Player.user_id)
            SendCollectBonusMessage(_claimed.Type, onReceived);
    }

    /// <summary>Called when the server doesn't pay a bonus that needs no code.</summary>
    public void OnClaimRefused() => _onCollectBonusMessageReceived = null;

    public void OnClaimBonusMessageReceived(BonusCodeModel bonusCodeModel)
    {
        var callbacks = _onCollectBonusMessageReceived;
        _onCollectBonusMessageReceived = null;
        callbacks?.Invoke(bonusCodeModel);
    }

    private Promise? EndHourlyClaim() => Interlocked.Exchange(ref _hourlyClaim, null);
}
