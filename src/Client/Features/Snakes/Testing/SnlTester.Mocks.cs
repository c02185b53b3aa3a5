/*
 * Holds the goods on two boards and builds from them the plan, the progress and the exclusive
 * stage that TestSnlComms gives as answers. Both boards are written as short texts, which Read
 * turns into goods. The cheats change only the lists held here, and an answer copies its list when
 * it is created. A changed regular board therefore shows once CreateProgressMock runs again, as it
 * does when the plan is purged, and a changed exclusive board with the next request for that
 * stage.
 */
namespace Kestrune.Client.Features.Snakes;

/// <summary>A plan and two boards for playing without a server.</summary>
public sealed partial class SnlTester
{
    /// <summary>
    /// Counts the first and the last tile too. On a board of nine the last index is 8, which is
    /// also the target written at tile 3 of the exclusive board.
    /// </summary>
    private const int ShortestStage = 9;
    /// <summary>
    /// An index on the regular board, which has the tiles 0 to 52.
    /// </summary>
    private const int LadderTop = 42;

    /// <summary>What <see cref="SetAllTilesTo"/> can lay on the tiles.</summary>
    public enum eTiles
    {
        Mixed,
        Voucher,
        Gems,
        Coins,
        Pack,
        DoublePrize,
        Spin,
        Empty,
        Banana,
        Booster,
        DiceMania,
        ExclusiveStage,
        RandomTile,
        Snakes,
        Ladders,
    }

    /// <summary>What lies on each tile of the regular board when a developer plays without a server.</summary>
    public List<QuillmarGood> tiles { get; private set; } = CreateTiles();

    /// <summary>
    /// ShortenExclusiveStage cuts this list in place; boards that were handed out before have lists
    /// of their own and keep their length.
    /// </summary>
    public List<QuillmarGood> tilesExclusive { get; private set; } = CreateExclusiveTiles();

    public QuillmarGoodsList tierPrizes { get; } = CreatePrize(1000);

    /// <summary>
    /// Also the prize of the exclusive stage, both where it is shown and where TestSnlComms pays
    /// it, so the two agree.
    /// </summary>
    public QuillmarGoodsList planPrizes { get; } = CreatePrize(9999);

    /// <summary>
    /// Puts the same thing on nearly all tiles of the regular board; Mixed restores the usual things. Only for playing without a
    /// server.
    /// </summary>
    [CheatMethod]
    public void SetAllTilesTo(eTiles kind)
    {
        // Starts from the usual board each time, so that the first and the last tile are right
        // whatever was laid before.
        tiles = CreateTiles();
        if (kind == eTiles.Mixed)
            return;
        // Leaves out the first and the last tile, so that the board keeps its start and its end.
        // Snakes all lead to tile 0 and ladders to tile 42, even from tiles beyond it. Tile 42
        // itself falls through to the empty tile, so that the token can stay there.
        for (var index = 1; index < tiles.Count - 1; index++)
            tiles[index] = kind switch
            {
                eTiles.Voucher => new GoodVoucher(1),
                eTiles.Gems => new GoodGem(10),
                eTiles.Coins => new GoodCoins(100),
                eTiles.Pack => Pack(3),
                eTiles.DoublePrize => new GoodFake(1, TileTypes.ID_DOUBLE_PRIZE),
                eTiles.Spin => new GoodFake(1, TileTypes.ID_SPIN),
                eTiles.Banana => new GoodFake(1, TileTypes.ID_BANANA),
                eTiles.Booster => new GoodFake(1, TileTypes.ID_JUMPER),
                eTiles.DiceMania => new GoodFake(1, TileTypes.ID_DICE_MANIA),
                eTiles.ExclusiveStage => new GoodFake(1, TileTypes.ID_EXCLUSIVE_STAGE),
                eTiles.RandomTile => new GoodFake(1, TileTypes.ID_RANDOM_GOOD),
                eTiles.Snakes => new GoodFake(0, TileTypes.ID_SNAKE),
                eTiles.Ladders when index != LadderTop => new GoodFake(LadderTop, TileTypes.ID_LADDER),
                _ => new GoodFake(1, TileTypes.ID_EMPTY),
            };
    }

    /// <summary>
    /// Shortens the board of the exclusive stage to this number of tiles, at least nine, for playing without a server.
    /// </summary>
    [CheatMethod]
    public void ShortenExclusiveStage(int amount)
    {
        // The last tile is kept and moves up behind the remaining ones. With 10, last is 9: of 29
        // tiles the 19 from index 9 to 27 go, and the old tile 28 becomes tile 9. An amount at or
        // above the present length changes nothing.
        var last = Math.Max(amount, ShortestStage) - 1;
        if (last < tilesExclusive.Count - 1)
            tilesExclusive.RemoveRange(last, tilesExclusive.Count - 1 - last);
    }

    /// <summary>Gives the board of the exclusive stage all its tiles again.</summary>
    [CheatMethod]
    public void SetExclusiveTilesToDefault() => tilesExclusive = CreateExclusiveTiles();

