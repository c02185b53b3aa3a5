using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The lounge of the album, with all its views.</summary>
public sealed class AlbumLounge : BaseLounge<BaseAlbumController>
{
    public const string SOUND_AMBIENT = "album_ambient";

    protected override void OnNormalViewInjectReferencesFinish() => feature.baseFeature.StartRoutine(Enter());

    /// <summary>Tells the controller and the views that the album has opened.</summary>
    private IEnumerator Enter()
    {
        yield return _controller.WaitUntilShown();
        _controller.OnLoungeFinish();
        _controller.onLoungeReady.Raise();
    }
}
