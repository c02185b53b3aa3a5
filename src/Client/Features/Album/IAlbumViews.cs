using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>Shows a prize until the player collects it, and lets it fly to where it is counted.</summary>
public interface IPrizeCollectionView
{
    bool isActive { get; }

    void ShowCollection(AlbumAwaitingCollectionModel prize);

    /// <summary>Lets the goods fly, and closes the view.</summary>
    IEnumerator CollectionRoutine(QuillmarGoodsList goods);
}

public interface IAlbumCollectionView : IPrizeCollectionView;

public interface IStickerAlbumCollectionView : IPrizeCollectionView;

public interface ISetCollectionView : IPrizeCollectionView;

public interface IStickerCollectionView : IPrizeCollectionView;

public interface IStickerSetCollectionView : IPrizeCollectionView;

public interface IAlbumMainViewPacksInventoryView
{
    /// <summary>Whether a pack is open and its cards are being dealt.</summary>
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

/// <summary>Asks whether a joker should become the chosen card.</summary>
public interface IAlbumJokerTradeMenu
{
    bool isOpen { get; }

    void OpenTradeMenu(int jokerRarity, int setId, int cardId);

    IEnumerator UseJokerRoutine(int setId, int cardId);

    void Close();
}

public interface IAlbumMainViewSetView
{
    /// <summary>Shows a text for a moment at a place in the scene, such as the middle of a card.</summary>
    void ShowTooltip(SKPoint position, string text);
}

public interface IAlbumMessageView
{
    void ShowMessage(string text, string key = "");
}

public interface IAlbumFtueView
{
    bool isActive { get; }

    /// <summary>Called when the pack of the first steps couldn't be opened.</summary>
    void OnErrorReceieved();

    /// <summary>Ends the first steps at the player's wish.</summary>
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
    /// <summary>The middle of a set's tile, in the scene.</summary>
    SKPoint GetSetPosition(int setId);

    AlbumSetSelectionView? GetSetView(int setIndex);
}

public interface IAlbumCardView
{
    Node viewTransform { get; }

    /// <param name="isCardBoom">Whether the card came in addition to the pack's usual ones.</param>
    void Init(BaseAlbumController album, int cardId, bool isCardBoom);

    Tween FlyToTarget(SKPoint start, SKPoint target, double duration);
}

/// <summary>Something out of a pack that flies to its place and vanishes there.</summary>
public interface IAlbumOpenPackDelivery
{
    void PlayDisappearAnimation();
}

/// <summary>The prize for all special stickers, at which the first steps point.</summary>
public interface IAlbumAlbumStickerPrizeView
{
    Node view { get; }
}

/// <summary>The prize for the special sticker of a set, at which the first steps point.</summary>
public interface IAlbumSetStickerPrizeView
{
    Node view { get; }
}
