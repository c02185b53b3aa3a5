namespace Kestrune.Stage;

/// <summary>A press that is moved, and followed until it is lifted.</summary>
public sealed class PanGesture : Gesture
{
    /// <summary>How far it must move to be recognised.</summary>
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
