namespace Kestrune.Client.Features.Quests;

/// <summary>What views read of a quest, of whatever kind it is.</summary>
public interface IQuestData
{
    string questID { get; }

    /// <summary>When the quest ends, in seconds since 1970.</summary>
    long endDate { get; }

    /// <summary>The prizes of all stages.</summary>
    List<QuillmarGoodsList?> stepGoods { get; }

    /// <summary>The index of the present stage, from 0.</summary>
    int currentStageIndex { get; }

    /// <summary>How much of the present stage is done, as in <see cref="GetStepState"/>.</summary>
    float currentStageProgress { get; }

    /// <summary>
    /// How much of a stage is done, from 0 to 1; -1 when the stage is still ahead, and 2 when its prize was collected.
    /// </summary>
    float GetStepState(int index);

    /// <summary>The index of the stage with an id; -1 when the quest has no such stage.</summary>
    int GetStepIndexByID(int stageId);

    /// <summary>Whether the prizes of all stages were collected.</summary>
    bool IsAllAwarded();
}
