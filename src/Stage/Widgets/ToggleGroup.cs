namespace Kestrune.Stage;

/// <summary>Makes sure that at most one of the toggles below its node is on.</summary>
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
