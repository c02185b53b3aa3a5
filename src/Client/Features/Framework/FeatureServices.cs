using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>The game's services for one feature, whose skin they use.</summary>
public class FeatureServices(FeatureControllerBase feature) : QMBGBaseFeature
{
    private static readonly Lazy<FeatureSkin> Shared = new(() =>
        FeatureSkin.Find(BgAssetsCollection.shipped, "feature")!
    );

    /// <summary>
    /// Starts a routine. If the lounge is open, the routine pauses while another popup has taken the lounge's place. If it fails,
    /// the lounge is freed, since nothing else would do so.
    /// </summary>
    protected override Routine Run(IEnumerator routine)
    {
        var handle = feature.isLoungeOpen ? feature.popup!.Run(routine) : base.Run(routine);
        handle.OnFailed(feature.Free);
        return handle;
    }

    protected override FeatureSkin skin => feature.skin ?? throw new InvalidOperationException("the skin isn't loaded");

    protected override IReadOnlyDictionary<string, Sound> _defaultSound => Shared.Value.sounds;
}
