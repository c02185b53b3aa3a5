namespace Kestrune.Client.Features.Framework;

/// <summary>What the states of the animator beside it can <c>call</c> by name, in the view of a feature.</summary>
public sealed class FeatureAnimationTools : Component
{
    private IBaseFeature? _baseFeature;

    /// <summary>Steps that a cue calls by their number.</summary>
    public List<Action?> _events { get; } = [];

    /// <summary>The owner decides what the sound of this name is.</summary>
    public Action<string>? onPlaySound { get; set; }

    /// <summary>Before that, the feature's sounds aren't heard.</summary>
    public void SetBaseFeature(IBaseFeature baseFeature) => _baseFeature = baseFeature;

    public void CallEventAction(int index) => AnimationTools.Call(_events, index);

    /// <param name="name">As the feature's skin has it.</param>
    public void PlayFeatureSound(string name) => _baseFeature?.PlaySound(name);

    public void PlayBindedSound(string name) => onPlaySound?.Invoke(name);

    public void DestroyThisSceneObject()
    {
        onPlaySound = null;
        Node.Destroy();
    }

    protected override void OnCreate()
    {
        var animator = Node.GetOrAdd<Animator>();
        animator.On(nameof(CallEventAction), index => CallEventAction(index.ToInt()));
        animator.On(nameof(PlayFeatureSound), PlayFeatureSound);
        animator.On(nameof(PlayBindedSound), PlayBindedSound);
        animator.On(nameof(DestroyThisSceneObject), DestroyThisSceneObject);
    }
}
