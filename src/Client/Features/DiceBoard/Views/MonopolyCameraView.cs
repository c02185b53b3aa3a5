using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// Looks at the board through its frame. All of the loop is in sight; only the boss and the prison are worth going nearer.
/// </summary>
public sealed class MonopolyCameraView
    : CameraViewWithFollowZoomAndPan,
        ICameraView,
        ILoungeModuleReceiver<BaseMonopolyController>
{
    private const float Near = 1.12f;
    private const float ReturnTime = 0.6f;

    /// <summary>The boss in his window.</summary>
    private readonly Shot _centerCam = new() { Zoom = Near };

    /// <summary>All that rests while the camera moves, or a wheel turns over it: it is seen as one picture.</summary>
    [FromView]
    private readonly Still _scenery = null!;

    private BaseMonopolyController? _monopoly;

    protected override bool Idle => _scenery.Enabled == isPicture;

    private bool isPicture => MainCamera.Zoom > 1.001f || _monopoly?.GetSubView<FeatureWheel>() is { isOpen: true };

    protected override IBaseFeature baseFeature => _monopoly!.baseFeature;

    public void SetModel(BaseMonopolyController model) => _monopoly = model;

    public IEnumerator ChangeToCenterCamera(float duration, Ease? ease = null)
    {
        yield return MainCamera.Show(_centerCam, duration, ease);
    }

    public void ReturnToApporiateNormalCamera() =>
        baseFeature.StartRoutine(ReturnToPlayerFollowCam(ReturnTime, Ease.InOutSine));

    public override void SetRenderTexture(SKSize texture)
    {
        var board = SKRect.Create(-texture.Width / 2, -texture.Height / 2, texture.Width, texture.Height);
        foreach (var shot in (Shot[])[.. cameras, _centerCam])
            shot.Bounds = board;
        _zoomCam.Zoom = Near;
        base.SetRenderTexture(texture);
    }

    protected override void OnLateUpdate() => _scenery.Enabled = isPicture;

    /// <summary>The frame shows as much in every window.</summary>
    protected override void AdjustCameras(SKSize texture, IEnumerable<Shot> shots) { }
}
