namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The player's piggy bank: how full it is, what it costs, and what makes it grow faster.</summary>
public sealed class PiggyEvolutionModel
{
    /// <summary>0 without one.</summary>
    public int piggyId { get; init; }

    public int maxTierOrderId { get; init; }

    public int tierOrderId { get; init; }

    public long balance { get; set; }

    /// <summary>Coins that the last game added.</summary>
    public long deltaBalance { get; set; }

    public long cap { get; init; }

    public long initialBalance { get; init; }

    /// <summary>A little before the server's end, so that a purchase is through in time.</summary>
    public long endDate { get; init; }

    /// <summary>A little after the server's end, when there is another one.</summary>
    public long serverEndDate { get; init; }

    /// <summary>In dollars; nothing for 0.</summary>
    public float cost { get; init; }

    public string packageId { get; init; } = "";

    public string packageMetadata { get; init; } = "";

    /// <summary>The boost: what is in it counts more.</summary>
    public float multiplier { get; init; } = 1;

    public long multiplierStartDate { get; init; }

    public long multiplierEndDate { get; init; }

    /// <summary>The rush: games put more into it.</summary>
    public float accumulationMultiplier { get; init; } = 1;

    public long accumulationMultiplierStartDate { get; init; }

    public long accumulationmultiplierEndDate { get; init; }

    public List<List<float>> capReminder { get; init; } = [];

    /// <summary>What the boost adds to the goods.</summary>
    public QuillmarGoodsList multiplierBoostOfGoods { get; init; } = new();

    public List<PiggyGoodsInterval> goodsIntervals { get; init; } = [];

    public List<string>? bundlePath { get; init; }

    /// <summary>The last game has filled it so far that there are other goods in it.</summary>
    public bool isNewIntervalReached { get; set; }

    public override string ToString() => $"PiggyEvolutionModel piggyId={piggyId}, cost={cost}, packageId={packageId}";

    /// <summary>Goods that come into it when it is so full, in percent.</summary>
    public sealed record PiggyGoodsInterval(int minPercent, int maxPercent, QuillmarGoodsList goods);
}

/// <summary>What a game has put into the piggy bank.</summary>
public sealed record PiggyEvolutionEndGameModel(int planId, long gameId, long coinsBalance, long coinsDelta);
