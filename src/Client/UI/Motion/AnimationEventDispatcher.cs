namespace Kestrune.Client.UI;

/// <summary>Hands a cue of an animation over to whoever owns the view.</summary>
public class AnimationEventDispatcher : Component
{
    private Action? onAnimationEvent;

    public void Init(Action callback) => onAnimationEvent = callback;

    public void OnAnimationEvent() => onAnimationEvent?.Invoke();
}
