namespace Kestrune.Client.Features.Tutorial;

/// <summary>The game's services for the tutorial, with its skin.</summary>
public sealed class SchoolingBaseFeature(SchoolingController schooling) : QMBGBaseFeature
{
    /// <summary>The pictures and sounds of the tutorial's plan, or the usual ones until those are loaded.</summary>
    protected override FeatureSkin skin =>
        schooling.skin ?? (field ??= FeatureSkin.Find(BgAssetsCollection.shipped, "tutorial")!);
}
