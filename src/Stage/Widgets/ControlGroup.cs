namespace Kestrune.Stage;

/// <summary>Can disable all controls on its node and below at once.</summary>
public sealed class ControlGroup : Component
{
    private bool _interactable = true;

    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value)
                return;
            _interactable = value;
            foreach (var control in Node.FindAll<Control>())
                control.Refresh();
        }
    }
}
