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

/// <summary>Shows the prize of a full album.</summary>
public interface IAlbumCollectionView : IPrizeCollectionView;

/// <summary>Shows the prize of a full album together with that of its special stickers.</summary>
public interface IStickerAlbumCollectionView : IPrizeCollectionView;

/// <summary>Shows the prize of a full set.</summary>
public interface ISetCollectionView : IPrizeCollectionView;

/// <summary>Shows the prize of a special sticker.</summary>
public interface IStickerCollectionView : IPrizeCollectionView;

/// <summary>Shows the prize of a full set together with that of its special sticker.</summary>
public interface IStickerSetCollectionView : IPrizeCollectionView;

/// <summary>The page with the player's packs, on which they are opened.</summary>
public interface IAlbumMainViewPacksInventoryView
{
    /// <summary>Whether a pack is being opened, until its cards have reached their sets or the gift box.</summary>
    bool isOpening { get; }

    /// <summary>Opens the pack and deals its cards.</summary>
    IEnumerator PlayOpenPackCoro(AlbumOpenPackModel pack);
}

/// <summary>The page with the gift boxes.</summary>
public interface IAlbumMainViewGiftView
{
    IEnumerator StartOpenGiftRoutine(QuillmarGoodsList received, List<QuillmarGoodsList> remaining);

    IEnumerator CollectGiftRoutine();
}

/// <summary>The page with the player's jokers.</summary>
public interface IAlbumMainViewJokerInventoryView
{
    /// <summary>Shows how a joker becomes stars for the gift box.</summary>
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

/// <summary>The page with the cards of one set.</summary>
public interface IAlbumMainViewSetView
{
    /// <summary>Shows a text for a moment at a place in the scene, such as the middle of a card.</summary>
    void ShowTooltip(SKPoint position, string text);
}

/// <summary>Shows error messages over the album.</summary>
public interface IAlbumMessageView
{
    void ShowMessage(string text, string key = "");
}

/// <summary>The introduction to the album.</summary>
public interface IAlbumFtueView
{
    bool isActive { get; }

    /// <summary>Ends the introduction, since the server has refused to open a pack.</summary>
    void OnErrorReceieved();

    /// <summary>Ends the introduction at the player's wish.</summary>
    void Leave();
}

/// <summary>The introduction to the special stickers, for a player who has got one.</summary>
public interface IAlbumStickerFtueView
{
    bool isActive { get; }

    void StartFtue();

    /// <summary>Ends the introduction at the player's wish.</summary>
    void Leave();
}

/// <summary>Offers other albums to a player who has finished one before its end.</summary>
public interface IAlbumReactivationView
{
    bool isActive { get; }

    void Close();

    void HandleBackClick();
}

/// <summary>The pages that explain the album.</summary>
public interface IAlbumInfoView
{
    bool isActive { get; }

    void Open();

    void Close();
}

/// <summary>Shows that the gift box has reached its next level.</summary>
public interface IAlbumGiftLevelUpView
{
    bool isActive { get; }

    void Show();
}

/// <summary>The album's first page, which shows a tile for each set.</summary>
public interface IAlbumMainView
{
    /// <summary>The middle of a set's tile, in the scene.</summary>
    SKPoint GetSetPosition(int setId);

    AlbumSetSelectionView? GetSetView(int setIndex);
}

/// <summary>A card in the album, which can also fly to its place.</summary>
public interface IAlbumCardView
{
    Node viewTransform { get; }

    /// <param name="isCardBoom">Whether the card came in addition to the pack's usual ones.</param>
    void Init(BaseAlbumController album, int cardId, bool isCardBoom);

    Tween FlyToTarget(SKPoint start, SKPoint target, double duration);
}

/// <summary>Something out of a pack, such as bingo balls, that can vanish when the player has seen it.</summary>
public interface IAlbumOpenPackDelivery
{
    void PlayDisappearAnimation();
}

/// <summary>The prize for all special stickers, at which the introduction points.</summary>
public interface IAlbumAlbumStickerPrizeView
{
    Node view { get; }
}

/// <summary>The prize for the special sticker of a set, at which the introduction points.</summary>
public interface IAlbumSetStickerPrizeView
{
    Node view { get; }
}
