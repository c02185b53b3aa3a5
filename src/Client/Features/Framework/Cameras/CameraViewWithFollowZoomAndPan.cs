using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A camera that follows the player's token during a turn, and lets the player look around between turns. It can also be sent
/// to another place, where it stays until it is told to return.
/// </summary>
public abstract class CameraViewWithFollowZoomAndPan : BaseFeatureCameraView
{
    private const float ReturnTime = 1;

    private float _zoomCamOrthoSize;

    /// <summary>
    /// Whether the camera follows the token in a turn and can be dragged between turns. Otherwise it stays where it was sent.
    /// </summary>
    protected bool _wasInNormalCam { get; set; }

    protected Shot _normalCam { get; } = new();

    protected Shot _zoomCam { get; } = new();

    /// <summary>The shot that a <see cref="PanCamera"/> moves.</summary>
    protected Shot _panCam { get; } = new();

    /// <summary>Whether the player's turn is being shown.</summary>
    public bool isInTurn { get; private set; }

    protected abstract IBaseFeature baseFeature { get; }

    protected override IEnumerable<Shot> cameras => [_normalCam, _zoomCam, _panCam];

    public override void SetRenderTexture(SKSize texture)
    {
        base.SetRenderTexture(texture);
        _zoomCamOrthoSize = GetCameraWorldHeight(_zoomCam);
    }

    /// <summary>Moves the camera to a place of the world, and ends when it is there.</summary>
    /// <param name="target">The place on the ground.</param>
    /// <param name="zoomRatio">How near the camera goes: 0 keeps its usual distance, 1 is as near as it can.</param>
    public IEnumerator ZoomToTarget(SKPoint target, float zoomRatio, float duration, Ease? ease = null)
    {
        _wasInNormalCam = false;
        _zoomCam.Center = target;
        var normal = GetCameraWorldHeight(_normalCam);
        var shown = normal + (_zoomCamOrthoSize - normal) * Math.Clamp(zoomRatio, 0, 1);
        _zoomCam.Zoom = World.Node.Height / shown;
        yield return MainCamera.Show(_zoomCam, duration, ease);
    }

    /// <summary>Moves the camera back to the token. Between turns, the player can then look around.</summary>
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

    /// <summary>Lets the player look around from where the token is.</summary>
    public virtual void CutToPanCamera()
    {
        _wasInNormalCam = true;
        _panCam.Center = _normalCam.Center;
        CutToCamera(_panCam);
    }

    /// <summary>Lets the player look around after the token was put elsewhere.</summary>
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
