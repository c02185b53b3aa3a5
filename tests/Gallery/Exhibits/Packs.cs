namespace Kestrune.Gallery;

/// <summary>Packs of the album that games bring, and the tables that have them.</summary>
public static class Packs
{
    /// <summary>A game has brought a pack.</summary>
    [Exhibit(After = 2.5)]
    public static void PackWon(Node screen) => Win(new() { maxRarity = 3 });

    [Exhibit(After = 2.5)]
    public static void PackWonWithMoreCards(Node screen) => Win(new() { maxRarity = 2, bonusCards = 2 });

    /// <summary>A game has brought a pack whose rarity was raised.</summary>
    [Exhibit(After = 5.5)]
    public static void PackWonAndRaised(Node screen) => Win(new() { maxRarity = 5, bonusRarity = 3 });

    /// <summary>Tables with packs: sure ones, jokers and packs with more cards. Vouchers pay for games at two tables.</summary>
    [Exhibit]
    public static void TablePacks(Node screen)
    {
        SampleLobby.Fill();
        Albums.Prepare().Ask("A6");
        Pickers.Prepare().Ask("P3");
        var tables = Bg.M.lobby.rooms[0].tables;
        Bg.C.album.featureModel.tableModel!.configs!.InsertRange(
            0,
            [
                new()
                {
                    tableList = [tables[0].id],
                    maxBet = int.MaxValue,
                    maxRarity = [2, 3],
                    chanceToWin = 100,
                },
                new()
                {
                    tableList = [tables[1].id],
                    maxBet = int.MaxValue,
                    maxRarity = [1, 2, 5, 3],
                    jokersMaxRarity = [4],
                },
                new()
                {
                    tableList = [tables[2].id],
                    maxBet = int.MaxValue,
                    maxRarity = [4],
                    isCardBoom = true,
                },
            ]
        );
        Bg.M.voucherGroup.UpdateVouchers([
            new()
            {
                id = 1,
                value = (int)tables[0].bet,
                quantity = 3,
            },
            new()
            {
                id = 2,
                value = (int)tables[1].bet,
                quantity = 1,
            },
        ]);
        Bg.M.player.currentRoom = 0;
        SampleLobby.Show();
    }

    private static void Win(AlbumAwardPackModel pack) =>
        Games.Open(_ =>
        {
            Albums.Prepare();
            pack.albumId = Bg.C.album.featureModel.previewAlbums[0].id;
            Bg.C.album.OnAwardPackMessageReceived(pack);
        });
}
