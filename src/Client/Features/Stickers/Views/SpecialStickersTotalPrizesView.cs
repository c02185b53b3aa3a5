/*
 * Keeps the prize holders in step with the goods of the wall. UpdateView pairs holders and goods
 * by position, and each holder then shows either a sticker or other goods, as collected or not.
 * MarkCollectedPrize only plays the change to collected; the lasting state is set by Show when the
 * plan changes.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>The list of all prizes of the wall. Those that were won are ticked off.</summary>
public sealed class SpecialStickersTotalPrizesView
    : LoungeModule<BaseSpecialStickersController>,
        ISpecialStickersTotalPrizesView
{
    [FromView]
    private readonly Node _holders = null!;

    [FromView]
    private readonly Label _totalPrizesText = null!;

    private List<SpecialStickersTotalPrizeHolderItem> _totalPrizesHolderItems = [];

    /// <summary>
    /// The index is the position in the list of holders. One outside the list, such as -1, yields
    /// null and does nothing.
    /// </summary>
    public void MarkCollectedPrize(int collectedPrizeIndex) =>
        _totalPrizesHolderItems.ElementAtOrDefault(collectedPrizeIndex)?.PlayTransitionToUnlockedAnimation();

    /// <summary>Marks the first sticker in the list, or removes the mark.</summary>
    public void SetActiveStickerFtueContainer(bool isActive) =>
        _totalPrizesHolderItems.Exists(holder => holder.TrySetActiveFtueContainer(isActive));

    public Node GetView() => Node;

    protected override void OnModel()
    {
        // Has to come before UpdateView, which would otherwise go through an empty list.
        _totalPrizesHolderItems = _holders.FindAll<SpecialStickersTotalPrizeHolderItem>(includeInactive: true);
        services.LocaliseText(_totalPrizesText, SpecialStickersLounge.TEXT_KEY_TOTAL_PRIZE);
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        // Zip stops at the shorter list: with 12 holders and 10 goods, the last 2 holders are left
        // as they are.
        foreach (var (i, (holder, goods)) in _totalPrizesHolderItems.Zip(controller.GetStageGoods()).Index())
            holder.Show(controller, goods, controller.IsTotalPrizeHolderItemUnlocked(i));
    }
}

/// <summary>A prize in <see cref="SpecialStickersTotalPrizesView"/>.</summary>
public sealed class SpecialStickersTotalPrizeHolderItem : Component
{
    private const string ANIMATION_IDLE_PRIZE_HOLDER_LOCKED = "prize_holder_lock_idle";
    private const string ANIMATION_TRANSITION_TO_UNLOCK = "prize_transition_to_unlock";
    private const string ANIMATION_IDLE_UNLOCK = "prize_unlock_idle";

    /// <summary>The id of a sticker that the player may already have.</summary>
    private const int AnySticker = 1;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _sticker = null!,
        _ftueContainer = null!,
        _surelyNew = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void Show(BaseSpecialStickersController controller, QuillmarGoodsList goods, bool isCollected)
    {
        var sticker = BaseSpecialStickersController.TryGetStickerFromGoods(goods);
        _sticker.Active = sticker != null;
        // False without a sticker and for the id 1, true for any other id, such as 7.
        _surelyNew.Active = sticker is { ID: not AnySticker };
        // A sticker has its own node, so the goods are then filled with an empty list, which keeps
        // it from appearing twice.
        controller.baseFeature.PopulateGoods(_goodsContainer, sticker == null ? goods : new(), eGoodsPrize.tier);
        Anim.Play(isCollected ? ANIMATION_IDLE_UNLOCK : ANIMATION_IDLE_PRIZE_HOLDER_LOCKED);
    }

    /// <returns>Whether the prize is a sticker, since only that can be marked.</returns>
    public bool TrySetActiveFtueContainer(bool isActive)
    {
        // Relies on the last Show, which switched the sticker's node on or off. The result lets
        // Exists stop at the first sticker: with coins, sticker, sticker, only the second holder
        // is marked.
        if (_sticker.Active)
            _ftueContainer.Active = isActive;
        return _sticker.Active;
    }

    public void PlayTransitionToUnlockedAnimation() => Anim.Play(ANIMATION_TRANSITION_TO_UNLOCK);
}
