using Kestrune.Client.Game.Art;

namespace Kestrune.Client.UI;

/// <summary>
/// Shows the pictures of dice, boards, trophies and the gift calendar. Dice and boards are painted by the client itself; of those that
/// are newer than the client, the look is loaded before.
/// </summary>
public static class RuntimeImageExtensions
{
    private static readonly DeviceStorageOptions Kept = new(90);

    private static DynamicAssetsController Addresses => Bg.C.dynamicAssets;

    public static IPromise<Sprite> LoadDiceImage(
        this RuntimeImage image,
        int diceId,
        int viewType,
        bool showPreloader
    ) =>
        image.Load(
            Addresses.ResolveDiceIconPath(diceId, viewType),
            () => SkinPictures.Dice(diceId),
            () => LaterSkins.Current.LoadDice(diceId),
            showPreloader
        );

    public static IPromise<Sprite> LoadCupImage(this RuntimeImage image, int cupId) =>
        image.Load(Addresses.ResolveCupIconPath(cupId), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadRingImage(this RuntimeImage image, int ringId) =>
        image.Load(Addresses.ResolveRingIconPath(ringId), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadAlbumImage(this RuntimeImage image, AlbumPreviewModel model) =>
        image.Load(Bg.C.album.ResolveTrophyPath(model), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadGiftCalendarImage(this RuntimeImage image) =>
        image.Load(Addresses.ResolveGiftCalendarPath(), Kept, showPreloader: false);

    public static IPromise<Sprite> LoadBoardImage(this RuntimeImage image, int boardId) =>
        image.Load(
            Addresses.ResolveTrophyBoardIconPath(boardId),
            () => SkinPictures.Board(boardId),
            () => LaterSkins.Current.LoadBoard(boardId),
            showPreloader: true
        );

    /// <param name="address">The address of the picture, which is loaded from there if the look can't be loaded.</param>
    /// <param name="paint">Paints the picture; returns null as long as the client doesn't know the look.</param>
    /// <param name="loadLook">Loads the look.</param>
    private static IPromise<Sprite> Load<T>(
        this RuntimeImage image,
        string address,
        Func<Sprite?> paint,
        Func<IPromise<T>> loadLook,
        bool showPreloader
    ) =>
        paint() is { } painted
            ? image.Show(address, painted)
            : image.Load(
                address,
                () => loadLook().Then(_ => paint()!).Catch(_ => RuntimeImage.Loader.Load(address, Kept)),
                showPreloader
            );
}
