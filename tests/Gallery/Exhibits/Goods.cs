/*
 * Draws goods from lists in the server's notation, which Read turns into objects. Each exhibit
 * loads the common bundle before it fills a container, and the template passed to PopulateGoods
 * decides how the goods are laid out. The exhibits with moving goods share Deliver, which shows
 * the sample lobby first, because the goods need places there to fly to.
 */
namespace Kestrune.Gallery;

/// <summary>Goods of many kinds, in rows and on their way to the player.</summary>
public static class Goods
{
    /// <summary>The goods of each row, as a server writes them.</summary>
    private static readonly string[] Rows =
    [
        "{{C,12500},{K,3,5,3,2},{K,1,1,6,1,0,0,0,0,1},{V,2,0,500},{B,1,3},{CB,120,1},{BB,2,1},{BB,2,2},{BB,2,3}}",
        "{{AR,10080},{BD,3600,0,2,5},{BD,172800,0,1.5,7},{BI,25},{MR,40},{PR,12},{PH,7},{G,150},{CP,20}}",
        "{{CK,300},{SD,15},{AM,80},{AD,10},{TF,30},{TB,1},{TW,2},{TX,3},{FG,5}}",
        "{{BK,1,7},{CT,1,0,9,2},{CT,4,0,9,3},{PA,6},{SP,8},{K,2,4,7,1}}",
    ];

    [Exhibit]
    public static void AllGoods(Node screen)
    {
        screen.Add(new Panel { Painter = Painters.Create("plate") });
        Bg.C.goods.LoadCommonBundle();
        for (var i = 0; i < Rows.Length; i++)
        {
            // Rows are 172 apart and 150 high, which leaves a gap of 22. The fourth begins at 16 +
            // 3 × 172 = 532 and ends at 682.
            var row = new Node($"row {i}", screen).At(20, 16 + 172 * i, 1240, 150);
            Bg.C.goods.PopulateGoods(row, Read(Rows[i]), new PromotionGoodsTemplates_OneSizeWithCoins());
        }
    }

    [Exhibit]
    public static void GoodsInSmallPlaces(Node screen)
    {
        screen.Add(new Panel { Painter = Painters.Create("plate") });
        Bg.C.goods.LoadCommonBundle();
        var goods = Read("{{C,1250000},{K,3,5,3,2},{V,2,0,500},{G,150},{PR,12}}");
        var small = new Node("small", screen).At(40, 40, 300, 60);
        Bg.C.goods.PopulateGoods(small, goods, new PromotionGoodsTemplates_OneSizeWithCoins());
        var narrow = new Node("narrow", screen).At(40, 140, 300, 150);
        Bg.C.goods.PopulateGoods(narrow, goods, new PromotionGoodsTemplates_OneSizeLongCoins());
        var prize = new Node("prize", screen).At(440, 40, 260, 58);
        prize
            .Add(new MiniGameGoodsContainerCoinsTextVariant())
            .CreateGoods(Read("{{C,1500},{G,15}}"), new PickerTierGoodsTemplate(), CurrencyFormat.LONG);
    }

    [Exhibit]
    public static void GoodsGroup(Node screen)
    {
        Bg.C.goods.LoadCommonBundle();
        Views
            .Show("goodsGroup", screen)
            .Find<GoodsGroupView>()!
            .Init(Read("{{C,1250000},{K,3,5,3,2},{V,2,0,500},{G,150},{PR,12}}"));
    }

    [Exhibit]
    public static void GoodsColumn(Node screen)
    {
        Bg.C.goods.LoadCommonBundle();
        var (view, goods) = (Views.Show("goodsColumn", screen), Read("{{K,3,5,3,2},{V,2,0,500}}"));
        var column = view.Find<VoucherGroupView>()!;
        column.Init(goods);
        // The extension gets the column as well as the goods, so the column is filled first.
        view.Find<GoodsGroupViewExtensions>()!.Initialize(goods, column);
    }

    /// <summary>Goods fly to the balance, the album and the other places that count them.</summary>
    [Exhibit(After = 1.1, IsMoving = true)]
    public static void GoodsFlying(Node screen) => Deliver("{{C,1250},{K,2,5,3,2},{V,1,0,500},{G,150}}");

    /// <summary>Coins and gems have reached their balances, which show how many were added.</summary>
    [Exhibit(After = 2.6, IsMoving = true)]
    public static void GoodsArriving(Node screen) => GoodsFlying(screen);

    /// <summary>
    /// A chest can carry its own list of goods as its last field. The first chest here holds coins,
    /// a card entry and an SP entry, the second only gems.
    /// </summary>
    [Exhibit(After = 1.5, IsMoving = true)]
    public static void ChestReceived(Node screen) =>
        Deliver("{{CT,1,0,9,2,,{{C,750},{K,1,5,4,2},{SP,5}}},{CT,1,0,8,2,,{{G,20}}}}");

    private static void Deliver(string goods)
    {
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill();
        SampleLobby.Show();
        // The row hangs on the float layer and not on the exhibit's node, so that it lies above
        // the lobby.
        var row = new Node("row", Bg.V.floatLayer).At(340, 300, 600, 130);
        var list = Read(goods);
        Bg.C.goods.PopulateGoods(row, list, new PromotionGoodsTemplates_OneSizeWithCoins());
        row.Get<MiniGameGoodsContainer>()!.DeliverGoods();
    }

    /// <summary>
    /// Wraps the list in a message, because the decoder reads whole messages, and takes the first
    /// component back out. For {{G,15}} the decoder gets C1{{{G,15}}}, and component 0 is the list
    /// again.
    /// </summary>
    public static QuillmarGoodsList Read(string goods) =>
        QuillmarGoodsParamsParser.ParseGoodsList(new StringDecoder().Decode($"C1{{{goods}}}").GetComp(0));
}
