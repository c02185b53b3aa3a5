namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Speeds up the animations of a busy lounge when the player clicks. A <see cref="GreatMoment"/> keeps its usual speed, since clicks
/// answer it.
/// </summary>
public sealed class ShowHaste : LoungeModule<FeatureControllerBase>
{
    private const double Haste = 4;

    /// <summary>
    /// The seconds at the start of an animation in which clicks are ignored, since they may still be those that have started it.
    /// </summary>
    private const double IgnoredTime = 0.4;

    private double _busySince,
        _pressedAt;

    /// <summary>Whether a click has sped up the animations.</summary>
    public bool isHasty { get; private set; }

    private static Clock Clock => Scene.Current.Clock;

    protected override void OnModel() => Listen(controller.onInteractableChange, _ => Begin());

    protected override void OnEnable()
    {
        var pointer = Scene.System<Pointer>();
        pointer.Pressed.Add(OnPress);
        pointer.Clicked.Add(OnClick);
    }

    protected override void OnDisable()
    {
        var pointer = Scene.System<Pointer>();
        pointer.Pressed.Remove(OnPress);
        pointer.Clicked.Remove(OnClick);
        SetHaste(false);
    }

    /// <summary>Returns to the usual speed, and ignores clicks for a moment.</summary>
    public void Begin()
    {
        _busySince = Clock.RealTime;
        SetHaste(false);
    }

    private void OnPress(PointerEvent e) => _pressedAt = Clock.RealTime;

    private void OnClick(PointerEvent e)
    {
        // A held button may start an animation long before it is released.
        if (!controller.isInteractable && !GreatMoment.isOnShow && _pressedAt > _busySince + IgnoredTime)
            SetHaste(true);
    }

    private void SetHaste(bool value)
    {
        if (isHasty == value)
            return;
        isHasty = value;
        Clock.Scale = isHasty ? Clock.Scale * Haste : Clock.Scale / Haste;
    }
}
