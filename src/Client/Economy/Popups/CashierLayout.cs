namespace Kestrune.Client.Economy;

/// <summary>A way to lay out the packages of the store. The server chooses one by its id and position.</summary>
public sealed class CashierLayout : Component
{
    [FromView]
    private readonly Node _offers = null!;

    [FromView]
    private readonly Template _offer = null!;

    public string id { get; set; } = "";

    public Cashier.PositionLayout positionLayout { get; set; }

    /// <param name="cashier">The store whose packages are shown.</param>
    /// <param name="skin">The store's own pictures, such as "coin1" for the coins of the first package; null for none.</param>
    public void Fill(Cashier cashier, FeatureSkin? skin)
    {
        // An offer beside the packages has the main button. Once it is hidden, the most popular package gets that button.
        var deal = Node.Find<IMSOfferInitiator>(includeInactive: true);
        var sums = cashier.Cashier_packages.Select(package => package.GoodsList.GetGoodsCoinsValue()).Order().ToList();
        for (var i = 0; i < cashier.Cashier_packages.Count; i++)
        {
            var offer = _offer.Create<IMSOfferView>(_offers);
            offer.Init(cashier, cashier.Cashier_packages[i]);
            if (cashier.Cashier_packages[i].Most_popular)
            {
                deal?.onHidden.Add(offer.MakeMain);
                if (deal is not { Node.Active: true })
                    offer.MakeMain();
            }
            var rank = sums.IndexOf(cashier.Cashier_packages[i].GoodsList.GetGoodsCoinsValue());
            var coin = $"coin{i + 1}";
            if (skin?.sprites.ContainsKey(coin) != true)
                offer.Node.Find<CoinPile>()?.Show(rank / Math.Max(1f, sums.Count - 1));
            if (skin != null)
                offer.PopulateImages(skin.sprites, coin);
        }
        if (skin != null)
            ImageUtils.PopulateDynamicImages(Node, skin.sprites);
    }
}
