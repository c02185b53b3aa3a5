namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The present lava quest, and the player's progress in it.</summary>
public sealed class LavaQuestPlanModel
{
    public int planId { get; set; }

    /// <summary>The seconds until the quest ends, counted from the server's message.</summary>
    public long planDuration { get; set; }

    /// <summary>The player's state, one of <see cref="LavaQuestStatus"/>. Newer answers of the server change it.</summary>
    public string questStatus { get; set; } = "";

    /// <summary>The gems that keep the player in the quest after a lost game.</summary>
    public long reviveCost { get; set; }

    /// <summary>The prize that is shared by all who reach the end.</summary>
    public QuillmarGoodsList? prizePool { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>The player's progress; null until the server has told it.</summary>
    public LavaQuestPlanProgressModel? progress { get; set; }
}

/// <summary>The player's progress in the lava quest, and the other competitors.</summary>
public class LavaQuestPlanProgressModel
{
    public string questStatus { get; set; } = "";

    /// <summary>The competitors who haven't fallen, without the player.</summary>
    public List<LavaQuestCompetitorModel> remainingCompetitors { get; set; } = [];

    /// <summary>The player's stage at the last visit to the lounge, or the one from which the player has fallen since.</summary>
    public int previousStage { get; set; }

    public int currentStage { get; set; }

    public QuillmarGoodsList? prizePool { get; set; }

    /// <summary>The competitors who have newly fallen. The board shows five of them at most.</summary>
    public List<LavaQuestCompetitorModel> droppedCompetitors { get; set; } = [];

    /// <summary>How many competitors have set out, including the player.</summary>
    public int initialCompetitors { get; set; }

    /// <summary>How many games have to be won to reach the end.</summary>
    public int stagesThreshold { get; set; }

    /// <summary>The player's share of the prize; null before the end is reached.</summary>
    public QuillmarGoodsList? userPrize { get; set; }
}

/// <summary>The answer when the player has joined a group of the lava quest.</summary>
public sealed class LavaQuestJoinModel : LavaQuestPlanProgressModel
{
    public long reviveCost { get; set; }
}

/// <summary>Another competitor. Only their picture is known.</summary>
public sealed record LavaQuestCompetitorModel(string fbId, string avatarId);

/// <summary>The letters for a player's state in the lava quest.</summary>
public static class LavaQuestStatus
{
    public const string Pending = "P";
    public const string InProgress = "I";
    public const string Failed = "F";
    public const string Completed = "C";
    public const string Awarded = "A";
}
