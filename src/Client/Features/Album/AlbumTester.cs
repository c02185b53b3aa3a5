/*
 * Offers the album's functions as static cheats, for the cheat panel and for the buttons of
 * AlbumCheatsView. Some open views or send the ordinary requests of the game through the
 * controller. Others send a message from AlbumDebugCommand and then ask for fresh data, since the
 * client's own copy doesn't change by itself. Ask and Change supply the id of the active album to
 * the methods that need it, and do their work only if there is one.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>The album's rows in the cheat panel. The index of a set counts from 0.</summary>
[CheatClass("Album")]
public sealed class AlbumTester : FeatureTester<AlbumTester>
{
    /// <summary>
    /// Limits the cards in a given pack, both here in GivePacks and as the top of the slider in
    /// AlbumCheatsView.
    /// </summary>
    public const int MostCards = 15;

    /// <summary>
    /// Looked up anew at each use, so that no controller is kept in a static field.
    /// </summary>
    private static BgAlbumController Album => Bg.C.album;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Album.OpenCurrentAlbumPopup();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopupInGiftView() => Album.OpenCurrentAlbumInGiftView();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopupInJokerView() => Album.OpenCurrentAlbumInJokerInventoryView();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopupInPacksView() => Album.OpenCurrentAlbumInPacksInventoryView();

    [CheatMethod]
    public static void ClosePopup() => Album.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Album.OpenInfo();

    [CheatMethod]
    public static void SendGetAlbumListCommand() => Album.comms.SendGetAlbumListCommand();

    /// <param name="id">The album's id; -1 for the present one.</param>
    [CheatMethod]
    public static void SendGetAlbumDataCommand(int id) =>
        Album.comms.SendGetAlbumDataCommand(id == -1 ? Album.GetCurrentAlbumPreviewModel()?.id ?? 0 : id);

    [CheatMethod]
    public static void SendGetAlbumInventoryCommand() => Album.comms.SendGetAlbumInventoryDataCommand();

    [CheatMethod]
    public static void SendGetAlbumStickerProgressCommand() => Album.commsStickers.SendGetAlbumStickerProgressCommand();

    [CheatMethod]
    public static void SendAlbumOpenPackCommand(int packRarity) => Album.comms.SendOpenPackCommand(packRarity);

    /// <summary>
    /// The three ids go to the server as typed. Unlike the cheats for full sets, setId isn't an
    /// index that gets translated.
    /// </summary>
    [CheatMethod]
    public static void SendAlbumUseJokerCommand(int setId, int cardId, int jokerId) =>
        Ask(album => Album.comms.SendUserJokerCommand(album, setId, cardId, jokerId));

    [CheatMethod]
    public static void SendAlbumOpenGiftCommand() => Ask(album => Album.comms.SendOpenGiftCommand(album));

    [CheatMethod]
    public static void SendAlbumGetLobbyConfig() => Album.comms.SendGetTableConfigCommand();

    [CheatMethod]
    public static void SendGetAlbumReactivationList() => Ask(Album.comms.SendGetReactivationAlbumListCommand);

    /// <summary>
    /// Two albums are involved: the active one, supplied by Ask, and albumId, the one that the
    /// player is to be assigned to.
    /// </summary>
    [CheatMethod]
    public static void SendAlbumAssignReactivationCommand(int albumId) =>
        Ask(album => Album.comms.SendAssignUserToNewAlbumCommand(album, albumId));

    [CheatMethod]
    public static void SendCollectAlbumCommand() => Album.comms.SendCollectAlbumCommand();

    [CheatMethod]
    public static void SendCollectSetCommand(int setId) => Album.comms.SendCollectSetCommand(setId);

    /// <summary>
    /// Goes through Cheat and not Change, because the message names no album and should also work
    /// when none is active.
    /// </summary>
    [CheatMethod]
    public static void PurgePlan() =>
        Cheat(
            AlbumDebugCommand.PurgePlan(),
            () =>
            {
                // The server tells nothing of special stickers that are gone.
                Album.currentActiveAlbum?.stickersProgressModel = null;
                // Asks for the list of albums and not for one album's data, as the plan as a whole
                // was purged.
                SendGetAlbumListCommand();
            }
        );

    [CheatMethod]
    public static void SetFullAlbum() => Change(AlbumDebugCommand.SetFullAlbum);

    [CheatMethod]
    public static void SetAlmostFullAlbum() => Change(AlbumDebugCommand.SetAlmostFullAlbum);

    [CheatMethod]
    public static void ClearAlbum() => Change(AlbumDebugCommand.ClearAlbum);

    /// <summary>
    /// The index is turned into the server's id inside the lambda, which Change calls only when
    /// there is an active album to look the set up in.
    /// </summary>
    [CheatMethod]
    public static void SetFullSet(int setIndex) =>
        Change(album => AlbumDebugCommand.SetFullSet(album, Album.GetSetId(setIndex)));

    [CheatMethod]
    public static void SetAlmostFullSet(int setIndex) =>
        Change(album => AlbumDebugCommand.SetAlmostFullSet(album, Album.GetSetId(setIndex)));

    [CheatMethod]
    public static void ClearSet(int setIndex) =>
        Change(album => AlbumDebugCommand.ClearSet(album, Album.GetSetId(setIndex)));

    /// <summary>
    /// Limits what is typed in the panel: the rarity is kept from 1 to Rarities, and 20 cards
    /// become 15. The number of packs has no limit here, and the number of cards no lower one.
    /// </summary>
    [CheatMethod]
    public static void GivePacks(int packsAmount, int rarity, int cardAmount) =>
        Change(album =>
            AlbumDebugCommand.GivePacks(
                album,
                packsAmount,
                Math.Clamp(rarity, 1, AlbumInventoryModel.Rarities),
                Math.Min(cardAmount, MostCards)
            )
        );

    [CheatMethod]
    public static void ClearPacks() => Change(AlbumDebugCommand.ClearPacks);

    [CheatMethod]
    public static void SetStars(int starsAmount) => Change(album => AlbumDebugCommand.GiveStars(album, starsAmount));

    /// <summary>
    /// Needs no active album, since jokers are given without naming one. Only the inventory is
    /// asked for afterwards, as that is where the client reads its jokers from.
    /// </summary>
    [CheatMethod]
    public static void GiveJokers(int rarity, int quantity) =>
        Cheat(AlbumDebugCommand.GiveJokers(rarity, quantity), SendGetAlbumInventoryCommand);

    [CheatMethod]
    public static void ResetMainFtue() => Album.ResetMainFtueSaveKey();

    [CheatMethod]
    public static void ResetStickerFtue() => Album.ResetStickerFtueSave();

    /// <summary>Sends a request about the present album.</summary>
    private static void Ask(Action<int> request)
    {
        // Without an active album the request is dropped silently, whereas Change logs an error.
        if (Album.currentActiveAlbum is { } album)
            request(album.id);
    }

    /// <summary>Sends a cheat that changes the present album, and asks for the album and its packs anew.</summary>
    private static void Change(Func<int, MMessage> cheat)
    {
        // The album is captured here, so the follow-up asks for the very album that was changed,
        // even if another has become active by then.
        if (Album.currentActiveAlbum is { } album)
            Cheat(
                cheat(album.id),
                () =>
                {
                    // The prize that is shown may have gone with its cards. If not, it is shown again.
                    Album.closeAllCollectionViews.Raise();
                    // Sent after the views of prizes are told to close, so that the new data can
                    // bring up a prize that is still due.
                    Album.comms.SendGetAlbumDataCommand(album.id);
                }
            );
        else
            QuillmarLogger.Error("Cant use cheat,current active album is null");
    }
}
