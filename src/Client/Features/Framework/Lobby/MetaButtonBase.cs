namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A feature's button in the lobby. It shows the plan's looks, the time that is left or how long a booster still works, and a
/// badge. Without a plan, a click explains when the feature opens. The node has the feature's name.
/// </summary>
public class MetaButtonBase : BgViewBehaviour, IFeatureButton
{
    [FromView("container")]
    private readonly EventPlace _place = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Picture _buttonImage = null!;

    [FromView]
    private readonly Node _bundleContainer = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    private ButtonLook? _look;

    public EventPlace place => _place;

    public int minLevel => controller.minLevel;

    public bool isOpen => controller.isPlanActive;

    public Signal onOpenChanged { get; } = new();

    protected ButtonIndicator indicator => _indicator;

    protected FeatureControllerBase controller => field ??= Bg.C.GetFeature(Node.Name);

    /// <summary>The path of the picture that is shown when the plan brings no view.</summary>
    protected virtual string buttonImagePath => controller.ResolveButtonImagePath();

    /// <summary>The seconds that the button counts down, to the plan's end or something sooner; 0 for no countdown.</summary>
    protected virtual int featureRemainingSeconds => controller.remainingSeconds;

    private static BgBoosterController Boosters => Bg.C.boosters;

    public void Refresh() => UpdateView();

    protected virtual void OnButtonClick() => controller.OpenPopup();

    protected override void OnAdded()
    {
        base.OnAdded();
        _place.Sign($"{Node.Name} lobby name");
        listeners.Add(_btn.OnClick, OnClick);
        listeners.Add(controller.onPlanChanged, UpdateView);
        listeners.Add(controller.onPlanTimerEnd, UpdateView);
        listeners.Add(controller.onLoungeClosed, UpdateView);
        listeners.Add(Bg.M.goods.onChange, ShowWaiting);
        listeners.Add(controller.onPlanTimerUpdate, _ => ShowTime());
        listeners.Add(Boosters.onActiveIngameBoosterLobbyDataChanged, ShowTime);
        UpdateView();
    }

    protected void UpdateView()
    {
        if (isOpen)
        {
            _look ??= new ButtonLook(Node.Name, _bundleContainer, _buttonImage);
            _look.Show(controller.ResolveButtonBundlePath(), buttonImagePath);
            _place.ShowOpen();
            ShowTime();
        }
        else
            _buttonImage.Sprite ??= Bg.assets.content.Sprite($"{Node.Name}-button");
        ShowWaiting();
        onOpenChanged.Raise();
    }

    protected virtual void UpdateIndicator() => indicator.UpdateIndicator(controller.indicatorCount);

    private void OnClick()
    {
        if (isOpen)
            Node.LeadOn(OnButtonClick);
        else
            _place.Explain(minLevel, controller.secondsToNextPlan, controller.nextPlanText);
    }

    private void ShowWaiting()
    {
        if (isOpen)
            UpdateIndicator();
        else
            indicator.UpdateIndicator(0);
    }

    private void ShowTime()
    {
        if (!isOpen)
            return;
        var (feature, left) = (controller.featureType, featureRemainingSeconds);
        if (left > 0 && Boosters.IsFeatureInGameBoosterActiveInLobby(feature))
            _place.ShowBoost(
                Boosters.GetFeatureInGameBoosterFactorByLobbyData(feature),
                Math.Min(left, Boosters.FeatureInGameBoosterRemainingSeconds(feature))
            );
        else
            _place.ShowTime(left);
    }
}
