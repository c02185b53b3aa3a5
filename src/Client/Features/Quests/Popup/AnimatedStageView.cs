namespace Kestrune.Client.Features.Quests;

/// <summary>A stage that stands there to be shot at.</summary>
public sealed class AnimatedStageView : SeasonalStageView
{
    private Animator Animator => Node.Get<Animator>()!;

    public override void Init(State state, QuestStageModel stage)
    {
        base.Init(state, stage);
        Animator.Play(stage.state == QuestStageModel.AWARDED ? "off" : "on");
    }

    public void Break() => Animator.Play("break");
}
