using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>A camera with one shot, which keeps everything from side to side in sight when the window is narrow.</summary>
public class FeatureCameraView : BaseFeatureCameraView
{
    protected override IEnumerable<Shot> cameras => [MainCamera.Shot];

    protected override float AdjustCameraOrthographicSize(float originalSize, SKSize resolution) =>
        originalSize * Math.Max(1, Narrowness(resolution));
}
