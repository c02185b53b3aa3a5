namespace Kestrune.Client.Game;

/// <summary>Whether a checker is in play or borne off.</summary>
public enum CheckerKind
{
    Board,
    Bearoff,
}
