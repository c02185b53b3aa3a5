namespace Kestrune.Client.Features.Quests;

/// <summary>A quest: games bring points, and each stage that they reach has a prize.</summary>
public class QuestModel : IQuestData
{
    public const int DICE_QUEST_STATUS_RUNNING = 1;
    public const int DICE_QUEST_STATUS_COMPLETED = 2;
    public const string CONFIG_IN_GAME = "I";
    public const string CONFIG_END_GAME = "E";

    public int id { get; set; }

    public string questID => $"{id}";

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

    /// <summary>The points for a won game without momentum; 0 when the server didn't tell them.</summary>
    public int winPoints { get; set; }

    /// <summary>
    /// When the points of found bags are added: at once (<see cref="CONFIG_IN_GAME"/>) or at the game's end
    /// (<see cref="CONFIG_END_GAME"/>).
    /// </summary>
    public string boostConfigType { get; set; } = CONFIG_END_GAME;

    public string loungeBundlePath { get; set; } = "";

    public string inGameBundlePath { get; set; } = "";

    public string boostIconPath { get; set; } = "";

    public string buttonImagePath { get; set; } = "";

    public string questName { get; set; } = "";

    /// <summary>
    /// The points from which the next view of the quest animates the player's progress; null when there is nothing new to show.
    /// </summary>
    public long? shownPoints { get; set; }

    public bool isCompleted => status == DICE_QUEST_STATUS_COMPLETED;

    /// <summary>Whether the points of found bags are added at once, and not only at the game's end.</summary>
    public bool isBoostQuest => boostConfigType == CONFIG_IN_GAME;

    /// <summary>Whether the quest is a dice quest with the first skin.</summary>
    public bool isGalleryQuest => skinId == DiceQuestController.RED_DICE_SKIN_ID && questType == QuestType.Dice;

    /// <summary>Whether the quest has tables, and the lobby knows all of them.</summary>
    public bool HasValidTables => Bg.C.tables.ValidateTables(tableList);

    public QuestStageModel? currentStage => questStages.ElementAtOrDefault(currentStageIndex);

    /// <summary>
    /// How much of the present stage is done, as in <see cref="GetStagePercentageComplete(QuestStageModel?)"/>.
    /// </summary>
    public float currentStageProgress => GetStagePercentageComplete(currentStage);

    /// <summary>The prizes of all stages.</summary>
    public List<QuillmarGoodsList?> stepGoods => questStages.ConvertAll(stage => stage.goods);

    /// <summary>The number of the present stage, from 1, and how much of it is done, in per cent.</summary>
    public (int Stage, int Percent) currentProgressPoint =>
        (currentStageIndex + 1, (int)(currentProgressPointByIndex.Completion * 100));

    /// <summary>The number of the present stage, from 0, and how much of it is done, from 0 to 1.</summary>
    public (int Index, float Completion) currentProgressPointByIndex =>
        (currentStageIndex, Math.Clamp(currentStageProgress, 0, 1));

    /// <summary>How many won games the present stage still takes, at least 1; null when that isn't known.</summary>
    public int? winsLeft =>
        currentStage is { } stage ? WinsBetween(currentQuestPoints, stage.targetDicePoints, momentumFactor) : null;

    /// <summary>
    /// The factor by which the momentum multiplies the points of a game that is played now; 1 without momentum.
    /// </summary>
    private float momentumFactor =>
        currentMomentumStage is { } momentum && momentum.endDate > Now.Seconds ? Math.Max(1, momentum.factor) : 1;

    /// <summary>
    /// How many won games bring the player from one number of points to another, at least 1; null when the points for a win
    /// aren't known.
    /// </summary>
    public int? WinsBetween(long from, long to, float factor = 1) =>
        winPoints <= 0 ? null : Math.Max(1, (int)MathF.Ceiling((to - from) / (winPoints * factor)));

    /// <summary>The index of the stage with an id; -1 when the quest has no such stage.</summary>
    public int GetStepIndexByID(int stageId) => questStages.FindIndex(stage => stage.stageId == stageId);

    /// <summary>Whether the prizes of all stages were collected.</summary>
    public bool IsAllAwarded() => questStages.TrueForAll(stage => stage.state == QuestStageModel.AWARDED);

    /// <summary>How much of a stage is done, from 0 to 1; -1 for null, and for a stage that is still ahead.</summary>
    public float GetStagePercentageComplete(QuestStageModel? stage)
    {
        if (stage == null)
        {
            Bg.Report("GetStagePercentageComplete --> stage is null");
            return -1;
        }
        return isCompleted || currentQuestPoints > stage.targetDicePoints ? 1
            : currentQuestPoints < stage.startingDicePoints ? -1
            : stage.CompletionAt(currentQuestPoints);
    }

    /// <summary>How much of the stage with an id is done, from 0 to 1; 0 when the quest has no such stage.</summary>
    public float GetStagePercentageComplete(int stageId) =>
        Math.Clamp(GetStagePercentageComplete(questStages.Find(stage => stage.stageId == stageId)), 0, 1);

    /// <summary>
    /// How much of a stage is done, as in <see cref="GetStagePercentageComplete(QuestStageModel?)"/>; 1 also when its prize waits,
    /// and 2 when it was collected.
    /// </summary>
    public float GetStepState(int index)
    {
        var stage = questStages.ElementAtOrDefault(index);
        if (stage == null)
            Bg.Report($"GetStepState --> Unknown state  for index {index}");
        return stage?.state switch
        {
            QuestStageModel.COLLECTABLE => 1,
            QuestStageModel.AWARDED => 2,
            _ => GetStagePercentageComplete(stage),
        };
    }

    /// <summary>Sets the player's points in the quest, which can't exceed the end of the last stage.</summary>
    public void SetQuestPoints(long points) =>
        currentQuestPoints = Math.Min(
            points,
            questStages.Select(stage => stage.targetDicePoints).DefaultIfEmpty().Max()
        );

    public override string ToString() =>
        $"DiceQuestModel id:{id} questType:{questType?.name} status:{status} isSpecial:{isSpecial} skinId:{skinId} stagesNum:{stagesNum}"
        + $" currentStageIndex:{currentStageIndex} endDate:{endDate} tableList:{string.Join(',', tableList)}";
}
