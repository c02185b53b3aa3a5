namespace Kestrune.Client.Features.Album;

/// <summary>The sticker album; no season is active.</summary>
public class BgAlbumController
{
    /// <summary>Packs that wait to be opened.</summary>
    public int totalPacksWithJokers => 0;

    public Signal onPacksInventoryChanged { get; } = new();

    /// <summary>A game has brought packs.</summary>
    public void TryUpdatePacksEndGame(List<AlbumAwardPackModel> packs) { }
}
