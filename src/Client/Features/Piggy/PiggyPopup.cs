/*
 * Shows the piggy bank from the model and sells it. CreateAsync supplies the model, OnAdded checks
 * the piggy bank and adds the listeners, and ShowContent then fills the view and starts the
 * countdowns. Buy locks the buttons and hands the package to the store; a cancelled purchase
 * unlocks them again, while BreakPiggy sets _hasPurchased and turns the popup into the result. A
 * countdown starts only while its timer field is null, so whoever ends one has to dispose of it
 * through that field.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Piggy;

/// <summary>The popup with the older kind of piggy bank: its content, its end, and the price for breaking it.</summary>
public sealed partial class PiggyPopup : OwingPopup, ITimerOwner, IPurchasePopup, ISharesWin
{
    private const int LastNewLevel = 10;
    /// <summary>
    /// In seconds: 2 * 86,400. With less than this left, the time is drawn in the Late colour; at
    /// exactly two days it is still white.
    /// </summary>
    private const int TwoDays = 172_800;
    private const int Year = 365 * 86_400;

    private static readonly SKColor Late = new(254, 46, 90);

    [FromView]
    private readonly Button _infoButton = null!,
        _breakButton = null!;

    [FromView]
    private readonly Node _ribbonNew = null!,
        _fullPiggyCoins = null!,
        _multiplierAmounts = null!,
        _regularTimerContainer = null!,
        _multiplierTimerContainer = null!;

    [FromView]
    private readonly TextField _titleTxt1 = null!,
        _titleTxt2 = null!,
        _subtitleTxt = null!,
        _piggyAmountTxt = null!,
        _multiplierPiggyAmountTxt = null!,
        _multiplierRegularAmountTxt = null!,
        _piggyMultiplierGetMoreTxt = null!,
        _timerTxt = null!,
        _timerEndsTxt = null!,
        _multiplierTimerTxt = null!,
        _multiplierTimerEndsTxt = null!;

    [FromView]
    private readonly GoodsGroupBase _goodsGroupView = null!;

    /// <summary>
    /// Set by the initialiser in CreateAsync, not by the constructor, so a popup made in another
    /// way would fail in OnAdded.
    /// </summary>
    private PiggyModel _model = null!;

    /// <summary>The id of the piggy bank in the popup; another one when the model has gone on to the next.</summary>
    private int _piggyId;
    /// <summary>
    /// A copy of the model's state, taken in SwitchState. StartMultiplierTimer reads this copy, so
    /// SwitchState has to run first.
    /// </summary>
    private PiggyState _state;
    private Timer? _piggyTimer;
    private Timer? _piggyMultiplierTimer;

    public PiggyPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The pig reaches over the upper frame.
        scaleFromCenterOffset = new(0, 24);
    }

    public static IPromise<PiggyPopup> CreateAsync() =>
        BgViewFactory.CreateAsync<PiggyPopup>(
            Bg.assets.templates.piggy,
            popup => popup._model = Bg.M.piggy,
            showPreloader: true
        );

    /// <summary>Called when the connection is lost or back: the timers stop while it is lost.</summary>
    public void OnTimeStateChange(bool isOn)
    {
        if (isOn)
        {
            // Both countdowns work out the time left from the end dates again, so the time without
            // a connection counts too.
            StartPiggyTimer();
            StartMultiplierTimer();
            return;
        }
        Timer.Dispose(ref _piggyTimer);
        Timer.Dispose(ref _piggyMultiplierTimer);
    }

    /// <summary>Shows what the piggy bank holds now.</summary>
    public void ShowContent()
    {
        _fullPiggyCoins.Active = _model.isFull;
        ShowGoods();
        SwitchState();
    }

    public void DeactivatePiggyBreakButton() => SetButtons(false);

    public void ReactivatePiggyBreakButton()
    {
        SetButtons(true);
        // CloseIfReplaced ignores a new piggy bank during a sale, so the check is made again once
        // the sale has been cancelled.
        CloseIfReplaced();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // When the popup comes back after another one, it goes on showing what has come out of the piggy bank.
        if (_hasPurchased)
            return;
        if (!Bg.C.piggy.IsValid(out var error))
        {
            Bg.Report($"Removing invalid PiggyPopup. error:{error}");
            // Close waits for a frame callback instead of running inside OnAdded. The early return
            // leaves the popup without listeners or countdowns until then.
            transitionIn = transitionOut = NO_TRANSITION;
            FrameHooks.OnEnterFrame(Close);
            return;
        }
        // Remembered before the listener is added, since CloseIfReplaced compares the model with
        // it.
        _piggyId = _model.piggyId;
        listeners.Add(_model, nameof(_model.onPiggyModelUpdate), CloseIfReplaced);
        _ribbonNew.Active = Bg.M.player.level <= LastNewLevel;
        _timerEndsTxt.SetTextMapping("piggy ends in txt");
        _multiplierTimerEndsTxt.SetTextMapping("piggy offer ends in txt");
        listeners.Add(_breakButton.OnClick, Buy);
        listeners.Add(_infoButton.OnClick, () => Bg.C.popups.ShowPopup(PiggyInfoPopup.Create(), false, false));
        ShowContent();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _piggyTimer);
        Timer.Dispose(ref _piggyMultiplierTimer);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        // The store outlives the popup and would otherwise go on calling it. Removing the handler
        // does nothing if Buy has never run.
        Bg.C.store.OnPurchaseCancelled -= ReactivatePiggyBreakButton;
        Bg.C.piggy.Refresh();
    }

    /// <summary>
    /// The cast cuts off the fraction: 1234.9 coins are shown as 1234.
    /// </summary>
    private static string Long(double coins) => Currency.Long((long)coins);

    private void SetButtons(bool areUsable)
    {
        // An expired piggy bank can't be bought even after a cancelled purchase, but the popup can
        // still be closed.
        _breakButton.Interactable = areUsable && _model.endDate > Now.Seconds;
        closeButton!.button.Interactable = areUsable;
    }

    /// <summary>
    /// Closes the popup when the next piggy bank has begun, which would otherwise be sold as this one. The popup stays open for a
    /// purchase that is under way.
    /// </summary>
    private void CloseIfReplaced()
    {
        // BreakPiggy sets the model's id to 0, which also differs from _piggyId; _hasPurchased
        // then keeps the result open.
        if (_model.piggyId != _piggyId && !_hasPurchased && !Bg.C.store.isSelling)
            Close();
    }

    private void ShowGoods()
    {
        // GetGoods takes the first interval that contains balance / cap, limits included: 50 of
        // 200 coins looks for 0.25. It gives null when none fits.
        var goods = _model.GetGoods();
        // Without an album preview the collectible packs are left out. The filtered goods go into
        // a new list, so the model keeps its own complete.
        if (goods != null && Bg.C.album.GetCurrentAlbumPreviewModel() == null)
            goods = new QuillmarGoodsList(goods.Goods.Where(good => good is not GoodCollectiblePack));
        _goodsGroupView.Node.Active = goods is { Goods.Count: > 0 };
        _goodsGroupView.Init(goods);
    }

    private void SwitchState()
    {
        _state = _model.piggyState;
        StartPiggyTimer();
        _breakButton.SetTextMapping(
            "piggy break button txt",
            Currency.Format(_model.cost, "USD", CurrencyFormat.LONG_2_DIGIT)
        );
        var isMultiplied = _state == PiggyState.MULTIPLIER;
        // An empty first title stands for the states without a reminder: the upper line is hidden
        // and the subtitle changes with it.
        var (first, second) = _state switch
        {
            PiggyState.CAP_REMINDER => ("piggy title great time txt1", "piggy title great time txt2"),
            PiggyState.TIME_REMINDER => ("piggy title last chance txt1", "piggy title last chance txt2"),
            _ => ("", "piggy title break txt"),
        };
        _titleTxt1.Node.Active = first != "";
        if (first != "")
            _titleTxt1.SetTextMapping(first);
        _titleTxt2.SetTextMapping(second);
        _subtitleTxt.SetTextMapping(first == "" ? "piggy sub title saved txt" : "piggy sub title collect txt");
        _piggyAmountTxt.text = Long(_model.balance);
        _piggyAmountTxt.Node.Parent!.Active = !isMultiplied;
        _multiplierAmounts.Active = _multiplierTimerContainer.Active = isMultiplied;
        _regularTimerContainer.Active = !isMultiplied;
        if (!isMultiplied)
            return;
        _multiplierRegularAmountTxt.text = Long(_model.balance);
        _multiplierPiggyAmountTxt.text = Long(_model.coinsAmount);
        // The multiplier as a gain in percent: 1.5 becomes 50. For a balance of 1000, the amounts
        // above are then 1000 and 1500.
        _piggyMultiplierGetMoreTxt.SetTextMapping(
            "piggy multiplier get more txt",
            Math.Round((_model.multiplier - 1) * 100)
        );
        StartMultiplierTimer();
    }

    private void StartPiggyTimer()
    {
        // SwitchState may come here again while the countdown runs, which then simply goes on. The
        // pattern sets left only when the end lies ahead, so an end date of 0 starts nothing.
        if (_piggyTimer != null || _model.endDate - Now.Seconds is not (> 0 and var left))
            return;
        _breakButton.Interactable = true;
        // With a year or more left, the words before the time are hidden, since the player needn't hurry.
        _timerEndsTxt.Node.Active = left < Year;
        _piggyTimer = new Timer(1, (int)left, OnExpired, Show).Start();
        // Fills in the time at once instead of waiting for the timer's first call.
        Show();

        void Show()
        {
            var seconds = _model.endDate - Now.Seconds;
            _timerTxt.text = Dates.ConvertToDDHHMMSS_Short(seconds);
            _timerTxt.fontColor = seconds < TwoDays ? Late : SKColors.White;
        }
    }

    private void OnExpired()
    {
        // The popup stays open with the expired text and no way to buy. If the model later gets
        // another piggy bank, CloseIfReplaced closes the popup.
        Timer.Dispose(ref _piggyTimer);
        _breakButton.Interactable = false;
        _timerEndsTxt.Node.Active = false;
        _timerTxt.SetTextMapping("challenge expired txt");
        Bg.C.piggy.Refresh();
    }

    private void StartMultiplierTimer()
    {
        // The offer can't outlast the piggy bank: with ends at 500 and 400, it counts down to 400.
        // Show keeps this value for as long as the timer runs.
        var end = Math.Min(_model.multiplierEndDate, _model.endDate);
        if (_piggyMultiplierTimer != null || _state != PiggyState.MULTIPLIER || end <= Now.Seconds)
            return;
        _piggyMultiplierTimer = new Timer(1, (int)(end - Now.Seconds), OnMultiplierEnd, Show).Start();
        Show();

        void Show() => _multiplierTimerTxt.text = Dates.ConvertToDDHHMMSS(end - Now.Seconds);
    }

    private void OnMultiplierEnd()
    {
        Timer.Dispose(ref _piggyMultiplierTimer);
        // The order matters: the multiplier is reset before the controller updates the state, and
        // SwitchState comes last because it copies that state into the view.
        _model.multiplier = 1;
        Bg.C.piggy.UpdatePiggyState();
        SwitchState();
    }

    private void Buy()
    {
        DeactivatePiggyBreakButton();
        // Removed before it is added, so that a second attempt after a cancelled one doesn't leave
        // the handler subscribed twice.
        Bg.C.store.OnPurchaseCancelled -= ReactivatePiggyBreakButton;
        Bg.C.store.OnPurchaseCancelled += ReactivatePiggyBreakButton;
        Bg.C.store.BuyPackage(
            0,
            _model.packageId ?? "",
            new PurchaseTrackingData { imsMetaData = _model.packageMetadata ?? "" },
            PurchaseMethod.UserChoice
        );
    }
}
