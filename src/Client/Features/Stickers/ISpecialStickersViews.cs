using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Stickers;

/// <summary>The wall of doors. What returns a routine ends when it was seen.</summary>
public interface ISpecialStickersMainBoardView
{
    IEnumerator RevealDoorRoutine(int doorIndex);

    /// <summary>A door opens, and what stands behind it flies away: <see cref="BaseSpecialStickersController.DeliverGoods"/>.</summary>
    IEnumerator CollectDoorGoodRoutine(int doorIndex, QuillmarGoodsList goods);

    /// <summary>Where prizes stand behind a door.</summary>
    Node GetDoorGoodsContainer(int doorIndex);

    Node GetDoorContainer(int doorIndex);

    /// <summary>Another wall: all its doors shut.</summary>
    void PlayDoorsAnimationAfterMoveTier();
}

/// <summary>Says that there is nothing to open doors with.</summary>
public interface ISpecialStickersInsufficientTextView
{
    void ShowInsufficientAnimation();
}

/// <summary>A found sticker, until the player has taken it.</summary>
public interface ISpecialStickersCollectStickerView
{
    /// <summary>It waits for a click.</summary>
    bool isWaiting { get; }

    /// <summary>Ends when the sticker has arrived where it belongs.</summary>
    IEnumerator ShowStickerCollectView(GoodSticker sticker, int doorIndex);

    void OnCollectClicked();

    void HideView();
}

/// <summary>The bar that double stickers fill.</summary>
public interface ISpecialStickersDuplicationBarView
{
    /// <summary>Where doubles fly to.</summary>
    SKPoint GetDuplicationBarTextPosition();

    /// <summary>Moves on to what is in it now. A full one pays: <see cref="BaseSpecialStickersController.DeliverGoods"/>.</summary>
    IEnumerator UpdateDuplicationBarRoutine();
}

/// <summary>All that lies behind the doors.</summary>
public interface ISpecialStickersTotalPrizesView
{
    void MarkCollectedPrize(int collectedPrizeIndex);

    /// <summary>Points out the sticker among the prizes, for first steps.</summary>
    void SetActiveStickerFtueContainer(bool isActive);

    Node GetView();
}

public interface ISpecialStickersBalanceView
{
    Node GetView();
}

public interface ISpecialStickersDailyTimerView
{
    Node GetView();
}

/// <summary>Says that all gold stickers are found.</summary>
public interface ISpecialStickersPlanCompletedView
{
    void Show();
}

/// <summary>The first steps.</summary>
public interface ISpecialStickersFtue
{
    bool isActive { get; }

    void CompleteFtue();
}
