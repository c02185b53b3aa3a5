namespace Kestrune.Stage;

/// <summary>Of the toggles below its node at most one is on.</summary>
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
