/*
 * Gives the message code one set of names for the numbers and texts that stand for events,
 * destinations and layouts, and turns a number back into the name of its constant. GetDecisionName
 * and GetActionName each add the prefix of their group and pass the number to GetConstName, which
 * has FindConst search the fields of this class by reflection. The names of the constants are
 * therefore data at run time: the prefix decides which group a constant belongs to, and a renamed
 * constant changes the text that is returned. The methods keep no state, so they need no order of
 * calls.
 */
namespace Kestrune.Client.Messaging;

/// <summary>The numbers and codes of the message service: triggers, decisions, actions, places and templates.</summary>
public abstract class BgIMSConsts
{
    /// <summary>
    /// Also serves as the fallback for an unknown event: when a claimed message has no opening
    /// event id, NameOpeningEvent reports an error and sends this 1 as a number, whereas a known id
    /// goes out as a text. IMS_LOGIN_EVENT_ID in EventDataRequestId has the same number, so the two
    /// have to change together.
    /// </summary>
    public const int TRIGGER_LOGIN = 1;
    public const int TRIGGER_END_GAME = 2;
    public const int TRIGGER_INSUFFICIANT_BALANCE = 4;
    public const int TRIGGER_SUCCESS_DEPOSIT = 5;
    public const int TRIGGER_CLOSE_CASHIER = 6;
    public const int TRIGGER_BACK_TO_LOBBY = 11;
    /// <summary>
    /// Raised by SendClaimBonusDataRequest once the reply to a claim has been parsed, but before
    /// the goods are handed over. A refused claim throws earlier and doesn't reach it, and an
    /// exchange for gems doesn't raise it either.
    /// </summary>
    public const int TRIGGER_CLAIM_BONUS_AWARD = 12;
    public const int TRIGGER_MEGA_BONUS = 23;
    public const int TRIGGER_HOURLY_BONUS = 24;
    /// <summary>
    /// Shares its 25 with IMS_MISSING_MINIGAME_HEARTS_ID, under which
    /// RequestMiniGameInsufficientHeartsData asks for offers and sends along the gems that the
    /// player lacks.
    /// </summary>
    public const int TRIGGER_INSUFFICIANT_GEMS_BALANCE = 25;
    public const int TRIGGER_PRE_END_GAME = 26;
    public const int TRIGGER_QUEST_COMPLETION = 28;
    /// <summary>
    /// Has the number of IMS_ALBUM_SET_COMPLETION_ID. That request names the completed sets as a
    /// list of texts and the album as a number, while the request for 30, a whole album, sends the
    /// album alone.
    /// </summary>
    public const int TRIGGER_ALBUM_SET_COMPLETION = 29;
    public const int TRIGGER_ALBUM_COMPLETION = 30;
    public const int TRIGGER_INSUFFICIANT_PICKERS = 31;
    public const int TRIGGER_IMS_EXCHANGE = 32;
    /// <summary>
    /// The skipped numbers 33 and 34 are taken: EventDataRequestId uses them for missing monopoly
    /// rolls and gems. Check that enum as well as this list before giving a new trigger a number.
    /// </summary>
    public const int TRIGGER_CLOSE_TOPICAL = 35;
    public const int TRIGGER_CLOSE_ALBUM = 37;
    /// <summary>
    /// The 38 skipped above is in use too, as IMS_BINGO_BOOSTER_INSUFFICIENT_ID.
    /// </summary>
    public const int TRIGGER_CLOSE_BINGO = 40;
    /// <summary>
    /// Raised by ExecuteImsExchangeAction when the summed gem costs exceed the balance. With costs
    /// of 50, a balance of 50 still pays, and 49 raises this trigger instead. The promise resolves
    /// in both cases if nothing fails, so a caller can't tell from it that the exchange took place.
    /// </summary>
    public const int TRIGGER_INSUFFICIENT_GEMS_EXCHANGE = 42;
    public const int TRIGGER_RACE_COLLECT_FIRST_PRIZE = 45;
    public const int TRIGGER_CLOSE_MONOPOLY = 46;
    public const int TRIGGER_CLOSE_CRAFTING = 50;
    public const int TRIGGER_CRAFTING_INSUFFICIENT_SPINS = 53;
    public const int TRIGGER_CLOSE_PICKER = 57;
    public const int TRIGGER_CLOSE_SNL = 59;
    public const int TRIGGER_SNL_PLAN_COMPLETE = 60;
    public const int TRIGGER_SNL_INSUFFICIENT_ROLL = 61;
    public const int TRIGGER_CLOSE_ACHIEVEMENTS = 65;
    public const int TRIGGER_SCHOOLING_CLOSE_LOUNGE = 67;
    public const int TRIGGER_CLOSE_BATTLEPASS = 70;
    public const int TRIGGER_CLOSE_PUZZLE = 72;
    public const int TRIGGER_PUZZLE_INSUFFICIENT = 73;
    /// <summary>
    /// Equals IMS_PUZZLE_PLAN_COMPLETED, whose name ties the same 75 to the puzzle.
    /// </summary>
    public const int TRIGGER_PLAN_COMPLETED = 75;
    public const int TRIGGER_CLOSE_SPECIAL_STICKERS = 77;
    public const int TRIGGER_CLOSE_TILE_MATCHING = 78;
    public const int TRIGGER_TILEMATCHING_INSUFFICIENT = 81;
    public const int TRIGGER_TILEMATCHING_INSUFFICIENT_BOOSTER_HAMMER = 82;
    public const int TRIGGER_TILEMATCHING_INSUFFICIENT_BOOSTER_TWIN = 83;
    public const int TRIGGER_TILEMATCHING_INSUFFICIENT_BOOSTER_PLUS_ONE = 84;
    public const int TRIGGER_CLOSE_FORMULA = 87;
    public const int TRIGGER_FORMULA_INSUFFICIENT = 88;
    public const int TRIGGER_FORMULA_INSUFFICIENT_2_FREE_SHELVES = 89;
    public const int TRIGGER_MILESTONE_COMPLETED = 90;
    public const int TRIGGER_CLOSE_LEAGUES = 93;

