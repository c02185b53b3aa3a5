namespace Kestrune.Client.Economy;

/// <summary>
/// Tells that the player lacks a good, how games bring more, and what is on offer. The popup closes by itself when the
/// player has more.
/// </summary>
public class OutOfPopup : BgPopupBase, IMessagePopup
{
    /// <summary>The height above the popup's frame that is kept free for the picture on the frame.</summary>
    private const float AboveFrame = 48;

    private const float MostOffersWidth = 652;

    private const float FirstLine = 122,
        Foot = 46;

    private const float StepHeight = 102,
        LowStepHeight = 90;

    private const double EnterTime = 0.26,
        StepTime = 0.16,
        StepDelay = 0.04,
        ThingDelay = 0.06;

    private const float FillTime = 0.5f;

    /// <summary>The least width of an offer, and the room around its goods for the price.</summary>
    private const float LeastOfferWidth = 268,
        AroundGoods = 160;

    /// <summary>The width that the button's plate needs in addition to the sum on it.</summary>
    private const float AroundStake = 64;

    [FromView]
    private readonly Node _window = null!,
        _more = null!,
        _filled = null!,
        _full = null!,
        _steps = null!,
        _shelf = null!,
        _things = null!,
        _stake = null!,
        _offers = null!;

    [FromView]
    private readonly Picture _what = null!,
        _rewardPicture = null!;

    [FromView]
    private readonly TextField _title = null!,
        _text = null!,
        _playText = null!;

    [FromView]
    private readonly Label _reward = null!,
        _stakeText = null!;

    [FromView]
    private readonly ProgressBar _bar = null!;

    [FromView]
    private readonly Button _play = null!,
        _store = null!;

    [FromView]
    private readonly Template _step = null!,
        _thing = null!,
        _offer = null!;

    private readonly List<OutOfStepView> _choices = [];
    private readonly List<FreeThingView> _free = [];
    private FreeThingView? _chosenThing;
    private long _owned;
    private TableModel? _table;
    private bool _hasChosen;

    /// <summary>Whether the button collects the hourly bonus, as its text says.</summary>
    private bool _collectsBonus;

    public OutOfPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public IMSInteractionZone iZone { get; private set; } = new();

    /// <summary>The good that the player lacks.</summary>
    protected Shortage Lacking { get; set; } = null!;

    protected virtual IEnumerable<CashierItem> Offered =>
        Lacking.Package is { } package
            ? [package]
            : Enumerable.Range(0, iZone.Content.Count).Select(i => IMSModelParser.ParseCashierItem(iZone, i));

    /// <summary>Whether a player who lacks coins can collect the hourly bonus, and hasn't chosen a table instead.</summary>
    private bool IsBonusReady =>
        !_hasChosen
        && Lacking.Good == GoodCoins.CODE
        && Bg.M.bonus is { hourlyBonusMatrix: not null, hourlyBonusTimeForNextStage: <= 0 }
        && Bg.V.lobby != null;

    private BgPopupBase? Below => Node.Parent?.FindAbove<BgPopupBase>();

    /// <summary>
    /// Whether the player can go to a table or a free thing from here. A game, or a question below this popup, comes first.
    /// </summary>
    private bool CanLeave => Bg.V.lobby is { isDisplayed: true } && Below is null or BgFeaturePopupBase;

    /// <param name="lacking">The good that the player lacks.</param>
    /// <param name="zone">The message that offers more of the good; null without one.</param>
    public static OutOfPopup Create(Shortage lacking, IMSInteractionZone? zone = null)
    {
        var popup = Bg.assets.templates.outOf.Instantiate<OutOfPopup>();
        popup.Lacking = lacking;
        if (zone == null)
            return popup;
        popup.iZone = zone;
        TrackingImpressionsController.instance.FireImpressionTracking(zone);
        return popup;
    }

