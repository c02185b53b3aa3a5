using System.Collections;

namespace Kestrune.Client.Common;

/// <summary>Locks the button beside it for a while after each click, so that a second one does nothing twice.</summary>
public sealed class ButtonDoubleClickProtection : Component
{
    private Button? _button;

    /// <summary>Seconds of game time.</summary>
    public float m_clickProtectionDelay { get; set; } = 1.5f;

    public Button? Button => _button ??= Node.Get<Button>();

    protected override void OnStart() => Button?.OnClick.Add(() => Run(Lock()));

    /// <summary>A lock that was cut short must not leave the button dead.</summary>
    protected override void OnEnable()
    {
        if (Button != null)
            Button.Interactable = true;
    }

    private IEnumerator Lock()
    {
        Button!.Interactable = false;
        yield return Wait.Seconds(m_clickProtectionDelay);
        Button.Interactable = true;
    }
}
