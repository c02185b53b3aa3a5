using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The camera of a feature whose scene is a <see cref="World"/> on the same node. Its shots are laid out for a window of 16:9 and
/// fitted to every other one. How much a shot shows is given as half its height, in units of the world.
/// </summary>
public abstract class BaseFeatureCameraView : Component, IFeatureCameraView
{
    protected static readonly SKSize originalResolution = new(1920, 1080);

    /// <summary>Height of the picture for which the zoom of a shot is given.</summary>
    private const float DesignHeight = 720;

    private readonly Dictionary<Shot, float> _originalSizes = [];

    public virtual Camera MainCamera => World.Camera;

    protected World World => field ??= Node.Get<World>()!;

    /// <summary>Those that are fitted to the picture.</summary>
    protected abstract IEnumerable<Shot> cameras { get; }

    /// <summary>The feature's scene is shown in a picture of this size.</summary>
    public virtual void SetRenderTexture(SKSize texture)
    {
        AdjustCameras(texture, cameras);
        if (!MainCamera.IsChanging)
            MainCamera.Show(MainCamera.Shot);
    }

    /// <summary>Always from the size that a shot was laid out with: a window that is pulled about doesn't add up.</summary>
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

    /// <summary>A wider window than 16:9 shows no more at the sides, but less above and below.</summary>
    protected virtual float AdjustCameraOrthographicSize(float originalSize, SKSize resolution) =>
        originalSize * Math.Min(1, Narrowness(resolution));

    /// <summary>Shows as much from side to side as a window of 16:9, however high this one is.</summary>
    protected static float AdjustCameraOrthographicSizeByWidth(float originalSize, SKSize resolution) =>
        originalSize * Narrowness(resolution);

    /// <summary>What a shot shows from top to bottom.</summary>
    public float GetCameraWorldHeight(Shot shot) => World.Node.Height / shot.Zoom;

    /// <summary>Ends when all is still again.</summary>
    public virtual IEnumerator DoShake(float force, float sustainTime)
    {
        yield return MainCamera.Shake(force, sustainTime);
    }

    /// <summary>Above 1 for a picture that is narrower than 16:9.</summary>
    protected static float Narrowness(SKSize resolution) =>
        originalResolution.Width / originalResolution.Height / (resolution.Width / resolution.Height);

    protected override void OnEnable() => SetRenderTexture(Node.Size);

    protected override void OnResize() => SetRenderTexture(Node.Size);

    private void SetSize(Shot shot, float size) => shot.Zoom = World.Node.Height / 2 / size;
}
