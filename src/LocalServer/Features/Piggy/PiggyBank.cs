namespace Kestrune.LocalServer.Features;

/// <summary>A player's piggy bank as the server keeps it.</summary>
public sealed class PiggyBank
{
    /// <summary>Counts the player's piggies from 1.</summary>
    public int Id { get; set; }

    /// <summary>From 0.</summary>
    public int Tier { get; set; }

    /// <summary>How many times as much it held as on the first level, before that was measured.</summary>
    public int Growth { get; init; } = 1;

    /// <summary>By which its coins are counted; none in one that is older.</summary>
    public long Measure { get; init; }

    public long Coins { get; set; }

    public DateTimeOffset End { get; set; }
}
