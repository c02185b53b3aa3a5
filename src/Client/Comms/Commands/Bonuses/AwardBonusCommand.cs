/*
 * Handles the server's notice of a paid bonus by reading its kind and branching on it. Some kinds
 * change the player's balance at once; others leave their amounts in the shared bonus model or
 * pass them to a popup or controller. Small helpers read the coins, experience and senders from
 * the same positions for every kind that uses them. A code bonus has its own path, which depends
 * on whether a table is waiting to be opened or a popup is active.
 */
namespace Kestrune.Client.Comms;

/// <summary>A bonus was paid: what it brought, and what the player has now.</summary>
public class AwardBonusCommand : CommandBase
{
    /// <summary>
    /// Zero-based positions in the message; position 4 isn't read here.
    /// </summary>
    private const int Type = 0;
    private const int DeltaBalance = 1;
    private const int DeltaXp = 2;
    private const int CurrentStage = 3;
    private const int Balance = 5;
    private const int Xp = 6;
    private const int Senders = 7;

    /// <summary>Kinds of bonuses; claims have the same numbers.</summary>
    public enum BonusType
    {
        /// <summary>
        /// These numbers are cast straight from the message, so they must stay as they are. A
        /// number without a name, such as 8 or 10, survives the cast and ends in the exception of
        /// the default case.
        /// </summary>
        DAILY_BONUS = 1,
        HOURLY_BONUS = 2,
        MEGA_BONUS = 3,
        CODE_BONUS = 4,
        WELCOME_BONUS = 5,
        LEVEL_UP = 6,
        GIFT_BONUS = 7,
        FIRST_FB_CONNRCT_BONUS = 9,
        FRIENDS_BONUS = 11,
        CONTEST_BONUS = 12,
        INVITE_FACEBOOK_FRIENDS_BONUS = 13,
        INVITE_REGULAR_FRIENDS_BONUS = 14,
        MISSION_BONUS = 15,
        RATE_US_STORE_BONUS = 18,
        RATE_US_SUPPORT_BONUS = 19,
        WELCOME_BACK_BONUS = 20,
        RACE_BONUS = 21,
    }

    public override string Code => "B2";

    private static BonusModel bonus => Bg.M.bonus;

    private static PlayerModel player => Bg.M.player;

    public override void Execute(MMessage message)
    {
        var type = (BonusType)message.GetInt(Type);
        switch (type)
        {
            case BonusType.HOURLY_BONUS:
                // The message names the stage reached, whereas a mega bonus below starts again
                // from 0.
                BeginNextStage(message.GetInt(CurrentStage));
                player.SetBalanceOfBonus(message.GetLong(Balance));
                player.xp = message.GetDouble(Xp);
                Bg.V.lobby?.hourlyBonus.AwardBonus(true);
                break;
            case BonusType.MEGA_BONUS:
                BeginNextStage(0);
                (bonus.megaBonusChipsAmount, bonus.megaBonusTotalChipsAmount) = Coins(message);
                (bonus.megaBonusXPAmount, bonus.megaBonusTotalXPAmount) = Experience(message);
                // The amounts are already in the model at this point. While the popup is open, the
                // player's balance isn't changed here.
                SpinWheel(message);
                break;
            case BonusType.FRIENDS_BONUS:
                (bonus.megaBonusFriendsChipsAmount, bonus.megaBonusFriendsTotalChipsAmount) = Coins(message);
                (bonus.megaBonusFriendsXPAmount, bonus.megaBonusFriendsTotalXPAmount) = Experience(message);
                // Only stored: neither the balance nor the experience of the player changes here.
                break;
            case BonusType.CODE_BONUS:
                AwardCode(message);
                break;
            case BonusType.GIFT_BONUS:
                player.SetBalanceOfBonus(message.GetLong(Balance));
                Bg.C.gifts.OnAcceptGiftResponse(SenderIds(message));
                break;
            case BonusType.FIRST_FB_CONNRCT_BONUS:
                player.SetBalanceOfBonus(message.GetLong(Balance));
                break;
            case BonusType.INVITE_FACEBOOK_FRIENDS_BONUS:
            case BonusType.INVITE_REGULAR_FRIENDS_BONUS:
                (bonus.invitedFriendsTotalBonusAmount, bonus.invitedFriendsTotalBalance) = Coins(message);
                bonus.invitedFriendsFbids = SenderIds(message);
                // What the player wins or spends until he sees it mustn't be undone then.
                player.SetBalanceOfBonus(bonus.invitedFriendsTotalBalance);
                bonus.invitedFriendsNews =
                    type == BonusType.INVITE_FACEBOOK_FRIENDS_BONUS
                        ? InvitedFriendsBonusPopup.InviteType.Facebook
                        : InvitedFriendsBonusPopup.InviteType.Regular;
                // Outside the lobby no popup is queued, but the news and amounts stay in the bonus
                // model.
                if (Bg.V.lobby is { isDisplayed: true })
                    Bg.C.popups.AddPopUp(InvitedFriendsBonusPopup.CreateNews(), fifo: false);
                break;
            case BonusType.RATE_US_STORE_BONUS:
            case BonusType.RATE_US_SUPPORT_BONUS:
                // The balance travels inside the model; this case doesn't set it on the player.
                Bg.C.bonus.OnClaimBonusMessageReceived(Awarded(message));
                break;
            case BonusType.DAILY_BONUS:
            case BonusType.LEVEL_UP:
            case BonusType.WELCOME_BACK_BONUS:
            case BonusType.CONTEST_BONUS:
                // Nothing to do, but these kinds must be listed, or they would reach the default
                // case and throw.
                break;
            case BonusType.WELCOME_BONUS:
                Bg.ReportError("WELCOME_BONUS popup is deprecated. We are no longer using it");
                break;
            case BonusType.RACE_BONUS:
                Bg.HandleError("deprecated race bonus recevied!?", null);
                break;
            default:
                throw new NotSupportedException($"{type} {(int)type} is not supported");
        }
    }