    /// <summary>
    /// Leaves the exclusive stage null; it comes with its own answer, from
    /// CreateExclusiveProgressMock.
    /// </summary>
    public SnLPlanModel CreateMockPlan() =>
        new()
        {
            id = 1,
            dates = new(0, long.MaxValue, 0, 0),
            assetPaths = AssetsPaths.Of(Snl.name),
            regularDiceBalance = 100,
            isFtueFinished = true,
        };

    /// <summary>
    /// The meter stands at 3 of 5, so the first roll is an ordinary one; in TestSnlComms only a
    /// dice mania tile fills it. The token begins on tile 0, the default.
    /// </summary>
    public SnLPlanProgressModel CreateProgressMock() =>
        new()
        {
            planState = SnLPlanProgressModel.STATE_PLAYING,
            tierState = SnLPlanProgressModel.STATE_PLAYING,
            currentTier = 1,
            numberOfTiersToNextJackpot = 4,
            regularDiceBalance = 100,
            gemBalance = 200,
            diceManiaThreshold = 5,
            diceManaBalance = 3,
            tierPrizes = tierPrizes,
            planPrizes = planPrizes,
            spinGoods = QuillmarTestGoodsUtils.CreateGoodsListFromTestGoodsList([
                QuillmarTestGoodsExtensions.Coins(1001),
                QuillmarTestGoodsExtensions.Voucher(1),
                QuillmarTestGoodsExtensions.Pack(2, maxRarity: 3),
                QuillmarTestGoodsExtensions.Coins(5000),
                QuillmarTestGoodsExtensions.MonopolyRolls(1),
                QuillmarTestGoodsExtensions.Pack(1, maxRarity: 5),
            ]),
            boardTiles = [.. tiles.Select(tile => new QuillmarGoodsList(tile))],
        };

    /// <summary>
    /// Takes over the player's present gems, so that entering the stage neither gives nor costs
    /// any.
    /// </summary>
    public SnLExclusiveStageModel CreateExclusiveProgressMock() =>
        new()
        {
            tierState = SnLPlanProgressModel.STATE_PLAYING,
            tierPrizes = planPrizes,
            boardTiles = [.. tilesExclusive.Select(tile => new QuillmarGoodsList(tile))],
            gemBalance = Snl.gemBalance,
            nextExclusiveSpinGemCost = 20,
            tier = 1,
        };

    private static QuillmarGoodsList CreatePrize(long coins) =>
        new(new GoodCoins(coins), new GoodVoucher(1), Pack(5, 2));

    /// <summary>
    /// The order is that of the board's text, rarity before quantity, whereas the good takes its
    /// quantity first.
    /// </summary>
    private static GoodCollectiblePack Pack(int rarity, int quantity = 1) => new(quantity, maxRarity: rarity);

    /// <summary>
    /// Targets after "&gt;" are indices into this same list, so adding or removing a tile shifts
    /// what they point to, and LadderTop as well. For example, BF113&gt;10 is tile 18 and sends the
    /// token back to P5 on tile 10.
    /// </summary>
    private static List<QuillmarGood> CreateTiles() =>
        Read(
            """
            BF119 P0 BF114>51 C100 P1 V1 BF117 P2 P3 P4 P5 P6 BF51 BF114>46 BF115 BF116 BF56 BF114>34 BF113>10 BF117 BF118
            P0 BF51 G10 P1 V1 C100 P2 P3 P4 P5 P6 BF54 BF59 BF115 BF116 BF56 BF114>42 BF113>20 BF117 BF118
            P6 BF54 BF115 BF116 BF56 BF51 BF113>0 BF117 BF118 P6 BF51 BF120
            """
        );

    private static List<QuillmarGood> CreateExclusiveTiles() =>
        Read(
            """
            BF119 C9999999 C9999999 BF121>8 G200 BF121>9 BF121>10 P3>4 P4>3 P5>3 P6>2 G500 G1000 C9999999 G1200 G2000 G800 G1200
            C9999999 G1500 G2500 C9999999 G1500 G2500 G1500 G2500 G1500 G2500 BF120
            """
        );

    /// <summary>
    /// Reads tiles from a text: C100 stands for 100 coins, P3>2 for two packs of rarity 3, and BF113>20 for a snake to tile 20.
    /// </summary>
    private static List<QuillmarGood> Read(string text) =>
        [
            .. text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
                .Select<string, QuillmarGood>(tile =>
                {
                    // Cutting digits and ">" off the end leaves the letters: BF113>20 gives the
                    // code BF and the numbers 113 and 20. A tile without a number makes int.Parse
                    // throw.
                    var code = tile.TrimEnd([.. "0123456789>"]);
                    var numbers = tile[code.Length..].Split('>').Select(int.Parse).ToArray();
                    // For BF the second number becomes the quantity, which is where Walk in
                    // TestSnlComms looks for the target tile; it is 0 when absent. Any code not
                    // listed is read as a pack, of which there is one unless a second number is
                    // given.
                    return code switch
                    {
                        "BF" => new GoodFake(numbers.ElementAtOrDefault(1), numbers[0]),
                        "C" => new GoodCoins(numbers[0]),
                        "G" => new GoodGem(numbers[0]),
                        "V" => new GoodVoucher(numbers[0]),
                        _ => Pack(numbers[0], numbers is [_, var quantity] ? quantity : 1),
                    };
                }),
        ];
}
