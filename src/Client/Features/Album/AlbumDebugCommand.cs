/*
 * Builds the messages for the cheats and sends nothing itself; AlbumTester passes the results on
 * to be sent. Each message has the same code, then the number that selects the cheat, then its
 * arguments. Several arguments are wrapped in one group, whose order is part of the format, while
 * a single one is passed bare.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>The cheats with which the server changes a player's album, level or quest.</summary>
public sealed class AlbumDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X2";

    public static MMessage SetFullAlbum(int albumId) => QuillmarMessages.Create(CODE, 0, albumId);

    public static MMessage SetAlmostFullAlbum(int albumId) => QuillmarMessages.Create(CODE, 1, albumId);

    public static MMessage ClearAlbum(int albumId) => QuillmarMessages.Create(CODE, 2, albumId);

    /// <summary>
    /// Takes the set's id, not its index; AlbumTester translates with GetSetId before calling.
    /// </summary>
    public static MMessage SetFullSet(int albumId, int setId) =>
        QuillmarMessages.Create(CODE, 3, QuillmarMessages.Group(albumId, setId));

    public static MMessage SetAlmostFullSet(int albumId, int setId) =>
        QuillmarMessages.Create(CODE, 4, QuillmarMessages.Group(albumId, setId));

    public static MMessage ClearSet(int albumId, int setId) =>
        QuillmarMessages.Create(CODE, 5, QuillmarMessages.Group(albumId, setId));

    public static MMessage GivePacks(int albumId, int packsAmount, int maxRarity, int cardsAmount) =>
        QuillmarMessages.Create(CODE, 6, QuillmarMessages.Group(albumId, packsAmount, maxRarity, cardsAmount));

    public static MMessage ClearPacks(int albumId) => QuillmarMessages.Create(CODE, 7, albumId);

    public static MMessage GiveStars(int albumId, int starsAmount) =>
        QuillmarMessages.Create(CODE, 8, QuillmarMessages.Group(albumId, starsAmount));

    public static MMessage SetUserLevel(int userLevel) => QuillmarMessages.Create(CODE, 9, userLevel);

    public static MMessage ClearQuest() => QuillmarMessages.Create(CODE, 10);

    public static MMessage AlmostFullStage(int questId, int stageId) =>
        QuillmarMessages.Create(CODE, 11, QuillmarMessages.Group(questId, stageId));

    /// <summary>
    /// Forces the rarity into 4 to 6, so 1 is sent as 4 and 9 as 6. The message names no album,
    /// unlike that for packs.
    /// </summary>
    public static MMessage GiveJokers(int rarity, int quantity) =>
        QuillmarMessages.Create(CODE, 13, QuillmarMessages.Group(Math.Clamp(rarity, 4, 6), quantity));

    public static MMessage PurgePlan() => QuillmarMessages.Create(CODE, 14);
}
