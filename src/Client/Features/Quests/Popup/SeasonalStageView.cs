namespace Kestrune.Client.Features.Quests;

/// <summary>A stage on the path of a quest: its number, its prize, and whether that was collected.</summary>
public class SeasonalStageView : BgViewBehaviour
{
    /// <summary>The backgrounds of the number, for a completed stage and for others.</summary>
    [FromView(Optional = true)]
    private readonly Node? _stageOn = null,
        _stageOff = null;

    /// <summary>A light around the present stage.</summary>
    [FromView(Optional = true)]
    private readonly Node? _light = null;

    [FromView]
    private readonly Node _v = null!;

    [FromView]
    private readonly TextField _number = null!;

    [FromView(Optional = true)]
    private readonly DiceStageGoodsContainer? _goodsContainer = null;

    private State _state;

    /// <summary>How far the player has come with a stage.</summary>
    public enum State
    {
        /// <summary>The player hasn't come to the stage yet, or has no time left to complete it.</summary>
        Off = 0,

        /// <summary>The player is in this stage.</summary>
        Active = 1,
        Completed = 2,

        /// <summary>The stage is completed, and its prize collected.</summary>
        Awarded = 3,
    }

    /// <summary>Raised when the stage is shown anew, perhaps in another state.</summary>
    public Signal<(State State, QuestStageModel Stage)> onUpdateView { get; } = new();

    public QuestStageModel stageModel { get; private set; } = null!;

    /// <summary>The shown state. Animations of a view can set it.</summary>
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
