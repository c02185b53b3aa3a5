namespace Kestrune.Client.Game;

/// <summary>What a side can do in a game, with the numbers that the protocol has for it.</summary>
public enum PlayType
{
    ROLL_DICE = 0,
    MOVE_CHECKER = 1,
    ENTER_CHECKER = 2,
    BEAR_OFF_CHECKER = 3,
    DONE = 4,
    UNDO = 5,
    DOUBLE = 6,
}

/// <summary>An offer to double the stake, or an answer to it.</summary>
public enum DoubleType
{
    REQUEST = 0,
    ACCEPT = 1,
    ACCEPT_AND_REDOUBLE = 2,
    DECLINE = 3,
}
