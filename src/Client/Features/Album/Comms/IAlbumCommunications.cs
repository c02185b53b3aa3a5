namespace Kestrune.Client.Features.Album;

/// <summary>The requests of the album. A promise is settled when the answer was handled, or when none came.</summary>
public interface IAlbumCommunications
{
    IPromise SendGetAlbumListCommand();

    void SendGetTableConfigCommand();

    IPromise SendGetAlbumDataCommand(int albumId);

    void SendGetAlbumInventoryDataCommand();

    /// <param name="packRarity">The highest rarity of the cards in the pack to open.</param>
    IPromise SendOpenPackCommand(int packRarity);

    /// <summary>
    /// Trades a joker for a missing card. With -1 for the set and the card, the joker becomes stars for the gift box.
    /// </summary>
    IPromise SendUserJokerCommand(int albumId, int setId, int cardId, int jokerId);

    /// <summary>Asks for the earlier albums that can take the place of the present one.</summary>
    void SendGetReactivationAlbumListCommand(int albumId);

    IPromise SendAssignUserToNewAlbumCommand(int replacedId, int chosenId);

    IPromise SendOpenGiftCommand(int albumId);

    IPromise SendCollectSetCommand(int setId);

    IPromise SendCollectAlbumCommand();
}

/// <summary>The requests for the special stickers in the album.</summary>
public interface IAlbumStickersCommunications
{
    void SendGetAlbumStickerProgressCommand();

    /// <param name="setIndex">The index of the set, from 0.</param>
    IPromise SendCollectStickerSet(int setIndex);

    IPromise SendCollectAlbum();
}
