namespace Kestrune.Client.Core;

/// <summary>Games earn points here; each stage that they reach has a prize.</summary>
public class QuestModel
{
    public const int DICE_QUEST_STATUS_RUNNING = 1;
    public const int DICE_QUEST_STATUS_COMPLETED = 2;
    public const string CONFIG_IN_GAME = "I";
    public const string CONFIG_END_GAME = "E";

    public int id { get; set; }

    public QuestType? questType { get; set; }

    public int status { get; set; }

    public bool isSpecial { get; set; }

    public int skinId { get; set; }

    public int stagesNum { get; set; }

    public int currentStageIndex { get; set; }

    public long startDate { get; set; }

    public long endDate { get; set; }

    public List<int> tableList { get; set; } = [];

    public List<QuestStageModel> questStages { get; set; } = [];

    public MomentumStageModel? currentMomentumStage { get; set; }

    public List<long> targetPointsList { get; set; } = [];

    public long currentQuestPoints { get; set; }

    /// <summary>Whether a boost comes during the game or at its end.</summary>
    public string boostConfigType { get; set; } = CONFIG_END_GAME;

    public string loungeBundlePath { get; set; } = "";

    public string inGameBundlePath { get; set; } = "";

    public string boostIconPath { get; set; } = "";

    public string buttonImagePath { get; set; } = "";

    public string questName { get; set; } = "";

    /// <summary>The points up to which its views have shown the player's way; none when they have shown all of it.</summary>
    public long? shownPoints { get; set; }

    public QuestStageModel? currentStage => questStages.ElementAtOrDefault(currentStageIndex);

    /// <summary>How much of the present stage is done, from 0 to 1.</summary>
    public float currentCompletion => currentStage?.CompletionAt(currentQuestPoints) ?? 0;

    /// <summary>More than the last stage takes can't be had.</summary>
    public void SetQuestPoints(long points) =>
        currentQuestPoints = Math.Min(
            points,
            questStages.Select(stage => stage.targetDicePoints).DefaultIfEmpty().Max()
        );
}
