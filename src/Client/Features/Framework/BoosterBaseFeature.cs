namespace Kestrune.Client.Features.Framework;

/// <summary>The services for the boosters, which have no looks of their own.</summary>
public sealed class BoosterBaseFeature : QMBGBaseFeature
{
    protected override FeatureSkin skin => throw new NotSupportedException("boosters have no skin");
}
