namespace Kestrune.Client.UI;

/// <summary>The pictures of things that players own.</summary>
public static class RuntimeImageExtensions
{
    private static readonly DeviceStorageOptions Kept = new(90);

    private static DynamicAssetsController Addresses => Bg.C.dynamicAssets;

    public static IPromise<Sprite> LoadDiceImage(
        this RuntimeImage image,
        int diceId,
        int viewType,
        bool showPreloader
    ) => image.Load(Addresses.ResolveDiceIconPath(diceId, viewType), Kept, showPreloader);

    public static IPromise<Sprite> LoadCupImage(this RuntimeImage image, int cupId) =>
        image.Load(Addresses.ResolveCupIconPath(cupId), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadRingImage(this RuntimeImage image, int ringId) =>
        image.Load(Addresses.ResolveRingIconPath(ringId), Kept, showPreloader: true);

    public static IPromise<Sprite> LoadBoardImage(this RuntimeImage image, int boardId) =>
        image.Load(Addresses.ResolveTrophyBoardIconPath(boardId), Kept, showPreloader: true);
}
