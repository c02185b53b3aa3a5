namespace Kestrune.Stage;

/// <summary>A press that is held for some time. Once recognised, the gesture continues until the pointer is lifted.</summary>
public sealed class LongPressGesture : Gesture
{
    private Alarm? _recognition;

    public double Seconds { get; set; } = 0.5;

    /// <summary>
    /// The distance in units that the pointer may move before the gesture is recognised; beyond it the gesture fails.
    /// </summary>
    public float MostTravel { get; set; } = 12;

    protected override void OnPress()
    {
        _recognition?.Cancel();
        _recognition = Scene.After(Seconds, Recognise);
    }

    protected override void OnMove()
    {
        if (IsRecognised)
            Change();
        else if (Last.Travel.Length > MostTravel)
            Fail();
    }

    protected override void OnRelease() => Finish(IsRecognised ? GestureState.Ended : GestureState.Failed);
}
