using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The lounge of the album, with all its views.</summary>
public sealed class AlbumLounge : BaseLounge<BaseAlbumController>
{
    public const string SOUND_AMBIENT = "album_ambient";

    protected override void OnNormalViewInjectReferencesFinish() => feature.baseFeature.StartRoutine(Enter());

    /// <summary>Tells the views once for each visit that the album is open, so that they enter.</summary>
    private IEnumerator Enter()
    {
        yield return null;
        _controller.OnLoungeFinish();
        _controller.onLoungeReady.Raise();
    }
}
