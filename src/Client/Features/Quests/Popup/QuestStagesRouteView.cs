namespace Kestrune.Client.Features.Quests;

/// <summary>A quest's road, on which the player's picture walks to the present progress.</summary>
public sealed class QuestStagesRouteView : QuestRoadView
{
    /// <summary>The seconds that each stage on the way adds to the walk of the player's picture.</summary>
    private const float WalkTime = 1.2f;

    /// <summary>The points to which the player's picture has walked, or is walking; null before it was shown.</summary>
    private long? _walkedTo;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), Follow);
        _walkedTo = null;
        ShowStages();
        LaySteps();
        Walk();
    }

    /// <summary>Called when the quests have changed: shows the stages anew, and lets the player's picture walk on.</summary>
    private void Follow()
    {
        ShowStages();
        if (_walkedTo != model.currentQuestPoints)
            Walk();
    }

    /// <summary>Brings the player's picture to the player's present points.</summary>
    private void Walk()
    {
        var to = model.currentQuestPoints;
        var from = _walkedTo ?? model.shownPoints ?? model.currentStage?.startingDicePoints ?? to;
        (_walkedTo, model.shownPoints) = (to, null);
        this.Tween().Kill();
        if (model.isCompleted || model.questStages.Count == 0)
            from = to;
        ShowPoints(from, isWalking: false);
        if (from >= to)
            return;
        var reached = StageAt(from);
        this.Tween()
            .Number(
                from,
                to,
                WalkTime * (StageAt(to) - reached + 1),
                points =>
                {
                    ShowPoints((long)points, isWalking: true);
                    for (; reached < StageAt((long)points); reached++)
                        PlaceOf(reached)?.Greet();
                },
                Ease.InOutSine
            );
    }
}
