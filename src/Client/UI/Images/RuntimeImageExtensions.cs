using Kestrune.Client.Game.Art;

namespace Kestrune.Client.UI;

/// <summary>
/// Shows the pictures of dice, boards, trophies and the gift calendar. Dice and boards that the client paints itself aren't
/// loaded.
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
    ) => image.Load(Addresses.ResolveDiceIconPath(diceId, viewType), SkinPictures.Dice(diceId), showPreloader);

    public static IPromise<Sprite> LoadCupImage(this RuntimeImage image, int cupId) =>
        image.Load(Addresses.ResolveCupIconPath(cupId), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadRingImage(this RuntimeImage image, int ringId) =>
        image.Load(Addresses.ResolveRingIconPath(ringId), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadAlbumImage(this RuntimeImage image, AlbumPreviewModel model) =>
        image.Load(Bg.C.album.ResolveTrophyPath(model), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadGiftCalendarImage(this RuntimeImage image) =>
        image.Load(Addresses.ResolveGiftCalendarPath(), Kept, showPreloader: false);

    public static IPromise<Sprite> LoadBoardImage(this RuntimeImage image, int boardId) =>
        image.Load(Addresses.ResolveTrophyBoardIconPath(boardId), SkinPictures.Board(boardId), showPreloader: true);

    private static IPromise<Sprite> Load(
        this RuntimeImage image,
        string address,
        Sprite? painted,
        bool showPreloader
    ) => painted == null ? image.Load(address, Kept, showPreloader) : image.Show(address, painted);
}
