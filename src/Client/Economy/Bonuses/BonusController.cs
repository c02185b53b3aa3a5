namespace Kestrune.Client.Economy;

/// <summary>Counts down to the next hourly bonus, and claims bonuses of other kinds.</summary>
public class BonusController : ITimerOwner
{
    private Timer? _timer;
    private Action<BonusCodeModel>? _onCollectBonusMessageReceived;

    private static BonusModel Bonus => Bg.M.bonus;

    /// <summary>Begins where the countdown stands; one that runs goes on.</summary>
    public void StartTimer()
    {
        if (_timer != null || Bonus.hourlyBonusTimeForNextStage <= 0)
            return;
        // Less than a second is one, since a timer of none would never end.
        var seconds = Math.Max(1, (int)Bonus.hourlyBonusTimeForNextStage);
        _timer = new Timer(
            1,
            seconds,
            OnReady,
            () => Bonus.hourlyBonusTimeForNextStage = _timer?.remainingCount ?? 0
        ).Start();
    }

    public void StopTimer()
    {
        _timer?.Clear();
        _timer = null;
    }

    /// <summary>The countdown rests while the connection is lost.</summary>
    public void OnTimeStateChange(bool isRunning)
    {
        if (isRunning)
            StartTimer();
        else
            StopTimer();
    }

    /// <summary>Claims what the player's bonus code brings. A code that couldn't be sent is kept.</summary>
    public void SendBonusCode()
    {
        var code = SafeText.Clean(Bg.M.player.bonusCode);
        var claim = BgMessages.Create<ClaimBonusCommand>(
            ClaimBonusCommand.BONUS_TYPE_CODE,
            QuillmarMessages.Group(),
            code
        );
        if (Bg.C.comms.Send(claim))
            Bg.M.player.bonusCode = "";
    }

    /// <param name="commandType">The kind of bonus, as <see cref="ClaimBonusCommand"/> numbers them.</param>
    /// <param name="onReceived">Hears what came of it, unless the claim couldn't be sent.</param>
    public void SendCollectBonusMessage(int commandType, Action<BonusCodeModel> onReceived)
    {
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(ClaimBonusCommand)))
            return;
        var claim = BgMessages.Create<ClaimBonusCommand>(commandType, QuillmarMessages.Group(), "", 0, 0, 0);
        if (Bg.C.comms.Send(claim))
            // One claim is paid once, so whoever waited for an earlier one, which was refused, hears nothing of it.
            _onCollectBonusMessageReceived = onReceived;
    }

    public void OnClaimBonusMessageReceived(BonusCodeModel bonusCodeModel)
    {
        var callbacks = _onCollectBonusMessageReceived;
        _onCollectBonusMessageReceived = null;
        callbacks?.Invoke(bonusCodeModel);
    }

    private void OnReady()
    {
        StopTimer();
        Bonus.hourlyBonusTimeForNextStage = 0;
        if (Bg.V.lobby?.hourlyBonus is { isDisplayed: true } view)
            view.UpdateView();
    }
}
