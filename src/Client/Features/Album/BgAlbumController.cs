namespace Kestrune.Client.Features.Album;

/// <summary>The sticker album; no season is active.</summary>
public class BgAlbumController
{
    /// <summary>Packs that wait to be opened.</summary>
    public int totalPacksWithJokers => 0;

    /// <summary>The album on show.</summary>
    public object? viewedAlbum => null;

    public Signal onPacksInventoryChanged { get; } = new();

    /// <summary>Packs that were won, bought or given, until there is an album to open them in.</summary>
    public List<GoodCollectiblePack> packs { get; } = [];

    public void TryUpdateGoodsPacks(QuillmarGoodsList goods) =>
        packs.AddRange(goods.GetGoodsOfType<GoodCollectiblePack>());

    public void UpdateAlbumInventoryFromServer() { }

    public void SendGetCurrentAlbumDataCommand() { }

    public void SendGetTableConfigCommand() { }

    /// <summary>Where the picture is that announces the album; empty without one.</summary>
    public string ResolveNewContentUnlockedImagePath() => "";

    public void OpenCurrentAlbumPopup() { }

    /// <summary>A game has brought packs.</summary>
    public void TryUpdatePacksEndGame(List<AlbumAwardPackModel> packs) { }
}
