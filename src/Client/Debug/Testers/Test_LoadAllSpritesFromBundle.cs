namespace Kestrune.Client.Debug;

/// <summary>Shows all pictures of a bundle side by side, until they are clicked.</summary>
[CheatClass("Bundle Pictures")]
public static class Test_LoadAllSpritesFromBundle
{
    private const float Widescreen = 16 / 9f;

    /// <param name="bundlePath">The address of the bundle, or the folder of a skin under <c>content/features</c>.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void DoTest(string bundlePath) =>
        Bg.C.assetBundles.GetAllAssets(bundlePath).Done(skin => Show(skin.sprites), Tell);

    private static void Show(IReadOnlyDictionary<string, Sprite> sprites)
    {
        var wall = new Node(nameof(Test_LoadAllSpritesFromBundle)).Stretch();
        wall.Add(new HitArea());
        wall.Add<TouchToClosePseudoButton>();
        foreach (var (name, sprite) in sprites)
            new Node(name, wall) { Hittable = false }.Add(new Picture { Sprite = sprite });
        wall.Add(new CustomGridLayout { itemsPerRow = (int)Math.Ceiling(Math.Sqrt(sprites.Count * Widescreen)) });
        Bg.C.popups.DisplayPopup(ProxyPopup.Create(wall, Bg.V.backLayer), PopupDisplayMode.ShowAndRemove);
    }

    private static void Tell(Exception error) => Bg.ReportError(error.Message);
}
