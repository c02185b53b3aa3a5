namespace Kestrune.Client.Features.Tutorial;

/// <summary>The game's services for the tutorial, with its skin.</summary>
public sealed class SchoolingBaseFeature(SchoolingController schooling) : QMBGBaseFeature
{
    /// <summary>The usual skin, until the lounge has loaded the plan's own.</summary>
    protected override FeatureSkin skin =>
        schooling.skin ?? (field ??= FeatureSkin.Find(BgAssetsCollection.shipped, "tutorial")!);
}
