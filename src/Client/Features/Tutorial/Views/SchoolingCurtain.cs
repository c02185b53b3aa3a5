namespace Kestrune.Client.Features.Tutorial;

/// <summary>Covers the lobby while the tutorial is being opened, and disappears after some seconds without any popup.</summary>
public sealed class SchoolingCurtain : Component
{
    private const double LongestWait = 4;

    private double _waited;

    protected override bool Idle => Bg.C.popups.activePopup != null;

    protected override void OnEnable() => _waited = 0;

    protected override void OnUpdate()
    {
        _waited = Bg.C.popups.activePopup != null ? 0 : _waited + Scene.Clock.Delta;
        if (_waited > LongestWait)
            Bg.C.schooling.TurnOffSchoolingLayer();
    }
}
