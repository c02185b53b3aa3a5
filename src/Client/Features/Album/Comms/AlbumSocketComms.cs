/*
 * Ties the message codes of the album to parsers and controller callbacks, and sends the requests
 * under the same codes. The constructor makes every registration, so an arriving message goes
 * through its parser, and the resulting model to the controller that was passed in. The send
 * methods only name a code and its arguments; what the server answers reaches the controller
 * through the registration of that code and isn't returned to the caller. Methods that return a
 * promise let the caller wait for the outcome.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>Sends the album's requests, and hands the server's messages to the album's controller.</summary>
public sealed class AlbumSocketComms : BaseSocketComms, IAlbumCommunications, IAlbumStickersCommunications
{
    /// <summary>
    /// These codes are shared by a registration and a send method below, so both sides of an
    /// exchange have to change together.
    /// </summary>
    public const string OpenPack = "AS";
    public const string UseJoker = "A9";
    public const string Album = "A2";
    public const string Stickers = "DE";

    /// <summary>
    /// The callbacks are handed over as delegates, so the controller's handlers don't run here but
    /// when a message arrives.
    /// </summary>
    public AlbumSocketComms(BaseAlbumController album)
        : base(album)
    {
        On("A1", AlbumParser.ParseGetAlbumListCommand, album.OnGetAlbumListMessageReceived, hasStatus: false);
        On(Album, AlbumParser.ParseGetAlbumCommand, album.OnGetAlbumMessageReceived);
        On("AR", AlbumParser.ParseGetAlbumInventoryCommand, album.OnGetAlbumInventoryMessageReceived);
        // The command object is registered beside the parser and the callback for requests that
        // have a command class of their own. AlbumUseJokerCommand, for one, holds the error codes
        // that the controller compares in IsJokerGone.
        On(
            OpenPack,
            AlbumParser.ParseOpenPackCommand,
            album.OnOpenPackMessageReceived,
            command: new AlbumOpenPackCommand()
        );
        On(
            "AU",
            AlbumParser.ParseCollectAlbumCommand,
            album.OnCollectAlbumMessageReceived,
            command: new AlbumCollectAlbumCommand()
        );
        On(
            "AT",
            AlbumParser.ParseCollectSetCommand,
            album.OnCollectSetMessageReceived,
            command: new AlbumCollectSetCommand()
        );
        // No method here sends this code, so the message comes without a request from this class.
        On("A4", AlbumParser.ParseAwardPackCommand, album.OnAwardPackMessageReceived, hasStatus: false);
        On("A5", AlbumParser.ParseOpenGiftCommand, album.OnOpenGiftMessageReceived);
        On("A6", AlbumParser.ParseTablePlanConfig, album.OnTableConfigMessageReceived, hasStatus: false);
        On(
            "A7",
            AlbumParser.ParseGetReactivationAlbumCommand,
            album.OnGetReactivationAlbumMessageReceived,
            command: new AlbumGetAlbumReactivationListCommand()
        );
        On(
            "A8",
            AlbumParser.ParseAssignUserNewAlbumCommand,
            album.OnAssignUserToNewAlbumMessageReceived,
            command: new AlbumReactivateAlbumCommand()
        );
        On(
            UseJoker,
            AlbumParser.ParseUseJokerCommand,
            album.OnUseJokerMessageReceived,
            command: new AlbumUseJokerCommand()
        );
        On(
            Stickers,
            AlbumStickersParser.ParseGetAlbumStickerProgressCommand,
            album.OnStickerPlanProgressMessageReceived
        );
        On("DF", AlbumStickersParser.ParseAlbumCollectSetStickerCommand, album.OnSetStickerCollectMessageReceived);
        On("DG", AlbumStickersParser.ParseAlbumCollectAlbumStickerCommand, album.OnAlbumStickerCollectMessageReceived);
    }

    public IPromise SendGetAlbumListCommand() => Send("A1");

    public void SendGetTableConfigCommand() => Send("A6");

    public IPromise SendGetAlbumDataCommand(int albumId) => Send(Album, albumId);

    public void SendGetAlbumInventoryDataCommand() => Send("AR");

    public IPromise SendOpenPackCommand(int packRarity) => Send(OpenPack, packRarity);

    /// <summary>
    /// All four arguments are integers and go out in this order, so a swap would compile unnoticed:
    /// joker 12 for card 305 of set 7 in album 3 is sent as 3, 7, 305, 12.
    /// </summary>
    public IPromise SendUserJokerCommand(int albumId, int setId, int cardId, int jokerId) =>
        Send(UseJoker, albumId, setId, cardId, jokerId);

    public void SendGetReactivationAlbumListCommand(int albumId) => Send("A7", albumId);

    public IPromise SendAssignUserToNewAlbumCommand(int replacedId, int chosenId) => Send("A8", replacedId, chosenId);

    public IPromise SendOpenGiftCommand(int albumId) => Send("A5", albumId);

    public IPromise SendCollectSetCommand(int setId) => Send("AT", setId);

    public IPromise SendCollectAlbumCommand() => Send("AU");

    public void SendGetAlbumStickerProgressCommand() => Send(Stickers);

    /// <summary>
    /// Takes the position of the set in the sticker list, whereas SendCollectSetCommand takes a
    /// set's id.
    /// </summary>
    public IPromise SendCollectStickerSet(int setIndex) => Send("DF", setIndex);

    public IPromise SendCollectAlbum() => Send("DG");
}
