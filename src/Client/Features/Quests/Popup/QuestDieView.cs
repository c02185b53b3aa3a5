using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// A stage on the road of a quest: a die with the stage's number, and the prize beside it. The present stage also shows how
/// much of it is left.
/// </summary>
public sealed class QuestDieView : SeasonalStageView
{
    private const int MostEyes = 6;
    private const float Askew = 6;
    private const double Hop = 10;
    private const double HopTime = 0.4;

    [FromView]
    private readonly Panel _die = null!;

    /// <summary>Shown in place of the die for numbers above 6.</summary>
    [FromView]
    private readonly Node _plain = null!;

    [FromView]
    private readonly DiceStageGoodsContainer _ahead = null!,
        _next = null!;

    /// <summary>The prize with its button; null for the last stage, whose prize is collected elsewhere.</summary>
    [FromView(Optional = true)]
    private readonly DiceStageGoodsContainer? _ready = null;

    [FromView]
    private readonly TextField _wayLeft = null!;

    private QuestModel _model = null!;

    public void SetModel(QuestModel model) => _model = model;

    public override void Init(State state, QuestStageModel stage)
    {
        // The present stage doesn't stand out any more when the quest's time is up.
        if (state == State.Active && _model.endDate <= Now.Seconds)
            state = State.Off;
        base.Init(state, stage);
        var eyes = Math.Clamp(stage.index, 1, MostEyes);
        _die.Painter = new DiePainter(Die.White, eyes) { Turn = eyes % 2 == 0 ? Askew : -Askew };
        (_die.Node.Active, _plain.Active) = (stage.index == eyes, stage.index != eyes);
        // A reached stage has no way left to show, even while an animation makes it the active one.
        var isReached = stage.state == QuestStageModel.COLLECTABLE;
        var shown =
            state == State.Active && !isReached ? _next
            : state == State.Completed && isReached ? _ready
            : _ahead;
        foreach (var prize in new[] { _ahead, _next, _ready })
        {
            prize?.SetModel(stage);
            prize?.Node.Active &= prize == shown;
        }
        _wayLeft.ShowWayLeft(_model);
    }

    /// <summary>Lets the die jump, because the player has reached the stage.</summary>
    public void Greet() => _die.Node.Tween().Jump(_die.Node.LocalPosition, Hop, HopTime);
}
