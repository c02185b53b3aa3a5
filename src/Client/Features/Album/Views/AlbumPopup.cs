namespace Kestrune.Client.Features.Album;

/// <summary>The popup with the album. Its close button leads one step back, as the Escape key does.</summary>
public sealed class AlbumPopup : BgFeaturePopupBase
{
    public override void OnCloseClick() => OnBackButtonClick();
}
