namespace Kestrune.Client.Features.Piggy;

/// <summary>
/// The button of the older kind of piggy bank. In the lobby it opens the piggy bank, and after a game it shows how much is in it.
/// </summary>
public class HeaderPiggyView : BgViewBehaviour
{
    private const float TOOLTIP_TIME = 5;

    /// <summary>The seconds after which the coins that have fallen into the piggy bank are hidden.</summary>
    private const float CoinsTime = 2;

    [FromView]
    private readonly Node _piggyContainer = null!,
        _fullCoins = null!,
        _coinsAnimation = null!;

    [FromView]
    private readonly Button _piggyBtn = null!;

    [FromView]
    private readonly MiniPiggyView _miniPiggy = null!;

    private Timer? _piggyTimer;
    private Timer? _tooltipTimer;

    private static PiggyModel model => Bg.M.piggy;

    public static void OpenPopup() =>
        PiggyPopup.CreateAsync().Then(popup => Bg.C.popups.ShowPopup(popup, true, true)).Done();

    public void RemovePiggy() => _piggyContainer.Active = false;

    public void RemovePiggyTooltip()
    {
        Timer.Dispose(ref _tooltipTimer);
        _miniPiggy.Node.Active = false;
    }

    public void ToggleMiniPiggy()
    {
        if (_miniPiggy.Node.Active)
            RemovePiggyTooltip();
        else
            ShowTooltip();
    }

    /// <summary>Lets coins fall into the piggy bank, if that is in sight.</summary>
    public void ShowCoinsAnimation()
    {
        if (!_piggyContainer.IsActiveInTree)
            return;
        _coinsAnimation.Active = true;
        Timer.Delay(CoinsTime, () => _coinsAnimation.Active = false, () => IsDestroyed);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
        listeners.Add(model, nameof(PiggyModel.onPiggyStateUpdate), UpdateView);
        listeners.Add(_piggyBtn.OnClick, OnPiggyClick);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        RemovePiggyTooltip();
        Timer.Dispose(ref _piggyTimer);
    }

    private void UpdateView()
    {
        var hasPiggy = Bg.C.piggy.IsValid(out _);
        _piggyContainer.Active = hasPiggy;
        _fullCoins.Active = hasPiggy && model.isFull;
        Timer.Dispose(ref _piggyTimer);
        if (hasPiggy)
            _piggyTimer = new Timer(model.endDate - Now.Seconds, 1, RemovePiggy).Start();
        // In the lobby, the player isn't told again and again.
        var isWorthIt = hasPiggy && (model.isFull || model.piggyState == PiggyState.MULTIPLIER);
        if (isWorthIt && (Bg.V.HasGame() || !Bg.C.piggy.IsInitialized()))
            ShowTooltip();
    }

    private void ShowTooltip()
    {
        _miniPiggy.Node.Active = true;
        Timer.Dispose(ref _tooltipTimer);
        _tooltipTimer = new Timer(TOOLTIP_TIME, 1, RemovePiggyTooltip).Start();
    }

    private void OnPiggyClick()
    {
        Bg.ReportEvent(BgTrackedEvent.PressedPiggy);
        if (Bg.V.HasGame())
            ToggleMiniPiggy();
        else
            OpenPopup();
    }
}
