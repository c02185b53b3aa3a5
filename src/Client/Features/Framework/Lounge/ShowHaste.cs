namespace Kestrune.Client.Features.Framework;

/// <summary>A click while a lounge shows something lets the rest of it pass faster.</summary>
public sealed class ShowHaste : LoungeModule<FeatureControllerBase>
{
    private const double Haste = 4;

    /// <summary>The click that began it, or the second half of a double click, isn't meant so.</summary>
    private const double Patience = 0.4;

    private double _busySince;

    /// <summary>A click has made it so.</summary>
    public bool isHasty { get; private set; }

    private static Clock Clock => Scene.Current.Clock;

    protected override void OnModel() => Listen(controller.onInteractableChange, _ => Begin());

    protected override void OnEnable() => Scene.System<Pointer>().Clicked.Add(OnClick);

    protected override void OnDisable()
    {
        Scene.System<Pointer>().Clicked.Remove(OnClick);
        SetHaste(false);
    }

    /// <summary>Something else begins, which has its own time.</summary>
    public void Begin()
    {
        _busySince = Clock.RealTime;
        SetHaste(false);
    }

    private void OnClick(PointerEvent e)
    {
        if (!controller.isInteractable && Clock.RealTime > _busySince + Patience)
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
