namespace Kestrune.Stage;

/// <summary>A graphic that looks different in each state of the control that it belongs to.</summary>
public interface IStateLook
{
    /// <summary>How far down the control's content moves with the face as it looks now.</summary>
    float Sink => 0;

    /// <summary>False when the control has to draw the ring of the keyboard itself.</summary>
    bool ShowsFocus => true;

    void Show(ControlState state);
}
