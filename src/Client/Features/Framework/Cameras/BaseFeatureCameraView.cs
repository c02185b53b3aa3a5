using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The camera of a feature whose scene is a <see cref="World"/> on the same node. The size of a shot is half the height of what
/// the shot shows, in units of the world.
/// </summary>
public abstract class BaseFeatureCameraView : Component, IFeatureCameraView
{
    protected static readonly SKSize originalResolution = new(1920, 1080);

    /// <summary>The height of the picture for which the zoom of each shot was chosen.</summary>
    private const float DesignHeight = 720;

    private readonly Dictionary<Shot, float> _originalSizes = [];

    public virtual Camera MainCamera => World.Camera;

    protected World World => field ??= Node.Get<World>()!;

    /// <summary>The shots that are fitted to the size of the picture, unless <see cref="AdjustCameras"/> is overridden.</summary>
    protected abstract IEnumerable<Shot> cameras { get; }

    /// <summary>Fits the shots to the size of the picture in which the feature's scene is shown.</summary>
    public virtual void SetRenderTexture(SKSize texture)
    {
        AdjustCameras(texture, cameras);
        if (!MainCamera.IsChanging)
            MainCamera.Show(MainCamera.Shot);
    }

    /// <summary>
    /// Fits the shots to the size of the picture. Starts from their original sizes, so that repeated resizing doesn't add up.
    /// </summary>
    protected virtual void AdjustCameras(SKSize texture, IEnumerable<Shot> shots)
    {
        if (texture.IsEmpty)
            return;
        foreach (var shot in shots)
        {
            if (!_originalSizes.TryGetValue(shot, out var original))
                _originalSizes.Add(shot, original = DesignHeight / 2 / shot.Zoom);
            SetSize(shot, AdjustCameraOrthographicSize(original, texture));
        }
    }

    /// <summary>
    /// Half the height of what a shot shows in a picture of a given size. By default, a picture wider than 16:9 shows no more at
    /// the sides, but less above and below.
    /// </summary>
    protected virtual float AdjustCameraOrthographicSize(float originalSize, SKSize resolution) =>
        originalSize * Math.Min(1, Narrowness(resolution));

    /// <summary>Half the height at which a shot shows the same width as in a picture of 16:9.</summary>
    protected static float AdjustCameraOrthographicSizeByWidth(float originalSize, SKSize resolution) =>
        originalSize * Narrowness(resolution);

    /// <summary>The height of what a shot shows, in units of the world.</summary>
    public float GetCameraWorldHeight(Shot shot) => World.Node.Height / shot.Zoom;

    /// <summary>Shakes the camera, and ends when it is still again.</summary>
    public virtual IEnumerator DoShake(float force, float sustainTime)
    {
        yield return MainCamera.Shake(force, sustainTime);
    }

    /// <summary>How many times narrower than 16:9 a picture is; below 1 for a wider one.</summary>
    protected static float Narrowness(SKSize resolution) =>
        originalResolution.Width / originalResolution.Height / (resolution.Width / resolution.Height);

    protected override void OnEnable() => SetRenderTexture(Node.Size);

    protected override void OnResize() => SetRenderTexture(Node.Size);

    private void SetSize(Shot shot, float size) => shot.Zoom = World.Node.Height / 2 / size;
}
