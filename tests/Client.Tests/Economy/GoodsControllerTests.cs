/*
 * Checks on a headless client how goods reach the player's balances, the goods model and the
 * album. A test either calls UpdateGoods, which counts without any view, or builds items through
 * Show or a goods group, starts a delivery and moves the clock with _client.Run. The asserts
 * therefore depend on how many seconds have passed in total since the delivery began. Controller
 * and Player read the static Bg tree, so the stage must exist before them. Goods in flight are
 * tracked in Player.goodsOnShow, which several tests clear as a new login would.
 */
using System.Collections;
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Economy;

/// <summary>How goods are counted, shown, and flown to their places.</summary>
public sealed class GoodsControllerTests : IDisposable
{
    private readonly ClientStage _client = new();

    private static GoodsController Controller => Bg.C.goods;

    private static PlayerModel Player => Bg.M.player;

    /// <summary>
    /// The initializer of _client has already built the stage when this body runs, which is why the
    /// Bg statics can be used here.
    /// </summary>
    public GoodsControllerTests()
    {
        Controller.LoadCommonBundle();
        Bg.C.album.featureModel.inventory = new();
    }

    public void Dispose()
    {
        // The stage closes first, so a problem noted while it shuts down also fails the test. Even
        // a test whose own asserts pass fails if the client has noted a problem.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// G and E both add to the gems, so 2 + 3 gives 5. Chests are opened to any depth shown here:
    /// 100 in the outer one and 7 in the inner one give 107 coins, with the one PR beside them. V
    /// changes none of the three numbers.
    /// </summary>
    [Theory]
    [InlineData("{C,500},{C,50},{G,2},{E,3}", 550, 5, 0)]
    [InlineData("{C,500},{PR,4}", 500, 0, 4)]
    [InlineData("{CT,1,0,9,2,,{{C,100},{CT,1,0,9,2,,{{C,7},{PR,1}}}}}", 107, 0, 1)]
    [InlineData("{V,1,2,500}", 0, 0, 0)]
    public void Goods_are_counted_by_those_who_keep_them(string goods, long coins, long gems, int hammers)
    {
        Controller.UpdateGoods(Read(goods));
        Assert.Equal((coins, gems, hammers), (Player.balance, Player.gemBalance, Bg.M.goods[GoodPicker.CODE]));
    }

    /// <summary>Keys that were found behind a door can open the next one while they are still on show.</summary>
    [Fact]
    public void Goods_that_are_spent_while_they_are_on_show_leave_no_debt()
    {
        Player.goodsOnShow.Add(new([new GoodStickerPicks(2)]));
        Bg.M.goods.Set(GoodStickerPicks.CODE, 1);
        // With 1 in stock and 2 on show the plain difference would be -1. The indexer stops at 0,
        // while Told still gives the 1 that was set.
        Assert.Equal((0, 1), (Bg.M.goods[GoodStickerPicks.CODE], Bg.M.goods.Told(GoodStickerPicks.CODE)));
    }

    [Theory]
    [InlineData(true, false, 30)]
    [InlineData(true, true, 0)]
    [InlineData(false, false, 30)]
    public void What_was_bought_counts_once_whatever_becomes_of_its_popup(bool isShown, bool isToldBefore, long more)
    {
        var gems = Bg.M.player.gemBalance;
        var popup = PaymentSuccessfulPopup.Create(
            new(new GoodGem(30)),
            PaymentSuccessfulPopup.PurchaseType.NativeStore
        );
        // The message popup enters the queue first, so the purchase popup is still waiting, never
        // shown, when all popups are cleared.
        if (!isShown)
            Bg.C.popups.AddPopUp(MessagePopup.Create("lobby quit msg", 1), fifo: true);
        Bg.C.popups.AddPopUp(popup, fifo: true);
        _client.Run(1);
        // Emptying goodsOnShow says that the total has been told elsewhere and includes these
        // gems, so closing the popup must add 0 and not 30.
        if (isToldBefore)
            Player.goodsOnShow.Clear();
        Bg.C.popups.ClearAllPopups();
        _client.Run(3);
        Assert.Equal(gems + more, Bg.M.player.gemBalance);
    }

    /// <summary>
    /// The 5 belong to user 77 and are still under way when user 78 takes over. If they were added
    /// on arrival, the new user's 3 would become 8.
    /// </summary>
    [Fact]
    public void Goods_that_still_fly_are_not_counted_for_the_next_player()
    {
        Player.SetUserId(77);
        Controller.DeliverGoods(Read("{PR,5}"), null);
        Player.SetUserId(78);
        Bg.M.goods.Set(GoodPicker.CODE, 3);
        _client.Run(3);
        Assert.Equal(3, Bg.M.goods[GoodPicker.CODE]);
    }

    /// <summary>
    /// All three entries belong to excluded kinds, the chest with its contents too, so neither the
    /// 5 nor the 100 coins may appear.
    /// </summary>
    [Fact]
    public void What_somebody_else_counts_is_left_out()
    {
        Controller.UpdateGoods(
            Read("{C,5},{G,2},{CT,1,0,9,2,,{{C,100}}}"),
            GoodsType.Coins,
            GoodsType.MiniGameSecondaryCurrency,
            GoodsType.Chest
        );
        Assert.Equal((0, 0), (Player.balance, Player.gemBalance));
    }

    /// <summary>
    /// Without a quest controller one owner cannot do its part. AD stands after B in the list, so
    /// the 7 shows that counting went on past the failure.
    /// </summary>
    [Fact]
    public void One_owner_with_a_problem_holds_up_nobody_else()
    {
        Bg.C.quest = null!;
        Controller.UpdateGoods(Read("{B,1,3},{AD,7}"));
        Assert.Equal(7, Bg.M.goods[GoodAchievementsDaily.CODE]);
    }

    [Fact]
    public void Packs_reach_the_album_a_second_later()
    {
        // The first number after K is the count of packs, here 3. Nothing may have arrived after
        // 0.9 seconds, and all three must be there after 1.1.
        Controller.UpdateGoods(Read("{K,3,5,3,2}"));
        _client.Run(0.9);
        Assert.Equal(0, Bg.C.album.totalPacks);
        _client.Run(0.2);
        Assert.Equal(3, Bg.C.album.totalPacks);
    }

    [Fact]
    public void A_container_shows_goods_in_the_order_of_their_kinds()
    {
        // The input is out of order on purpose. PR with an amount of 0 and the unknown X2 get no
        // item, and the two C entries end in one.
        var container = Show("{G,2},{PR,0},{K,1,5,3},{CT,0,0,1,1},{C,9},{C,1},{X2,1}");
        Assert.Equal(["C", "K", "G", "CT"], container.itemsMap.Keys.Select(good => good.TypeCode));

        // One excluded kind keeps out both G and E. The second CreateGoods replaces the earlier
        // items instead of adding to them, so just PR is left.
        container.goodsToNotCreate.Add(GoodsType.MiniGameSecondaryCurrency);
        container.CreateGoods(Read("{G,2},{E,2},{PR,1}"));
        _client.Run();
        Assert.Equal("PR", Assert.Single(container.itemsMap).Key.TypeCode);
        Assert.Single(container.Node.Children);
    }

    [Fact]
    public void Each_good_takes_off_after_the_one_before_and_is_counted_once()
    {
        var target = new SKPoint(1000, 50);
        // Only CP gets a place to fly to; CK has none and must be counted all the same.
        Bg.V.floatLayer.Add(new Node("rolls"))
            .At(target.X, target.Y, 0, 0)
            .Add(new GoodsTarget { goodsType = GoodsType.CraftingSpins });
        var container = Show("{CP,20},{CK,300},{C,100},{G,5}");
        var isDone = false;
        container.DeliverGoods(() => isDone = true);
        Assert.Equal((5, 0, 0), (Player.gemBalance, Player.balance, Bg.M.goods[GoodCraftingSpins.CODE]));

        // Gems count at once, coins when they take off, and each of the others before its flight ends.
        _client.Run(0.3);
        Assert.Equal(100, Player.balance);
        // Time adds up over the calls: 0.3, then 1.7, 2.1 and 2.3 seconds. CP is counted by 1.7
        // and CK between 1.7 and 2.1, which shows that the flights start one after the other.
        _client.Run(1.4);
        Assert.Equal((20, 0), (Bg.M.goods[GoodCraftingSpins.CODE], Bg.M.goods[GoodCraftingTokens.CODE]));
        _client.Run(0.4);
        Assert.Equal((20, 300), (Bg.M.goods[GoodCraftingSpins.CODE], Bg.M.goods[GoodCraftingTokens.CODE]));
        _client.Run(0.2);
        Assert.True(isDone);
        Assert.Empty(container.Node.Children);
        // Checked again at the end, since a second count on landing would give 200 coins or 10
        // gems.
        Assert.Equal((100, 5), (Player.balance, Player.gemBalance));
    }

    [Fact]
    public void A_lounge_goes_on_when_the_last_pack_has_landed()
    {
        var row = Show("{K,1,5,3},{K,1,5,4}").Node;
        var isDone = false;
        FrameHooks.StartRoutine(Deliver());
        Assert.True(_client.Stage.RunUntil(() => Packs > 0, 1));
        Assert.True(_client.Stage.RunUntil(() => isDone, 6));
        // No time passes between isDone and this line, so a routine that ended while a pack was
        // still visible would fail here.
        Assert.Equal(0, Packs);

        IEnumerator Deliver()
        {
            // The routine waits for the yielded delivery, so isDone can't be set before that has
            // ended.
            yield return Bg.C.monopoly.baseFeature.DeliverGoods(row, Read("{K,1,5,3},{K,1,5,4}"));
            isDone = true;
        }
    }

    /// <summary>
    /// Inactive children are left out, so a pack that is merely hidden after landing no longer
    /// counts.
    /// </summary>
    private static int Packs =>
        Bg.V.effectsLayer.Children.Count(child => child is { Active: true, Name: "packReceived" });

    [Fact]
    public void Whoever_closes_the_popup_too_soon_still_has_his_goods()
    {
        var container = Show("{C,100},{K,1,5,3},{CP,20},{CK,300}");
        container.DeliverGoods();
        _client.Run(0.1);
        // The row goes after 0.1 seconds, with the delivery hardly begun. The goods must not
        // depend on their items to be counted.
        container.Node.Destroy();
        _client.Run(4);
        Assert.Equal(
            (100, 20, 300),
            (Player.balance, Bg.M.goods[GoodCraftingSpins.CODE], Bg.M.goods[GoodCraftingTokens.CODE])
        );
        Assert.Equal(1, Bg.C.album.totalPacks);
    }

    [Fact]
    public void Goods_shown_where_a_popup_has_just_closed_are_counted_without_a_flight()
    {
        var row = Show("{C,1}").Node;
        row.Destroy();
        // Time passes after Destroy, so both PopulateGoods and DeliverGoods get a row that is
        // already gone.
        _client.Run();
        var goods = Read("{C,100},{K,1,5,3},{CP,20},{V,1,2,500}");
        Controller.PopulateGoods(row, goods, new PromotionGoodsTemplates_OneSizeWithCoins());
        FrameHooks.StartRoutine(Controller.DeliverGoods(row, goods));
        _client.Run(4);
        Assert.Equal((100, 20, 1), (Player.balance, Bg.M.goods[GoodCraftingSpins.CODE], Bg.C.album.totalPacks));
    }

    [Theory]
    [InlineData(false, 107, 1)]
    [InlineData(true, 0, 0)]
    public void What_has_no_item_is_counted_at_the_end_unless_another_login_has_told_it(
        bool isToldBefore,
        long coins,
        int packs
    )
    {
        var isDone = false;
        // With null for the row nothing can fly. The coins are counted together after about a
        // second, 100 + 7 from the chest, and the callback comes with them.
        Controller.DeliverGoods(Read("{C,100},{CT,1,0,9,2,,{{C,7}}},{K,1,5,3}"), null, () => isDone = true);
        _client.Run(0.9);
        Assert.Equal(0, Player.balance);
        if (isToldBefore)
        {
            // A new login raises the counter and empties the list of goods on show. The pending
            // delivery must then add nothing, yet still call back so that its caller can go on.
            Player.logins++;
            Player.goodsOnShow.Clear();
        }
        _client.Run(0.2);
        Assert.Equal((coins, true), (Player.balance, isDone));
        // Packs need a further second after the count, so they are looked up at 2.1 seconds and
        // not at 1.1.
        _client.Run(1);
        Assert.Equal(packs, Bg.C.album.totalPacks);
    }

    [Fact]
    public void A_group_shows_coins_apart_and_says_when_all_has_flown()
    {
        var group = Views.Create("goodsGroup", Bg.V.floatLayer).Find<GoodsGroupView>()!;
        group.Init(Read("{C,1500},{K,1,5,3},{K,1,5,4},{V,1,2,500},{G,7}"));
        _client.Run();
        Assert.Equal("1,500", group.Node.Descendant("amountText")!.Get<Label>()!.Text);
        // Coins have their own label and no item, which leaves four: two packs, the voucher and
        // the gems.
        Assert.Equal(4, group.goodsItemMap.Count);
        Assert.Equal(4 + 4, group.container.Children.Count(child => child.Active));

        var isDone = false;
        group.DeliverGoods(() => isDone = true);
        // The gems' flight comes first, then the time for the voucher and the packs.
        _client.Run(3.7);
        Assert.False(isDone);
        _client.Run(0.2);
        Assert.Equal((true, 7, 2), (isDone, Player.gemBalance, Bg.C.album.totalPacks));
    }

    /// <summary>A side feature that is opened while goods fly tells the balances, which include them.</summary>
    [Theory]
    [InlineData(false, "{G,7}", 0, 7)]
    [InlineData(false, "{CT,1,0,9,2,,{{C,100},{G,7}}}", 100, 7)]
    [InlineData(true, "{CT,1,0,9,2,,{{C,100},{G,7}}}", 100, 7)]
    public void Goods_that_a_new_balance_includes_before_they_arrive_count_once(
        bool isRow,
        string goods,
        long coins,
        long gems
    )
    {
        // Rows and groups deliver by different code, so both ways are tried with the same chest.
        if (isRow)
            Show(goods).DeliverGoods();
        else
        {
            var group = Views.Create("goodsGroup", Bg.V.floatLayer).Find<GoodsGroupView>()!;
            group.Init(Read(goods));
            group.DeliverGoods();
        }
        _client.Run(0.5);
        // These totals already contain the goods, so whatever is still flying must add nothing
        // more. With {G,7} a second count would end at 14.
        Player.SetTotalGems(gems);
        Player.SetTotalBalance(coins);
        _client.Run(5);
        Assert.Equal((coins, gems), (Player.balance, Player.gemBalance));
    }

    [Fact]
    public void A_group_counts_what_was_found_in_its_chests()
    {
        var group = Views.Create("goodsGroup", Bg.V.floatLayer).Find<GoodsGroupView>()!;
        group.Init(Read("{CT,1,0,9,2,,{{C,100},{PR,1}}}"));
        group.DeliverGoods();
        _client.Run(2);
        Assert.Equal((100, 1), (Player.balance, Bg.M.goods[GoodPicker.CODE]));
    }

    [Fact]
    public void What_a_lounge_has_never_shown_is_counted_all_the_same()
    {
        // PopulateGoods was never called for this node, so it has no items that could carry the
        // goods.
        var empty = new Node("goods", Bg.V.floatLayer);
        FrameHooks.StartRoutine(Bg.C.monopoly.baseFeature.PayGoods(empty, Read("{C,100},{PR,1}")));
        _client.Run(2);
        Assert.Equal((100, 1), (Player.balance, Bg.M.goods[GoodPicker.CODE]));
    }

    [Fact]
    public void The_place_that_was_shown_last_takes_the_goods()
    {
        var first = Target("first");
        var second = Target("second");
        Assert.Same(second, Controller.GetGoodsTarget(GoodsType.Hammer));
        // The name "none" fits neither node, and the place shown last is still the answer.
        Assert.Same(second, Controller.GetGoodsTarget("none"));
        second.Node.Active = false;
        Assert.Same(first, Controller.GetGoodsTarget(GoodsType.Hammer));
        first.Node.Destroy();
        _client.Run();
        // The second place still exists but is inactive. An inactive place is never offered, so
        // the answer is null.
        Assert.Null(Controller.GetGoodsTarget(GoodsType.Hammer));

        static GoodsTarget Target(string name) =>
            new Node(name, Bg.V.floatLayer).Add(new GoodsTarget { goodsType = GoodsType.Hammer });
    }

    /// <summary>
    /// The long text rounds days and the short one cuts them off: 2160 minutes are 1.5 days, which
    /// gives "2 days" but "1d". 3600 minutes are 2.5 days and give "2 days", as halves go to the
    /// even number. The short form changes to hours at 120 minutes and to days only above 1440, so
    /// a full day is still "24h".
    /// </summary>
    [Theory]
    [InlineData(1440, "1 day", "24h")]
    [InlineData(1441, "1 days", "1d")]
    [InlineData(2160, "2 days", "1d")]
    [InlineData(3600, "2 days", "2d")]
    [InlineData(86400, "2 Months", "60d")]
    [InlineData(100_000, "2 Months", "69d")]
    [InlineData(119, "119 min", "119m")]
    [InlineData(120, "120 min", "2h")]
    public void Durations_are_short(int minutes, string text, string letters) =>
        Assert.Equal(
            (text, letters),
            (GoodsDuration.Format(TimeSpan.FromMinutes(minutes)), GoodsDuration.FormatShort(minutes))
        );

    [Fact]
    public void Minutes_and_months_are_told_apart_in_other_languages()
    {
        using (var stage = new Headless())
        {
            Clients.Open(stage.Scene, lang: BgLang.Turkish);
            string[] times =
            [
                GoodsDuration.FormatShort(30),
                DateUtils.ToElepasedTime(TimeSpan.FromDays(61)),
                Dates.ConvertToDDHHMMSS(86_400),
            ];
            // The units differ per call: 30 is in minutes, while 86,400 is in seconds and makes
            // one day. Minutes end in "dk" and months in "a", where English could use an m for
            // both.
            Assert.Equal(["30dk", "2a", "1g 00:00:00"], times);
        }
        // The second stage had made its own scene the current one, so the first must be put back
        // before Dispose closes it.
        _client.Stage.Scene.MakeCurrent();
    }

    [Fact]
    public void Every_set_of_views_knows_all_its_views()
    {
        // Sets are found by reflection, GoodsTemplates itself included, so a new set is checked
        // without a change here. Each needs a constructor without parameters, or CreateInstance
        // throws.
        var sets = typeof(GoodsTemplates)
            .Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(GoodsTemplates)));
        foreach (var set in sets.Select(type => (GoodsTemplates)Activator.CreateInstance(type)!))
        foreach (
            var view in typeof(GoodsTemplates).GetProperties().Where(p => p.PropertyType == typeof(SceneObjectRef))
        )
            if (view.GetValue(set) is SceneObjectRef template)
                Assert.NotNull(template.Get());
        // A set may leave a view out by giving null, which the loop skips. This one does so for
        // coins.
        Assert.Null(new PromotionGoodsTemplates_OneSizeWithoutCoins().coinsTemplate);
    }

    /// <summary>
    /// Builds a row of items as a popup would, and lets time pass before it hands out the
    /// container, so that the items are in place when a test looks at them.
    /// </summary>
    private MiniGameGoodsContainer Show(string goods)
    {
        var row = new Node("row", Bg.V.floatLayer).At(100, 300, 900, 130);
        Controller.PopulateGoods(row, Read(goods), new PromotionGoodsTemplates_OneSizeWithCoins());
        _client.Run();
        return row.Get<MiniGameGoodsContainer>()!;
    }

    /// <summary>
    /// In the interpolated string the doubled braces are literal, so "{C,5},{G,2}" becomes
    /// "{{C,5},{G,2}}", a list of goods.
    /// </summary>
    private static QuillmarGoodsList Read(string goods) => Goods.Read($"{{{goods}}}");
}
