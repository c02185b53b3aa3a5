namespace Kestrune.Client.Features.Quests;

/// <summary>A stage on the way of a quest: its number, what it pays, and whether that was collected.</summary>
public class SeasonalStageView : BgViewBehaviour
{
    [FromView]
    private readonly Node _stageOn = null!,
        _stageOff = null!,
        _light = null!,
        _v = null!;

    [FromView]
    private readonly TextField _number = null!;

    [FromView(Optional = true)]
    private readonly DiceStageGoodsContainer? _goodsContainer = null;

    public enum State
    {
        /// <summary>Ahead.</summary>
        Off = 0,

        /// <summary>The player is on his way there.</summary>
        Active = 1,
        Completed = 2,

        /// <summary>Completed, and collected.</summary>
        Awarded = 3,
    }

    public QuestStageModel stageModel { get; private set; } = null!;

    public DiceStageGoodsContainer? goodsContainer => _goodsContainer;

    public virtual void Init(State state, QuestStageModel stage)
    {
        stageModel = stage;
        var isDone = state is State.Completed or State.Awarded;
        _stageOn.Active = isDone;
        _stageOff.Active = !isDone;
        _light.Active = state == State.Active;
        _v.Active = stage.state == QuestStageModel.AWARDED;
        _number.text = $"{stage.index}";
        _number.fontColor = Css.Color(isDone ? "#3a2010" : "#f0d2b4");
        _goodsContainer?.SetModel(stage);
    }
}
