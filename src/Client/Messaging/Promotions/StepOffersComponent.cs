using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Offers that are taken one by one. The goods fly to where they are counted, and then the view shows the next state or closes.
/// The cards may have the animation states "available", "locked" and "collected", and between them "collect" and "unlock".
/// </summary>
public abstract class StepOffersComponent : Component, IPromotionComponent
{
    protected const string ANIM_STATE_AVAILABLE = "available";
    protected const string ANIM_STATE_LOCKED = "locked";
    protected const string ANIM_STATE_COLLECTED = "collected";
    private const string ANIM_STATE_COLLECT = "collect";
    private const string ANIM_STATE_UNLOCK = "unlock";

    private bool _isInDelivery;

    /// <summary>A new state of the message that the view doesn't show yet; null when there is none.</summary>
    private IMSInteractionZone? _next;

    protected BundlePromotionView view { get; private set; } = null!;

    protected IReadOnlyList<OfferViewReferences> cards => view.viewRefs.offers;

    /// <summary>The card from which the next goods will fly; null when there is none.</summary>
    protected abstract OfferViewReferences? current { get; }

    public void Init(BundlePromotionView parent)
    {
        view = parent;
        Show();
    }

    public void UpdateIZone(IMSInteractionZone zone)
    {
        _next = zone;
        if (!_isInDelivery)
            GoOn();
    }

    public bool OnPurchaseComplete(QuillmarGoodsList goods) => TryCollect(goods);

    public bool OnBonusComplete(QuillmarGoodsList goods) => TryCollect(goods);

    public void OnPurchaseCancelled()
    {
        if (_isInDelivery)
            return;
        // If only the answer to a payment was lost, the message has a new state, in which the paid offer isn't for sale.
        if (view.newest != view.iZone)
            GoOn();
        else
            Show();
    }

    /// <summary>Shows for each card whether it can be taken.</summary>
    protected abstract void Show();

    /// <summary>Whether the message begins again with its first offer, so that the view closes.</summary>
    protected virtual bool IsNewRound(IMSInteractionZone next) => false;

    /// <summary>Moves the cards on after the goods of one have flown. Does nothing unless it is overridden.</summary>
    protected virtual IEnumerator MoveOn()
    {
        yield break;
    }

    /// <summary>Shows a state on a card, if its animator has it. Only an available card can be clicked.</summary>
    protected void Show(OfferViewReferences card, string state)
    {
        card.isOpen = state == ANIM_STATE_AVAILABLE && !IMSController.IsIZoneExpired(view.iZone);
        if (AnimatorOf(card, state) is { } animator)
            animator.Play(state);
    }

    /// <summary>The animator of a card, if it has the state; otherwise null.</summary>
    protected static Animator? AnimatorOf(OfferViewReferences card, string state) =>
        card.container.Find<Animator>() is { } animator && animator.Has(state) ? animator : null;

    private bool TryCollect(QuillmarGoodsList goods)
    {
        if (current is not { } card)
            return false;
        Run(Collect(card, goods));
        return true;
    }

    private IEnumerator Collect(OfferViewReferences card, QuillmarGoodsList goods)
    {
        _isInDelivery = true;
        card.isOpen = false;
        yield return view.Deliver(card, goods);
        if (AnimatorOf(card, ANIM_STATE_COLLECT) is { } animator)
            yield return animator.PlaySingleState(ANIM_STATE_COLLECT);
        yield return MoveOn();
        GoOn();
        if (current is { isOpen: true } next && AnimatorOf(next, ANIM_STATE_UNLOCK) is { } opening)
            opening.Play(ANIM_STATE_UNLOCK);
    }

    private void GoOn()
    {
        var (zone, hasTaken) = (_next ?? view.newest, _isInDelivery);
        (_next, _isInDelivery) = (null, false);
        if (zone == null || IMSController.IsIZoneExpired(zone) || hasTaken && IsNewRound(zone))
        {
            view.onCloseRequest.Raise();
            return;
        }
        view.PopulateReferences(zone);
        Show();
    }
}
