namespace Kestrune.Client.Messaging;

/// <summary>
/// Finds the views of promotions. Those that the game doesn't have are loaded as bundles. A bundle without a view has the
/// pictures for the view that the message names.
/// </summary>
internal static class PromotionViews
{
    private const string MainView = "main_view";

    /// <summary>The layout that a message asks for.</summary>
    public static Template FindTemplate(IMSInteractionZone iZone)
    {
        if (iZone.DynamicContent == null)
            throw new FormatException($"iZone Data is null. iZone.Id:{iZone.Id}");
        if (iZone.TemplateId == "")
            throw new FormatException($"iZone.TemplateId is null. iZone.Id:{iZone.Id}");
        return BgAssetsCollection.shipped.Template($"promotions/{iZone.TemplateId}")
            ?? throw new FileNotFoundException($"There is no Template View with id:{iZone.TemplateId}");
    }

    /// <returns>The view, and the skin whose pictures replace the view's own; null without one.</returns>
    public static IPromise<(Template View, FeatureSkin? Skin)> Load(IMSInteractionZone iZone)
    {
        var (source, shipped) = (iZone.Source, BgAssetsCollection.shipped);
        if (shipped.Template($"promotions/{Path.GetFileNameWithoutExtension(source)}") is { } known)
            return Promise.Resolved((known, (FeatureSkin?)null));
        return Scene
            .Current.Single(() => new BundleLoader(shipped))
            .Load(BgIMSViewExtensions.ResolveIMSAssetPath(source), default)
            .Then(bundle =>
                (
                    bundle.Template(bundle.Views.Count() == 1 ? bundle.Views.First() : MainView)
                        ?? shipped.Template($"promotions/{iZone.TemplateId}")
                        ?? throw new FileNotFoundException(
                            $"BundlePromotionView: could not find {MainView} in the bundle"
                        ),
                    FeatureSkin.Find(bundle, FeatureSkin.NameOf(source))
                )
            );
    }
}
