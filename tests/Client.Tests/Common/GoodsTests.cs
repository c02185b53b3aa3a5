/*
 * Checks how goods are parsed from the bracketed message format and from JSON, and how the
 * resulting list is queried and merged. Read wraps a row's text in the outer braces and passes it
 * to Gallery.Goods, and Describe flattens the list into one string, so a single comparison covers
 * names, quantities, ids, order and dropped entries. The later tests ask the list and its goods
 * directly for what Describe leaves out.
 */
using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Common;

/// <summary>How goods are read from messages and JSON, and what can be asked of a list of them.</summary>
public sealed class GoodsTests
{
    [Fact]
    public void A_booster_names_its_feature_however_it_is_told() =>
        Assert.Equal(
            $"BD_{ServiceTypeHelper.PLAN_TYPE_PICKER_ID}",
            new GoodInGameBooster()
                .ParseFromJson(new Good(Good.Booster, 60, ServiceTypeHelper.PLAN_TYPE_PICKER_ID).Json())
                .GoodName
        );

    /// <summary>
    /// Unknown codes and empty braces are dropped, and a missing id reads as 0. Identical packs (K)
    /// are listed once, whereas two equal bags (CT) add up to a quantity of 2; a bag with another
    /// last field stays apart.
    /// </summary>
    [Theory]
    [InlineData("{C,500,0},{ZZ,1,0},{G,2}", "coins 500 #0, gems 2 #0")]
    [InlineData("", "")]
    [InlineData("{},{C,5}", "coins 5 #0")]
    [InlineData("{E,10},{FS,3,0},{FG,3}", "gems 10 #0, formulaStoreGood 3 #0, formulaGuessGood 3 #0")]
    [InlineData("{BM,1,2},{BC,1}", "MGAP 1 #2, stamp 1 #0")]
    [InlineData(
        "{BB,1},{BB,1,3},{CK,5,2},{CK,5,9}",
        " 1 #0, booster_joker 1 #3, crafting_tokens_high 5 #2, crafting_tokens 5 #9"
    )]
    [InlineData("{BK,1,7},{BF,1,999},{B,1,12}", "battlepass_good_monopoly 1 #7, fake 1 #999, board_icon_12 1 #12")]
    [InlineData("{K,2,5,3,1,4,42,0,0,1},{K,2,5,3,1,4,42,0,0,1}", "packJoker3 4 #42")]
    [InlineData("{K}", "pack0 0 #0")]
    [InlineData("{CT,1,0,9,2},{CT,1,0,9,2},{CT,1,0,9,3}", "bag_0 2 #9, bag_0 1 #9")]
    [InlineData("{BD,60,3,2},{SC,1,17}", "BD_0 60 #3, sticker 1 #17")]
    public void Goods_are_read_from_messages(string goods, string expected) =>
        Assert.Equal(expected, Describe(Read(goods)));

    /// <summary>
    /// Unlike an unknown code, a known one with missing or unreadable fields throws, and the valid
    /// gems before it are lost too.
    /// </summary>
    [Theory]
    [InlineData("{C}")]
    [InlineData("{C,abc,0}")]
    [InlineData("{CT,1,0,9}")]
    [InlineData("{BD,60,3}")]
    [InlineData("{CD,1,7}")]
    public void A_wrong_good_fails_the_whole_list(string goods) =>
        Assert.ThrowsAny<Exception>(() => Read($"{{G,1}},{goods}"));

    /// <summary>
    /// Without an id, coins get -1 but additional coins and bags get 0. Quantities may be strings,
    /// entries that aren't objects are skipped, AC adds its two parts (1000 + 250), and a voucher's
    /// vId wins over its id.
    /// </summary>
    [Theory]
    [InlineData("""[{"gTe":"C","quy":100}]""", "coins 100 #-1")]
    [InlineData("""[{"gTe":"C","quy":"7"},5,"text",{"gTe":"??"}]""", "coins 7 #-1")]
    [InlineData("""[{"gTe":"AC","eDa":{"oc":1000,"ac":250}}]""", "additionalCoins 1250 #0")]
    [InlineData("""[{"gTe":"V","quy":2,"id":4,"vId":9,"vae":500}]""", "voucher 2 #9")]
    [InlineData("""[{"gTe":"CD","id":5,"cDNe":"\"Sea\""},{"gTe":"CD","id":5}]""", "cardDeckSkin 1 #5")]
    [InlineData("""[{"gTe":"CT","ter":3,"quy":1}]""", "bag_0 1 #0")]
    public void Goods_are_read_from_json(string goods, string expected) =>
        Assert.Equal(expected, Describe(QuillmarGoodsJsonParser.ParseGoodsList(goods)));

    [Fact]
    public void Goods_say_more_than_their_quantity()
    {
        var list = Read("{V,1,12,500,{a,b},{},{m}},{CT,1,0,9,2,,{{C,100,0}}},{BM,1}");
        var voucher = list.GetGood<GoodVoucher>()!;
        Assert.Equal((500, "m"), (voucher.EntryCost, voucher.TableFilterData.GameModeType));
        Assert.Equal(["a", "b"], voucher.TableFilterData.Variants.Order());
        Assert.Equal(100, list.GetGood<GoodBag>()!.CollectedGoods!.GetGoodsCoinsValue());
        Assert.True(list.MGAP);
        Assert.False(list.PurchaseMission);

        var json = (JsonObject)JsonNode.Parse("""{"gTe":"X","quy":5,"eDa":{"lUp":true,"bae":7}}""")!;
        var experience = (GoodXP)new GoodXP().ParseFromJson(json);
        Assert.Equal((5, true, 7), (experience.Quantity, experience.IsLevelUp, experience.NewBalance));
    }

    [Fact]
    public void A_list_answers_by_class_and_by_code()
    {
        var list = Read("{C,50},{G,2},{E,3}");
        // E is read as a GoodGem as well, yet the lookup by class alone doesn't find it; it takes
        // the code "E", as below. The quantity by type does count both, 2 + 3.
        Assert.Null(Read("{E,3}").GetGood<GoodGem>());
        Assert.Equal(5, list.GetQuantityOfType<GoodGem>());
        Assert.Equal(3, list.GetGood<GoodGem>("E")!.Quantity);
        Assert.Equal((2, "gems"), (list.GetGoodsCountWithoutCoins(), list.GetFirstGoodNonCoins()!.GoodName));

        list.AccumulateGoods(Read("{C,100}"), stack: true);
        Assert.Equal(150, list.GetGoodsCoinsValue());
        list.AccumulateGoods(Read("{C,100}"), stack: false);
        // Unstacked coins become an entry of their own beside the stacked 150, the 2 and the 3;
        // clearing "C" then removes both coin entries.
        Assert.Equal(4, list.Goods.Count);
        list.ClearGoodsOfType("C");
        Assert.False(new QuillmarGoodsList(new GoodCoins(1)).HasGoodsOtherThanCoins());
        Assert.Equal("gems 2 #0, gems 3 #0", Describe(list));
    }

    private static QuillmarGoodsList Read(string goods) => Gallery.Goods.Read($"{{{goods}}}");

    private static string Describe(QuillmarGoodsList list) =>
        string.Join(", ", list.Goods.Select(good => $"{good.GoodName} {good.Quantity} #{good.ID}"));
}
