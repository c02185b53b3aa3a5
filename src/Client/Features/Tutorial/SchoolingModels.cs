namespace Kestrune.Client.Features.Tutorial;

/// <summary>Ways to learn the game, numbered as on the wire.</summary>
public enum ePlanType
{
    /// <summary>Nothing is taught.</summary>
    invalidPlan = 0,

    /// <summary>Five lessons, with a lounge of stages between them.</summary>
    fullOnBoarding = 1,

    /// <summary>Begins like the alternative game.</summary>
    partialOnBoarding = 2,

    /// <summary>The player says first how much he knows; his answer leads to one of the others.</summary>
    popup = 3,

    /// <summary>One game with some explanations.</summary>
    alternative = 4,

    /// <summary>A game whose explanations can be skipped, then one from the lobby.</summary>
    newAlternative = 6,
}

/// <summary>What the player is taught, and how far he is.</summary>
public sealed class SchoolingPlanModel
{
    public int planId { get; set; }

    /// <summary>The level from which on nothing is taught any more.</summary>
    public int userMaxLevel { get; set; }

    public string tutorialStatus { get; set; } = "";

    public ePlanType planType { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>None until the server was asked for it.</summary>
    public SchoolingPlanProgressModel? progress { get; set; }

    /// <summary>The lesson that comes next, from 1.</summary>
    public int currentTutorialTierOrder { get; set; }
}

/// <param name="tutorialStatus">A letter.</param>
/// <param name="currentTutorialTierOrder">The lesson that comes next.</param>
/// <param name="tableId">Where it is held.</param>
/// <param name="userMaxLevel">The level from which on nothing is taught any more.</param>
/// <param name="planType">What the player is taught now.</param>
public sealed record SchoolingPlanProgressModel(
    string tutorialStatus,
    int currentTutorialTierOrder,
    int tableId,
    int userMaxLevel,
    ePlanType planType
);

/// <summary>How far the player is after a lesson.</summary>
public sealed record SchoolingEndGameModel(string tutorialStatus, int currentTutorialGameOrder);

/// <summary>What was in the chest at the end.</summary>
public sealed record SchoolingCollectPrizeModel(long coinsBalance, QuillmarGoodsList planPrize);

/// <summary>What the teacher's side did; nobody needs it.</summary>
public sealed record SchoolingTutorialMovementModel(List<int> diceValue, int turnOrderId);
