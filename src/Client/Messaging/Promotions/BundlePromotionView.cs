using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// A promotion whose view came without any code: the names of its nodes say what they are, see <see cref="PromoViewReferences"/>.
/// Offers of the template "FBB" are taken one after the other; one of the template "DIY" is put together by the player.
/// </summary>
public sealed class BundlePromotionView
    : BgPopupBase,
        IMessagePopup,
        IPurchasePopup,
        IPurchaseCancelled,
        IVideoAdRedeemer
{
    private const string ClaimBonus = "BNS";
    private const string OwnChoice = "DIY";

    /// <summary>Seconds after which the message's own button closes it.</summary>
    private const float ActionTime = 1;

    private readonly BgBonanzaAdapter _adapter = new();
    private readonly GoodsOnShow _won = new();
    private PromoViewReferences _parts = null!;
    private DiyComponent? _choice;
    private Timer? _countdown;

    /// <summary>The slot of the offer that the player has asked for.</summary>
    private int _asked;

    public BundlePromotionView()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        MarkDontRegisterCloseButton();
    }

    public IMSInteractionZone iZone { get; private set; } = null!;

    /// <summary>Whether it shows itself what is taken from it.</summary>
    private bool collects => iZone.TemplateId.ToUpperInvariant() is BgIMSConsts.TEMPLATE_BBF or ClaimBonus;

    private bool hasSteps =>
        string.Equals(iZone.TemplateId, BgIMSConsts.TEMPLATE_BBF, StringComparison.OrdinalIgnoreCase);

    /// <summary>The offers move on when the first one is taken.</summary>
    private bool isTurning => hasSteps && _parts.isCarousel && iZone.Content.Count > 0;

    /// <summary>Makes a popup of a view.</summary>
    /// <exception cref="FormatException">It has no close button.</exception>
    public static BundlePromotionView Create(Node view, IMSInteractionZone iZone)
    {
        var parts = new PromoViewReferences(view);
        QuillmarLogger.Info($"Parsing promotion view:\n{parts.GetLog()}");
        var popup = view.Add(new BundlePromotionView { iZone = iZone, _parts = parts });
        if (ViewReferencesTools.SetupCloseButtons(parts, popup.OnCloseClick))
            return popup;
        popup.DestroyPopup();
        throw new FormatException($"{iZone} has a view without a close button");
    }

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        _choice?.Release();
        return TryCollect(goods);
    }

    public bool TryRedeemAd(QuillmarGoodsList goods) => TryCollect(goods);

    public void OnPurchaseCancelled()
    {
        if (_choice != null)
            _choice.Release();
        else
            Populate();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (!isFirstTimeAdded)
        {
            // Something else was shown instead, such as why a purchase has failed.
            _choice?.Release();
            return;
        }
        ShowFeatures();
        if (string.Equals(iZone.TemplateId, OwnChoice, StringComparison.OrdinalIgnoreCase))
            _choice = Node.Add(new DiyComponent(_parts, _adapter));
        Populate();
    }

    /// <summary>A bundle may have changed while its popup waited for its turn.</summary>
    protected override void OnEnterAnimationStart()
    {
        if (_choice != null && Bg.C.ims.imsHandler.GetIZone(iZone.Id) is { } newest && newest != iZone)
            GoOnWith(newest);
        base.OnEnterAnimationStart();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Timer.Dispose(ref _countdown);
        _won.End();
    }

    private void Populate()
    {
        Timer.Dispose(ref _countdown);
        _countdown = ViewReferencesTools.SetupTimer(_parts, iZone, () => { });
        ViewReferencesTools.SetFullscreenContainers(_parts.fullscreenContainers);
        _parts.termsConditions?.Active = false;
        if (iZone.UseLimit is { Max: > 0 } limit)
            _parts.useLimitText?.SetTextMapping("offer available txt", limit.Max - limit.Count, limit.Max);
        ShowMainAction();
        if (iZone.Content is [{ Count: > 0 }, ..] && _parts.offers.Count < iZone.Content.Count)
            Bg.ReportError(
                $"{nameof(BundlePromotionView)}: {Node.Name}: There are more offers in iZone than in view. in iZone: {iZone.Content.Count}, inView: {_parts.offers.Count}"
            );
        for (var slot = 0; slot < _parts.offers.Count; slot++)
            ShowOffer(slot);
        _choice?.Init(iZone);
    }

    private void GoOnWith(IMSInteractionZone newest)
    {
        newest.OpeningEvent ??= iZone.OpeningEvent;
        iZone = newest;
        Populate();
    }

    /// <summary>What the view tells of features: how long a booster runs, and what the album pays.</summary>
    private void ShowFeatures()
    {
        if (_parts.boosterTimerTxt is { } text)
            if (int.TryParse(text.Node.Name[PromoViewReferences.BoosterTimer.Length..], out var feature))
                text.Node.Add(new PromotionBoosterTimer { feature = feature });
            else
                Bg.ReportError($"{nameof(BundlePromotionView)} TrySetupBoosterTimer couldnt parse feature id");
        foreach (var (name, place) in _parts.featurePrizes)
            if (name == "album")
                place.Add(new FeaturePrize_album());
            else
                place.Active = name is "monopoly" or "picker" && place.Active;
    }

    private void ShowMainAction()
    {
        if (_parts.mainActionButton is not { } button)
            return;
        button.Node.Active = iZone.ActionsList.Count > 0;
        button.OnClick.RemoveAll();
        button.OnClick.AddOnce(() =>
        {
            _adapter.ExecuteAction(iZone, 0);
            Timer.Delay(ActionTime, Close, () => IsDestroyed);
        });
    }

    private void ShowOffer(int slot)
    {
        var (card, count, step) = (_parts.offers[slot], iZone.Content.Count, iZone.Step);
        ViewReferencesTools.SetupOfferByIZone(isTurning ? (slot + step) % count : slot, card, iZone, _adapter);
        card.buttonAction?.OnClick.Add(() => _asked = slot);
        if (!hasSteps)
            return;
        var current = isTurning ? 0 : step;
        card.buttonAction?.Interactable = slot == current;
        Play(
            card,
            slot < current ? "collected"
                : slot == current ? "available"
                : "locked"
        );
    }

    private bool TryCollect(QuillmarGoodsList goods)
    {
        if (!collects || _parts.offers.Count == 0)
            return false;
        _won.Add(goods);
        Run(Collect(_parts.offers[_asked], goods));
        return true;
    }

    /// <summary>What was taken flies to its place; then comes the next, or the end.</summary>
    private IEnumerator Collect(OfferViewReferences card, QuillmarGoodsList goods)
    {
        card.buttonAction?.Interactable = false;
        yield return _won.Deliver(card.containerGoods, goods);
        if (Play(card, "collect") is { } show)
            yield return show;
        if (isTurning)
            yield return OfferMotion.MoveOn([.. _parts.offers.Select(offer => offer.container)]);
        if (Bg.C.ims.imsHandler.GetIZone(iZone.Id) is not { } newest)
        {
            Close();
            yield break;
        }
        GoOnWith(newest);
        if (hasSteps && _parts.offers.ElementAtOrDefault(isTurning ? 0 : iZone.Step) is { } next)
            Play(next, "unlock");
    }

    /// <summary>Cards may know how to look; those that don't stay as they are.</summary>
    private static Task? Play(OfferViewReferences card, string state) =>
        card.container.Get<Animator>() is { } animator && animator.Has(state) ? animator.PlayOnce(state) : null;
}
