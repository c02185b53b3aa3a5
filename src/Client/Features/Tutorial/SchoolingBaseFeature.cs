namespace Kestrune.Client.Features.Tutorial;

/// <summary>The host's services, with the tutorial's skin.</summary>
public sealed class SchoolingBaseFeature(SchoolingController schooling) : QMBGBaseFeature
{
    /// <summary>The first lesson comes before the lounge, which brings the plan's own skin.</summary>
    protected override FeatureSkin skin =>
        schooling.skin ?? (field ??= FeatureSkin.Find(BgAssetsCollection.shipped, "tutorial")!);
}
