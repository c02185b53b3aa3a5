/*
 * Times a press in real time and judges it at release, unless straying too far has failed it
 * before.
 */
namespace Kestrune.Stage;

/// <summary>A short press that hardly moves.</summary>
public sealed class TapGesture : Gesture
{
    private double _pressedAt;

    public double MostSeconds { get; set; } = 0.5;

    public float MostTravel { get; set; } = 12;

    protected override void OnPress() => _pressedAt = Scene.Clock.RealTime;

    protected override void OnMove()
    {
        // Travel is the straight distance from the press: by default, 9 across and 9 down, about
        // 12.7, fails.
        if (Last.Travel.Length > MostTravel)
            Fail();
    }

    protected override void OnRelease()
    {
        var isShort = Scene.Clock.RealTime - _pressedAt <= MostSeconds;
        Finish(isShort ? GestureState.Recognised : GestureState.Failed);
    }
}
