namespace Kestrune.Client.Economy;

/// <summary>Counts goods that are won, bought or given, shows them, and lets them fly to where they belong.</summary>
public partial class GoodsController
{
    /// <summary>The versions of the templates for goods.</summary>
    public enum GoodsVariant
    {
        MiniGame = 0,
        Picker = 1,
    }

    /// <summary>The seconds until the album counts received packs, which have to fly there first.</summary>
    private const float PacksDelay = 1;

    private static void UpdatePacksSoon(QuillmarGoodsList goods)
    {
        var login = Bg.M.player.logins;
        Timer
            .Delay(PacksDelay)
            .Done(() =>
            {
                // After another login, the album has its packs from the server, and these would count twice.
                if (Bg.M.player.logins == login)
                    Bg.C.album.TryUpdateGoodsPacks(goods);
            });
    }
}
