namespace Kestrune.Client.Features.Tutorial;

/// <summary>The button in the lobby that leads back into the tutorial, while the player is a beginner.</summary>
public sealed class MetaSchoolingButton : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Picture _buttonImage = null!;

    [FromView]
    private readonly Node _bundleContainer = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    private ButtonLook? _look;

    /// <summary>Whether the lobby shows the button.</summary>
    public bool isShown => _container.Active;

    /// <summary>Raised when the button may have appeared or disappeared.</summary>
    public Signal onShownChanged { get; } = new();

    private static SchoolingController Schooling => Bg.C.schooling;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, Schooling.OpenPopup);
        listeners.Add(Schooling.onPlanChanged, UpdateView);
        listeners.Add(Schooling.onClosePrompt, UpdateView);
        listeners.Add(() => Bg.C.onReconnected, value => Bg.C.onReconnected = value, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var isHere = Schooling.activePlan != null && Schooling.shouldShowMetaButton;
        _container.Active = isHere;
        onShownChanged.Raise();
        // The badge doesn't call back players who have left the tutorial.
        _indicator.UpdateIndicator("!", Schooling.isTutorialActive);
        if (!isHere)
            return;
        _look ??= new ButtonLook("Schooling", _bundleContainer, _buttonImage);
        _look.Show(Schooling.ResolveButtonBundlePath(), Schooling.ResolveButtonImagePath());
    }
}
