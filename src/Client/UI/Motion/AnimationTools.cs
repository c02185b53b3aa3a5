namespace Kestrune.Client.UI;

/// <summary>Functions that states of the animator on the same node can <c>call</c> by name.</summary>
public class AnimationTools : Component
{
    /// <summary>The actions that the animator's states can call by index.</summary>
    public List<Action?> _events { get; } = [];

    public Action? onAnimationComplete { get; set; }

    /// <summary>Called by <see cref="PlayFeatureSound"/> with a sound's name. The view's owner decides what to play.</summary>
    public Action<string>? onPlaySound { get; set; }

    protected override void OnCreate()
    {
        var animator = Node.GetOrAdd<Animator>();
        animator.On(nameof(PlayAudioClip), PlayAudioClip);
        animator.On(nameof(OnAnimationComplete), OnAnimationComplete);
        animator.On(nameof(CallUnityAction), index => CallUnityAction(index.ToInt()));
        animator.On(nameof(PlayFeatureSound), PlayFeatureSound);
        animator.On(nameof(DestroyThisGameobject), DestroyThisGameobject);
    }

    public void PlayAudioClip(string clip) => Bg.C.sound.PlaySfx(clip);

    public void OnAnimationComplete() => onAnimationComplete?.Invoke();

    public void CallUnityAction(int index) => Call(_events, index);

    public void PlayFeatureSound(string name) => onPlaySound?.Invoke(name);

    public void DestroyThisGameobject()
    {
        onAnimationComplete = null;
        onPlaySound = null;
        Node.Destroy();
    }

    internal static void Call(List<Action?> events, int index)
    {
        if (index >= 0 && index < events.Count)
            events[index]?.Invoke();
        else
            Bg.ReportError($"Invalid action index {index}");
    }
}
