namespace Kestrune.Stage;

/// <summary>How a control stands at the moment.</summary>
public enum LookState
{
    Normal,
    Over,
    Pressed,
    Disabled,

    /// <summary>It has the keyboard and shows the ring.</summary>
    Focused,
}

/// <summary>A graphic that looks different in each state of the control that it belongs to.</summary>
public interface IStateLook
{
    void Show(LookState state);
}
