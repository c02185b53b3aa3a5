namespace Kestrune.LocalServer;

/// <summary>The kinds of "G4" messages, numbered as clients know them.</summary>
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
