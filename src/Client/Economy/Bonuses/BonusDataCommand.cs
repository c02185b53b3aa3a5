/*
 * Copies the server's bonus data into the shared BonusModel and brings the lobby's hourly
 * countdown in line with it. Execute reads the hourly table and stage before the remaining time,
 * because setting that time at once notifies a listening HourlyBonusView, which may redraw from
 * them. The timer is stopped before this step and started again after the rest is read. Most
 * values in ReadOthers may be missing from a message, and then stay as they were.
 */
namespace Kestrune.Client.Economy;

/// <summary>
/// Received after each login: tells which bonuses there are, how far the player is with them, what the login's bonus code is
/// worth, and whether the server has filled up the player's coins.
/// </summary>
public class BonusDataCommand : CommandBase
{
    public const int DAILY_BONUS_STAGES_IDX = 0;
    public const int DAILY_BONUS_CURRENT_STAGE_IDX = 1;
    public const int HOURLY_BONUS_STAGES_IDX = 2;
    public const int HOURLY_BONUS_CURRENT_STAGE_IDX = 3;
    public const int HOURLY_TIME_FOR_NEXT_IDX = 4;
    public const int SUPER_BONUS_AMOUNTS_IDX = 5;
    public const int GIFT_AMOUNT_IDX = 6;
    /// <summary>
    /// A position in the message like the others, not a length of time.
    /// </summary>
    public const int HOURLY_BONUS_INTERVAL = 7;
    public const int BONUS_CODE_IDX = 8;
    public const int FB_CONNECT_IDX = 9;
    public const int FRIENDS_BONUS_IDX = 10;
    public const int MAX_FRIENDS_NUMBER_IDX = 11;
    public const int INVITED_FACEBOOK_FRIEND_BONUS_IDX = 12;
    public const int INVITED_REGULAR_FRIEND_BONUS_IDX = 13;
    public const int RATE_US_STORE_BONUS_IDX = 14;
    public const int RATE_US_SUPPORT_BONUS_IDX = 15;
    public const int IS_RATE_US_BONUS_ELIGIBLE_IDX = 16;
    public const int IS_WELCOME_BACK_BONUS_ELIGIBLE_IDX = 17;
    public const int WELCOME_BACK_BONUS_IDX = 18;

    public override string Code => "B1";

    private static BonusModel bonus => Bg.M.bonus;

    public override void Execute(MMessage message)
    {
        bonus.dailyBonusMatrix = ReadTable(message, DAILY_BONUS_STAGES_IDX);
        bonus.dailyBonusStage = message.GetInt(DAILY_BONUS_CURRENT_STAGE_IDX);
        bonus.hourlyBonusMatrix = ReadTable(message, HOURLY_BONUS_STAGES_IDX);
        // The message counts stages from 1, the model from 0. With three hourly bonuses, a sent 1
        // becomes 0, the first row, and a sent 4 becomes 3, which equals the row count and so
        // makes the wheel next.
        bonus.hourlyBonusStage = message.GetInt(HOURLY_BONUS_CURRENT_STAGE_IDX) - 1;
        bonus.megaBonusSegmentsMatrix = ReadTable(message, SUPER_BONUS_AMOUNTS_IDX);
        bonus.giftAmount = message.GetLong(GIFT_AMOUNT_IDX);
        bonus.hourlyBonusInterval = message.GetInt(HOURLY_BONUS_INTERVAL);
        // StartTimer does nothing while a countdown runs, so without this stop the old countdown
        // would go on and overwrite the new time.
        Bg.C.bonus.StopTimer();
        bonus.hourlyBonusTimeForNextStage = message.GetFloat(HOURLY_TIME_FOR_NEXT_IDX);
        if (!message.IsEmpty(BONUS_CODE_IDX))
            ShowCode(message);
        ReadOthers(message);
        Bg.C.bonus.StartTimer();
        // While time is left, the notification above only refreshes the clock's text; the full
        // update also switches from button to countdown.
        if (Bg.V.lobby?.hourlyBonus is { isDisplayed: true } view)
            view.UpdateView();
    }

    /// <summary>
    /// Gives an empty list instead of null, since the view takes a null hourly table to mean that
    /// nothing has been sent yet.
    /// </summary>
    private static List<List<float>> ReadTable(MMessage message, int index) =>
        message.IsEmptyComp(index) ? [] : message.GetComp(index).ToFloatMatrix();

    private static void ReadOthers(MMessage message)
    {
        bonus.fbConnectData = Floats(FB_CONNECT_IDX) ?? bonus.fbConnectData;
        bonus.friendsBonusData = Floats(FRIENDS_BONUS_IDX) ?? bonus.friendsBonusData;
        if (!message.IsEmpty(MAX_FRIENDS_NUMBER_IDX))
            bonus.maxFriendsNum = message.GetInt(MAX_FRIENDS_NUMBER_IDX);
        // Friends count only up to the limit: with a limit of 50, 80 friends and a first amount of
        // 100, the bonus is 5000. The amount loses its fraction before it is multiplied.
        var friends = Math.Min(bonus.maxFriendsNum, Bg.M.gifts.friendsList.Count);
        bonus.friendsBonus = (long)(bonus.friendsBonusData?.FirstOrDefault() ?? 0) * friends;
        bonus.invitedFriendFacebookBonusData =
            Floats(INVITED_FACEBOOK_FRIEND_BONUS_IDX) ?? bonus.invitedFriendFacebookBonusData;
        bonus.invitedFriendRegularBonusData =
            Floats(INVITED_REGULAR_FRIEND_BONUS_IDX) ?? bonus.invitedFriendRegularBonusData;
        bonus.rateUsStoreBonusData = Ints(RATE_US_STORE_BONUS_IDX) ?? bonus.rateUsStoreBonusData;
        bonus.rateUsSupportBonusData = Ints(RATE_US_SUPPORT_BONUS_IDX) ?? bonus.rateUsSupportBonusData;
        if (!message.IsEmpty(IS_RATE_US_BONUS_ELIGIBLE_IDX))
        {
            bonus.isEligibleForRateUsBonus = message.GetBool(IS_RATE_US_BONUS_ELIGIBLE_IDX);
            Bg.M.player.rated = !bonus.isEligibleForRateUsBonus;
        }
        if (message.GetBool(IS_WELCOME_BACK_BONUS_ELIGIBLE_IDX))
            bonus.welcomeBackBonusData = Floats(WELCOME_BACK_BONUS_IDX) ?? bonus.welcomeBackBonusData;

        // Null for values that the message leaves out, which then stay as they were.
        List<float>? Floats(int index) => message.IsEmpty(index) ? null : message.GetComp(index).ToFloatList();
        List<int>? Ints(int index) => message.IsEmpty(index) ? null : message.GetComp(index).ToIntList();
    }

    /// <summary>
    /// An error here is only reported, so that Execute still reads the other bonuses and restarts
    /// the countdown it has stopped.
    /// </summary>
    private static void ShowCode(MMessage message)
    {
        try
        {
            Bg.C.bonus.OnLoginBonus(new BonusCodeModel(message.GetComp(BONUS_CODE_IDX)));
        }
        catch (Exception error)
        {
            Bg.HandleError("BonusData Command create BonusCodeModel from msg error:", error);
        }
    }
}
