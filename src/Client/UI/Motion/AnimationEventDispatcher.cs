namespace Kestrune.Client.UI;

/// <summary>Calls the owner of the view when a state of the animator on the same node calls <c>OnAnimationEvent</c>.</summary>
public class AnimationEventDispatcher : Component
{
    private Action? onAnimationEvent;

    protected override void OnCreate() => Node.GetOrAdd<Animator>().On(nameof(OnAnimationEvent), OnAnimationEvent);

    public void Init(Action callback) => onAnimationEvent = callback;

    public void OnAnimationEvent() => onAnimationEvent?.Invoke();
}
