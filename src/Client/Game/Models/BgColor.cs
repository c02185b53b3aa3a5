namespace Kestrune.Client.Game;

/// <summary>The colour of a side's checkers.</summary>
public enum BgColor
{
    Black = -1,
    NoOwner = 0,
    White = 1,
}
