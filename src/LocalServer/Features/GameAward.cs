namespace Kestrune.LocalServer.Features;

/// <summary>What a moment of a game has brought a player, as the panels beside the board read it.</summary>
/// <param name="Plan">Of the feature that gives it.</param>
/// <param name="Game">In which it happened.</param>
public sealed record GameAward(int Plan, long Game)
{
    /// <summary>What it was for, one of <see cref="GameEvents"/>; none when only the state is told.</summary>
    public int Event { get; init; }

    public int Items { get; init; }

    /// <summary>Items that fill the bar; none without one.</summary>
    public int Bar { get; init; }

    /// <summary>Items that the player has by now.</summary>
    public long Total { get; init; }

    public int Chest { get; init; }

    /// <summary>In the order in which clients expect them; some features add more behind.</summary>
    internal object[] Values => [Plan, Icon, Event, Items, Bar, Total, Chest, Game];

    /// <summary>The feature's usual one.</summary>
    private const int Icon = 0;
}
