namespace Kestrune.Client.Features.Piggy;

/// <summary>
/// Keeps the older kind of piggy bank up to date, and decides how it is shown. The newer kind is a feature,
/// <c>PiggyEvolution</c>.
/// </summary>
public class PiggyController : ITimerOwner
{
    private const float RefreshInterval = 30;

    /// <summary>The seconds after a request during which another one is only sent if it is forced.</summary>
    private const int Spacing = 25;

    private const int TwoDays = 172_800;

    private Timer? _getPiggyDataTimer;
    private long _lastSendPiggyCommand = -1;

    /// <summary>Whether the player wants to open the piggy bank after the game, as soon as the lobby is shown.</summary>
    public bool endGameBreakButtonClicked { get; set; }

    public PiggyModel model => Bg.M.piggy;

    public void StartGetPiggyDataCommandInterval()
    {
        if (Bg.M.isNewPiggy || _getPiggyDataTimer != null)
            return;
        Refresh();
        _getPiggyDataTimer = new Timer(RefreshInterval, 0, null, Refresh).Start();
    }

    /// <summary>Asks for the state of the piggy bank, if <see cref="SendGetPiggyDataCommand"/> allows it now.</summary>
    public void Refresh() => SendGetPiggyDataCommand(false).DoneQuietly();

    public void StopGetPiggyDataCommandInterval() => Timer.Dispose(ref _getPiggyDataTimer);

    /// <summary>Called when the connection is lost or back: the regular requests pause while it is lost.</summary>
    public void OnTimeStateChange(bool running)
    {
        if (running)
            StartGetPiggyDataCommandInterval();
        else
            StopGetPiggyDataCommandInterval();
    }

    /// <summary>Asks for the state of the piggy bank. The promise is rejected when nothing was sent.</summary>
    public IPromise SendGetPiggyDataCommand(bool forced)
    {
        if (Bg.M.isNewPiggy)
            return Promises.Reject("old piggy not active");
        if (!Bg.M.player.userLogedIn)
            return Promises.Reject("user is not logged in");
        // The server would replace a piggy bank that has ended, although the player is still paying for it.
        if (!forced && Bg.C.store.isSelling)
            return Promises.Reject("the player is paying");
        var now = Now.Seconds;
        if (!forced && _lastSendPiggyCommand >= 0 && now - _lastSendPiggyCommand <= Spacing)
            return Promises.Reject($"_lastSendPiggyCommand:{_lastSendPiggyCommand} now:{now}");
        _lastSendPiggyCommand = now;
        return Bg.C.comms.SendAsync(BgMessages.Create<GetPiggyDataCommand>());
    }

    /// <summary>Called when the player has no piggy bank now: forgets the id, the end and the price of the last one.</summary>
    public void ResetPiggyModel()
    {
        (model.piggyId, model.endDate, model.packageId) = (0, 0, "");
        (model.initialBalance, model.cap, model.cost) = (0, 0, 0);
        (model.multiplier, model.capReminder, model.deltaBalance) = (1, [], 0);
        model.piggyState = PiggyState.NEW;
    }

    /// <summary>Called when an advert has put coins into the piggy bank. An open popup shows them at once.</summary>
    public void OnAdCoinsReceived(long coins)
    {
        model.balance = Math.Max(model.balance, Math.Min(model.cap, model.balance + coins));
        UpdatePiggyState();
        Bg.C.popups.GetActivePopup<PiggyPopup>()?.ShowContent();
    }

    public void UpdatePiggyState()
    {
        model.piggyState = ResolveState();
        if (model.piggyId > 0)
            Bg.C.notifications.SendPiggyReminderNotification(model.endDate);
    }

    /// <summary>Whether the piggy bank's filling lies in one of the ranges in which the player is reminded.</summary>
    public bool CheckCapRemindersRanges()
    {
        var full = model.cap == 0 ? 0 : 100 * model.balance / model.cap;
        return model.capReminder.Exists(range => range is [var low, var high] && low < full && full < high);
    }

    /// <summary>Whether there is a piggy bank whose time isn't over.</summary>
    public bool IsValid(out string error)
    {
        var now = Now.Seconds;
        error =
            model.piggyId < 1 ? $"invalid piggyId ={model.piggyId}"
            : now >= model.endDate ? $"piggy has expired. endDate:{model.endDate} now:{now}"
            : "";
        return error == "";
    }

    /// <summary>Whether this method was last called for the same player.</summary>
    public bool IsInitialized()
    {
        var player = $"{Bg.M.player.user_id}";
        if (model.userHash == player)
            return true;
        model.userHash = player;
        return false;
    }

    private PiggyState ResolveState()
    {
        if (model.piggyId == 0)
            return PiggyState.NEW;
        var (player, now) = (Bg.M.player, Now.Seconds);
        if (model.multiplier > 1 && model.multiplierStartDate < now && now < model.multiplierEndDate)
            return PiggyState.MULTIPLIER;
        // A player with less than the usual stake is reminded of a full piggy bank, since its coins would help.
        if (player.gpsLevel > player.totalBalance)
            return model.isFull ? PiggyState.CAP_REMINDER
                : model.piggyState == PiggyState.MULTIPLIER ? PiggyState.RUNNING
                : model.piggyState;
        if (model.endDate >= 1 && model.endDate - now < TwoDays)
            return PiggyState.TIME_REMINDER;
        if (CheckCapRemindersRanges())
            return PiggyState.CAP_REMINDER;
        return model.balance == model.initialBalance ? PiggyState.NEW : PiggyState.RUNNING;
    }
}
