namespace Kestrune.Client.Features.Quests;

/// <summary>A stage on the way of a quest: its number, what it pays, and whether that was collected.</summary>
public class SeasonalStageView : BgViewBehaviour
{
    /// <summary>What its number stands on while it is done, or not.</summary>
    [FromView(Optional = true)]
    private readonly Node? _stageOn = null,
        _stageOff = null;

    /// <summary>Around the one to which the player is on his way.</summary>
    [FromView(Optional = true)]
    private readonly Node? _light = null;

    [FromView]
    private readonly Node _v = null!;

    [FromView]
    private readonly TextField _number = null!;

    [FromView(Optional = true)]
    private readonly DiceStageGoodsContainer? _goodsContainer = null;

    private State _state;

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

    /// <summary>Told of what it shows from now on.</summary>
    public Signal<(State State, QuestStageModel Stage)> onUpdateView { get; } = new();

    public QuestStageModel stageModel { get; private set; } = null!;

    /// <summary>Animation states of a view may set it.</summary>
    public State state
    {
        get => _state;
        set => Init(value, stageModel);
    }

    public DiceStageGoodsContainer? goodsContainer => _goodsContainer;

    public virtual void Init(State state, QuestStageModel stage)
    {
        (_state, stageModel) = (state, stage);
        var isDone = state is State.Completed or State.Awarded;
        _stageOn?.Active = isDone;
        _stageOff?.Active = !isDone;
        _light?.Active = state == State.Active;
        _v.Active = stage.state == QuestStageModel.AWARDED;
        _number.text = $"{stage.index}";
        if (_stageOn != null)
            _number.fontColor = Css.Color(isDone ? "#3a2010" : "#f0d2b4");
        _goodsContainer?.SetModel(stage);
        onUpdateView.Raise((state, stage));
    }
}
