using Kestrune.Client.UI.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>The stages along a road, with a step for every win between them, and the player on his way to the next one.</summary>
public sealed class QuestStagesRouteView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    /// <summary>Seconds from stop to stop.</summary>
    private const float WalkTime = 1.2f;
    private const float PegSize = 19;

    /// <summary>Steps that lie closer are hidden by the player's face.</summary>
    private const float FaceSize = 37;

    [FromView]
    private readonly Node _avatarContainer = null!,
        _steps = null!;

    [FromView]
    private readonly Panel _way = null!;

    [FromView]
    private readonly AvatarView _avatarView = null!;

    [FromView]
    private readonly QuestDieView[] _stages = null!;

    /// <summary>The pegs, and the points with which the player has passed them.</summary>
    private readonly List<(Panel Peg, double Points)> _pegs = [];

    private QuestRoad _road = null!;
    private int?[] _shown = [];
    private QuestModel _model = null!;

    /// <summary>The points at which the player is seen, or soon will be.</summary>
    private long? _walkedTo;

    public void SetModel(QuestModel model) => _model = model;

    internal static SeasonalStageView.State StateOf(QuestModel quest, int index) =>
        index < quest.currentStageIndex || quest.isCompleted ? SeasonalStageView.State.Completed
        : index == quest.currentStageIndex ? SeasonalStageView.State.Active
        : SeasonalStageView.State.Off;

    protected override void OnAdded()
    {
        base.OnAdded();
        _road = new([.. ((StrapPainter)_way.Painter!).Trace()], _stages.Select(stage => stage.Node.Position));
        _avatarView.SetModel(Bg.M.player);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), Follow);
        _walkedTo = null;
        ShowStages();
        LaySteps();
        Walk();
    }

    /// <summary>The server has told anew how far the player is.</summary>
    private void Follow()
    {
        ShowStages();
        if (_walkedTo != _model.currentQuestPoints)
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

    private void LaySteps()
    {
        _steps.DestroyChildren();
        _pegs.Clear();
        foreach (var (place, index) in _shown.Index())
        {
            if (index == null)
                continue;
            var stage = _model.questStages[index.Value];
            var (from, length) = (stage.startingDicePoints, stage.targetDicePoints - stage.startingDicePoints);
            var steps = _road.StepsTo(place, _model.WinsBetween(from, stage.targetDicePoints));
            foreach (var (step, at) in steps.Index())
            {
                var peg = new Node("step", _steps) { Hittable = false }
                    .At(at.X - PegSize / 2, at.Y - PegSize / 2, PegSize, PegSize)
                    .Add(new Panel { Painter = new PegPainter(IsIn: false) });
                _pegs.Add((peg, from + (double)length * (step + 1) / (steps.Length + 1)));
            }
        }
    }

    /// <summary>The player comes from where he was last seen.</summary>
    private void Walk()
    {
        var to = _model.currentQuestPoints;
        var from = _walkedTo ?? _model.shownPoints ?? _model.currentStage?.startingDicePoints ?? to;
        (_walkedTo, _model.shownPoints) = (to, null);
        this.Tween().Kill();
        if (_model.isCompleted || _model.questStages.Count == 0)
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
                        if (Array.IndexOf(_shown, reached) is >= 0 and var place)
                            _stages[place].Greet();
                },
                Ease.InOutSine
            );
    }

    /// <summary>The stage that leads on from so many points.</summary>
    private int StageAt(long points) =>
        Math.Min(
            _model.questStages.Count(stage => stage.targetDicePoints <= points),
            Math.Max(0, _model.questStages.Count - 1)
        );

    private void ShowPoints(long points, bool isWalking)
    {
        if (_model.questStages.Count == 0)
            return;
        var index = StageAt(points);
        // What lies before the first stage that is shown is where the road begins.
        var place = Array.IndexOf(_shown, index);
        var player = place < 0 ? _road.At(0, 0) : _road.At(place, _model.questStages[index].CompletionAt(points));
        _avatarContainer.Position = player;
        foreach (var (peg, passed) in _pegs)
        {
            peg.Node.Active = SKPoint.Distance(peg.Node.Position, player) > FaceSize;
            var painter = new PegPainter(IsIn: passed <= points);
            if (painter.Equals(peg.Painter))
                continue;
            peg.Painter = painter;
            if (isWalking)
                peg.Node.Tween().Scale(1, 0.2, Ease.InSine, from: 1.7);
        }
    }
}
