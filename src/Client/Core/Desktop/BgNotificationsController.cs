namespace Kestrune.Client.Core;

/// <summary>
/// Lets the desktop tell what waits for the player while the game is out of sight, if he wants that.
/// </summary>
public partial class BgNotificationsController
{
    private const string Title = "Kestrune Backgammon";
    private const int Minute = 60;
    private const int TwoDays = 48 * 60 * Minute;

    private bool _knowsPiggy;

    /// <summary>What was to be told belongs to who has played until now.</summary>
    public BgNotificationsController() => Bg.M.player.onUserIdChange += _ => TakeAllBack();

    /// <summary>Nobody is asked about notices that his desktop can't show.</summary>
    public bool canAppear => Desktop.Poster != null;

    /// <summary>Whoever has never been asked doesn't want any.</summary>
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

    /// <summary>The next hourly bonus is ready in so many seconds. The first time, the player is asked whether he wants to know.</summary>
    public void SendBonusReadyNotification(int seconds)
    {
        if (!canAppear || Now.Local.Hour is < 4 or >= 20)
            return;
        if (Store.HasProperty(Property.Notifications))
            Remind(seconds);
        // Nobody is asked in the middle of a game; there will be another bonus.
        else if (!Bg.V.HasGame())
            Ask(() => Remind(seconds));
    }

    /// <summary>Two days before a piggy bank is taken away; the first one in a run counts.</summary>
    public void SendPiggyReminderNotification(long endDate)
    {
        if (_knowsPiggy)
            return;
        // At night, or before he has agreed, there was none; the next news of the piggy bank tries again.
        _knowsPiggy = SendByDay(endDate - TwoDays - Now.Seconds, "notification piggy") != 0;
    }

    /// <summary>The quest's momentum has grown, and ends when its stage does.</summary>
    public void SetLocalPushDiceMomentum(MomentumStageModel stage)
    {
        Bg.C.sound.PlaySfx("DICE_ROLL_1");
        // While there is still time to use it.
        Send((stage.endDate - Now.Seconds) / 2, "notification momentum");
    }

    /// <summary>The player is among those who win something; an hour before the end, and half an hour, he can still do something for it.</summary>
    /// <returns>The notices, to be taken back.</returns>
    public int[] SendContestIntheMoneyNotification(ContestModel contest) =>
        [
            .. new[] { 60, 30 }.Select(minutes =>
                SendByDay(contest.timeLeft - minutes * Minute, "Contest 60mins notification", Bg.M.player.nickname)
            ),
        ];

    /// <summary>A contest begins.</summary>
    /// <inheritdoc cref="SendContestIntheMoneyNotification" path="/returns"/>
    public int[] SendContestUpcommingNotification(ContestModel contest) =>
        [SendByDay(contest.startDate - Now.Seconds, "Contest upcoming notification", contest.GetPlaceName())];

    public void TakeBack(IEnumerable<int> notices)
    {
        foreach (var notice in notices)
            Desktop.Cancel(notice);
    }

    /// <summary>A message wants the player to be told: he is asked, unless he is told already.</summary>
    public void OpenDeviceSettingsMenu()
    {
        if (canAppear && !isWanted)
            Ask(() => { });
    }

    internal void SendTestLocalNotification(int seconds) => Send(seconds, "notification bonus");

    private void Remind(int seconds)
    {
        var text =
            Bg.M.bonus.hourlyBonusStage < HourlyBonusView.MegaStage ? "notification bonus"
            : BgIMSController.IsWheelConfigured(MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE) ? "notification big wheel"
            : "notification mega bonus";
        Send(seconds, text);
    }

    private void TakeAllBack()
    {
        _knowsPiggy = false;
        Desktop.CancelAll();
    }

    private void Ask(Action onYes)
    {
        var popup = MessagePopup.Ask(
            Bg.M.text.GetText("notification question"),
            () =>
            {
                isWanted = true;
                onYes();
            }
        );
        // Whoever closes it has answered too.
        isWanted = false;
        Bg.C.popups.AddPopUp(popup, fifo: true);
    }

    /// <summary>Whoever plays at night isn't to be woken by it.</summary>
    private int SendByDay(long seconds, string text, params object?[] values) =>
        Now.Local.Hour is >= 7 and < 23 ? Send(seconds, text, values) : 0;

    /// <returns>The notice; 0 when there is none.</returns>
    private int Send(long seconds, string text, params object?[] values) =>
        isWanted && seconds > 0 ? Desktop.Schedule(seconds, Title, Bg.M.text.GetText(text, values)) : 0;
}
