namespace Kestrune.Client.UI;

/// <summary>Hands the <c>OnAnimationEvent</c> of the animator beside it over to whoever owns the view.</summary>
public class AnimationEventDispatcher : Component
{
    private Action? onAnimationEvent;

    protected override void OnCreate() => Node.GetOrAdd<Animator>().On(nameof(OnAnimationEvent), OnAnimationEvent);

    public void Init(Action callback) => onAnimationEvent = callback;

    public void OnAnimationEvent() => onAnimationEvent?.Invoke();
}
