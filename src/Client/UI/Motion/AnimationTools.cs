namespace Kestrune.Client.UI;

/// <summary>What the cues of a view's animations can do.</summary>
public class AnimationTools : Component
{
    /// <summary>Steps that a cue calls by their number.</summary>
    public List<Action?> _events { get; } = [];

    public Action? onAnimationComplete { get; set; }

    /// <summary>The owner decides what the sound of this name is.</summary>
    public Action<string>? onPlaySound { get; set; }

    public void PlayAudioClip(string clip) => Bg.C.sound.PlaySfx(clip);

    public void OnAnimationComplete() => onAnimationComplete?.Invoke();

    public void CallUnityAction(int index)
    {
        if (index >= 0 && index < _events.Count)
            _events[index]?.Invoke();
        else
            Bg.ReportError($"Invalid action index {index}");
    }

    public void PlayFeatureSound(string name) => onPlaySound?.Invoke(name);

    public void DestroyThisGameobject()
    {
        onAnimationComplete = null;
        onPlaySound = null;
        Node.Destroy();
    }
}