    /// <summary>
    /// Decisions are numbered apart from actions and triggers, so a number means nothing without
    /// its group. Within the group each value has to stay unique, since GetDecisionName returns
    /// just one match.
    /// </summary>
    public const int DECISION_SHOW_POPUPS = 1;
    public const int DECISION_SHOW_BANNERS = 2;
    public const int DECISION_OPEN_INVITE = 3;
    public const int DECISION_OPEN_SEND_GIFT = 6;
    public const int DECISION_OPEN_CASHIER = 7;
    public const int DECISION_OPEN_INBOX = 8;
    public const int DECISION_OPEN_DAILY_BONUS = 9;
    public const int DECISION_OPEN_LIKE = 11;
    public const int DECISION_SHOW_PROFILE = 12;
    public const int DECISION_SHOW_AVATAR = 13;
    public const int DECISION_SHOW_ACHHIVMENT = 14;
    public const int DECISION_SHOW_SETTING = 15;
    public const int DECISION_SHOW_TROPHY_RING = 16;
    public const int DECISION_SHOW_CHAT_BOT = 17;
    public const int DECISION_OPEN_RATEUS = 19;
    public const int DECISION_SHOW_RACE_LEADERBOARD = 20;
    public const int DECISION_SHOW_PO_SPIN = 22;
    public const int DECISION_SHOW_PIGGY = 23;
    public const int DECISION_SHOW_DICE_LOUNGE = 24;
    public const int DECISION_SHOW_DICE_INFO = 25;
    public const int DECISION_SHOW_CURRENT_CHALLENGE = 26;
    public const int DECISION_SHOW_PO_SLOTS = 27;
    public const int DECISION_SHOW_SEASONAL_ROOM = 28;
    public const int DECISION_OPEN_C4P_INFO_POPUP = 29;
    public const int DECISION_OPEN_ALBUM = 31;
    public const int DECISION_OPEN_ALBUM_INFO = 32;
    public const int DECISION_OPEN_MINI_GAME_PICK_1 = 33;
    public const int DECISION_OPEN_VARIANT_ROOM = 34;
    public const int DECISION_SHOW_INVENTORY = 37;
    public const int DECISION_SHOW_JOKER_INVENTORY = 38;
    public const int DECISION_OPEN_IDFA_COLLECTION = 41;
    public const int DECISION_OPEN_MINI_GAME = 46;
    public const int DECISION_OPEN_TOPICAL = 47;
    public const int DECISION_OPEN_TOPICAL_INFO = 48;
    public const int DECISION_OPEN_PICKER = 65;
    public const int DECISION_OPEN_PICKER_INFO = 66;
    public const int DECISION_SHOW_PIGGY_INFO = 71;
    public const int DECISION_SHOW_MONOPOLY = 72;
    public const int DECISION_SHOW_MONOPOLY_INFO = 73;
    public const int DECISION_SHOW_GIFT_CALENDAR = 78;
    public const int DECISION_SHOW_FEATURE_GIFT_CALENDAR = 86;
    public const int DECISION_SHOW_RACE = 87;
    public const int DECISION_SHOW_CRAFTING = 88;
    public const int DECISION_SHOW_CRAFTING_SHOP = 90;
    public const int DECISION_SHOW_FBB = 92;
    public const int DECISION_SHOW_ACHIEVEMENT = 94;
    public const int DECISION_SHOW_LAVA_QUEST = 95;
    /// <summary>
    /// The next twelve numbers form two runs of six in the same order of places: 97 to 102, then
    /// 103 to 108 for the PO variants. A place and its PO variant are thus six apart, as with
    /// PICKER at 98 and 104.
    /// </summary>
    public const int DECISION_SHOW_BATTLEPASS_LOBBY = 97;
    public const int DECISION_SHOW_BATTLEPASS_PICKER = 98;
    public const int DECISION_SHOW_BATTLEPASS_MONOPOLY = 99;
    public const int DECISION_SHOW_BATTLEPASS_SNL = 100;
    public const int DECISION_SHOW_BATTLEPASS_WINGO = 101;
    public const int DECISION_SHOW_BATTLEPASS_CRAFTING = 102;
    public const int DECISION_SHOW_BATTLEPASS_PO_LOBBY = 103;
    public const int DECISION_SHOW_BATTLEPASS_PO_PICKER = 104;
    public const int DECISION_SHOW_BATTLEPASS_PO_MONOPOLY = 105;
    public const int DECISION_SHOW_BATTLEPASS_PO_SNL = 106;
    public const int DECISION_SHOW_BATTLEPASS_PO_WINGO = 107;
    public const int DECISION_SHOW_BATTLEPASS_PO_CRAFTING = 108;
    public const int DECISION_SHOW_PUZZLE = 109;
    public const int DECISION_SHOW_SPECIAL_STICKERS = 112;
    public const int DECISION_SHOW_TILE_MATCHING = 113;
    public const int DECISION_SHOW_FORMULA = 116;
    public const int DECISION_SHOW_MILESTONE = 117;
    public const int DECISION_SHOW_LEAGUES = 119;
    public const int DECISION_SHOW_INTERSTITIAL_AD = 1000;
    /// <summary>
    /// Gaps as wide as the one before this number do no harm to the lookup of names, which compares
    /// values and doesn't use them as an index.
    /// </summary>
    public const int DECISION_SHOW_BATTLEPASS = 1112;

