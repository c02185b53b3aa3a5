using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The album, with all its views.</summary>
public sealed class AlbumLounge : BaseLounge<BaseAlbumController>
{
    public const string SOUND_AMBIENT = "album_ambient";

    protected override void OnNormalViewInjectReferencesFinish() => feature.baseFeature.StartRoutine(Enter());

    /// <summary>What the controller announces later changes single views: only the opening lets everything enter.</summary>
    private IEnumerator Enter()
    {
        yield return null;
        _controller.OnLoungeFinish();
        _controller.onLoungeReady.Raise();
    }
}
