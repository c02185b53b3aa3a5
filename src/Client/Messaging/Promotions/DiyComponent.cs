/*
 * Begin resets the choice from the message's offer data, for Init and for UpdateIZone. A click on
 * an option or on a filled slot goes to Toggle, which changes _chosenSlots first, then lets
 * Refresh update texts and buttons and Fly move the goods; the slots are redrawn when the flight
 * ends. _chosenSlots is the one record of the choice, and _isComplete is derived from it. Buy
 * sends the ids of the chosen options to the adapter and locks the choice until a purchase result,
 * a cancellation or an error leads to Release.
 */
using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// A promotion with a bundle that the player puts together. Chosen options fly into slots, and when these are full, the bundle
/// can be bought. Parts that the view lacks are left out.
/// </summary>
internal sealed class DiyComponent : Component, IPromotionComponent
{
    private const string GOODS_CONTAINER_TYPE = "coins_OneSize";
    private const double FLY_DURATION = 0.45;
    private const double FLY_JUMP_HEIGHT = 120;

    // The names of the animation states in the views.
    private const string OptionSelected = "optionContainer_click_activeToSelected";
    /// <summary>
    /// State names are looked up exactly as spelled here; if one doesn't match the view, Play skips
    /// the animation without an error.
    /// </summary>
    private const string OptionReleased = "optionContainer_trasnstion_selectedToActive";
    private const string OptionDarkened = "optionContainer_trasnstion_activeToDark";
    private const string OptionLit = "optionContainer_trasnstion_darkToActive";
    private const string SlotClicked = "chosenContainer_click";
    private const string BuyLocking = "offerButton_locking";
    private const string BuyUnlocking = "offerButton_unlocking";

    private BundlePromotionView _parentPopup = null!;
    private Button? _buyButton;
    private DiyOfferData _diyData = null!;

    /// <summary>The chosen option in each slot; null in a free slot.</summary>
    private DiyOption?[] _chosenSlots = [];

    /// <summary>
    /// While true, Toggle ignores clicks, because a second flight could move the same nodes before
    /// they are back in place.
    /// </summary>
    private bool _isFlying;
    private bool _isPurchasing;
    private bool _isComplete;

    private PromoViewReferences parts => _parentPopup.viewRefs;

    private IMarketingAdapter adapter => _parentPopup.adapter;

    public void Init(BundlePromotionView parent)
    {
        _parentPopup = parent;
        _buyButton = parts.diyBuyButton ?? parts.mainActionButton;
        Begin();
    }

    /// <summary>Shows the message's new state, with nothing chosen.</summary>
    public void UpdateIZone(IMSInteractionZone zone)
    {
        _parentPopup.PopulateReferences(zone);
        Begin();
    }

    /// <summary>Called when the bundle was bought. The store shows the goods, so the result is false.</summary>
    public bool OnPurchaseComplete(QuillmarGoodsList goods)
    {
        Release();
        return false;
    }

    public bool OnBonusComplete(QuillmarGoodsList goods) => false;

    public void OnPurchaseCancelled() => Release();

    /// <summary>Shows the bundle with nothing chosen.</summary>
    private void Begin()
    {
        // Must run before _diyData is replaced, since TileOf looks the old options up in the old
        // data. On the first call there are no slots, so nothing plays.
        foreach (var option in _chosenSlots.OfType<DiyOption>())
            Play(TileOf(option).container, OptionReleased);
        _diyData = adapter.ParseDiyOfferData(_parentPopup.iZone, 0);
        _chosenSlots = new DiyOption?[_diyData.NumOptionsToChoose];
        if (parts.diyAnchorContainer is { } anchor)
            adapter.PopulateGoods(anchor, _diyData.AnchorGoods, GOODS_CONTAINER_TYPE);
        foreach (var (i, tile) in parts.diyOptions.Index())
        {
            tile.container.Active = i < _diyData.Options.Count;
            if (!tile.container.Active)
                continue;
            var option = _diyData.Options[i];
            foreach (var place in tile.goodsContainers)
                place.Active = place == tile.goodsContainers[0];
            adapter.PopulateGoods(tile.goodsContainers.FirstOrDefault(), option.Goods, GOODS_CONTAINER_TYPE);
            Listen(tile.tapButton, () => Toggle(option));
            ShowSelected(tile, false);
        }
        // PopulateReferences gives the main button a click that runs the message's action and
        // closes the popup. Where that button serves as the buy button, this replaces that click,
        // so Begin must come after PopulateReferences.
        Listen(_buyButton, Buy);
        RefreshSlots();
        Refresh(null);
    }

    /// <summary>Lets the player choose again, when a purchase has succeeded or failed.</summary>
    private void Release()
    {
        // Only the lock goes. The chosen options stay in their slots, so a complete bundle can be
        // bought again at once.
        _isPurchasing = false;
        Refresh(null);
    }

    private static void Listen(Button? button, Action onClick)
    {
        button?.OnClick.RemoveAll();
        button?.OnClick.Add(onClick);
    }

    private static void Play(Node? node, string state)
    {
        if (node?.Get<Animator>() is { } animator && animator.Has(state))
            animator.Play(state);
    }

    private static void ShowSelected(DiyOptionViewReferences tile, bool isSelected)
    {
        tile.selectedSprite?.Active = isSelected;
        tile.unselectedSprite?.Active = !isSelected;
    }

