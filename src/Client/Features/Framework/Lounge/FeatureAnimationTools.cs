namespace Kestrune.Client.Features.Framework;

/// <summary>The actions that animations in a feature's view can <c>call</c> by their names.</summary>
public sealed class FeatureAnimationTools : Component
{
    private IBaseFeature? _baseFeature;

    /// <summary>The actions that an animation calls by their index.</summary>
    public List<Action?> _events { get; } = [];

    /// <summary>Called by <see cref="PlayBindedSound"/>. The view's owner decides which sound a name stands for.</summary>
    public Action<string>? onPlaySound { get; set; }

    /// <summary>Sets the feature whose sounds <see cref="PlayFeatureSound"/> plays.</summary>
    public void SetBaseFeature(IBaseFeature baseFeature) => _baseFeature = baseFeature;

    public void CallEventAction(int index) => AnimationTools.Call(_events, index);

    /// <param name="name">The name of a sound in the feature's skin, or of one that all features share.</param>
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
