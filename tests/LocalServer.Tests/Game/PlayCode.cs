namespace Kestrune.LocalServer.Tests;

/// <summary>The first value of every message about a move, a double or another action in a game.</summary>
internal enum PlayCode
{
    Roll,
    Move,
    Enter,
    BearOff,
    Done,
    Undo,
    Double,
}
