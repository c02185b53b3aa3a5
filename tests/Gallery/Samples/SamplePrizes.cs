using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.Gallery;

/// <summary>Prizes for the samples, most of them as the server's plans promise them to a player whose usual stake is 4,000 coins.</summary>
internal static class SamplePrizes
{
    private const long Measure = 4000;

    public static QuillmarGoodsList BingoEnd => Of(BingoPlan.Load().Prize);

    public static QuillmarGoodsList DiceBoardEnd => Of(DiceBoardPlan.Load().Prize);

    public static QuillmarGoodsList PuzzleEnd => Of(PuzzlePlan.Load().Prize);

    public static QuillmarGoodsList SnakesTier => Of(SnakesPlan.Load().Tiers[1].Prize);

    public static QuillmarGoodsList SnakesEnd => Of(SnakesPlan.Load().Prize);

    public static QuillmarGoodsList TilesTier => Of(TilesPlan.Load().Tiers[1].Prize);

    public static QuillmarGoodsList TilesAgain => Of(TilesPlan.Load().Again.Prize);

    public static QuillmarGoodsList TilesEnd => Of(TilesPlan.Load().Prize);

    /// <summary>A great prize as it looks to a player whose stakes are high.</summary>
    public static QuillmarGoodsList OfHighLevel => new(new GoodCoins(1_050_000), new GoodGem(5));

    public static QuillmarGoodsList BingoCard(int card) => Of(BingoPlan.Load().Cards[card].Prize);

    private static QuillmarGoodsList Of(IEnumerable<Good> goods) =>
        QuillmarMessages.Create("P7", Good.List(goods.Select(good => good.For(Measure)))).GetGoods(0);
}
