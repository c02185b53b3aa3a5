using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Follows the player's token during his turn, goes near to what matters, and lets him look around between turns. What was
/// zoomed at stays in the picture until the camera is told to return.
/// </summary>
public abstract class CameraViewWithFollowZoomAndPan : BaseFeatureCameraView
{
    private const float ReturnTime = 1;

    private float _zoomCamOrthoSize;

    /// <summary>It follows the token in a turn, and is dragged between turns. Otherwise it stays where it was sent.</summary>
    protected bool _wasInNormalCam { get; set; }

    protected Shot _normalCam { get; } = new();

    protected Shot _zoomCam { get; } = new();

    /// <summary>The one that a <see cref="PanCamera"/> moves.</summary>
    protected Shot _panCam { get; } = new();

    /// <summary>From the start to the end of the player's turn.</summary>
    public bool isInTurn { get; private set; }

    protected abstract IBaseFeature baseFeature { get; }

    protected override IEnumerable<Shot> cameras => [_normalCam, _zoomCam, _panCam];

    public override void SetRenderTexture(SKSize texture)
    {
        base.SetRenderTexture(texture);
        _zoomCamOrthoSize = GetCameraWorldHeight(_zoomCam);
    }

    /// <summary>Goes to a place of the world, and ends when it is there.</summary>
    /// <param name="target">On the ground.</param>
    /// <param name="zoomRatio">0 looks from where it does anyway, 1 from as near as it can.</param>
    public IEnumerator ZoomToTarget(SKPoint target, float zoomRatio, float duration, Ease? ease = null)
    {
        _wasInNormalCam = false;
        _zoomCam.Center = target;
        var normal = GetCameraWorldHeight(_normalCam);
        var shown = normal + (_zoomCamOrthoSize - normal) * Math.Clamp(zoomRatio, 0, 1);
        _zoomCam.Zoom = World.Node.Height / shown;
        yield return MainCamera.Show(_zoomCam, duration, ease);
    }

    /// <summary>Back to the token, and then the player may look around.</summary>
    public virtual IEnumerator ReturnToPlayerFollowCam(float duration, Ease? ease = null)
    {
        yield return BlendToNormal(duration, ease);
        CutToPanCamera();
    }

    public virtual Tween BlendToNormal(float duration, Ease? ease = null)
    {
        _wasInNormalCam = true;
        return MainCamera.Show(_normalCam, duration, ease);
    }

    /// <summary>The player looks around from where the token is.</summary>
    public virtual void CutToPanCamera()
    {
        _wasInNormalCam = true;
        _panCam.Center = _normalCam.Center;
        CutToCamera(_panCam);
    }

    /// <summary>The same after the token was put elsewhere.</summary>
    public virtual void CutToPanCameraAfterFollowCameraPositionUpdated()
    {
        CutToCamera(_normalCam);
        CutToPanCamera();
    }

    public void TransitionToNormalCameraAndThenCutToPan() =>
        baseFeature.StartRoutine(ReturnToPlayerFollowCam(ReturnTime, Ease.InSine));

    public virtual void OnTurnStart()
    {
        isInTurn = true;
        if (_wasInNormalCam)
            BlendToNormal(ReturnTime, Ease.InSine);
    }

    public virtual void OnTurnEnd()
    {
        isInTurn = false;
        if (_wasInNormalCam)
            CutToPanCamera();
    }

    protected void CutToCamera(Shot shot) => MainCamera.Show(shot);
}
