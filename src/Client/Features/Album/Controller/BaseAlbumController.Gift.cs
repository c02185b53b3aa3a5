using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The album's gift box, which the player fills with stars from doubles and jokers.</summary>
public abstract partial class BaseAlbumController
{
    private bool _giftLeveledUp;

    /// <summary>Lets the lounge accept no input while a gift box is open.</summary>
    private LoungeHold? _openGift;

    /// <summary>
    /// The goods in the open gift box, and the number of the login in which it was opened; null without an open box. A
    /// later login's balance contains the goods.
    /// </summary>
    private (QuillmarGoodsList Goods, int Login)? _gift;

    public Signal onOpenGiftBalanceChanged { get; } = new();

    public bool isGiftInCooldown => DateUtils.UnixTimestamp() < viewedAlbum?.giftsCooldownEndDate;

    public bool canOpenGift => !isGiftInCooldown && openGiftThreshold > 0 && openGiftBalance >= openGiftThreshold;

    public int openGiftBalance => viewedAlbum?.openGiftBalance ?? 0;

    public int openGiftThreshold => viewedAlbum?.openGiftThreshold ?? 0;

    public int giftLevel => viewedAlbum?.giftLevel ?? 0;

    public float giftLevelProgression =>
        viewedAlbum is { giftLevelThreshold: > 0 } album ? (float)album.giftLevelBalance / album.giftLevelThreshold : 0;

    public QuillmarGoodsList? giftBestPrizeGoods => viewedAlbum?.giftBestPrizeGoods;

    public void OnGiftClicked()
    {
        if (isInteractable && viewedAlbum != null)
            Hold("a gift box", comms.SendOpenGiftCommand(viewedAlbum.id));
    }

    /// <summary>
    /// Called when a gift box was opened: shows its goods, or gives them to the player at once when no view can show them.
    /// </summary>
    public void OnOpenGiftMessageReceived(AlbumOpenGiftModel gift)
    {
        _openGiftCooldownTimer.StartTimer(gift.giftsCooldownEndDate);
        UpdateGiftOpenModel(gift);
        _gift = (gift.receivedGoods, Bg.M.player.logins);
        if (currentViewState == eViewState.gift && GetSubView<IAlbumMainViewGiftView>() is { } view)
        {
            _openGift = Hold("an open gift box");
            baseFeature.StartRoutine(view.StartOpenGiftRoutine(gift.receivedGoods, gift.remainingGoods));
        }
        else
            // The goods are won, even if no view shows them.
            baseFeature.UpdateGoods(TakeGift());
    }

    /// <summary>Hands over the goods in the open gift box, which the caller has to add to the player's goods.</summary>
    /// <returns>The goods; none when there is nothing to add.</returns>
    public QuillmarGoodsList TakeGift()
    {
        var goods = _gift is var (won, login) && login == Bg.M.player.logins ? won : new();
        _gift = null;
        return goods;
    }

    public void OnGiftCollectClicked() => baseFeature.StartRoutine(CollectGift());

    private IEnumerator CollectGift()
    {
        if (GetSubView<IAlbumMainViewGiftView>() is { } view)
            yield return view.CollectGiftRoutine();
        _openGift?.Dispose();
        ChangeView(eViewState.album);
        if (_giftLeveledUp)
            GetSubView<IAlbumGiftLevelUpView>()?.Show();
        _giftLeveledUp = false;
    }

    private void UpdateGiftOpenModel(AlbumOpenGiftModel gift)
    {
        if (viewedAlbum is not { } album)
            return;
        _giftLeveledUp |= gift.giftLevel > album.giftLevel;
        album.giftLevel = gift.giftLevel;
        album.giftLevelBalance = gift.giftLevelBalance;
        album.giftLevelThreshold = gift.giftLevelThreshold;
        album.giftBestPrizeGoods = gift.giftBestPrizeGoods;
        album.giftsCooldownEndDate = gift.giftsCooldownEndDate;
        album.openGiftBalance = gift.openGiftBalance;
        album.openGiftThreshold = gift.openGiftThreshold;
        onOpenGiftBalanceChanged.Raise();
    }
}
