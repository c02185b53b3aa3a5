using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Lifts the picture of a button a little while the pointer is over the button.</summary>
public sealed class LiftsThing : Component, IStateLook
{
    private const float Height = 4;
    private const double Time = 0.12;

    [FromView]
    private readonly Node _thing = null!;

    private bool _isLifted;

    void IStateLook.Show(ControlState state)
    {
        var isLifted = state.HasFlag(ControlState.Over) && !state.HasFlag(ControlState.Disabled);
        if (isLifted == _isLifted)
            return;
        _isLifted = isLifted;
        var from = _thing.Offset.Y;
        var to = isLifted ? -Height : 0;
        this.Tween().Kill();
        this.Tween().Number(from, to, Time, y => _thing.Offset = new SKPoint(0, (float)y));
    }
}
