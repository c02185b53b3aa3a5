namespace Kestrune.Client.Features.Tutorial;

/// <summary>The ways to learn the game, numbered as in messages.</summary>
public enum ePlanType
{
    /// <summary>The player gets no tutorial.</summary>
    invalidPlan = 0,

    /// <summary>Five lessons, with a lounge of stages between them.</summary>
    fullOnBoarding = 1,

    /// <summary>A single game with some explanations, which newcomers get without being asked.</summary>
    partialOnBoarding = 2,

    /// <summary>The player is first asked how well they know backgammon, and the answer decides how they are taught.</summary>
    popup = 3,

    /// <summary>A single game with some explanations, after the player was asked.</summary>
    alternative = 4,

    /// <summary>A game whose explanations can be skipped, and then a second one without any.</summary>
    newAlternative = 6,
}

/// <summary>The tutorial that the player gets, and the progress in it.</summary>
public sealed class SchoolingPlanModel
{
    public int planId { get; set; }

    /// <summary>The level from which the player doesn't get the tutorial any more.</summary>
    public int userMaxLevel { get; set; }

    public string tutorialStatus { get; set; } = "";

    public ePlanType planType { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>The player's progress; null until the server has sent it, and again after each lesson.</summary>
    public SchoolingPlanProgressModel? progress { get; set; }

    /// <summary>
    /// The number, from 1, of the lesson that the player is in or plays next. It doesn't grow any more after the last one.
    /// </summary>
    public int currentTutorialTierOrder { get; set; }

    /// <summary>The ids of the tables at which the five lessons are played, in their order.</summary>
    public IReadOnlyList<int> lessonTables { get; set; } = [];
}

/// <summary>How far the player has come in the tutorial, and where it goes on.</summary>
/// <param name="tutorialStatus">The state of the tutorial, one of the letters in <see cref="SchoolingLounge"/>.</param>
/// <param name="currentTutorialTierOrder">The number of the lesson that the player is in or plays next.</param>
/// <param name="tableId">The id of the table at which the next game is played.</param>
/// <param name="userMaxLevel">The level from which the player doesn't get the tutorial any more.</param>
/// <param name="planType">The kind of tutorial that the player gets.</param>
public sealed record SchoolingPlanProgressModel(
    string tutorialStatus,
    int currentTutorialTierOrder,
    int tableId,
    int userMaxLevel,
    ePlanType planType
);

/// <summary>The player's progress after a lesson.</summary>
public sealed record SchoolingEndGameModel(string tutorialStatus, int currentTutorialGameOrder);

/// <summary>The answer when the player has collected the prize for all lessons.</summary>
public sealed record SchoolingCollectPrizeModel(long coinsBalance, QuillmarGoodsList planPrize);

/// <summary>A move of the teacher. It isn't used, since the teacher's moves also come as moves of the game.</summary>
public sealed record SchoolingTutorialMovementModel(List<int> diceValue, int turnOrderId);
