namespace Kestrune.LocalServer.Features;

/// <summary>Tells clients what an event in a game has brought a player for a feature, and how much the player has now.</summary>
/// <param name="Plan">The number by which clients know what is rewarded: usually the id of the feature's present plan.</param>
/// <param name="Game">The id of the game.</param>
public sealed record GameAward(int Plan, long Game)
{
    /// <summary>
    /// The kind of event that brings items, one of <see cref="GameEvents"/>; <see cref="GameEvents.None"/> when clients needn't
    /// know it.
    /// </summary>
    public int Event { get; init; }

    public int Items { get; init; }

    /// <summary>The number of items that fill the feature's progress bar; 0 when the feature has none.</summary>
    public int Bar { get; init; }

    /// <summary>
    /// The player's items after the event: in some features all that games have brought in this plan, in others only those that
    /// aren't used up yet.
    /// </summary>
    public long Total { get; init; }

    public int Chest { get; init; }

    /// <summary>The values in the order that clients expect; some features add more at the end.</summary>
    internal object[] Values => [Plan, Icon, Event, Items, Bar, Total, Chest, Game];

    /// <summary>The number of the feature's usual icon.</summary>
    private const int Icon = 0;
}
