using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>Looks in each frame whether the window has changed, for <see cref="AppTools"/>.</summary>
public sealed class AppWatch : SceneSystem
{
    private (SKSizeI, SKRectI) _size;
    private bool _isFullScreen;

    public override Phase Phase => Phase.Input;

    /// <summary>Raised when the size of the window or of its uncovered part has changed.</summary>
    public Signal SizeChanged { get; } = new();

    public Signal Pressed { get; } = new();

    public Signal FullScreenChanged { get; } = new();

    protected override void OnCreate()
    {
        _size = (Scene.Pixels, Scene.SafeArea);
        _isFullScreen = AppTools.IsFullScreen;
        Scene.System<Pointer>().Pressed.Add(_ => Pressed.Raise());
    }

    protected override void Step()
    {
        if (_size != (Scene.Pixels, Scene.SafeArea))
        {
            _size = (Scene.Pixels, Scene.SafeArea);
            SizeChanged.Raise();
        }
        if (_isFullScreen != AppTools.IsFullScreen)
        {
            _isFullScreen = !_isFullScreen;
            FullScreenChanged.Raise();
        }
    }
}
