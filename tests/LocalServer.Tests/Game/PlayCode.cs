namespace Kestrune.LocalServer.Tests;

/// <summary>The first value of every message of play.</summary>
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
