using Kestrune.Client.UI.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Base of the views that show a quest as a road: its stages, the steps between them, and the player's picture.
/// </summary>
public abstract class QuestRoadView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float PegSize = 19;

    /// <summary>The distance from the middle of the player's picture within which steps are hidden.</summary>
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

    /// <summary>The pegs that mark the steps, with the points at which the player passes each of them.</summary>
    private readonly List<(Panel Peg, double Points)> _pegs = [];

    private QuestRoad _road = null!;
    private int?[] _shown = [];

    protected QuestModel model { get; private set; } = null!;

    public virtual void SetModel(QuestModel quest)
    {
        model = quest;
        foreach (var place in _stages)
            place.SetModel(quest);
    }

    internal static SeasonalStageView.State StateOf(QuestModel quest, int index) =>
        index < quest.currentStageIndex || quest.isCompleted ? SeasonalStageView.State.Completed
        : index == quest.currentStageIndex ? SeasonalStageView.State.Active
        : SeasonalStageView.State.Off;

    protected override void OnAdded()
    {
        base.OnAdded();
        _avatarView.SetModel(Bg.M.player);
    }

    protected void ShowStages()
    {
        var stages = model.questStages;
        _shown = QuestPlaces.Lay(_stages.Length, stages.Count, model.currentStageIndex);
        foreach (var (place, stage) in _stages.Zip(_shown))
        {
            place.Node.Active = stage != null;
            if (stage is { } index)
                place.Init(StateOf(model, index), stages[index]);
        }
    }

    /// <returns>The view of a stage; null when it has no place on the road.</returns>
    protected QuestDieView? PlaceOf(int stage) => _stages.ElementAtOrDefault(Array.IndexOf(_shown, stage));

    protected void LaySteps()
    {
        _road = new([.. ((StrapPainter)_way.Painter!).Trace()], _stages.Select(stage => stage.Node.Position));
        _steps.DestroyChildren();
        _pegs.Clear();
        foreach (var (place, index) in _shown.Index())
        {
            if (index == null)
                continue;
            var stage = model.questStages[index.Value];
            var (from, length) = (stage.startingDicePoints, stage.targetDicePoints - stage.startingDicePoints);
            var steps = _road.StepsTo(place, model.WinsBetween(from, stage.targetDicePoints));
            foreach (var (step, at) in steps.Index())
            {
                var peg = new Node("step", _steps) { Hittable = false }
                    .At(at.X - PegSize / 2, at.Y - PegSize / 2, PegSize, PegSize)
                    .Add(new Panel { Painter = new PegPainter(IsIn: false) });
                _pegs.Add((peg, from + (double)length * (step + 1) / (steps.Length + 1)));
            }
        }
    }

    /// <summary>The index of the first stage that a number of points doesn't complete, or else of the last stage.</summary>
    protected int StageAt(long points) =>
        Math.Min(
            model.questStages.Count(stage => stage.targetDicePoints <= points),
            Math.Max(0, model.questStages.Count - 1)
        );

    protected void ShowPoints(long points, bool isWalking)
    {
        if (model.questStages.Count == 0)
            return;
        var index = StageAt(points);
        // A player who has yet to reach the first shown stage stands at the beginning of the road.
        var place = Array.IndexOf(_shown, index);
        var player = place < 0 ? _road.At(0, 0) : _road.At(place, model.questStages[index].CompletionAt(points));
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
