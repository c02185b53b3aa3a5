namespace Kestrune.Stage;

/// <summary>A press that moves; once recognised it goes on until it is lifted.</summary>
public sealed class PanGesture : Gesture
{
    /// <summary>Way after which it is a pan and no click.</summary>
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
