namespace Kestrune.Client.Meta;

/// <summary>A stage on the way of a quest: its number, what it pays, and whether that was collected.</summary>
public sealed class SeasonalStageView : Component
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
    }

    public void Init(State state, QuestStageModel stage)
    {
        _stageOn.Active = state == State.Completed;
        _stageOff.Active = state != State.Completed;
        _light.Active = state == State.Active;
        _v.Active = stage.state == QuestStageModel.AWARDED;
        _number.text = $"{stage.index}";
        _number.fontColor = Css.Color(state == State.Completed ? "#3a2010" : "#f0d2b4");
        _goodsContainer?.SetModel(stage);
    }
}
