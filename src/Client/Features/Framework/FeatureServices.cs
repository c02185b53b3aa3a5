namespace Kestrune.Client.Features.Framework;

/// <summary>The host's services with the skin of one feature.</summary>
public class FeatureServices(FeatureControllerBase feature) : QMBGBaseFeature
{
    private static readonly Lazy<FeatureSkin> Shared = new(() =>
        FeatureSkin.Find(BgAssetsCollection.shipped, "feature")!
    );

    protected override FeatureSkin skin => feature.skin ?? throw new InvalidOperationException("the skin isn't loaded");

    protected override IReadOnlyDictionary<string, Sound> _defaultSound => Shared.Value.sounds;
}
