using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The camera that shows the board through its frame. It follows the token in a turn; between turns the whole loop is in sight,
/// and the player can look closer.
/// </summary>
public sealed class MonopolyCameraView
    : CameraViewWithFollowZoomAndPan,
        ICameraView,
        ILoungeModuleReceiver<BaseMonopolyController>
{
    private const float Near = 1.22f;
    private const float Nearest = 1.4f;
    private const float FollowHaste = 4;
    private const float ApproachTime = 0.25f;
    private const float ReturnTime = 1;

    /// <summary>The seconds that the camera waits before it shows the whole board again.</summary>
    private const float LookTime = 0.7f;

    /// <summary>The shot of the whole board, with the boss in its middle.</summary>
    private readonly Shot _centerCam = new();

    /// <summary>The scenery of the board, which is drawn as one picture while the camera is near or a wheel is open.</summary>
    [FromView]
    private readonly Still _scenery = null!;

    private BaseMonopolyController _monopoly = null!;

    /// <summary>Whether the player can drag the board.</summary>
    public bool isLookingAround => MainCamera.Shot == _panCam;

    protected override bool Idle => _scenery.Enabled == isPicture;

    private bool isPicture => MainCamera.Zoom > 1.001f || _monopoly.GetSubView<FeatureWheel>() is { isOpen: true };

    protected override IBaseFeature baseFeature => _monopoly.baseFeature;

    public void SetModel(BaseMonopolyController model)
    {
        _monopoly = model;
        if (model.isInPrison)
            baseFeature.StartRoutine(ChangeToCenterCamera(0));
        else
            CutToPanCamera();
        model.loungeListeners.Add(model.onTurnStart, OnTurnStart);
        model.loungeListeners.Add(model.onTurnEnd, OnTurnEnd);
    }

    public IEnumerator ChangeToCenterCamera(float duration, Ease? ease = null)
    {
        _wasInNormalCam = false;
        yield return MainCamera.Show(_centerCam, duration, ease);
    }

    public void ReturnToApporiateNormalCamera()
    {
        if (isInTurn)
            baseFeature.StartRoutine(ReturnToPlayerFollowCam(ReturnTime, Ease.InSine));
        else
            CutToPanCamera();
    }

    /// <summary>
    /// Shows the whole board again, and lets the player look closer. During a turn the camera stays with the token.
    /// </summary>
    public override void CutToPanCamera()
    {
        if (isInTurn)
            return;
        _wasInNormalCam = true;
        ShowAllSoon();
    }

    public override Tween BlendToNormal(float duration, Ease? ease = null)
    {
        _normalCam.Follow ??= _monopoly.GetSubView<ICharacter>()?.Node;
        return base.BlendToNormal(duration, ease);
    }

    /// <summary>Zooms in on a place of the board, and keeps that place at the same point of the picture.</summary>
    public void LookCloser(SKPoint inScene)
    {
        var place = World.ToGround(inScene);
        var way = MainCamera.Center - place;
        var share = MainCamera.Zoom / Near;
        _panCam.Center = place + new SKPoint(way.X * share, way.Y * share);
        _panCam.Zoom = Near;
        MainCamera.Show(_panCam, ApproachTime);
    }

    public void ShowAllSoon()
    {
        _panCam.Zoom = 1;
        MainCamera.Show(_panCam, ReturnTime).After(LookTime);
    }

    public override void SetRenderTexture(SKSize texture)
    {
        var board = SKRect.Create(-texture.Width / 2, -texture.Height / 2, texture.Width, texture.Height);
        foreach (var shot in (Shot[])[.. cameras, _centerCam])
            shot.Bounds = board;
        (_normalCam.Haste, _normalCam.Zoom) = (FollowHaste, Near);
        _zoomCam.Zoom = Nearest;
        base.SetRenderTexture(texture);
    }

    protected override void OnLateUpdate() => _scenery.Enabled = isPicture;

    /// <summary>Does nothing, since the frame shows the same part of the board in every window.</summary>
    protected override void AdjustCameras(SKSize texture, IEnumerable<Shot> shots) { }
}

/// <summary>Shows the board from nearer while the player drags it, and for a moment afterwards.</summary>
public sealed class MonopolyPanCameraView : PanCamera
{
    private MonopolyCameraView Camera => field ??= Node.Get<MonopolyCameraView>()!;

    public override bool WantsDrag(PointerEvent e) => Camera.isLookingAround;

    public override void OnBeginDrag(PointerEvent e) => Camera.LookCloser(e.PressedAt);

    public override void OnDrag(PointerEvent e)
    {
        // A turn may have begun meanwhile.
        if (Camera.isLookingAround)
            base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (Camera.isLookingAround)
            Camera.ShowAllSoon();
    }
}
