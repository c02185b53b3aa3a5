namespace Kestrune.Client.Features.Album;

/// <summary>The sticker album; no season is active.</summary>
public class BgAlbumController
{
    /// <summary>Packs that wait to be opened.</summary>
    public int totalPacksWithJokers => 0;

    public Signal onPacksInventoryChanged { get; } = new();

    /// <summary>Packs that were won, bought or given, until there is an album to open them in.</summary>
    public List<GoodCollectiblePack> packs { get; } = [];

    public void TryUpdateGoodsPacks(QuillmarGoodsList goods) =>
        packs.AddRange(goods.GetGoodsOfType<GoodCollectiblePack>());

    public void UpdateAlbumInventoryFromServer() { }

    public void SendGetTableConfigCommand() { }

    /// <summary>A game has brought packs.</summary>
    public void TryUpdatePacksEndGame(List<AlbumAwardPackModel> packs) { }
}
