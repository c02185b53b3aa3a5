namespace Kestrune.Client.Features.Tutorial;

/// <summary>The services that the tutorial uses, with the tutorial's own pictures and sounds.</summary>
public sealed class SchoolingBaseFeature(SchoolingController schooling) : QMBGBaseFeature
{
    /// <summary>The pictures and sounds of the tutorial's plan, or the usual ones until those are loaded.</summary>
    protected override FeatureSkin skin =>
        schooling.skin ?? (field ??= FeatureSkin.Find(BgAssetsCollection.shipped, "tutorial")!);
}
