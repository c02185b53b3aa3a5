namespace Kestrune.Client.Features.Quests;

/// <summary>A stage of the quest, shown as a target for the cannon.</summary>
public sealed class AnimatedStageView : SeasonalStageView
{
    [FromView]
    private readonly Panel _disc = null!;

    /// <summary>The light around the target, shown while the cannon aims at it.</summary>
    [FromView]
    private readonly Node _halo = null!;

    private Animator Animator => Node.Get<Animator>()!;

    public override void Init(State state, QuestStageModel stage)
    {
        base.Init(state, stage);
        _halo.Active = false;
        _disc.Painter = Painters.Create(
            stage.state == QuestStageModel.COLLECTABLE ? "ivory-checker" : "walnut-checker"
        );
        Animator.Play(stage.state == QuestStageModel.AWARDED ? "off" : "on");
    }

    public void Aim(bool isNext) => _halo.Active = isNext;

    public void Break()
    {
        Aim(false);
        Animator.Play("break");
    }
}
