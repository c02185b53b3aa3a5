using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The album, with all its views.</summary>
public sealed class AlbumLounge : BaseLounge<BaseAlbumController>
{
    public const string SOUND_AMBIENT = "album_ambient";

    protected override void OnNormalViewInjectReferencesFinish() => feature.baseFeature.StartRoutine(Enter());

    /// <summary>
    /// Raises <see cref="FeatureControllerBase.onLoungeReady"/> only once for each visit: later changes update single views,
    /// which don't enter again.
    /// </summary>
    private IEnumerator Enter()
    {
        yield return null;
        _controller.OnLoungeFinish();
        _controller.onLoungeReady.Raise();
    }
}
