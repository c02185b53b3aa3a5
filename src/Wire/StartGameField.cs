namespace Kestrune.Wire;

/// <summary>
/// A player's value in the messages that bring a game to the client: "G2" a new one, "G1" and "G9" a running one.
/// </summary>
/// <param name="InNew">The value's position in a player's group of "G2"; -1 if it isn't there.</param>
/// <param name="InRunning">The value's position in a player's group of "G1" and "G9"; -1 if it isn't there.</param>
public readonly record struct StartGameField(int InNew, int InRunning)
{
    /// <summary>The number of values in a player's group; no side uses some of them.</summary>
    public const int Count = 34;

    public static readonly StartGameField INTERNAL_ID_IDX = new(0, 0);
    public static readonly StartGameField PLAYER_NAME_IDX = new(1, 1);
    public static readonly StartGameField TURN_TIME_LEFT_IDX = new(-1, 2);
    public static readonly StartGameField GLOBAL_TIME_LEFT_IDX = new(-1, 3);
    public static readonly StartGameField CURRENT_BALANCE_IDX = new(4, 4);
    public static readonly StartGameField COUNTRY_IDX = new(2, 5);
    public static readonly StartGameField FACEBOOK_ID_IDX = new(3, 6);
    public static readonly StartGameField LEVEL_IDX = new(5, 7);
    public static readonly StartGameField XP_IDX = new(6, 8);
    public static readonly StartGameField MIN_XP_IDX = new(7, 9);
    public static readonly StartGameField MAX_XP_IDX = new(8, 10);
    public static readonly StartGameField AVATAR_IDX = new(9, 11);
    public static readonly StartGameField GLICKO_RATING_IDX = new(10, -1);
    public static readonly StartGameField IS_BOT_IDX = new(11, -1);
    public static readonly StartGameField NUM_TROPHYS_IDX = new(12, 12);
    public static readonly StartGameField WIN_STREAK_IDX = new(13, 13);
    public static readonly StartGameField HIGHEST_WIN_IDX = new(14, 14);
    public static readonly StartGameField BEST_RING_IDX = new(15, 15);
    public static readonly StartGameField WIN_COUNT_IDX = new(-1, 16);
    public static readonly StartGameField PLAYER_CONTEST_ID_IDX = new(16, 17);
    public static readonly StartGameField PLAYER_MISSION_ID_IDX = new(17, 18);
    public static readonly StartGameField PLAYER_CHALLENGE_ID_IDX = new(18, 19);
    public static readonly StartGameField PLAY_WITH_FRIENDS_USER_SCORE_IDX = new(21, 22);
    public static readonly StartGameField PLAY_WITH_FRIENDS_FRIEND_SCORE_IDX = new(22, 23);
    public static readonly StartGameField PLAYER_CHALLENGE_VALUE_IDX = new(25, 26);
    public static readonly StartGameField PLAYER_CUP_ID_IDX = new(26, 27);
    public static readonly StartGameField PLAYER_DICE_QUEST_ID_IDX = new(29, 30);
    public static readonly StartGameField PLAYER_VOUCHER_ID_IDX = new(31, 31);
    public static readonly StartGameField PLAYER_CURRENT_QUEST_POINTS_IDX = new(33, 33);
}
