namespace Kestrune.Client.Core;

/// <summary>Schedules notices for the desktop, such as for the next bonus, if the player wants them.</summary>
public partial class BgNotificationsController
{
    private const string Title = "Kestrune Backgammon";
    private const int Minute = 60;
    private const int TwoDays = 48 * 60 * Minute;

    /// <summary>The id of the notice about the piggy bank, and the end for which it was scheduled; 0 without one.</summary>
    private (int Notice, long End) _piggy;

    /// <summary>The id of the latest notice about a quest's momentum; 0 without one.</summary>
    private int _momentum;

    /// <summary>The question whether the player wants notices; null before the first one.</summary>
    private BgPopupBase? _question;

    /// <summary>Cancels all scheduled notices when another player logs in, as they were meant for the previous one.</summary>
    public BgNotificationsController() => Bg.M.player.onUserIdChange += _ => TakeAllBack();

    /// <summary>Whether this desktop can show notices. If not, the player isn't asked about them.</summary>
    public bool canAppear => Desktop.Poster != null;

    /// <summary>Whether the player wants notices; false until they have agreed.</summary>
    public bool isWanted
    {
        get => Store.LoadBool(Property.Notifications);
        set
        {
            Store.SaveBool(Property.Notifications, value);
            if (!value)
                TakeAllBack();
        }
    }

    private static LocalDataModel Store => Bg.M.localData;

    private static Notices Desktop => Scene.Current.System<Notices>();

    /// <summary>
    /// Schedules a notice for the next hourly bonus, unless it is between 20:00 and 4:00. May first ask whether the player wants
    /// notices.
    /// </summary>
    public void SendBonusReadyNotification(int seconds)
    {
        if (!canAppear || Now.Local.Hour is < 4 or >= 20)
            return;
        if (Store.HasProperty(Property.Notifications))
            Remind(seconds);
        // Nobody is asked in the middle of a game. The next bonus brings another chance.
        else if (!Bg.V.HasGame())
            Ask(() => Remind(seconds));
    }

    /// <summary>
    /// Schedules a notice for two days before the piggy bank is taken away, unless one is scheduled already. A notice about the
    /// last piggy bank is cancelled.
    /// </summary>
    public void SendPiggyReminderNotification(long endDate)
    {
        if (_piggy.Notice != 0 && _piggy.End == endDate)
            return;
        Desktop.Cancel(_piggy.Notice);
        // At night, or before the player has agreed, nothing is scheduled. The piggy bank's next update tries again.
        _piggy = (SendByDay(endDate - TwoDays - Now.Seconds, "notification piggy"), endDate);
    }

    /// <summary>
    /// Plays a sound, and schedules a notice that reminds the player to use the quest's momentum, in place of an earlier one.
    /// </summary>
    public void SetLocalPushDiceMomentum(MomentumStageModel stage)
    {
        Bg.C.sound.PlaySfx("DICE_ROLL_1");
        TakeMomentumBack();
        // Half of the time is over then, so the momentum can still be used.
        var half = (stage.endDate - Now.Seconds) / 2;
        _momentum = Send(half, "notification momentum", holds: half);
    }

    /// <summary>Cancels the notice about a quest's momentum, if one is scheduled.</summary>
    public void TakeMomentumBack()
    {
        Desktop.Cancel(_momentum);
        _momentum = 0;
    }

    /// <summary>Schedules notices an hour and half an hour before the end of a contest.</summary>
    /// <returns>The ids with which the notices can be cancelled; 0 for those that weren't scheduled.</returns>
    public int[] SendContestIntheMoneyNotification(ContestModel contest) =>
        [
            .. new[] { 60, 30 }.Select(minutes =>
                SendByDay(contest.timeLeft - minutes * Minute, "Contest 60mins notification", Bg.M.player.nickname)
            ),
        ];

    /// <summary>Schedules a notice for the start of a contest.</summary>
    /// <inheritdoc cref="SendContestIntheMoneyNotification" path="/returns"/>
    public int[] SendContestUpcommingNotification(ContestModel contest) =>
        [SendByDay(contest.startDate - Now.Seconds, "Contest upcoming notification", contest.GetPlaceName())];

    public void TakeBack(IEnumerable<int> notices)
    {
        foreach (var notice in notices)
            Desktop.Cancel(notice);
    }

    /// <summary>Asks whether the player wants notices, unless they have agreed. A click on a message can lead here.</summary>
    public void OpenDeviceSettingsMenu()
    {
        RequestNotificationPermission(forceRequest: true);
        if (canAppear && !isWanted)
            Ask(() => { });
    }

    internal void SendTestLocalNotification(int seconds) => Send(seconds, "notification bonus");

    private void Remind(int seconds)
    {
        var text =
            !Bg.M.bonus.isWheelNext ? "notification bonus"
            : BgIMSController.IsWheelConfigured(MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE) ? "notification big wheel"
            : "notification mega bonus";
        Send(seconds, text);
    }

    private void TakeAllBack()
    {
        _piggy = default;
        Desktop.CancelAll();
    }

    private void Ask(Action onYes)
    {
        // The last question may still wait for its turn.
        if (_question is { IsDestroyed: false })
            return;
        _question = MessagePopup.Ask(
            Bg.M.text.GetText("notification question"),
            () =>
            {
                isWanted = true;
                onYes();
            },
            onNo: () => isWanted = false
        );
        Bg.C.popups.AddPopUp(_question, fifo: true);
    }

    /// <summary>Schedules a notice of how much time is left for something, unless it is night now.</summary>
    private int SendByDay(long seconds, string text, params object?[] values) =>
        Now.Local.Hour is >= 7 and < 23 ? Send(seconds, text, holds: 10 * Minute, values) : 0;

    /// <param name="holds">For how many seconds the notice stays true.</param>
    /// <returns>The id of the notice; 0 when none was scheduled.</returns>
    private int Send(long seconds, string text, double holds = double.PositiveInfinity, params object?[] values) =>
        isWanted && seconds > 0 ? Desktop.Schedule(seconds, Title, Bg.M.text.GetText(text, values), holds) : 0;
}
