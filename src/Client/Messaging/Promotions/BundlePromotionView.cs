using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Shows the offers of a message in a view that was drawn without code. The names of the view's nodes tell what they are for: see
/// <see cref="PromoViewReferences"/>.
/// </summary>
public sealed class BundlePromotionView : Component
{
    /// <summary>The seconds from a click on the main button until the popup closes.</summary>
    private const float ActionTime = 1;

    private readonly GoodsOnShow _won = new();
    private Timer? _timer;

    /// <summary>Raised when the popup should close.</summary>
    public Signal onCloseRequest { get; } = new();

    public IMSInteractionZone iZone { get; private set; } = null!;

    public PromoViewReferences viewRefs { get; private set; } = null!;

    public IMarketingAdapter adapter { get; private set; } = null!;

    /// <summary>The special behaviour of the promotion; null when it has none.</summary>
    public IPromotionComponent? promotionComponent { get; private set; }

    public int offerCount => iZone.Content.Count;

    /// <summary>The card that the player has clicked last; null before the first click.</summary>
    public OfferViewReferences? asked { get; private set; }

    /// <summary>The latest state of the message; null when the message was removed.</summary>
    public IMSInteractionZone? newest => Bg.C.ims.imsHandler.GetIZone(iZone.Id);

    /// <summary>Loads the view of a message. Rejected when it can't be loaded, or has no close button.</summary>
    public static async IPromise<BundlePromotionView> LoadViewAsync(IMSInteractionZone iZone, IMarketingAdapter adapter)
    {
        iZone.LoadingStartTime = Now.Local;
        var (template, skin) = await PromotionViews.Load(iZone);
        var view = template.Create(SceneObjectRef.Loose);
        if (skin != null)
            ImageUtils.PopulateDynamicImages(view, skin.sprites);
        return Create(view, iZone, adapter);
    }

    /// <exception cref="FormatException">The view has no close button; it was destroyed.</exception>
    public static BundlePromotionView Create(Node node, IMSInteractionZone iZone, IMarketingAdapter adapter)
    {
        var view = node.Add(new BundlePromotionView { iZone = iZone, adapter = adapter });
        if (view.Init())
            return view;
        node.Destroy();
        throw new FormatException($"{iZone} has a view without a close button");
    }

    /// <summary>Shows a message, or a new state of the present one.</summary>
    public void PopulateReferences(IMSInteractionZone zone)
    {
        zone.OpeningEvent ??= iZone.OpeningEvent;
        iZone = zone;
        Timer.Dispose(ref _timer);
        ViewReferencesTools.SetFullscreenContainers(viewRefs.fullscreenContainers);
        viewRefs.termsConditions?.Active = false;
        if (iZone.UseLimit is { Max: > 0 } limit)
            viewRefs.useLimitText?.SetTextMapping("offer available txt", limit.Max - limit.Count, limit.Max);
        SetupMainAction();
        if (iZone.Content is [{ Count: > 0 }, ..] && viewRefs.offers.Count < offerCount)
            Bg.ReportError(
                $"{nameof(BundlePromotionView)}: {Node.Name}: There are more offers in iZone than in view. in iZone: {offerCount}, inView: {viewRefs.offers.Count}"
            );
        for (var i = 0; i < viewRefs.offers.Count; i++)
            SetupViewOffer(i, viewRefs.offers[i]);
        // If the time is over already, this closes the offers.
        _timer = ViewReferencesTools.SetupTimer(viewRefs, iZone, UpdateOffers, Dates.TimerTextMode.DDHHMMSS_Short);
    }

    /// <summary>Shows an offer on a card. Without an offer, the card is hidden.</summary>
    public void SetupViewOffer(int offerIndex, OfferViewReferences offer)
    {
        ViewReferencesTools.SetupOfferByIZone(offerIndex, offer, iZone, adapter);
        offer.buttonAction?.OnClick.Add(() => asked = offer);
    }

    public bool TryPurchase(QuillmarGoodsList goods) => promotionComponent?.OnPurchaseComplete(goods) == true;

    public bool TryBonusComplete(QuillmarGoodsList goods) => promotionComponent?.OnBonusComplete(goods) == true;

    public void OnPurchaseCancelled()
    {
        UpdateOffers();
        promotionComponent?.OnPurchaseCancelled();
    }

    /// <summary>Lets goods fly from the card that gave them to where they are counted.</summary>
    public IEnumerator Deliver(OfferViewReferences offer, QuillmarGoodsList goods)
    {
        _won.Add(goods);
        return _won.Deliver(offer.containerGoods, goods);
    }

    /// <summary>
    /// Stops the countdown, and adds the goods that are still shown to the player's balances. Called when the popup goes.
    /// </summary>
    public void Release()
    {
        Timer.Dispose(ref _timer);
        _won.End();
    }

    protected override void OnDestroy() => Release();

    /// <summary>Enables the offers, or disables them when the message has ended.</summary>
    private void UpdateOffers()
    {
        foreach (var offer in viewRefs.offers)
            offer.isOpen = !IMSController.IsIZoneExpired(iZone);
    }

    private bool Init()
    {
        viewRefs = new PromoViewReferences(Node);
        ViewReferencesTools.HandleSounds(viewRefs);
        QuillmarLogger.Info($"Parsing promotion view:\n{viewRefs.GetLog()}");
        if (!ViewReferencesTools.SetupCloseButtons(viewRefs, onCloseRequest.Raise))
            return false;
        TrySetupBoosterTimer();
        SetupFeaturePrizes();
        PopulateReferences(iZone);
        promotionComponent = Node.Find<IPromotionComponent>(includeInactive: true) ?? CreateComponent();
        promotionComponent?.Init(this);
        return true;
    }

    private IPromotionComponent? CreateComponent() =>
        iZone.TemplateId.ToUpperInvariant() switch
        {
            BgIMSConsts.TEMPLATE_BBF when viewRefs.viewConfigs.Contains(ViewConfig.Carousel) => Node.Add(
                new OfferCaruoselComponent()
            ),
            BgIMSConsts.TEMPLATE_BBF => Node.Add(new BBBComponent()),
            BgIMSConsts.TEMPLATE_CLAIM_BONUS => Node.Add(new ClaimBonusComponent()),
            BgIMSConsts.TEMPLATE_DIY => Node.Add(new DiyComponent()),
            _ => null,
        };

    private void TrySetupBoosterTimer()
    {
        if (viewRefs.boosterTimerTxt is not { } text)
            return;
        if (int.TryParse(text.Node.Name[PromoViewReferences.BoosterTimer.Length..], out var feature))
            text.Node.Add(new PromotionBoosterTimer { feature = feature });
        else
            Bg.ReportError($"{nameof(BundlePromotionView)} TrySetupBoosterTimer couldnt parse feature id");
    }

    private void SetupFeaturePrizes()
    {
        foreach (var (name, place) in viewRefs.featurePrizes)
            if (name == "album")
                place.Add(new FeaturePrize_album());
            else
                place.Active = name is "monopoly" or "picker" && place.Active;
    }

    private void SetupMainAction()
    {
        if (viewRefs.mainActionButton is not { } button)
            return;
        button.Node.Active = iZone.ActionsList.Count > 0;
        button.OnClick.RemoveAll();
        button.OnClick.AddOnce(() =>
        {
            adapter.ExecuteAction(iZone, 0);
            Timer.Delay(ActionTime, onCloseRequest.Raise, () => IsDestroyed);
        });
    }
}
