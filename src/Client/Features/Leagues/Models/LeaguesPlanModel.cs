namespace Kestrune.Client.Features.Leagues;

/// <summary>A season. Its times are seconds, counted from when the server told them.</summary>
public sealed class LeaguesPlanModel
{
    public int planId { get; set; }

    /// <summary>Until the season ends; 0 when it has.</summary>
    public int planDuration { get; set; }

    /// <summary>The player's league. What his progress says is newer.</summary>
    public int currentLeagueRank { get; set; }

    /// <summary>The highest league; 0 when the server didn't say.</summary>
    public int maxLeagueRank { get; set; }

    /// <summary>The player has been in the lounge, perhaps on another computer.</summary>
    public bool isKnown { get; set; }

    /// <summary>For the first one in the highest league at the season's end: with a pair of dice.</summary>
    public QuillmarGoodsList? leagueJackpot { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>A milestone or a cycle has won something that waits.</summary>
    public bool hasUnclaimedRewards { get; set; }

    /// <summary>Until the cycle ends; 0 while none runs.</summary>
    public int cycleEndDateDuration { get; set; }

    /// <summary>Until the next cycle begins, between two.</summary>
    public int nextCycleStartDuration { get; set; }

    /// <summary>How long a season that has ended can still be looked at.</summary>
    public long graceDuration { get; set; }

    /// <summary>The last place that rises.</summary>
    public int promotionLinePosition { get; set; }

    /// <summary>The last place that doesn't fall.</summary>
    public int demotionLinePosition { get; set; }

    public int numberOfCycles { get; set; }

    /// <summary>None until the server has told it.</summary>
    public LeaguesProgressModel? progress { get; set; }
}
