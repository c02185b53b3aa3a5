namespace Kestrune.Client.Features.Framework;

/// <summary>The game's services for boosters, which have no skin.</summary>
public sealed class BoosterBaseFeature : QMBGBaseFeature
{
    protected override FeatureSkin skin => throw new NotSupportedException("boosters have no skin");
}
