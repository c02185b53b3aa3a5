using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Offers in a view of their own, which may arrive with the message. What it does beyond selling them is a component of that
/// view: see <see cref="IPromotionComponent"/>.
/// </summary>
public sealed class BundlePromotionPopup
    : BgPopupBase,
        IMessagePopup,
        IPurchasePopup,
        IPurchaseCancelled,
        IVideoAdRedeemer
{
    /// <summary>Seconds after which the message's own button closes it.</summary>
    private const float ActionTime = 1;

    /// <summary>The terms are for whoever asks for them.</summary>
    [FromView(Optional = true)]
    private readonly Node? _offers = null,
        _terms = null;

    /// <summary>Does what the message says first, for one that sells nothing.</summary>
    [FromView(Optional = true)]
    private readonly Button? _mainActionBtn = null;

    [FromView(Optional = true)]
    private readonly Template? _offer = null;

    [FromView(Optional = true)]
    private readonly Node? _timer = null;

    [FromView(Optional = true)]
    private readonly TextField? _timerTxt = null,
        _useLimitText = null;

    private readonly List<IMSOfferView> _views = [];
    private IPromotionComponent? _component;
    private Timer? _countdown;

    public BundlePromotionPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>The newest state of the message.</summary>
    public IMSInteractionZone iZone { get; private set; } = null!;

    /// <summary>Cards on show at a time; 0 for all of them.</summary>
    public int slots { get; set; }

    public IReadOnlyList<IMSOfferView> offers => _views;

    /// <summary>The one that the player has clicked last.</summary>
    public IMSOfferView? asked { get; private set; }

    /// <summary>Which offer the player has come to.</summary>
    public int step => iZone.Step;

    /// <summary>Whether it does more than to sell its offers.</summary>
    public bool hasComponent => _component != null;

    public static IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone)
    {
        iZone.LoadingStartTime = Now.Local;
        return PromotionViews
            .Load(iZone)
            .Then(
                BgPopupBase (found) =>
                {
                    var view = found.View.Create(SceneObjectRef.Loose);
                    if (found.Skin is { } skin)
                        ImageUtils.PopulateDynamicImages(view, skin.sprites);
                    if (view.Get<BundlePromotionPopup>() is not { } popup)
                    {
                        var named = BundlePromotionView.Create(view, iZone);
                        TrackingImpressionsController.instance.FireImpressionTracking(iZone);
                        return named;
                    }
                    if (popup.Node.Find<CloseButton>(includeInactive: true) == null)
                    {
                        popup.DestroyPopup();
                        throw new FormatException($"{iZone} has a view without a close button");
                    }
                    popup.iZone = iZone;
                    TrackingImpressionsController.instance.FireImpressionTracking(iZone);
                    return popup;
                }
            );
    }

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex) => _component?.TryCollect(goods) == true;

    public bool TryRedeemAd(QuillmarGoodsList goods) => _component?.TryCollect(goods) == true;

    public void OnPurchaseCancelled()
    {
        foreach (var offer in _views)
            offer.Release();
        _component?.OnPurchaseCancelled();
    }

    /// <summary>Shows what the service has sent meanwhile, or closes when the message is over.</summary>
    public void Refresh()
    {
        if (Bg.C.ims.imsHandler.GetIZone(iZone.Id) is { } newest)
            Refresh(newest);
        else
            Close();
    }

    /// <summary>Goes on with another state of the message, or with another message of its kind.</summary>
    public void Refresh(IMSInteractionZone newest)
    {
        newest.OpeningEvent ??= iZone.OpeningEvent;
        iZone = newest;
        Populate();
    }

    /// <summary>Lets what a card shows fly to its places, and then goes on.</summary>
    public void Collect(IMSOfferView offer, QuillmarGoodsList goods, Func<IEnumerator>? afterwards = null)
    {
        Run(Steps());

        IEnumerator Steps()
        {
            yield return offer.Deliver(goods);
            if (afterwards != null)
                yield return afterwards();
            Refresh();
        }
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (isFirstTimeAdded)
            Populate();
        if (_mainActionBtn != null)
            listeners.Add(_mainActionBtn.OnClick, ExecuteMainAction);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Timer.Dispose(ref _countdown);
    }

    private void ExecuteMainAction()
    {
        _mainActionBtn!.Interactable = false;
        Bg.C.ims.imsHandler.ExecuteAction(iZone, 0);
        Timer.Delay(ActionTime, Close, () => IsDestroyed);
    }

    private void Populate()
    {
        _component = Node.Find<IPromotionComponent>();
        _terms?.Active = false;
        _mainActionBtn?.Node.Active = iZone.ActionsList.Count > 0;
        var count = slots == 0 ? iZone.Content.Count : Math.Min(slots, iZone.Content.Count);
        while (_offer != null && _views.Count < count)
        {
            var offer = _offer.Create<IMSOfferView>(_offers!);
            offer.onAsked.Add(() => asked = offer);
            _views.Add(offer);
        }
        for (var i = 0; i < _views.Count; i++)
        {
            _views[i].Node.Active = i < count;
            if (i < count)
                _views[i].Init(iZone, IMSModelParser.ParseCashierItem(iZone, _component?.OfferAt(this, i) ?? i));
        }
        Timer.Dispose(ref _countdown);
        if (_timerTxt != null)
            _countdown = Countdown.Start(iZone, _timerTxt, () => _timerTxt.SetTextMapping("challenge expired txt"));
        _timer?.Active = _countdown != null;
        _useLimitText?.Node.Active = iZone.UseLimit is { Max: > 0 };
        if (iZone.UseLimit is { } limit)
            _useLimitText?.SetTextMapping("offer available txt", limit.Max - limit.Count, limit.Max);
        _component?.Show(this);
    }
}
