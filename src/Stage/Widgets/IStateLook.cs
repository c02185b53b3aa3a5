namespace Kestrune.Stage;

/// <summary>A component that looks different in each state of its control.</summary>
public interface IStateLook
{
    /// <summary>How far down the control's content moves in the current state, in units.</summary>
    float Sink => 0;

    /// <summary>Whether this look shows the keyboard focus. If none does, the control adds a <see cref="FocusRing"/>.</summary>
    bool ShowsFocus => false;

    void Show(ControlState state);
}
