namespace Kestrune.Wire;

/// <summary>The positions of the values in "G5", the result of a game.</summary>
public static class EndGameField
{
    // Positions in the message.
    public const int GAME_ID_IDX = 0;
    public const int WINNER_DATA_IDX = 1;
    public const int LOSER_DATA_IDX = 2;
    public const int WIN_TYPE_IDX = 3;
    public const int LOSS_TYPE_IDX = 4;
    public const int CONTEST_DATA_IDX = 5;
    public const int TABLE_ID_IDX = 6;
    public const int MISSIONS_DATA_IDX = 7;
    public const int PLAY_WITH_FRIENDS_DATA_IDX = 8;

    // Positions in the winner's and the loser's group.
    public const int PLAYER_COLOR_IDX = 0;
    public const int BALANCE_IDX = 1;
    public const int DELTA_XP_IDX = 2;
    public const int BOUBLE_OFFERS_COUNT_IDX = 3;
    public const int BOUBLE_OFFERS_ACCEPTED_IDX = 4;
    public const int DOUBLE_ROLLS_COUNT_IDX = 5;
    public const int WINS_COUNT_IDX = 6;
    public const int XP_BET_IDX = 7;
    public const int XP_DOUBLE_COUNT_IDX = 8;
    public const int XP_DOUBLE_OFFERED_IDX = 9;
    public const int XP_IDX = 10;
    public const int DELTA_BALANCE_IDX = 11;
    public const int XP_MULTIPLAYER_IDX = 12;
    public const int USER_ID_IDX = 13;
    public const int USER_CONTEST_DATA_IDX = 14;
    public const int PIGGY_ID_IDX = 19;
    public const int PIGGY_BALANCE_IDX = 20;
    public const int PIGGY_DELTA_BALANCE_IDX = 21;
    public const int USER_DICE_QUEST_DATA_IDX = 22;
    public const int USER_C4P_DATA_IDX = 23;
    public const int USER_COLLECTIBLES_DATA_IDX = 24;
    public const int USER_QUEST_BOOST_DATA_IDX = 26;
    public const int USER_QUEST_BOOST_MOMENTUM_FACTOR_IDX = 27;

    /// <summary>The number of values in a player's group; no side uses some of them.</summary>
    public const int Count = 28;
}
