/*
 * Gives names to the numbers and strings of a message protocol, and turns a number back into a
 * name. The numbers form families by prefix, and a number has a meaning only within its family, so
 * GetOlderName needs the prefix as well as the value. It passes both to FindConst with this class
 * as the type, which makes the constants' names data: renaming one changes what the lookup can
 * return.
 */
namespace Kestrune.Client.Messaging;

/// <summary>Constants of the first message service. Some of them, such as that for a purchase, are still in use.</summary>
public abstract class MESBase : BgIMSConsts
{
    public const int TRIGGER_INSUFFICIAN_BALANCE = 4;

    /// <summary>
    /// Within this prefix the numbers run from 1 to 14 without a repeat; a second constant with a
    /// number already taken would leave its name ambiguous.
    /// </summary>
    public const int CONDITION_OPERAND_BALANCE = 1;
    public const int CONDITION_OPERAND_NUM_GAMES = 2;
    public const int CONDITION_OPERAND_NUM_WIN = 3;
    public const int CONDITION_OPERAND_NUM_LOSE = 4;
    public const int CONDITION_OPERAND_WIN_IN_ROW = 5;
    public const int CONDITION_OPERAND_LOSE_IN_ROW = 6;
    public const int CONDITION_OPERAND_NUM_SESSION = 7;
    public const int CONDITION_OPERAND_EVERY_NUM_SESSION = 8;
    public const int CONDITION_OPERAND_EVERY_NUM_WIN = 9;
    public const int CONDITION_OPERAND_EVERY_NUM_GAME = 10;
    public const int CONDITION_OPERAND_LEVEL = 11;
    public const int CONDITION_OPERAND_MIN_TABLE = 12;
    public const int CONDITION_OPERAND_TABLE_WIN_IN_ROW = 13;
    public const int CONDITION_OPERAND_TABLE_LOSE_IN_ROW = 14;

    public const int DECISION_SHOW_TROPHY = 16;
    public const int DECISION_SHOW_RATE_US = 19;
    public const int DECISION_SHOW_REDEEM_BONUS = 21;
    /// <summary>
    /// 23 is also ACTION_SHOW_TROPHY, so a lookup of 23 depends on the prefix: "DECISION_" leads
    /// here, "ACTION_" to the other.
    /// </summary>
    public const int DECISION_PIGGY = 23;

    public const int ACTION_DIRECT_BUY = 2;
    /// <summary>
    /// Hides the inherited constant of this name. The compiler picks by the type named, so
    /// MESBase.ACTION_GOTO_ROOM is 5 whatever BgIMSConsts declares.
    /// </summary>
    public new const int ACTION_GOTO_ROOM = 5;
    public const int ACTION_SHOW_TROPHY = 23;
    public const int ACTION_SHOW_MISSION_POPUP = 27;
    public const int ACTION_OPEN_ARENA = 29;
    public const int ACTION_OPEN_REDEEM_BONUS = 33;
    public const int ACTION_CLAIM_AND_OPEN_TABLE = 34;
    public const int ACTION_PIGGY = 37;
    public const int ACTION_PIGGY_INFO = 38;
    public const int ACTION_OPEN_SUPPORT_FORM = 41;
    public const int ACTION_OPEN_APP_STORE = 42;
    public const int ACTION_OPEN_SIDE_GAMES = 43;
    public const int ACTION_OPEN_CONTEST_INFO = 44;
    public const int ACTION_GOTO_PROMO_ROOM = 47;
    public const int ACTION_SHOW_DAILY_REWARDED_VIDEO = 48;
    public const int ACTION_SHOW_HOURLY_REWARDED_VIDEO = 49;
    public const int ACTION_SHOW_LEVELUP_REWARDED_VIDEO = 50;
    public const int ACTION_OPEN_NATIVE_INVITE_FRIENDS = 55;

    /// <summary>
    /// The strings can't be derived from the constants' names: the deal button's is "salebanner",
    /// and "specialOffer" lacks the "banner" ending.
    /// </summary>
    public const string MATERIAL_LOCATION_LOBBY = "lobby";
    public const string MATERIAL_LOCATION_LOBBY_OLD = "invitebanner";
    public const string MATERIAL_LOCATION_DEAL_BUTTON = "salebanner";
    public const string MATERIAL_LOCATION_SMALL_BUY_BUTTON = "smBuyBtnbanner";
    public const string MATERIAL_LOCATION_BUY_BUTTON = "buyBtnbanner";
    public const string MATERIAL_LOCATION_PROMO_ROOM = "promoroombanner";
    public const string MATERIAL_LOCATION_SPECIAL_OFFER = "specialOffer";
    public const string MATERIAL_LOCATION_REWARDED_VIDEO_BUTTON = "videoBtnbanner";

    public const string DATA_FILES_DIR = "dataFiles";

    /// <summary>The name that a number had in the first message service; null when it had none.</summary>
    public static string? GetOlderName(string prefix, int value) => FindConst(typeof(MESBase), prefix, value);
}