    /// <summary>
    /// The same destination usually has another number here than among the decisions: the cashier
    /// is action 1 but decision 7, while action 7 opens the sending of gifts. Don't pass a number
    /// from one group to code that expects the other.
    /// </summary>
    public const int ACTION_OPEN_CASHIER = 1;
    public const int ACTION_OPEN_FB_INVITE_FRIENDS = 3;
    public const int ACTION_OPEN_POPUP = 4;
    public const int ACTION_OPEN_EXTERNAL_URL = 6;
    public const int ACTION_OPEN_SEND_GIFT = 7;
    public const int ACTION_OPEN_GIFTSHOP = 8;
    public const int ACTION_OPEN_FB_SHARE = 10;
    public const int ACTION_OPEN_LEADERBOARD = 11;
    public const int ACTION_CLOSE_CONTINUE = 12;
    public const int ACTION_OPEN_INBOX = 13;
    public const int ACTION_OPEN_DAILYBONUS = 14;
    public const int ACTION_FB_CONNECT = 15;
    public const int ACTION_OPEN_INVITE = 16;
    public const int ACTION_OPEN_TABLE = 17;
    public const int ACTION_CLAIM_BONUS = 18;
    public const int ACTION_SHOW_PROFILE = 19;
    public const int ACTION_SHOW_AVATAR = 20;
    public const int ACTION_SHOW_ACHIEVEMENT = 21;
    public const int ACTION_SHOW_SETTING = 22;
    public const int ACTION_SHOW_TROPHY_RING = 23;
    public const int ACTION_OPEN_CONTEST = 24;
    public const int ACTION_OPEN_RATEUS = 25;
    public const int ACTION_SHOW_REWARDED_VIDEO = 26;
    public const int ACTION_SHOW_MISSION = 27;
    public const int ACTION_SHOW_PLAY_WITH_FRIEND = 28;
    public const int ACTION_SHOW_LEAGUE_COUNTRIES = 30;
    public const int ACTION_SHOW_RACE_INFO = 31;
    public const int ACTION_SHOW_RACE_PLAYERS = 32;
    public const int ACTION_CLAIM_BONUS_OPEN_TABLE = 34;
    public const int ACTION_SHOW_PO_SPIN = 35;
    public const int ACTION_CLAIM_DYNAMIC_BONUS = 36;
    public const int ACTION_SHOW_PIGGY = 37;
    public const int ACTION_SHOW_PIGGY_INFO = 38;
    public const int ACTION_SHOW_DICE_INFO = 40;
    public const int ACTION_SHOW_TROPHY_DICE = 41;
    public const int ACTION_SHOW_PO_SLOTS = 42;
    public const int ACTION_OPEN_CASINO_SLOTS = 43;
    public const int ACTION_OPEN_SEASONAL_ROOM = 44;
    public const int ACTION_OPEN_SEASONAL_INFO = 45;
    public const int ACTION_OPEN_C4P_INFO_POPUP = 46;
    public const int ACTION_SHOW_DICE_LOUNGE = 52;
    public const int ACTION_OPEN_ALBUM = 54;
    public const int ACTION_OPEN_ALBUM_INFO = 55;
    public const int ACTION_OPEN_MINI_GAME_PICK_1 = 56;
    public const int ACTION_OPEN_INVENTORY = 60;
    public const int ACTION_OPEN_JOKER_INVENTORY = 61;
    public const int ACTION_CLAIM_REWARDED_VIDEO = 62;
    public const int ACTION_GOTO_ROOM = 63;
    public const int ACTION_OPEN_IDFA_COLLECTION = 66;
    public const int ACTION_OPEN_MINI_GAME = 69;
    public const int ACTION_OPEN_TOPICAL = 70;
    public const int ACTION_OPEN_TOPICAL_INFO = 71;
    public const int ACTION_OPEN_DEVICE_NOTIFICATION_MENU = 73;
    public const int ACTION_OPEN_PICKER = 85;
    public const int ACTION_OPEN_PICKER_INFO = 86;
    public const int ACTION_OPEN_MONOPOLY = 87;
    public const int ACTION_OPEN_MONOPOLY_INFO = 88;
    public const int ACTION_IMS_EXCHANGE = 90;
    public const int ACTION_OPEN_GIFT_CALENDAR = 94;
    public const int ACTION_OPEN_BINGO = 97;
    public const int ACTION_OPEN_RACE = 102;
    public const int ACTION_OPEN_FEATURE_GIFT_CALENDAR = 103;
    public const int ACTION_OPEN_FEATURE_CRAFTING = 104;
    public const int ACTION_OPEN_FEATURE_CRAFTING_SHOP = 106;
    public const int ACTION_OPEN_FEATURE_FBB = 110;
    public const int ACTION_OPEN_SNL = 111;
    public const int ACTION_OPEN_ACHIEVEMENTS = 114;
    public const int ACTION_OPEN_LAVA_QUEST = 115;
    /// <summary>
    /// These twelve actions follow the order of the battle pass decisions, each 24 higher: the
    /// lobby is 97 there and 121 here, and PO_CRAFTING is 108 there and 132 here.
    /// </summary>
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_LOBBY = 121;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_PICKER = 122;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_MONOPOLY = 123;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_SNL = 124;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_WINGO = 125;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_CRAFTING = 126;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_PO_LOBBY = 127;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_PO_PICKER = 128;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_PO_MONOPOLY = 129;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_PO_SNL = 130;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_PO_WINGO = 131;
    public const int ACTION_OPEN_FEATURE_BATTLEPASS_PO_CRAFTING = 132;
    public const int ACTION_OPEN_PUZZLE = 133;
    public const int ACTION_OPEN_GAME_HUB_URL = 134;
    public const int ACTION_OPEN_SPECIAL_STICKERS = 137;
    public const int ACTION_OPEN_TILE_MATCHING = 140;
    public const int ACTION_EXTERNAL_PURCHASE_OFFER = 145;
    public const int ACTION_OPEN_DYNAMIC_QUEST_LOUNGE = 146;
    public const int ACTION_INTERNAL_PURCHASE_OFFER = 148;
    public const int ACTION_OPEN_FORMULA_MATCH = 149;
    public const int ACTION_OPEN_MILESTONE = 150;
    public const int ACTION_OPEN_LEAGUES = 152;

