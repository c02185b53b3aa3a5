using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>The stages along the way, and the player between the one that he has passed and the one that comes.</summary>
public sealed class QuestStagesRouteView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float WalkTime = 1;

    [FromView]
    private readonly Node _avatarContainer = null!,
        _startPosition = null!;

    [FromView]
    private readonly AvatarView _avatarView = null!;

    [FromView]
    private readonly SeasonalStageView[] _stages = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly TextField _percentageText = null!,
        _stageIndication = null!;

    private int?[] _shown = [];
    private QuestModel _model = null!;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        _avatarView.SetModel(Bg.M.player);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), ShowStages);
        ShowStages();
        Walk();
    }

    private void ShowStages()
    {
        var stages = _model.questStages;
        _shown = QuestPlaces.Lay(_stages.Length, stages.Count, _model.currentStageIndex);
        foreach (var (place, stage) in _stages.Zip(_shown))
        {
            place.Node.Active = stage != null;
            if (stage is { } index)
                place.Init(StateOf(_model, index), stages[index]);
        }
    }

    internal static SeasonalStageView.State StateOf(QuestModel quest, int index) =>
        index < quest.currentStageIndex || quest.isCompleted ? SeasonalStageView.State.Completed
        : index == quest.currentStageIndex ? SeasonalStageView.State.Active
        : SeasonalStageView.State.Off;

    /// <summary>The player comes from where he was last seen.</summary>
    private void Walk()
    {
        var to = _model.currentQuestPoints;
        var from = _model.shownPoints ?? _model.currentStage?.startingDicePoints ?? to;
        _model.shownPoints = null;
        if (_model.isCompleted)
            from = to;
        ShowPoints(from);
        if (from < to)
            this.Tween().Number(from, to, WalkTime, points => ShowPoints((long)points), Ease.InOutSine);
    }

    private void ShowPoints(long points)
    {
        var stages = _model.questStages;
        if (stages.Count == 0)
            return;
        var index = Math.Max(0, stages.FindIndex(stage => points < stage.targetDicePoints));
        if (points >= stages[^1].targetDicePoints)
            index = stages.Count - 1;
        var part = stages[index].CompletionAt(points);
        var (before, next) = (PlaceOf(index - 1), PlaceOf(index));
        _avatarContainer.LocalPosition = before + new SKPoint((next.X - before.X) * part, (next.Y - before.Y) * part);
        _progressBar.value = part;
        _percentageText.text = $"{(int)(part * 100)}%";
        _stageIndication.SetTextMapping("quest stage", index + 1);
    }

    /// <summary>What lies before the first stage that is shown is where the way begins.</summary>
    private SKPoint PlaceOf(int index) =>
        Array.IndexOf(_shown, index) is >= 0 and var place
            ? _stages[place].Node.LocalPosition
            : _startPosition.LocalPosition;
}
