using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>Shows a prize that waits, and pays it out when it was collected.</summary>
public interface IPrizeCollectionView
{
    bool isActive { get; }

    void ShowCollection(AlbumAwaitingCollectionModel prize);

    /// <summary>Lets the goods fly, and closes.</summary>
    IEnumerator CollectionRoutine(QuillmarGoodsList goods);
}

public interface IAlbumCollectionView : IPrizeCollectionView;

public interface IStickerAlbumCollectionView : IPrizeCollectionView;

public interface ISetCollectionView : IPrizeCollectionView;

public interface IStickerCollectionView : IPrizeCollectionView;

public interface IStickerSetCollectionView : IPrizeCollectionView;

public interface IAlbumMainViewPacksInventoryView
{
    /// <summary>A pack is open, and its cards are dealt.</summary>
    bool isOpening { get; }

    /// <summary>Opens the pack and deals its cards.</summary>
    IEnumerator PlayOpenPackCoro(AlbumOpenPackModel pack);
}

public interface IAlbumMainViewGiftView
{
    IEnumerator StartOpenGiftRoutine(QuillmarGoodsList received, List<QuillmarGoodsList> remaining);

    IEnumerator CollectGiftRoutine();
}

public interface IAlbumMainViewJokerInventoryView
{
    /// <summary>Turns a joker into stars for the gift box.</summary>
    IEnumerator JokerConversionRoutine(int rarity, int stars);
}

/// <summary>Asks whether a joker shall become the chosen card.</summary>
public interface IAlbumJokerTradeMenu
{
    bool isOpen { get; }

    void OpenTradeMenu(int jokerRarity, int setId, int cardId);

    IEnumerator UseJokerRoutine(int setId, int cardId);

    void Close();
}

public interface IAlbumMainViewSetView
{
    /// <summary>Says something beside a card, for a moment.</summary>
    void ShowTooltip(SKPoint position, string text);
}

public interface IAlbumMessageView
{
    void ShowMessage(string text, string key = "");
}

public interface IAlbumFtueView
{
    bool isActive { get; }

    /// <summary>The pack of the first steps couldn't be opened.</summary>
    void OnErrorReceieved();

    /// <summary>The player would rather find out by himself.</summary>
    void Leave();
}

public interface IAlbumStickerFtueView
{
    bool isActive { get; }

    void StartFtue();
}

public interface IAlbumReactivationView
{
    bool isActive { get; }

    void Close();

    void HandleBackClick();
}

public interface IAlbumInfoView
{
    bool isActive { get; }

    void Open();

    void Close();
}

public interface IAlbumGiftLevelUpView
{
    bool isActive { get; }

    void Show();
}

/// <summary>The album's first page, to whose sets new cards fly.</summary>
public interface IAlbumMainView
{
    /// <summary>In the scene.</summary>
    SKPoint GetSetPosition(int setId);

    AlbumSetSelectionView? GetSetView(int setIndex);
}

public interface IAlbumCardView
{
    Node viewTransform { get; }

    /// <param name="isCardBoom">It came as an addition to its pack.</param>
    void Init(BaseAlbumController album, int cardId, bool isCardBoom);

    Tween FlyToTarget(SKPoint start, SKPoint target, double duration);
}

/// <summary>Something out of a pack, which vanishes where it belongs.</summary>
public interface IAlbumOpenPackDelivery
{
    void PlayDisappearAnimation();
}

/// <summary>What all stickers pay, at which their first steps point.</summary>
public interface IAlbumAlbumStickerPrizeView
{
    Node view { get; }
}

/// <summary>What the sticker of a set pays, at which their first steps point.</summary>
public interface IAlbumSetStickerPrizeView
{
    Node view { get; }
}
