namespace Kestrune.Stage;

/// <summary>
/// Switches the other toggles below its node off when one is switched on by the player or through <see cref="Toggle.IsOn"/>.
/// </summary>
public sealed class ToggleGroup : Component
{
    public Toggle? Chosen => Node.FindAll<Toggle>(includeInactive: true).Find(t => t.IsOn);

    internal void SwitchOffOthers(Toggle chosen)
    {
        foreach (var toggle in Node.FindAll<Toggle>(includeInactive: true))
            if (toggle != chosen)
                toggle.IsOn = false;
    }
}