    private static void SpinWheel(MMessage message)
    {
        if (Bg.C.popups.GetActivePopup<MegaBonusPopup>() is { } popup)
        {
            popup.SpinWheel();
            return;
        }
        // The answer came too late for the wheel; the coins are there all the same.
        player.SetBalanceOfBonus(message.GetLong(Balance));
        Bg.V.lobby?.hourlyBonus.AwardBonus(true);
    }

    /// <summary>
    /// A message without senders gives an empty list, so callers need no null check.
    /// </summary>
    private static List<string> SenderIds(MMessage message) =>
        message.ContainsComp(Senders) ? message.GetComp(Senders).ToStringList() : [];

    private static (long Delta, long Balance) Coins(MMessage message) =>
        (message.GetLong(DeltaBalance), message.GetLong(Balance));

    private static (double Delta, double Total) Experience(MMessage message) =>
        (message.GetDouble(DeltaXp), message.GetDouble(Xp));

    /// <summary>
    /// Stops the running countdown before setting the remaining time back to a full interval. The
    /// timer isn't started again here.
    /// </summary>
    private static void BeginNextStage(int stage)
    {
        bonus.hourlyBonusStage = stage;
        Bg.C.bonus.StopTimer();
        bonus.hourlyBonusTimeForNextStage = bonus.hourlyBonusInterval;
    }

    private static void AwardCode(MMessage message)
    {
        // Coins still on show are held back from the new balance. With 1,500 in the message and
        // 200 on show this gives 1,300; if the player has 1,000, an open popup awards 300.
        var balance = message.GetLong(Balance) - player.coinsOnShow;
        // A waiting table comes first: the balance is set directly and the table opens without any
        // popup. Next comes a popup that is already active, and only then a new one.
        if (bonus.openTableId > 0)
        {
            player.balance = balance;
            OpenTable();
        }
        else if (Bg.C.popups.GetActivePopup<BonusCodePopup>() is { } popup)
        {
            // The popup gets only the difference, and nothing when that is zero or negative, which
            // is just reported.
            if (balance > player.balance)
                popup.AwardGoods(balance - player.balance);
            else
                Bg.Report("AwardBonusCommand: BonusType.CODE_BONUS: delta balance <= 0");
        }
        else if (balance > 0)
        {
            // An active summary is closed before the bonus popup is added.
            if (Bg.C.popups.activePopup is SummaryPopupBase summary)
                summary.Close();
            Bg.C.popups.AddPopUp(BonusCodePopup.Create(Awarded(message)), fifo: false);
        }
    }

    /// <summary>
    /// Also used for the rating bonuses. The coins appear both as an amount and as goods, and the
    /// balance is the message's full one, without the deduction for coins on show that AwardCode
    /// makes.
    /// </summary>
    private static BonusCodeModel Awarded(MMessage message)
    {
        var (coins, balance) = Coins(message);
        return new BonusCodeModel
        {
            code = "0",
            status = BonusCodeModel.BONUS_STATUS_AWARDED,
            coins = coins,
            balance = balance,
            goods = new QuillmarGoodsList(new GoodCoins(coins)),
        };
    }

    private static void OpenTable()
    {
        // Copied and cleared before the table opens, so that the next code bonus doesn't open the
        // same table again.
        var table = bonus.openTableId;
        bonus.openTableId = 0;
        Bg.C.tables.OnPlayClick(
            Bg.M.lobby.GetRoomIdByTableId(table),
            table,
            TableGameType.Cash,
            showCloseBtn: true,
            default
        );
    }
}
