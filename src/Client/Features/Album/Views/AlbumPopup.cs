namespace Kestrune.Client.Features.Album;

/// <summary>The popup with the album. Its cross leads back a step, as the key does.</summary>
public sealed class AlbumPopup : BgFeaturePopupBase
{
    public override void OnCloseClick() => OnBackButtonClick();
}
