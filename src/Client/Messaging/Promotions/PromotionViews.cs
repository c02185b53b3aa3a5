namespace Kestrune.Client.Messaging;

/// <summary>The views of promotions. Those that the game doesn't have arrive as bundles.</summary>
internal static class PromotionViews
{
    private const string MainView = "main_view";

    /// <param name="source">Path of a bundle below the root of the remote assets.</param>
    public static IPromise<Template> Load(string source)
    {
        var shipped = BgAssetsCollection.shipped;
        if (shipped.Template($"promotions/{Path.GetFileNameWithoutExtension(source)}") is { } known)
            return Promise.Resolved(known);
        return Scene
            .Current.Single(() => new BundleLoader(shipped))
            .Load(BgIMSViewExtensions.ResolveIMSAssetPath(source), default)
            .Then(bundle =>
                bundle.Template(bundle.Views.Count() == 1 ? bundle.Views.First() : MainView)
                ?? throw new FileNotFoundException($"BundlePromotionView: could not find {MainView} in the bundle")
            );
    }
}
