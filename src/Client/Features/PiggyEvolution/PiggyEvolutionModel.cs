namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The state of the player's piggy bank: how full it is, what it costs, and what makes it grow faster.</summary>
public sealed class PiggyEvolutionModel
{
    /// <summary>The id of the piggy bank; 0 for none.</summary>
    public int piggyId { get; init; }

    public int maxTierOrderId { get; init; }

    public int tierOrderId { get; init; }

    public long balance { get; set; }

    /// <summary>The coins that the last game has added.</summary>
    public long deltaBalance { get; set; }

    public long cap { get; init; }

    public long initialBalance { get; init; }

    /// <summary>
    /// When the piggy bank ends for the player, in Unix seconds: a little before it ends on the server, so that a purchase is
    /// finished in time.
    /// </summary>
    public long endDate { get; init; }

    /// <summary>
    /// When to ask for the next piggy bank, in Unix seconds: a little after the present one has ended on the server.
    /// </summary>
    public long serverEndDate { get; init; }

    /// <summary>The price in dollars for breaking the piggy bank; 0 when that is free.</summary>
    public float cost { get; init; }

    public string packageId { get; init; } = "";

    public string packageMetadata { get; init; } = "";

    /// <summary>The factor by which the boost multiplies the coins in the piggy bank.</summary>
    public float multiplier { get; init; } = 1;

    public long multiplierStartDate { get; init; }

    public long multiplierEndDate { get; init; }

    /// <summary>The factor by which the rush multiplies the coins that games add to the piggy bank.</summary>
    public float accumulationMultiplier { get; init; } = 1;

    public long accumulationMultiplierStartDate { get; init; }

    public long accumulationmultiplierEndDate { get; init; }

    public List<List<float>> capReminder { get; init; } = [];

    /// <summary>The goods that the boost adds.</summary>
    public QuillmarGoodsList multiplierBoostOfGoods { get; init; } = new();

    public List<PiggyGoodsInterval> goodsIntervals { get; init; } = [];

    public List<string>? bundlePath { get; init; }

    /// <summary>Whether the last game has filled the piggy bank so far that new goods were added.</summary>
    public bool isNewIntervalReached { get; set; }

    public override string ToString() => $"PiggyEvolutionModel piggyId={piggyId}, cost={cost}, packageId={packageId}";

    /// <summary>The goods that are added when the piggy bank's filling reaches a range, given in per cent.</summary>
    public sealed record PiggyGoodsInterval(int minPercent, int maxPercent, QuillmarGoodsList goods);
}

/// <summary>Tells what a game has added to the piggy bank.</summary>
public sealed record PiggyEvolutionEndGameModel(int planId, long gameId, long coinsBalance, long coinsDelta);
