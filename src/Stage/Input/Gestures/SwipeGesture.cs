namespace Kestrune.Stage;

/// <summary>A press that moves far enough to the left or right within a short time.</summary>
public sealed class SwipeGesture : Gesture
{
    private double _pressedAt;

    public double MostSeconds { get; set; } = 0.5;

    public float LeastTravel { get; set; } = 24;

    protected override void OnPress() => _pressedAt = Scene.Clock.RealTime;

    protected override void OnRelease()
    {
        var isQuick = Scene.Clock.RealTime - _pressedAt <= MostSeconds;
        var way = Last.Travel;
        var isSideways = MathF.Abs(way.X) >= LeastTravel && MathF.Abs(way.X) > MathF.Abs(way.Y);
        Finish(isQuick && isSideways ? GestureState.Recognised : GestureState.Failed);
    }
}
