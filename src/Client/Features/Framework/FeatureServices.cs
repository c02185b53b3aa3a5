using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>The host's services with the skin of one feature.</summary>
public class FeatureServices(FeatureControllerBase feature) : QMBGBaseFeature
{
    private static readonly Lazy<FeatureSkin> Shared = new(() =>
        FeatureSkin.Find(BgAssetsCollection.shipped, "feature")!
    );

    /// <summary>
    /// What is shown in the lounge rests while another popup covers the lounge. When a show fails, nothing comes any more that would end
    /// what it has led to.
    /// </summary>
    public override Routine StartRoutine(IEnumerator routine)
    {
        var handle = feature.isLoungeOpen ? feature.popup!.Run(routine) : base.StartRoutine(routine);
        handle.OnFailed(feature.Free);
        return handle;
    }

    protected override FeatureSkin skin => feature.skin ?? throw new InvalidOperationException("the skin isn't loaded");

    protected override IReadOnlyDictionary<string, Sound> _defaultSound => Shared.Value.sounds;
}
