namespace Kestrune.Client.Game;

/// <summary>Whose checkers they are.</summary>
public enum BgColor
{
    Black = -1,
    NoOwner = 0,
    White = 1,
}
