using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>Looks in each frame whether the window has changed, for <see cref="AppTools"/>.</summary>
public sealed class AppWatch : SceneSystem
{
    private SKSizeI _size;
    private bool _isFullScreen;

    public override Phase Phase => Phase.Input;

    public Signal SizeChanged { get; } = new();

    public Signal Pressed { get; } = new();

    public Signal FullScreenChanged { get; } = new();

    protected override void OnCreate()
    {
        _size = Scene.Pixels;
        _isFullScreen = AppTools.IsFullScreen;
        Scene.System<Pointer>().Pressed.Add(_ => Pressed.Raise());
    }

    protected override void Step()
    {
        if (_size != Scene.Pixels)
        {
            _size = Scene.Pixels;
            SizeChanged.Raise();
        }
        if (_isFullScreen != AppTools.IsFullScreen)
        {
            _isFullScreen = !_isFullScreen;
            FullScreenChanged.Raise();
        }
    }
}
