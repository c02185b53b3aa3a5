namespace Kestrune.Client.Core;

/// <summary>
/// Decides how much of the window the client fills. A game has one of a few fixed shapes; everything else fills the window.
/// </summary>
public partial class BgView
{
    private ScaleMode? _viewportScaleMode;

    /// <summary>The viewport's fixed ratio of width to height; null when the scale mode decides.</summary>
    private float? _fixedRatio;

    /// <summary>
    /// How the client fills the window: in a fixed shape, completely, or in the supported shape that is closest to the window's.
    /// </summary>
    public enum ScaleMode
    {
        None = 0,
        Full = 1,
        Constrained = 2,
    }

    /// <summary>Called each time the client has been fitted to the window.</summary>
    public Action? onViewPortChange { get; set; }

    public static AspectRatio defasultAspectRatio => AspectRatio.Widescreen;

    /// <summary>The supported aspect ratio that comes closest to the window's.</summary>
    public AspectRatio aspectRatio { get; private set; } = defasultAspectRatio;

    /// <summary>
    /// The distance of controls from either side of the viewport, so that they stay together in a very wide window.
    /// </summary>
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

    /// <summary>Gives the client a fixed shape, with bars around it, until <see cref="UpdateViewPort"/> changes it.</summary>
    /// <param name="fixedRatio">The ratio of width to height.</param>
    public void SetFixedResolution(float fixedRatio)
    {
        _fixedRatio = fixedRatio;
        FitViewPort();
    }

    private void OnStageResize()
    {
        ApplySafeArea();
        aspectRatio = AspectRatio.ClosestTo(rootCanvas.Width / rootCanvas.Height);
        if (_viewportScaleMode != null)
            FitViewPort();
        var (spareX, spareY) = (rootCanvas.Width - Scene.Reference.Width, rootCanvas.Height - Scene.Reference.Height);
        SafeZoneManager.instance.HandleResize(new(spareX / 2, spareX / 2), new(spareY / 2, spareY / 2));
    }

    /// <summary>Keeps the client out of the parts of the window that something covers, such as a notebook's camera.</summary>
    private void ApplySafeArea()
    {
        var (window, safe) = (Scene.Current.Pixels, Scene.Current.SafeArea);
        rootCanvas.AnchorMin = new((float)safe.Left / window.Width, (float)safe.Top / window.Height);
        rootCanvas.AnchorMax = new((float)safe.Right / window.Width, (float)safe.Bottom / window.Height);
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
