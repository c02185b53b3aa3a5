using Kestrune.Client.Comms.Experimantal;

namespace Kestrune.Client.Economy;

/// <summary>Received when the server has paid a bonus: tells what the bonus brought, and what the player has now.</summary>
public class AwardBonusCommand : CommandBase
{
    /// <summary>The kinds of bonuses, as the server numbers them.</summary>
    public enum BonusType
    {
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
        PLAN_BONUS = 22,
    }

    /// <summary>The place of the goods that an ended plan still had for the player.</summary>
    private const int GOODS_IDX = 10;

    public override string Code => "B2";

    private static BonusModel bonus => Bg.M.bonus;

    private static PlayerModel player => Bg.M.player;

    public override void Execute(MMessage message)
    {
        var reply = MessageDeserializer.Deserialize<Reply>(message);
        var type = (BonusType)reply.bonusType;
        switch (type)
        {
            case BonusType.HOURLY_BONUS:
                BeginNextStage(reply.currentStage!.Value);
                player.xp = reply.xp!.Value;
                FlyCoins(reply);
                break;
            case BonusType.MEGA_BONUS:
                BeginNextStage(0);
                (bonus.megaBonusChipsAmount, bonus.megaBonusTotalChipsAmount) = Coins(reply);
                (bonus.megaBonusXPAmount, bonus.megaBonusTotalXPAmount) = Experience(reply);
                SpinWheel(reply);
                break;
            case BonusType.FRIENDS_BONUS:
                (bonus.megaBonusFriendsChipsAmount, bonus.megaBonusFriendsTotalChipsAmount) = Coins(reply);
                (bonus.megaBonusFriendsXPAmount, bonus.megaBonusFriendsTotalXPAmount) = Experience(reply);
                Bg.C.popups.Find<MegaBonusPopup>()?.Owe(reply.deltaBalance);
                player.SetTotalBalance(reply.balance!.Value);
                break;
            case BonusType.CODE_BONUS:
                AwardCode(reply);
                break;
            case BonusType.GIFT_BONUS:
                if (Bg.C.popups.GetActivePopup<SocialPopup>() is { } friends)
                    Bg.C.goods.DeliverCoins(reply.deltaBalance, friends.Node.WorldCenter, null, updateModel: true);
                player.SetTotalBalance(reply.balance!.Value);
                Bg.C.gifts.OnAcceptGiftResponse(reply.senderIds ?? []);
                break;
            case BonusType.FIRST_FB_CONNRCT_BONUS:
                player.SetTotalBalance(reply.balance!.Value);
                break;
            case BonusType.PLAN_BONUS:
                Bg.C.bonus.OnPlanPaid(reply.feature, message.GetComp(GOODS_IDX), reply.isCounted);
                break;
            case BonusType.INVITE_FACEBOOK_FRIENDS_BONUS:
            case BonusType.INVITE_REGULAR_FRIENDS_BONUS:
                ThankForFriends(reply, areKnown: type == BonusType.INVITE_FACEBOOK_FRIENDS_BONUS);
                break;
            case BonusType.RATE_US_STORE_BONUS:
            case BonusType.RATE_US_SUPPORT_BONUS:
                Bg.C.bonus.OnClaimBonusMessageReceived(Awarded(reply));
                break;
            case BonusType.DAILY_BONUS:
            case BonusType.LEVEL_UP:
            case BonusType.WELCOME_BACK_BONUS:
                break;
            case BonusType.CONTEST_BONUS:
                if (reply.balance > 0 && Bg.C.popups.GetActivePopup<ContestRewardsPopup>() != null)
                    player.SetTotalBalance(reply.balance.Value);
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

    private static void SpinWheel(Reply reply)
    {
        if (Bg.C.popups.Find<MegaBonusPopup>() is { } popup)
        {
            popup.SpinWheel();
            return;
        }
        // The answer came too late for the wheel, but the player gets the coins all the same.
        FlyCoins(reply);
    }

    private static void FlyCoins(Reply reply)
    {
        var view = Bg.V.lobby?.hourlyBonus;
        view?.Owe(reply.deltaBalance);
        player.SetTotalBalance(reply.balance!.Value);
        view?.AwardBonus(true);
    }

    /// <summary>Tells the player in the lobby which invited friends have brought coins, by coming or by their progress.</summary>
    private static void ThankForFriends(Reply reply, bool areKnown)
    {
        bonus.AddInvitedFriendsNews(
            areKnown ? InvitedFriendsBonusPopup.InviteType.Facebook : InvitedFriendsBonusPopup.InviteType.Regular,
            reply.deltaBalance,
            reply.senderIds ?? []
        );
        bonus.invitedFriendsTotalBalance = reply.balance!.Value;
        // If the balance were set only when the popup opens, it would undo what the player has won or spent until then.
        player.SetTotalBalance(bonus.invitedFriendsTotalBalance);
        if (Bg.V.lobby is not { isDisplayed: true })
            return;
        // The new popup also tells what the player hasn't seen of the last one.
        Bg.C.popups.ClearUntold<InvitedFriendsBonusPopup>();
        Bg.C.popups.AddPopUp(InvitedFriendsBonusPopup.CreateNews(), fifo: false);
    }

    private static (long Delta, long Balance) Coins(Reply reply) => (reply.deltaBalance, reply.balance!.Value);

    private static (double Delta, double Total) Experience(Reply reply) => (reply.deltaXp, reply.xp!.Value);

    private static void BeginNextStage(int stage)
    {
        Bg.C.bonus.OnHourlyBonusAnswered();
        bonus.hourlyBonusStage = stage;
        Bg.C.bonus.StopTimer();
        bonus.hourlyBonusTimeForNextStage = bonus.hourlyBonusInterval;
        Bg.C.bonus.StartTimer();
    }

    private static void AwardCode(Reply reply)
    {
        var offer = Bg.C.bonus.EndBonusCode();
        if (bonus.openTableId > 0)
        {
            player.SetTotalBalance(reply.balance!.Value);
            OpenTable();
        }
        else if (offer == null || offer != Bg.C.popups.activePopup)
        {
            Bg.C.popups.ClosePopUp(offer);
            Bg.C.bonus.Show(Awarded(reply), fifo: false);
        }
        else if (reply.balance - player.totalBalance is > 0 and var delta)
            offer.AwardGoods(delta);
        else
            Bg.Report("AwardBonusCommand: BonusType.CODE_BONUS: delta balance <= 0");
    }

    private static BonusCodeModel Awarded(Reply reply)
    {
        var (coins, balance) = Coins(reply);
        return new BonusCodeModel
        {
            code = "0",
            status = BonusCodeModel.BONUS_STATUS_AWARDED,
            coins = coins,
            balance = balance,
        };
    }

    private static void OpenTable()
    {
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

    /// <summary>The fields of the server's message. Which of the optional ones are there depends on the kind of bonus.</summary>
    public sealed class Reply
    {
        [Index(0)]
        public int bonusType { get; init; }

        /// <summary>The coins that the bonus brought.</summary>
        [Index(1)]
        public long deltaBalance { get; init; }

        [Index(2)]
        public double deltaXp { get; init; }

        [Index(3)]
        public int? currentStage { get; init; }

        /// <summary>The coins that the player has now.</summary>
        [Index(5)]
        public long? balance { get; init; }

        [Index(6)]
        public double? xp { get; init; }

        /// <summary>
        /// The ids of the friends who brought the bonus: by sending a gift, or by accepting the player's invitation.
        /// </summary>
        [Index(7)]
        public List<string>? senderIds { get; init; }

        /// <summary>The name of the feature whose plan has ended.</summary>
        [Index(9)]
        public string feature { get; init; } = "";

        /// <summary>Whether the player's amounts already include the goods of an ended plan.</summary>
        [Index(11)]
        public bool isCounted { get; init; }
    }
}
