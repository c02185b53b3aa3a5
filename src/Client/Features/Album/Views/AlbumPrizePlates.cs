/*
 * Shows the coins for the whole album and for the open set, each in a plain plate and in a derived
 * plate for special stickers. The album plates are hidden on the set page, and the set plates are
 * shown only there. Within a pair, both plates compare the same sticker state with opposite values
 * of IsActiveWhenStickersIsActive, so at most one of them is visible. Controller signals lead to
 * the private Show, which decides visibility and then calls the virtual UpdateView, where the
 * derived plates add their sticker amounts.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>Shows what the whole album pays, and how much of it the player has won with full sets.</summary>
public class AlbumPlanPrizeView : BaseAlbumView
{
    [FromView]
    private readonly Node _container = null!,
        _whole = null!,
        _parts = null!,
        _paid = null!;

    [FromView]
    private readonly Label _title = null!,
        _oneCoinDisplayText = null!,
        _twoCoinDisplayMiniTitleTextLeft = null!,
        _twoCoinDisplayMiniTitleTextRight = null!,
        _twoCoinDisplayCollectedCoinsText = null!,
        _twoCoinDisplayTotalCoinsText = null!;

    [FromView]
    private readonly ProgressBar _cards = null!;

    public Node view => _container;

    /// <summary>
    /// The sticker state for which this plate is meant. The derived plate overrides it with true,
    /// so a change of that state swaps the two plates.
    /// </summary>
    protected virtual bool IsActiveWhenStickersIsActive => false;

    /// <summary>
    /// Whether special stickers add to the album's prize: while they can be won, and afterwards if the player has them all.
    /// </summary>
    protected bool IsStickersActive =>
        controller.isStickersActive && (controller.isStickerTimerStillValid || controller.HasAllStickers);

    /// <summary>
    /// Whether the player has won a part of the album's coins with full sets, and the rest is still to be won.
    /// </summary>
    protected bool isPartlyPaid => !controller.isAlbumCompleteOrAwarded && controller.collectedPrizesAmount != 0;

    protected override void OnModel()
    {
        services.LocaliseText(_twoCoinDisplayMiniTitleTextLeft, "collectables left prize area title txt");
        services.LocaliseText(_twoCoinDisplayMiniTitleTextRight, "collectables right prize area title txt");
        ShowOn(
            Show,
            controller.onStickersProgressChanged,
            controller.onViewChange,
            controller.onProgressAlbumChanged,
            controller.onCollection,
            controller.onPackOpenEnd,
            controller.onStickerPlanTimerEnd
        );
        // Sets the first state at once, so that the plate doesn't wait for a signal.
        Show();
    }

    protected virtual void UpdateView()
    {
        services.LocaliseText(
            _title,
            controller.isAlbumCompleteOrAwarded
                ? "collectables fully collected prizes prize area title txt"
                : "collectables total prizes prize area title txt"
        );
        // The two layouts exclude each other. With 300 of 1000 coins won and the album unfinished,
        // the split layout shows both amounts. With nothing won, or with the album complete, the
        // single amount is shown, and completion adds the paid mark.
        _whole.Active = !isPartlyPaid;
        _parts.Active = isPartlyPaid;
        _paid.Active = controller.isAlbumCompleteOrAwarded;
        _oneCoinDisplayText.Text = CoinText(controller.totalPrizesAmount);
        _twoCoinDisplayCollectedCoinsText.Text = CoinText(controller.collectedPrizesAmount, FormatType.SHORT);
        _twoCoinDisplayTotalCoinsText.Text = CoinText(controller.totalPrizesAmount, FormatType.SHORT);
        // Without a viewed album the count is 0, which the next steps must allow for.
        var all = controller.viewedAlbum?.cardIdMap.Count ?? 0;
        var owned = controller.CalculateTotalCardsInAlbum();
        // The test for 0 avoids dividing by zero, and the cast avoids integer division, which
        // would leave the bar empty until the last card. For 30 of 120 cards the value is 0.25.
        _cards.SetValue(all == 0 ? 0 : (float)owned / all);
        _cards.SetText($"{owned}/{all}");
    }

    private void Show()
    {
        // An equal comparison serves both plates: the plain one needs the sticker state to be
        // false, the derived one needs it to be true. The view state is checked as well, because
        // the set page has plates of its own.
        _container.Active =
            IsStickersActive == IsActiveWhenStickersIsActive
            && controller.currentViewState != eViewState.set
            && controller.currentAlbumIsActiveAndNotReactivated;
        // A hidden plate keeps its old texts. They are renewed when a later signal makes it
        // visible.
        if (_container.Active)
            UpdateView();
    }
}

/// <summary>Shows what the whole album pays, and what having all special stickers adds.</summary>
public sealed class AlbumStickersPlanPrizeView : AlbumPlanPrizeView, IProgressRequester, IAlbumAlbumStickerPrizeView
{
    [FromView]
    private readonly Label _stickersPrizeTitle = null!,
        _stickersTotalPrize = null!;

    [FromView]
    private readonly ProgressBar _stickersProgress = null!;

    /// <summary>
    /// This _cards is a node of its own, separate from the base class's private progress bar of the
    /// same name, which base.UpdateView goes on filling.
    /// </summary>
    [FromView]
    private readonly Node _stickersCheckmark = null!,
        _cards = null!,
        _trophy = null!;

    /// <summary>
    /// Writes the sticker count and bar. It gets this view as its requester, so the figures come
    /// from progression, balance and cap.
    /// </summary>
    private readonly BaseProgressUpdater _progressUpdater = new();

    public float progression => controller.GetStickersProgression();

    public int balance => controller.stickersOwned;

    public int cap => controller.stickersThreshold;

    public IBaseFeature baseFeature => controller.baseFeature;

    protected override bool IsActiveWhenStickersIsActive => true;

    /// <summary>
    /// The updater gets its bar and label before base.OnModel, because that call ends in Show,
    /// which may already run the UpdateView below and use them.
    /// </summary>
    protected override void OnModel()
    {
        (_progressUpdater.progressBar, _progressUpdater.amountText) = (_stickersProgress, _stickersProgress.txtField);
        _cards.Active = false;
        // Only beside the title there is room for the trophy.
        _trophy.At(10, 8, 46, 46);
        services.LocaliseText(_stickersPrizeTitle, "album stickers prize preview title");
        base.OnModel();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        _progressUpdater.UpdateProgress(false, this, FormatType.SHORT);
        _stickersCheckmark.Active = controller.HasAllStickers;
        // Beside the split layout the sticker amount is shortened too, as both amounts there are.
        var format = isPartlyPaid ? FormatType.SHORT : FormatType.LONG_NO_DECIMAL;
        _stickersTotalPrize.Text = CoinText(controller.stickerTotalPrize, format, "+");
    }
}

/// <summary>Shows the coins that the player gets for filling the open set.</summary>
public class AlbumSetPrizeView : BaseAlbumView
{
    [FromView]
    private readonly Node _container = null!,
        _paid = null!;

    [FromView]
    private readonly Label _title = null!,
        _coinsAmountText = null!;

    public Node view => _container;

    /// <summary>
    /// Works as in the album plates, but Show compares it with the controller's own sticker flag,
    /// without regard to the sticker timer or to whether the player has all stickers.
    /// </summary>
    protected virtual bool IsActiveWhenStickersIsActive => false;

    /// <summary>
    /// The main amount on the plate. It is virtual so that the sticker plate can change the number
    /// while UpdateView here still writes it.
    /// </summary>
    protected virtual long prize => controller.currentSetCoinsPrize;

    protected override void OnModel()
    {
        services.LocaliseText(_title, "collectables set prize prizes prize area title txt");
        // The signal for the viewed set is needed because the player can move to another set while
        // the view state remains the same.
        ShowOn(
            Show,
            controller.onStickersProgressChanged,
            controller.onViewChange,
            controller.onProgressAlbumChanged,
            controller.onCollection,
            controller.onViewedSetChange
        );
        Show();
    }

    protected virtual void UpdateView()
    {
        _paid.Active = controller.isCurrentSetComplete;
        _coinsAmountText.Text = CoinText(prize);
    }

    private void Show()
    {
        _container.Active =
            controller.isStickersActive == IsActiveWhenStickersIsActive
            && controller.currentViewState == eViewState.set
            && controller.currentAlbumIsActiveAndNotReactivated;
        if (_container.Active)
            UpdateView();
    }
}

/// <summary>Shows what the open set pays, and what its special sticker adds.</summary>
public sealed class AlbumStickersSetPrizeView : AlbumSetPrizeView, IAlbumSetStickerPrizeView
{
    [FromView]
    private readonly Label _stickerCollectedCrossedCoins = null!,
        _addedStickPrize = null!;

    [FromView]
    private readonly Picture _stickerIcon = null!;

    protected override bool IsActiveWhenStickersIsActive => true;

    /// <summary>
    /// With the sticker owned, base.UpdateView writes the set's total including the sticker. If a
    /// set pays 500 and the total is 700, the main label shows 500 before the sticker is won and
    /// 700 after it, with 500 in the second label.
    /// </summary>
    protected override long prize => isOwned ? controller.currentSetTotalPrizeWithSticker : base.prize;

    private bool isOwned => controller.IsStickerOwned(controller.currentSetIndex);

    protected override void UpdateView()
    {
        base.UpdateView();
        // Reads base.prize, not prize, which would give the raised total here.
        _stickerCollectedCrossedCoins.Text = Currency.Long(base.prize);
        _stickerCollectedCrossedCoins.Node.Active = isOwned;
        _addedStickPrize.Text = CoinText(controller.GetStickerSetPrize(controller.currentSetIndex), sign: "+");
        // If there is no icon for the set, the picture keeps its present sprite.
        if (controller.GetStickerIconForCurrentSet() is { } icon)
            _stickerIcon.Sprite = icon;
        _stickerIcon.Node.Alpha = isOwned ? 1 : 0.4f;
    }
}
