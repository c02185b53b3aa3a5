namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A feature's button in the lobby, hidden while there is no plan. It shows what the plan gave it to show, the time that is
/// left, or how long a booster still works, and a badge. Its node has the feature's name.
/// </summary>
public class MetaButtonBase : BgViewBehaviour, IFeatureButton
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
    private readonly Node _featureTimerContainer = null!;

    [FromView]
    private readonly Label _timerTxt = null!;

    [FromView]
    private readonly Node _boosterTimerContainer = null!;

    [FromView]
    private readonly Label _boosterTimerTxt = null!;

    [FromView]
    private readonly Label _boosterFactorTxt = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    private ButtonLook? _look;

    protected ButtonIndicator indicator => _indicator;

    protected FeatureControllerBase controller => field ??= Bg.C.GetFeature(Node.Name);

    /// <summary>Shown when the plan brings no view of its own.</summary>
    protected virtual string buttonImagePath => controller.ResolveButtonImagePath();

    /// <summary>What the timer counts: the plan's end, or something sooner.</summary>
    protected virtual int featureRemainingSeconds => controller.remainingSeconds;

    bool IFeatureButton.isNew => controller.isOpenedByThisLevel;

    int IFeatureButton.remainingSeconds => featureRemainingSeconds;

    private static BgBoosterController Boosters => Bg.C.boosters;

    protected virtual void OnButtonClick() => controller.OpenPopup();

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, OnButtonClick);
        listeners.Add(controller.onPlanChanged, UpdateView);
        listeners.Add(controller.onPlanTimerEnd, UpdateView);
        listeners.Add(controller.onLoungeClosed, UpdateView);
        listeners.Add(Bg.M.purse.onChange, UpdateIndicator);
        listeners.Add(controller.onPlanTimerUpdate, _ => UpdateTimerContainers());
        listeners.Add(Boosters.onActiveIngameBoosterLobbyDataChanged, UpdateTimerContainers);
        UpdateView();
    }

    protected void UpdateView()
    {
        var isShown = controller.isPlanActive;
        _container.Active = isShown;
        Node.GetOrAdd<LayoutItem>().Ignore = !isShown;
        Node.Parent?.RequestLayout();
        if (!isShown)
            return;
        _look ??= new ButtonLook(Node.Name, _bundleContainer, _buttonImage);
        _look.Show(controller.ResolveButtonBundlePath(), buttonImagePath);
        UpdateTimerContainers();
        UpdateIndicator();
    }

    protected virtual void UpdateIndicator() => indicator.UpdateIndicator(controller.indicatorCount);

    private void UpdateTimerContainers()
    {
        var featureType = controller.featureType;
        var isBoosted = Boosters.IsFeatureInGameBoosterActiveInLobby(featureType);
        var left = featureRemainingSeconds;
        _featureTimerContainer.Active = !isBoosted && left > 0;
        _boosterTimerContainer.Active = isBoosted;
        if (!isBoosted)
        {
            Write(_timerTxt, left);
            return;
        }
        Write(_boosterTimerTxt, Math.Min(left, Boosters.FeatureInGameBoosterRemainingSeconds(featureType)));
        _boosterFactorTxt.Text = FormattableString.Invariant(
            $"x{Boosters.GetFeatureInGameBoosterFactorByLobbyData(featureType)}"
        );
    }

    private static void Write(Label text, int seconds) =>
        text.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
}