    /// <summary>
    /// The codes from here on are texts, which GetConstName can't name: FindConst accepts only
    /// constants whose value is an int, so the prefix "BANNER_" gives null for any number.
    /// </summary>
    public const string BANNER_CAROUSLE = "L1";
    public const string BANNER_LOBBY_LEFT = "L2";
    public const string BANNER_MINI_GAME = "L7";
    public const string BANNER_FOOTER_VARIANT = "L9";
    public const string QUEST_BUTTON_BANNER = "L3";
    public const string BANNER_HEADER_BUY = "H1";
    public const string BANNER_HEADER_RIGHT_BUTTON = "H2";
    public const string BANNER_HEADER_LEFT_BUTTON = "H3";
    public const string BANNER_HEADER_VIDEO_BUTTON = "H4";
    public const string BANNER_HEADER_WHEEL = "H5";
    public const string BANNER_HEADER_PO = "H6";
    public const string BANNER_PIGGY_VIDEO_BUTTON = "G";
    public const string BANNER_INGAME_BOOSTERS_PRE_END_GAME = "PE1";
    public const string BANNER_BONANZA = "RA";
    /// <summary>
    /// OpenLotteryMgap compares this code with the TemplateId of the messages and takes the last
    /// match. Without one, TryOpenFollowUp returns false, and its caller has to add the bought
    /// goods to the balances.
    /// </summary>
    public const string BANNER_LOTTERY_BUTTON = "RL";
    /// <summary>
    /// Selects the message for the wheel after a purchase, which is the game for any first good
    /// whose id isn't 2. Unlike the lottery, the wheel opens only if the message fills every wedge.
    /// </summary>
    public const string BANNER_WHEEL_MGAP_BUTTON = "RM";
    public const string BANNER_WHEEL_PO_BUTTON = "RW";
    public const string BANNER_MONOPOLY_PRISON_VIDEO_BUTTON = "F5";

