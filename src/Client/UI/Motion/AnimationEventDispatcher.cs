namespace Kestrune.Client.UI;

/// <summary>Passes <c>OnAnimationEvent</c> from the animator of the same node on to the owner of the view.</summary>
public class AnimationEventDispatcher : Component
{
    private Action? onAnimationEvent;

    protected override void OnCreate() => Node.GetOrAdd<Animator>().On(nameof(OnAnimationEvent), OnAnimationEvent);

    public void Init(Action callback) => onAnimationEvent = callback;

    public void OnAnimationEvent() => onAnimationEvent?.Invoke();
}