    /// <summary>Puts an option into the first free slot, or takes it out of its slot.</summary>
    private void Toggle(DiyOption option)
    {
        if (_isFlying || _isPurchasing)
            return;
        // With slots [A, null, C], a click on B finds no slot for B and takes the first free one,
        // 1; a click on A finds slot 0 and empties it.
        var slot = Array.IndexOf(_chosenSlots, option);
        var isChosen = slot < 0;
        if (isChosen)
            slot = Array.IndexOf(_chosenSlots, null);
        // All slots are full, so a further option is ignored until one is taken out.
        if (slot < 0)
            return;
        // The record changes before the flight, so Refresh already counts the new choice while the
        // goods are still moving.
        _chosenSlots[slot] = isChosen ? option : null;
        var tile = TileOf(option);
        ShowSelected(tile, isChosen);
        Play(tile.container, isChosen ? OptionSelected : OptionReleased);
        Refresh(tile);
        Run(Fly(tile, option, slot, isChosen));
    }

    /// <summary>
    /// Tiles and options are matched by position, so the option must come from the present
    /// _diyData.
    /// </summary>
    private DiyOptionViewReferences TileOf(DiyOption option) => parts.diyOptions[_diyData.Options.IndexOf(option)];

    /// <param name="clicked">The option that was just clicked, and already plays its own animation; null for none.</param>
    private void Refresh(DiyOptionViewReferences? clicked)
    {
        var left = _chosenSlots.Count(option => option == null);
        parts.diyPickingState?.Active = left > 0;
        parts.diyCompleteState?.Active = left == 0;
        if (left > 0)
            parts.diyPicksRemainingText?.SetTextMapping("choice remaining txt", left);
        var wasComplete = _isComplete;
        // An offer with no slots has nothing left to choose, but never counts as complete, so it
        // can't be bought.
        _isComplete = left == 0 && _chosenSlots.Length > 0;
        _buyButton?.Interactable = _isComplete && !_isPurchasing;
        // Plays only when completeness changes; otherwise each click, and each Release, would
        // repeat the animation.
        if (_isComplete != wasComplete)
            Play(_buyButton?.Node, _isComplete ? BuyUnlocking : BuyLocking);
        foreach (var (tile, option) in parts.diyOptions.Zip(_diyData.Options))
        {
            if (_chosenSlots.Contains(option))
            {
                // Chosen options stay clickable even when the slots are full, because that click
                // takes them out again.
                tile.tapButton?.Interactable = true;
                continue;
            }
            tile.tapButton?.Interactable = !_isComplete;
            if (tile != clicked && _isComplete != wasComplete)
                Play(tile.container, _isComplete ? OptionDarkened : OptionLit);
        }
    }

    private void RefreshSlots()
    {
        foreach (var (i, slot) in parts.diyChosenSlots.Index())
        {
            slot.Active = i < _chosenSlots.Length;
            if (!slot.Active)
                continue;
            var option = _chosenSlots[i];
            var goods = slot.Descendant("nc_goods") ?? slot;
            adapter.PopulateGoods(goods, option?.Goods ?? new(), GOODS_CONTAINER_TYPE);
            if (slot.Get<Button>() is not { } button)
                continue;
            button.OnClick.RemoveAll();
            button.Interactable = option != null;
            if (option != null)
                button.OnClick.Add(() =>
                {
                    Play(slot, SlotClicked);
                    Toggle(option);
                });
        }
    }

    /// <summary>Lets the goods hop from the option to its slot, or back.</summary>
    private IEnumerator Fly(DiyOptionViewReferences tile, DiyOption option, int slot, bool isChosen)
    {
        // Without both flight nodes, or a slot node to fly to, the goods change place at once
        // through the last RefreshSlots.
        if (tile is { flightMove: { } move, flightJump: { } jump } && slot < parts.diyChosenSlots.Count)
        {
            _isFlying = true;
            // Goods on their way back leave the slot before they fly, so they aren't seen twice.
            // Chosen goods appear in the slot only after landing.
            if (!isChosen)
                RefreshSlots();
            adapter.PopulateGoods(jump, option.Goods, GOODS_CONTAINER_TYPE);
            move.Active = true;
            var (home, hop) = (move.WorldPosition, jump.LocalPosition);
            // Moves by the distance between the centres, so the goods land centred wherever the
            // node's own position lies. With home at x 100, its centre at 110 and the slot's
            // centre at 310, away is 300.
            var away = home + (parts.diyChosenSlots[slot].WorldCenter - move.WorldCenter);
            var (from, to) = isChosen ? (home, away) : (away, home);
            move.Tween().MoveWorld(to, FLY_DURATION, Ease.OutQuad, from);
            jump.Tween().Jump(hop, FLY_JUMP_HEIGHT, FLY_DURATION, Ease.OutQuad);
            // Waits as long as both tweens run, then puts the nodes back, since the next flight
            // takes their position as its home.
            yield return Wait.Seconds(FLY_DURATION);
            (move.WorldPosition, jump.LocalPosition) = (home, hop);
            move.Active = false;
            _isFlying = false;
        }
        RefreshSlots();
    }

    private void Buy()
    {
        if (!_isComplete || _isPurchasing)
            return;
        // Set before the request, so that neither a second click nor a changed choice can
        // interfere while the answer is awaited. It stays set after the package arrives, until the
        // purchase ends.
        _isPurchasing = true;
        Refresh(null);
        adapter
            .GetDiyOffer(_parentPopup.iZone, _chosenSlots.Select(option => option!.OptionId))
            .Done(
                package =>
                {
                    // A player who has closed the popup meanwhile doesn't want the package.
                    if (!IsDestroyed && Node.FindAbove<BgPopupBase>() is not { isLeaving: true })
                        adapter.BuyDiyPackage(package, _parentPopup.iZone);
                },
                error =>
                {
                    adapter.LogError($"[DIY] Buy failed: {error.Message}");
                    if (!IsDestroyed)
                        Release();
                }
            );
    }
}
