using System.Globalization;

namespace Kestrune.Client.Features.Piggy;

/// <summary>The older kind of piggy bank: games fill it with coins, and a purchase breaks it.</summary>
public class PiggyModel
{
    private PiggyState _piggyState = PiggyState.NEW;

    public Action? onPiggyModelUpdate { get; set; }

    public Action? onPiggyStateUpdate { get; set; }

    /// <summary>The id of the piggy bank; 0 for none.</summary>
    public int piggyId { get; set; }

    public double balance { get; set; }

    public double initialBalance { get; set; }

    public double cap { get; set; }

    public long endDate { get; set; }

    public float cost { get; set; }

    public string? packageId { get; set; }

    public string? packageMetadata { get; set; }

    public float multiplier { get; set; } = 1;

    public long multiplierStartDate { get; set; }

    public long multiplierEndDate { get; set; }

    /// <summary>The coins that the last game has added; always 0, since the server doesn't tell them.</summary>
    public long deltaBalance { get; set; }

    public List<List<float>> capReminder { get; set; } = [];

    public List<PiggyGoodsInterval>? goodsIntervals { get; set; } = [];

    public PiggyState piggyState
    {
        get => _piggyState;
        set
        {
            _piggyState = value;
            onPiggyStateUpdate.SafeInvoke();
        }
    }

    /// <summary>The id of the last player for whom <see cref="PiggyController.IsInitialized"/> was called.</summary>
    public string userHash { get; set; } = "";

    public bool isFull => balance > 0 && balance == cap;

    public long coinsAmount => (long)(piggyState == PiggyState.MULTIPLIER ? balance * multiplier : balance);

    public string? internalPackgeId => packageId;

    public string externalPackgeId => $"{cost.ToString(CultureInfo.InvariantCulture)}_usd_piggy";

    public bool IsValid => piggyId != 0 && cost > 0 && !string.IsNullOrEmpty(packageId);

    public QuillmarGoodsList? GetGoods()
    {
        var full = balance / cap;
        return goodsIntervals?.Find(interval => interval.minPercent <= full && full <= interval.maxPercent)?.goodsLists;
    }

    public override string ToString() => $"PiggyModel piggyId={piggyId} cost={cost} packageId={packageId}";
}
