using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in a quest.</summary>
public sealed record QuestProgress : PlanProgress
{
    /// <summary>
    /// The place in <see cref="QuestPlan.Quests"/> of the player's quest, chosen when the player is first told of it or a game first
    /// counts for it. While this is null, the plan's number leads to the quest.
    /// </summary>
    public int? Chosen { get; set; }

    public long Points { get; set; }

    /// <summary>Whether the player has ever got a stage's prize, in this quest or an earlier one.</summary>
    [OutlastsPlan]
    [JsonPropertyName("hasPlayedBefore")]
    public bool HasHadPrize
    {
        get => field || Paid.Count > 0;
        set;
    }

    /// <summary>The quest's stages whose prizes the player has collected, counted from 0.</summary>
    public List<int> Paid { get; set; } = [];

    /// <summary>How many bags the player has found in the game <see cref="BagsGame"/>.</summary>
    public int Bags { get; set; }

    /// <summary>The id of the game in which the player has found a bag last.</summary>
    public long BagsGame { get; set; }

    /// <summary>Grows with finished games until there is a long break. The higher it is, the more points games bring.</summary>
    [OutlastsPlan]
    public int Momentum { get; set; }

    [OutlastsPlan]
    public DateTimeOffset MomentumEnd { get; set; }
}
