using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>A picture or a view that was loaded by its name from the message service.</summary>
public sealed class BannerLoadResult
{
    public BannerLoadResult(Template template) => LoadedTemplate = template;

    public BannerLoadResult(Sprite sprite) => LoadedSprite = sprite;

    public Template? LoadedTemplate { get; }

    public Sprite? LoadedSprite { get; }

    public bool IsTemplate => LoadedTemplate != null;

    public bool IsSprite => LoadedSprite != null;
}

/// <summary>
/// Loads pictures and views by the names that the message service gives them. The list of names is fetched when it is
/// first needed.
/// </summary>
internal sealed class IMSImagePathesController
{
    private const string CMD_GET_IMAGE_PATHS = "getAssetPathList";
    private const string BundleEnding = ".bundle";

    private IPromise<Dictionary<string, string>>? _imagePaths;

    /// <summary>Loads a picture or a view; null when none has this name, or when it can't be loaded.</summary>
    public IPromise<BannerLoadResult?> LoadBannerVisual(string name) =>
        (_imagePaths ??= Fetch()).Then(paths =>
            !paths.TryGetValue(name, out var path) ? Promise.Resolved<BannerLoadResult?>(null)
            : path.EndsWith(BundleEnding, StringComparison.OrdinalIgnoreCase) ? LoadBannerBundle(path)
            : LoadBannerImage(path)
        );

    private static IPromise<BannerLoadResult?> LoadBannerBundle(string path) =>
        BgIMSViewExtensions.LoadIMSView(path).Then(view => view == null ? null : new BannerLoadResult(view));

    private static IPromise<BannerLoadResult?> LoadBannerImage(string path) =>
        Bg
            .C.assetBundles.remoteAssetManager.LoadSprite(BgIMSViewExtensions.ResolveIMSAssetPath(path))
            .Then(sprite => sprite == null ? null : new BannerLoadResult(sprite));

    private IPromise<Dictionary<string, string>> Fetch() =>
        BgIMSController
            .SendPostRequestAsync(CMD_GET_IMAGE_PATHS, [])
            .Then(reply =>
                reply
                    .Array("aLt")
                    .OfType<JsonObject>()
                    .Where(asset => asset.Text("nae") != "" && asset.Text("pah") != "")
                    .GroupBy(asset => asset.Text("nae"))
                    .ToDictionary(assets => assets.Key, assets => assets.Last().Text("pah"))
            )
            .Catch(
                Dictionary<string, string> (error) =>
                {
                    // The list wasn't loaded, so the next caller tries again.
                    _imagePaths = null;
                    Bg.Report($"Failed to Init IMS Image Pathes : {error.Message} ");
                    return [];
                }
            );
}
