namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A quest that runs, and how far the player is in it.</summary>
public sealed class LavaQuestPlanModel
{
    public int planId { get; set; }

    /// <summary>Seconds until it ends.</summary>
    public long planDuration { get; set; }

    /// <summary>One of <see cref="LavaQuestStatus"/>; every answer that knows better changes it.</summary>
    public string questStatus { get; set; } = "";

    /// <summary>Gems that buy the player back.</summary>
    public long reviveCost { get; set; }

    /// <summary>What all who reach the end share.</summary>
    public QuillmarGoodsList? prizePool { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>None until the server has told it.</summary>
    public LavaQuestPlanProgressModel? progress { get; set; }
}

/// <summary>How the player stands, and those who set out with him.</summary>
public class LavaQuestPlanProgressModel
{
    public string questStatus { get; set; } = "";

    /// <summary>The others who are still there.</summary>
    public List<LavaQuestCompetitorModel> remainingCompetitors { get; set; } = [];

    /// <summary>Where the player stood when he looked last.</summary>
    public int previousStage { get; set; }

    public int currentStage { get; set; }

    public QuillmarGoodsList? prizePool { get; set; }

    /// <summary>Those who fell since then.</summary>
    public List<LavaQuestCompetitorModel> droppedCompetitors { get; set; } = [];

    /// <summary>All who set out, the player among them.</summary>
    public int initialCompetitors { get; set; }

    /// <summary>Stages up to the end.</summary>
    public int stagesThreshold { get; set; }

    /// <summary>The player's share, once he has arrived.</summary>
    public QuillmarGoodsList? userPrize { get; set; }
}

/// <summary>The player has joined a group.</summary>
public sealed class LavaQuestJoinModel : LavaQuestPlanProgressModel
{
    public long reviveCost { get; set; }
}

/// <summary>Somebody of the group. Nothing but his picture is known.</summary>
public sealed record LavaQuestCompetitorModel(string fbId, string avatarId);

/// <summary>The letters of a quest's state.</summary>
public static class LavaQuestStatus
{
    public const string Pending = "P";
    public const string InProgress = "I";
    public const string Failed = "F";
    public const string Completed = "C";
    public const string Awarded = "A";
}
