namespace Kestrune.LocalServer;

/// <summary>What a message of play is about, numbered as on the wire.</summary>
internal enum PlayType
{
    Roll = 0,
    Move = 1,
    Enter = 2,
    BearOff = 3,
    Done = 4,
    Undo = 5,
    Double = 6,
}
