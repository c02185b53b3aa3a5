namespace Kestrune.Client.Core;

/// <summary>How much of the window the client fills: all of it, but a game keeps its shape and has bars beside it.</summary>
public partial class BgView
{
    private ScaleMode? _viewportScaleMode;

    /// <summary>Width to height, when neither window nor game decides.</summary>
    private float? _fixedRatio;

    public enum ScaleMode
    {
        None = 0,
        Full = 1,
        Constrained = 2,
    }

    /// <summary>The part of the window that is used has changed.</summary>
    public Action? onViewPortChange { get; set; }

    public static AspectRatio defasultAspectRatio => AspectRatio.Widescreen;

    /// <summary>The shape that comes closest to the window's.</summary>
    public AspectRatio aspectRatio { get; private set; } = defasultAspectRatio;

    /// <summary>How far things stay from either side, so that nobody has to look for them in an extremely wide window.</summary>
    public float uiInset => Math.Max(0, (viewport.Width - _layers.uiAreaGuide.Width) / 2);

    public void UpdateViewPort(ScaleMode newScaleMode)
    {
        if (newScaleMode == _viewportScaleMode && _fixedRatio == null)
        {
            Bg.Report($"aspect: abort, same scaleMode:{newScaleMode}");
            return;
        }
        (_viewportScaleMode, _fixedRatio) = (newScaleMode, null);
        FitViewPort();
    }

    /// <summary>Leaves bars beside or above the client, until <see cref="UpdateViewPort"/> shapes it otherwise.</summary>
    /// <param name="fixedRatio">Width to height.</param>
    public void SetFixedResolution(float fixedRatio)
    {
        _fixedRatio = fixedRatio;
        FitViewPort();
    }

    private void OnStageResize()
    {
        var window = Scene.Current.Pixels;
        aspectRatio = AspectRatio.ClosestTo((float)window.Width / window.Height);
        if (_viewportScaleMode != null)
            FitViewPort();
        var (spareX, spareY) = (rootCanvas.Width - Scene.Reference.Width, rootCanvas.Height - Scene.Reference.Height);
        SafeZoneManager.instance.HandleResize(new(spareX / 2, spareX / 2), new(spareY / 2, spareY / 2));
    }

    private void FitViewPort()
    {
        if (_viewportScaleMode == ScaleMode.Full && _fixedRatio == null)
        {
            viewport.Stretch();
        }
        else
        {
            var size =
                _fixedRatio is { } ratio
                    ? new(
                        Math.Min(rootCanvas.Width, rootCanvas.Height * ratio),
                        Math.Min(rootCanvas.Height, rootCanvas.Width / ratio)
                    )
                : _viewportScaleMode == ScaleMode.None ? defasultAspectRatio.size
                : aspectRatio.size;
            viewport.SetPivot(PivotPresets.MiddleCenter);
            viewport.SetAnchor(AnchorPresets.MiddleCenter);
            viewport.SizeDelta = size;
        }
        onViewPortChange.SafeInvoke();
    }
}
