namespace Kestrune.Client.Features.Leagues;

/// <summary>The plan of a season of the leagues. Times are seconds, counted from the server's message.</summary>
public sealed class LeaguesPlanModel
{
    public int planId { get; set; }

    /// <summary>The seconds until the season ends; 0 when it has.</summary>
    public int planDuration { get; set; }

    /// <summary>The player's league when the server sent the plan. It counts until the progress is known.</summary>
    public int currentLeagueRank { get; set; }

    /// <summary>The number of the highest league; 0 when the server didn't tell it.</summary>
    public int maxLeagueRank { get; set; }

    /// <summary>Whether the player has opened the leagues before, perhaps on another computer.</summary>
    public bool isKnown { get; set; }

    /// <summary>The season's prize, with a pair of dice, for the winner of the highest league in the last cycle.</summary>
    public QuillmarGoodsList? leagueJackpot { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>Whether the prize of a milestone or a cycle waits.</summary>
    public bool hasUnclaimedRewards { get; set; }

    /// <summary>The seconds until the cycle ends; 0 while none runs.</summary>
    public int cycleEndDateDuration { get; set; }

    /// <summary>The seconds until the next cycle begins; 0 except between two cycles.</summary>
    public int nextCycleStartDuration { get; set; }

    /// <summary>The seconds for which an ended season can still be looked at; 0 while it runs.</summary>
    public long graceDuration { get; set; }

    /// <summary>The last place that rises into the next league; 0 when no place does.</summary>
    public int promotionLinePosition { get; set; }

    /// <summary>The place below which competitors fall into a lower league; 0 for none. In the lowest league nobody falls.</summary>
    public int demotionLinePosition { get; set; }

    public int numberOfCycles { get; set; }

    /// <summary>The player's progress; null until the server has told it.</summary>
    public LeaguesProgressModel? progress { get; set; }
}
