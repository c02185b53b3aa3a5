using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The camera of snakes and ladders, which shows a part of the board. It follows the token in a turn; between turns, the player
/// can look around. The exclusive stage is shown as a whole.
/// </summary>
public sealed class SnLCameraView
    : CameraViewWithFollowZoomAndPan,
        ISnLCameraView,
        ILoungeModuleReceiver<BaseSnLController>
{
    private const float FollowHaste = 5;

    private readonly Shot _exclusiveRoomCamera = new();

    [FromView]
    private readonly Node _followAnchor = null!,
        _exclusiveRoom = null!;

    private BaseSnLController _snl = null!;

    public bool cameraSizeInitalized { get; private set; }

    protected override IBaseFeature baseFeature => _snl.baseFeature;

    public void SetModel(BaseSnLController model)
    {
        _snl = model;
        model.loungeListeners.Add(model.onTurnStart, OnTurnStart);
        model.loungeListeners.Add(model.onTurnEnd, OnTurnEnd);
    }

    public float GetWorldSpaceHeightForNormalCamera() => GetCameraWorldHeight(_normalCam);

    public void Confine(SKPoint foot, float height)
    {
        var board = SKRect.Create(foot.X, foot.Y - height, World.Node.Width, height);
        foreach (var shot in cameras)
            shot.Bounds = board;
    }

    public IEnumerator UpdateView()
    {
        yield return null;
        if (_snl.isExclusiveStageActive)
            ChangeToExclusiveCamera();
        else
            CutToPanCameraAfterFollowCameraPositionUpdated();
        yield return null;
    }

    public override void SetRenderTexture(SKSize texture)
    {
        _normalCam.Follow = _followAnchor;
        _normalCam.Haste = FollowHaste;
        base.SetRenderTexture(texture);
        cameraSizeInitalized = true;
    }

    /// <summary>Does nothing, since the frame shows the same part of the board in every window.</summary>
    protected override void AdjustCameras(SKSize texture, IEnumerable<Shot> shots) { }

    private void ChangeToExclusiveCamera()
    {
        _wasInNormalCam = false;
        _exclusiveRoomCamera.Follow = _exclusiveRoom;
        CutToCamera(_exclusiveRoomCamera);
    }
}

/// <summary>Keeps its node at the height of the player's token, so that the camera can follow it.</summary>
public sealed class SnLCharacterFollow : Component
{
    private Node? _target;

    protected override bool Idle => true;

    protected override void OnLateUpdate()
    {
        _target ??= Node.FindAbove<BgFeaturePopupBase>()?.Node.Find<SnLCharacterView>(includeInactive: true)?.Node;
        if (_target != null)
            Node.LocalPosition = new(Node.LocalPosition.X, _target.LocalPosition.Y);
    }
}

/// <summary>Lets the player look up and down the board, by dragging it or with the wheel.</summary>
public sealed class SnLPanCamera : PanCamera, IPointerWheel
{
    private const float Notch = 90;
    private const double GlideTime = 0.25;

    private Tween? _glide;
    private float _ahead;

    public SnLPanCamera() => axisMovement = eAxisMovment.vertical;

    public override bool WantsDrag(PointerEvent e)
    {
        _glide?.Kill();
        return base.WantsDrag(e);
    }

    public bool OnWheel(PointerEvent e)
    {
        if (e.Wheel.Y == 0 || !WantsDrag(e))
            return false;
        _ahead += e.Wheel.Y * Notch;
        var from = _ahead;
        _glide = this.Tween().Number(from, 0, GlideTime, left => Glide((float)left), Ease.OutCubic);
        return true;
    }

    private void Glide(float left)
    {
        MoveCamera(new SKPoint(0, left - _ahead));
        _ahead = left;
    }
}
