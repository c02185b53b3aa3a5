namespace Kestrune.Stage;

/// <summary>A press that moves. Once recognised, the gesture continues until the pointer is lifted.</summary>
public sealed class PanGesture : Gesture
{
    /// <summary>The distance in units that a press must move to count as a pan instead of a click.</summary>
    public float LeastTravel { get; set; } = 8;

    protected override void OnMove()
    {
        if (IsRecognised)
            Change();
        else if (Last.Travel.Length >= LeastTravel)
            Recognise();
    }

    protected override void OnRelease() => Finish(IsRecognised ? GestureState.Ended : GestureState.Failed);
}
