namespace Kestrune.LocalServer.Tests;

/// <summary>The kinds of "G4" messages, by which players throw, move and double, numbered as in the messages.</summary>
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
