namespace Kestrune.Stage;

/// <summary>What a control is going through, as far as it shows.</summary>
[Flags]
public enum ControlState
{
    Rest = 0,
    Over = 1,
    Pressed = 2,
    Disabled = 4,
    Focused = 8,
}
