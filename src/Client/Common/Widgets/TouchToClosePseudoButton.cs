using System.Collections;

namespace Kestrune.Client.Common;

/// <summary>Hides its node at the first press anywhere, but not before the player has had time to see it.</summary>
public sealed class TouchToClosePseudoButton : Component
{
    /// <summary>The seconds of real time in which presses don't count.</summary>
    public float graceTime { get; set; } = 0.5f;

    protected override void OnEnable() => Run(CloseAtTouch());

    private IEnumerator CloseAtTouch()
    {
        yield return Wait.RealSeconds(graceTime);
        QuillmarLogger.Detailed($"now allowing to close with TouchToClosePseudoButton on {Node.Name}");
        yield return Wait.Until(() => InputTools.IsTouching);
        Node.Active = false;
    }
}