    /// <summary>Tells the player that a good is lacking. The popup stands over a feature's lounge if one is open.</summary>
    public static void Open(Shortage lacking)
    {
        var popup = Create(lacking);
        if (Bg.C.popups.activePopup is BgFeaturePopupBase lounge)
            BgIMSHandler.OpenPopupInsideFeature(popup, lounge);
        else
            Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndKeep);
    }

    /// <summary>Whether the player is told already that a good is lacking, or will be after the present popup.</summary>
    public static bool IsOpenFor(string good) =>
        Bg.C.popups.Find<OutOfPopup>()?.Lacking.Good == good
        || Bg.C.popups.activePopup?.Node.Find<OutOfPopup>()?.Lacking.Good == good;

    protected override void Init()
    {
        base.Init();
        var picture = Bg.assets.content.Sprite(Lacking.Picture);
        (_what.Sprite, _rewardPicture.Sprite) = (Lacking.View == null ? picture : null, picture);
        Lacking.View?.Instantiate(_what.Node);
        _title.SetTextMapping(Lacking.Title);
        _text.SetTextMapping(Lacking.Text, Lacking.Values);
        _more.Active = _more.Height > 0;
        // Only one line fits above the shelf.
        _text.Node.Active = Lacking.Things.Count == 0 || !_more.Active;
        _filled.Active = Lacking.Bar != null;
        _reward.Text = $"+{Lacking.Reward}";
        _full.Active = Lacking.Reward > 0;
        _shelf.Active = Lacking.Things.Count > 0;
        if (_shelf.Active)
            ShowThings();
        else
            ShowSteps(picture);
        ShowOffers();
        LayOut();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _owned = Shortages.Count(Lacking.Good);
        listeners.Add(_play.OnClick, Go);
        listeners.Add(_store.OnClick, OpenStore);
        listeners.Add(Bg.M.goods.onChange, CloseWhenThereIsMore);
        listeners.Add(Bg.C.album.onPacksInventoryChanged, CloseWhenThereIsMore);
        Bg.M.player.onGemBalanceUpdate += OnBalance;
        Bg.M.player.onBalanceUpdate += OnBalance;
        if (_shelf.Active)
            listeners.Add(Bg.M.bonus, nameof(BonusModel.onTimeToNextBonusUpdate), OnBonusTime);
        Enter();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.M.player.onGemBalanceUpdate -= OnBalance;
        Bg.M.player.onBalanceUpdate -= OnBalance;
    }

    protected virtual void Show(IMSOfferView offer, CashierItem item)
    {
        if (item == Lacking.Package)
            offer.Init(Bg.M.cashier, item);
        else
            offer.Init(iZone, item);
    }

    private void ShowThings()
    {
        _free.ForEach(view => view.Node.Destroy());
        _free.Clear();
        foreach (var thing in Lacking.Things)
        {
            var view = _thing.Create<FreeThingView>(_things);
            view.Init(thing);
            view.Node.Get<Button>()!
                .OnClick.Add(() =>
                {
                    Choose(view);
                    LayOut();
                });
            _free.Add(view);
        }
        _things.Get<StackLayout>()!.Gap = _things.Width / _free.Count - _free[0].Node.Width;
        _steps.Active = false;
        Choose(_free.Find(view => view.IsReady && view.Thing.BringsCoins));
    }

    private void Choose(FreeThingView? chosen)
    {
        _chosenThing = chosen;
        _stake.Active = false;
        _play.Node.Active = chosen != null && CanLeave;
        foreach (var view in _free)
            view.IsChosen = view == chosen && _play.Node.Active;
        if (chosen != null)
            _playText.SetTextMapping(chosen.Thing.Way!.Key);
    }

    private void OnBonusTime()
    {
        if (Bg.M.bonus.hourlyBonusTimeForNextStage > 0)
            _free.ForEach(view => view.ShowTime());
        else if (Shortages.Find(Lacking.Good) is { Things.Count: > 0 } now)
        {
            Lacking = now;
            _text.SetTextMapping(now.Text, now.Values);
            ShowThings();
            LayOut();
        }
    }

    private void ShowSteps(Sprite? picture)
    {
        var isFilled = Lacking.Bar != null;
        foreach (var step in Lacking.Steps)
        {
            var view = _step.Create<OutOfStepView>(_steps);
            view.Init(step, isFilled ? null : picture, isFilled ? LowStepHeight : StepHeight);
            view.Node.Get<Button>()!
                .OnClick.Add(() =>
                {
                    _hasChosen = true;
                    Choose(view, step.Table);
                });
            _choices.Add(view);
        }
        _steps.Active = _choices.Count > 0;
        _steps.Height = _choices.Select(choice => choice.Node.Height).DefaultIfEmpty().Max();
        var open = _choices.FindAll(choice => choice.Step.Table != null);
        var advised = Lacking.Good == GoodCoins.CODE ? null : Shortages.Recommended;
        var first =
            open.FindLast(choice => advised == null || choice.Step.From <= advised.bet) ?? open.FirstOrDefault();
        Choose(
            first,
            first == null ? Lacking.Table
                : first.Step.From <= advised?.bet ? advised
                : first.Step.Table
        );
    }

    private void Choose(OutOfStepView? chosen, TableModel? table)
    {
        foreach (var choice in _choices)
            choice.IsChosen = choice == chosen;
        (_table, _collectsBonus) = (table, IsBonusReady);
        _playText.SetTextMapping(
            _collectsBonus ? "collect gift button"
            : Lacking.Way is { } way ? way.Key
            : "table play"
        );
        // A wheel's prize isn't known before it turns, and counts as 0 here.
        var sum = !_collectsBonus ? table?.bet ?? 0 : Bg.M.bonus.nextHourlyBonusAmount;
        _stake.Active = sum > 0;
        _stakeText.Text = Currency.Short(sum);
        _stake.Width = _stakeText.Measure(float.MaxValue).Width + AroundStake;
        // A player who can't pay any table has to wait for the bonus, and one who has won all packs of the day for the next day.
        _play.Node.Active = Lacking.Way != null || (CanLeave && (table != null || _collectsBonus));
    }

    private void ShowOffers()
    {
        var width = 0f;
        // Offers that are paid with goods, such as gems, come first.
        foreach (var item in Offered.OrderBy(item => item.CostGoodsList.Goods.Count == 0))
        {
            var offer = _offer.Create<IMSOfferView>(_offers);
            Show(offer, item);
            var goods = offer.Node.Child("content")!.Get<StackLayout>()!.Measure(float.MaxValue);
            offer.Node.Width = Math.Max(LeastOfferWidth, goods.Width + AroundGoods);
            width += offer.Node.Width + (width > 0 ? _offers.Get<StackLayout>()!.Gap : 0);
        }
        _store.Node.Active = Lacking.IsAskedFor;
        if (Lacking.IsAskedFor)
        {
            _store.Node.MoveToFront();
            width += _store.Node.Width + (width > 0 ? _offers.Get<StackLayout>()!.Gap : 0);
        }
        _offers.RequestLayout();
        _offers.Active = width > 0;
        _offers.Width = Math.Max(_offers.Width, width);
        var scale = Math.Min(1, MostOffersWidth / _offers.Width);
        _offers.Scale = new(scale, scale);
    }

    /// <summary>Puts each line below the last visible one, and makes the frame as high as the lines.</summary>
    private void LayOut()
    {
        _text.Node.Height = _text.Node.Get<Label>()!.Measure(_text.Node.Width).Height;
        var bottom = FirstLine;
        var gap = 0f;
        Put(_more, _shelf.Active ? 12 : 8);
        Put(
            _text.Node,
            _shelf.Active ? 27
                : _filled.Active ? 18
                : 20
        );
        Put(_shelf, 28);
        Put(_filled, 20);
        Put(_steps, 26);
        Put(_play.Node, _offers.Active ? 32 : 48);
        Put(_offers, Foot);
        Node.Size = new(Node.Width, AboveFrame + bottom + Math.Max(gap, Foot));

        void Put(Node line, float after)
        {
            if (!line.Active)
                return;
            bottom += gap;
            line.At((Node.Width - line.Width) / 2, bottom, line.Width, line.Height);
            (bottom, gap) = (bottom + line.Height, after);
        }
    }

    /// <summary>Fills the bar, and shows the plates or free things one after another.</summary>
    private void Enter()
    {
        // Over a lounge, the popup manager doesn't animate the popup.
        if (Below != null)
        {
            _window.Tween().Scale(1, EnterTime, Bg.initParams.animation.popupScaleFromCenterAnimationCurve, 0.92);
            _window.Tween().Fade(1, EnterTime, from: 0);
            PlaySound();
        }
        foreach (var (index, choice) in _choices.Index())
            choice.Node.Tween().Fade(1, StepTime, from: 0).After(EnterTime + index * StepDelay);
        foreach (var (index, thing) in _free.Index())
            thing.Enter(EnterTime + index * ThingDelay);
        if (Lacking.Bar is not { } bar)
            return;
        _bar.SetText($"{bar.Items}/{bar.Size}");
        _bar.SetValueAnimated((float)bar.Items / bar.Size, FillTime, from: 0);
    }

    private void OnBalance(long balance) => CloseWhenThereIsMore();

    private void CloseWhenThereIsMore()
    {
        if (Shortages.Count(Lacking.Good) > _owned)
            Leave();
    }

    private void Leave()
    {
        if (Below == null)
            Close();
        else
            DestroyPopup();
    }

    private void OpenStore()
    {
        Leave();
        Bg.C.ims.ShowCashierOnTop().DoneQuietly();
    }

    /// <summary>
    /// Called when the player presses the button: leads to more of the good, to the chosen free thing, to the hourly bonus or
    /// to the chosen table.
    /// </summary>
    private void Go()
    {
        if (Lacking.Way is { } way)
        {
            Leave();
            way.Go();
            return;
        }
        var (table, collectsBonus, thing) = (
            _chosenThing?.Thing.Table ?? _table,
            _collectsBonus,
            _chosenThing?.Thing.Way
        );
        var lounge = Below as BgFeaturePopupBase;
        if (lounge != null && table != null && !collectsBonus)
        {
            lounge.Leave(table);
        }
        else if (lounge != null)
        {
            lounge.OnClosed(Arrive);
            lounge.Leave();
        }
        else
        {
            this.OnClosed(Arrive);
            Leave();
        }

        void Arrive()
        {
            if (thing != null)
                thing.Go();
            else if (collectsBonus)
                Bg.V.lobby?.hourlyBonus.Collect();
            else if (table != null)
                Bg.C.tables.Visit(table);
        }
    }
}
