namespace Kestrune.Client.Features.Quests;

/// <summary>
/// The road of a quest in a view from the quest's own bundle, whose animations lead the player from stage to stage.
/// </summary>
public sealed class QuestLedRouteView : QuestRoadView
{
    /// <summary>How many stages the player has passed; 1.5 is halfway from the first to the second.</summary>
    public float walked
    {
        get;
        set
        {
            field = value;
            var index = Math.Min((int)value, model.questStages.Count - 1);
            var (from, to) = (model.questStages[index].startingDicePoints, model.questStages[index].targetDicePoints);
            ShowPoints(from + (long)((value - index) * (to - from)), isWalking: isAddedToHierarchy);
        }
    }

    public override void SetModel(QuestModel quest)
    {
        base.SetModel(quest);
        ShowStages();
        LaySteps();
    }
}
