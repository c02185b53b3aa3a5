namespace Kestrune.Client.Messaging;

/// <summary>
/// Finds the views of promotions, in the game or in a downloaded bundle. A bundle without a view brings only pictures, for a
/// view of the game.
/// </summary>
internal static class PromotionViews
{
    private const string MainView = "main_view";

    /// <exception cref="FormatException">The message has no content, or names no template.</exception>
    public static void Validate(IMSInteractionZone iZone)
    {
        if (iZone.DynamicContent == null)
            throw new FormatException($"iZone Data is null. iZone.Id:{iZone.Id}");
        if (iZone.TemplateId == "")
            throw new FormatException($"iZone.TemplateId is null. iZone.Id:{iZone.Id}");
    }

    /// <summary>Returns the view that the message names as its template.</summary>
    public static Template FindTemplate(IMSInteractionZone iZone)
    {
        Validate(iZone);
        return BgAssetsCollection.shipped.Template($"promotions/{iZone.TemplateId}")
            ?? throw new FileNotFoundException($"There is no Template View with id:{iZone.TemplateId}");
    }

    /// <returns>The view, and the skin whose pictures replace those of the view; the skin is null when there is none.</returns>
    public static IPromise<(Template View, FeatureSkin? Skin)> Load(IMSInteractionZone iZone)
    {
        var (source, shipped) = (iZone.Source, BgAssetsCollection.shipped);
        if (shipped.Template($"promotions/{Path.GetFileNameWithoutExtension(source)}") is { } known)
            return Promise.Resolved((known, (FeatureSkin?)null));
        return Bg
            .C.assetBundles.remoteAssetManager.LoadAssetBundle(source)
            .Then(found =>
            {
                var bundle = found.AssetBundle ?? throw new FileNotFoundException(found.ErrorMessage);
                return (
                    bundle.Template(bundle.Views.Count() == 1 ? bundle.Views.First() : MainView)
                        ?? shipped.Template($"promotions/{iZone.TemplateId}")
                        ?? throw new FileNotFoundException(
                            $"BundlePromotionView: could not find {MainView} in the bundle"
                        ),
                    FeatureSkin.Find(bundle, FeatureSkin.NameOf(source))
                );
            });
    }
}
