namespace Kestrune.LocalServer.Features;

/// <summary>A player's piggy bank, which games fill with coins, and which the player breaks to get them.</summary>
public sealed class PiggyBank
{
    /// <summary>The piggy bank's number: how many the player has had, with this one.</summary>
    public int Id { get; set; }

    /// <summary>The piggy bank's tier, counted from 0.</summary>
    public int Tier { get; set; }

    /// <summary>
    /// The measure by which the piggy bank's cap is counted: the player's own when the piggy bank began, or after the last game.
    /// </summary>
    public long Measure { get; set; }

    public long Coins { get; set; }

    public DateTimeOffset End { get; set; }

    /// <summary>The piggy bank whose time was up when this one took its place; null when there was none, or it was broken.</summary>
    public PiggyBank? Last { get; set; }
}
