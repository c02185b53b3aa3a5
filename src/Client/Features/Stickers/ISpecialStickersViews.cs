using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Stickers;

/// <summary>The wall of doors. Its routines end when the player has seen what they show.</summary>
public interface ISpecialStickersMainBoardView
{
    IEnumerator RevealDoorRoutine(int doorIndex);

    /// <summary>Opens a door, and pays its prize with <see cref="BaseSpecialStickersController.DeliverGoods"/>.</summary>
    IEnumerator CollectDoorGoodRoutine(int doorIndex, QuillmarGoodsList goods);

    /// <summary>The node that holds the prize behind a door.</summary>
    Node GetDoorGoodsContainer(int doorIndex);

    Node GetDoorContainer(int doorIndex);

    /// <summary>Lets the doors of a new wall shut, one after the other.</summary>
    void PlayDoorsAnimationAfterMoveTier();
}

/// <summary>Tells the player that there are no picks for opening doors.</summary>
public interface ISpecialStickersInsufficientTextView
{
    void ShowInsufficientAnimation();
}

/// <summary>Shows a found sticker until the player has taken it.</summary>
public interface ISpecialStickersCollectStickerView
{
    /// <summary>Whether the sticker waits for a click.</summary>
    bool isWaiting { get; }

    /// <summary>Shows a found sticker, and ends when it has arrived in the album, or in the bar of double stickers.</summary>
    IEnumerator ShowStickerCollectView(GoodSticker sticker, int doorIndex);

    void OnCollectClicked();

    void HideView();
}

/// <summary>The bar that double stickers fill.</summary>
public interface ISpecialStickersDuplicationBarView
{
    /// <summary>The place in the scene to which double stickers fly.</summary>
    SKPoint GetDuplicationBarTextPosition();

    /// <summary>
    /// Shows how the bar fills. A full bar pays its prize with <see cref="BaseSpecialStickersController.DeliverGoods"/>.
    /// </summary>
    IEnumerator UpdateDuplicationBarRoutine();
}

/// <summary>The list of all prizes behind the doors.</summary>
public interface ISpecialStickersTotalPrizesView
{
    void MarkCollectedPrize(int collectedPrizeIndex);

    /// <summary>Marks the sticker in the list during the introduction, or removes the mark.</summary>
    void SetActiveStickerFtueContainer(bool isActive);

    Node GetView();
}

/// <summary>Shows how many picks the player has.</summary>
public interface ISpecialStickersBalanceView
{
    Node GetView();
}

/// <summary>Shows the time until all doors shut.</summary>
public interface ISpecialStickersDailyTimerView
{
    Node GetView();
}

/// <summary>Tells the player that all gold stickers are found.</summary>
public interface ISpecialStickersPlanCompletedView
{
    bool isShown { get; }

    void Show();
}

/// <summary>The introduction to the special stickers.</summary>
public interface ISpecialStickersFtue
{
    bool isActive { get; }

    void CompleteFtue();
}
