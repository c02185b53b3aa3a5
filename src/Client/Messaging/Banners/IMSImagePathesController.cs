using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Pictures by the names that the message service gives them. The list is fetched when it is first needed.</summary>
internal sealed class IMSImagePathesController
{
    private IPromise<Dictionary<string, string>>? _imagePaths;

    public IPromise<Sprite?> LoadBannerVisual(string name) =>
        (_imagePaths ??= Fetch()).Then(paths =>
            paths.TryGetValue(name, out var path)
                ? LoaderTools
                    .LoadSprite(BgIMSViewExtensions.ResolveIMSAssetPath(path), null, ImageCache.Disk)
                    .Then(Sprite? (sprite) => sprite)
                : Promise.Resolved<Sprite?>(null)
        );

    private IPromise<Dictionary<string, string>> Fetch() =>
        BgIMSController
            .SendPostRequestAsync("getAssetPathList", [])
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
                    // The next one who asks may have more luck.
                    _imagePaths = null;
                    Bg.Report($"Failed to Init IMS Image Pathes : {error.Message} ");
                    return [];
                }
            );
}
