namespace Kestrune.Client.Features.Framework;

/// <summary>The host's services with the skin of one feature.</summary>
public class FeatureServices(FeatureControllerBase feature) : QMBGBaseFeature
{
    protected override FeatureSkin skin => feature.skin ?? throw new InvalidOperationException("the skin isn't loaded");
}
