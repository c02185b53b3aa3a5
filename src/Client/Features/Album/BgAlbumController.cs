namespace Kestrune.Client.Features.Album;

/// <summary>The sticker album; no season is active.</summary>
public class BgAlbumController { }
