namespace Kestrune.Stage;

public enum SwipeDirection
{
    Left,
    Right,
    Up,
    Down,
}

/// <summary>A quick stroke in one direction.</summary>
public sealed class SwipeGesture : Gesture
{
    private double _pressedAt;

    public double MostSeconds { get; set; } = 0.4;

    public float LeastTravel { get; set; } = 80;

    /// <summary>Where the pointer goes.</summary>
    public SwipeDirection Direction =>
        MathF.Abs(Last.Travel.X) >= MathF.Abs(Last.Travel.Y)
            ? Last.Travel.X < 0
                ? SwipeDirection.Left
                : SwipeDirection.Right
            : Last.Travel.Y < 0
                ? SwipeDirection.Up
                : SwipeDirection.Down;

    protected override void OnPress() => _pressedAt = Scene.Clock.RealTime;

    protected override void OnMove()
    {
        if (State != GestureState.Began)
            return;
        if (Scene.Clock.RealTime - _pressedAt > MostSeconds)
            Fail();
        else if (Last.Travel.Length >= LeastTravel)
            Recognise();
    }

    protected override void OnRelease() => Finish(IsRecognised ? GestureState.Ended : GestureState.Failed);
}