    public const string TEMPLATE_INTERSTITIAL = "IA";
    /// <summary>
    /// This template and the next four make up SHORTAGE_TEMPLATES. A new template of this kind has
    /// to be added to that array as well, as nothing collects them by name.
    /// </summary>
    public const string TEMPLATE_INSUFFICIENT_WITH_COINS = "B72";
    public const string TEMPLATE_INSUFFICIENT_WITHOUT_COINS = "B79";
    public const string TEMPLATE_EXCHANGE_WITH_GEMS = "B80";
    public const string TEMPLATE_EXCHANGE_WITH_GEMS_v2 = "B84";
    public const string TEMPLATE_INSUFFICIENT_CRAFTING_SPINS = "B85";
    public const string TEMPLATE_BBF = "FBB";
    public const string TEMPLATE_CLAIM_BONUS = "BNS";
    public const string TEMPLATE_DIY = "DIY";

    /// <summary>The templates of offers for a player who lacks something.</summary>
    public static readonly string[] SHORTAGE_TEMPLATES =
    [
        TEMPLATE_INSUFFICIENT_WITH_COINS,
        TEMPLATE_INSUFFICIENT_WITHOUT_COINS,
        TEMPLATE_EXCHANGE_WITH_GEMS,
        TEMPLATE_EXCHANGE_WITH_GEMS_v2,
        TEMPLATE_INSUFFICIENT_CRAFTING_SPINS,
    ];

    /// <summary>
    /// Returns the full name with its prefix, so 7 gives "DECISION_OPEN_CASHIER", and null for a
    /// number without a decision, such as 4.
    /// </summary>
    public static string? GetDecisionName(int decisionId) => GetConstName("DECISION_", decisionId);

    /// <summary>
    /// Null for an unused number, such as 2; callers that log the result have to allow for that.
    /// </summary>
    public static string? GetActionName(int actionId) => GetConstName("ACTION_", actionId);

    /// <summary>
    /// Searches this class even when called through a derived one, because the type is fixed here.
    /// Other groups work too: "TRIGGER_" with 42 gives "TRIGGER_INSUFFICIENT_GEMS_EXCHANGE".
    /// </summary>
    public static string? GetConstName(string prefix, int value) => FindConst(typeof(BgIMSConsts), prefix, value);

    /// <summary>
    /// Lets a derived class search its own constants by passing its own type. GetFields yields
    /// public fields only and leaves out static ones inherited from a base class, so constants
    /// declared here aren't found through a derived type. The prefix is compared first,
    /// case-sensitively, and that order matters: GetRawConstantValue throws for a field that isn't
    /// a constant, such as SHORTAGE_TEMPLATES. A prefix must therefore match constants alone, which
    /// rules out an empty one. Each call walks the fields anew and stops at the first match.
    /// </summary>
    protected static string? FindConst(Type words, string prefix, int value) =>
        Array
            .Find(
                words.GetFields(),
                constant =>
                    constant.Name.StartsWith(prefix, StringComparison.Ordinal)
                    && constant.GetRawConstantValue() is int number
                    && number == value
            )
            ?.Name;
}
