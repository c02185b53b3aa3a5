using System.Collections;

namespace Kestrune.Client.Common;

/// <summary>Disables the button of the same node for a while after each click, so that a second click does nothing.</summary>
public sealed class ButtonDoubleClickProtection : Component
{
    private Button? _button;

    /// <summary>The seconds of game time for which the button is disabled.</summary>
    public float m_clickProtectionDelay { get; set; } = 1.5f;

    public Button? Button => _button ??= Node.Get<Button>();

    protected override void OnStart() => Button?.OnClick.Add(() => Run(Lock()));

    /// <summary>Enables the button again, in case its node was hidden before the time was over.</summary>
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
