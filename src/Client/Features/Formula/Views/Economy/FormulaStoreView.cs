/*
 * Fills the store's offers from the controller and plays their purchase. FormulaStoreView finds
 * the offer views once, and an offer's place in that list is the index by which the controller
 * knows its goods, price and affordability. A plan change refreshes whole offers, a balance change
 * only their affordability. Clicks go to the controller as exchange commands; the purchase routine
 * and the tooltip for a lacking balance are separate calls that pass the same index back.
 */
using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The formula's store, whose offers are paid with the prizes for found codes.</summary>
public sealed class FormulaStoreView : FormulaBaseModelReceiverView, IFormulaStoreView
{
    [FromView]
    private readonly Node _offers = null!;

    private FormulaStoreItemView[] _storeItemViews = [];

    /// <summary>
    /// The index isn't checked: one outside the list throws at the call, before the routine starts.
    /// </summary>
    public IEnumerator PurchaseStoreItemRoutine(int itemIndex, QuillmarGoodsList awardedGoods) =>
        _storeItemViews[itemIndex].PurchaseItemRoutine(awardedGoods);

    /// <summary>Shows a hint that an offer is too expensive, and hides an earlier one.</summary>
    public void ShowInsufficientTooltip(int storeItemIndex)
    {
        // Covers the chosen offer too, so asking twice for the same one restarts its full time.
        foreach (var offer in _storeItemViews)
            offer.HideTooltip();
        _storeItemViews[storeItemIndex].ShowTooltipInsufficient();
    }

    public FormulaStoreItemView GetStoreItem(int storeItemIndex) => _storeItemViews[storeItemIndex];

    protected override void OnModel()
    {
        // Hidden offers are included, since leaving one out would shift the index of those after
        // it.
        _storeItemViews = [.. _offers.FindAll<FormulaStoreItemView>(includeInactive: true)];
        for (var i = 0; i < _storeItemViews.Length; i++)
            _storeItemViews[i].Initialize(i, controller);
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onShopCurrencyBalanceChanged, UpdateAffordabilityState);
        UpdateView();
    }

    private void UpdateView() => Array.ForEach(_storeItemViews, offer => offer.UpdateView());

    private void UpdateAffordabilityState() =>
        Array.ForEach(_storeItemViews, offer => offer.UpdateAffordabilityState());
}

/// <summary>An offer in the formula's store.</summary>
public sealed class FormulaStoreItemView : Component
{
    private const float TooltipShowDuration = 3;
    private const float FlightTime = 0.5f;
    private const int ANIMATOR_TRANSITIONS_LAYER = 1;

    [FromView]
    private readonly Node _mainContainer = null!,
        _goodsContainer = null!,
        _tooltipContainer = null!;

    [FromView]
    private readonly Button _exchangeButton = null!;

    [FromView]
    private readonly Label _priceText = null!,
        _tooltipText = null!;

    private int _storeItemIndex;
    private BaseFormulaController _iFormula = null!;
    private Routine? _tooltipRoutine;

    private IBaseFeature Services => _iFormula.baseFeature;

    /// <summary>
    /// Must run before the other methods, which reach the services through the controller stored
    /// here. It adds a click handler at each call, so a second call would send the exchange command
    /// twice per click.
    /// </summary>
    public void Initialize(int storeItemIndex, BaseFormulaController controller)
    {
        (_storeItemIndex, _iFormula) = (storeItemIndex, controller);
        _tooltipContainer.Active = false;
        _exchangeButton.OnClick.Add(() => controller.TrySendStoreExchangeCommand(storeItemIndex));
        Services.LocaliseText(
            _tooltipText,
            FormulaLounge.TEXT_KEY_FTUE_STORE_ITEM_INSUFFICIENT,
            RichTextExtensions.GetSpriteAssetString("good-formulaStoreGood")
        );
    }

    /// <summary>Shows the offer, or an empty place when the store has none here.</summary>
    public void UpdateView()
    {
        var goods = _iFormula.GetGoodsForStoreItem(_storeItemIndex);
        // Set before UpdateAffordabilityState, which skips an offer whose container is hidden.
        _mainContainer.Active = goods != null;
        if (goods == null)
            return;
        _priceText.Text = $"{_iFormula.GetPriceForStoreItem(_storeItemIndex)}";
        Services.PopulateGoods(_goodsContainer, goods, FormulaLounge.GOODS_LOCATION_STORE_ITEM);
        UpdateAffordabilityState();
    }

    /// <summary>Shows whether the player can pay for the offer. If not, it can still be clicked, and says so.</summary>
    public void UpdateAffordabilityState()
    {
        if (_mainContainer.Active)
            Node.Get<Animator>()!
                .Play(_iFormula.CanAffordStoreItem(_storeItemIndex) ? "idle_purchaseable" : "idle_not_purchaseable");
    }

    /// <summary>
    /// Replaces the stored routine without stopping it, so an earlier tooltip has to be ended with
    /// HideTooltip first, or its timer would cut the new one short.
    /// </summary>
    public void ShowTooltipInsufficient() => _tooltipRoutine = Services.StartRoutine(ShowTooltip());

    public void HideTooltip()
    {
        _tooltipRoutine?.Stop();
        _tooltipContainer.Active = false;
    }

    /// <summary>Lets the bought goods fly to the middle of the lounge, and from there to the player's balances.</summary>
    public IEnumerator PurchaseItemRoutine(QuillmarGoodsList awardedGoods)
    {
        Services.PlaySound(FormulaLounge.SOUND_GIFT_AND_STORE_ITEM_FLY_TO_MIDDLE_SCREEN);
        // The resting position is kept before the flight, because the container itself is moved
        // and must come back for the next goods.
        var (anim, place) = (Node.Get<Animator>()!, _goodsContainer.Position);
        // Transitions name a layer of their own, while the idle states for affordability are
        // played without one.
        anim.Play("fly_to_center", ANIMATOR_TRANSITIONS_LAYER);
        _goodsContainer.SortingOrder = FormulaBankOrbView.InAir;
        // Aims at the popup around the offer, or at the whole scene if the offer isn't inside one.
        var lounge = Node.FindAbove<FormulaPopup>()?.Node ?? Node.Scene.Root;
        yield return _goodsContainer.Tween().MoveWorld(lounge.WorldCenter, FlightTime, Ease.InOutCubic);
        yield return _iFormula.DeliverGoods(_goodsContainer, awardedGoods);
        // The container returns to its order and place once delivery has ended, and only then does
        // UpdateView fill it. The next goods so appear in the store rather than in the middle of
        // the lounge.
        _goodsContainer.SortingOrder = null;
        _goodsContainer.Position = place;
        // If the store has no further goods here, this hides the offer, and the transition still
        // plays.
        UpdateView();
        yield return anim.PlaySingleState("transition_to_new_prize", ANIMATOR_TRANSITIONS_LAYER);
    }

    private IEnumerator ShowTooltip()
    {
        _tooltipContainer.Active = true;
        yield return Wait.Seconds(TooltipShowDuration);
        _tooltipContainer.Active = false;
    }
}
