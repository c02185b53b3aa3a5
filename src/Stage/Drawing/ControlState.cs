namespace Kestrune.Stage;

/// <summary>The visible states of a control, such as pressed; several can hold at once.</summary>
[Flags]
public enum ControlState
{
    Rest = 0,
    Over = 1,
    Pressed = 2,
    Disabled = 4,
    Focused = 8,
}
