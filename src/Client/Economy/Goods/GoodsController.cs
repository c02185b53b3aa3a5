namespace Kestrune.Client.Economy;

/// <summary>
/// The one way of everything that is won, bought or given: into the balances and the features' stocks, onto the screen,
/// and from there to the places where it is counted.
/// </summary>
public partial class GoodsController
{
    /// <summary>Sets of item views that come in several versions.</summary>
    public enum GoodsVariant
    {
        MiniGame = 0,
        Picker = 1,
    }

    /// <summary>Packs reach the album when they have flown there.</summary>
    private const float PacksDelay = 1;

    private static void UpdatePacksSoon(QuillmarGoodsList goods)
    {
        var login = Bg.M.player.logins;
        Timer
            .Delay(PacksDelay)
            .Done(() =>
            {
                // After another login, the album asks how many there are.
                if (Bg.M.player.logins == login)
                    Bg.C.album.TryUpdateGoodsPacks(goods);
            });
    }
}
