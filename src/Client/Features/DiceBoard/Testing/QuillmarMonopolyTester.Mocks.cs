/*
 * Holds the settings for a game without a server and turns them into a plan. CreateMockPlan puts
 * the values of progress into the messages that a board receives, and
 * QuillmarTestingMonopolySocketComms reads tiles and progress through the tester's instance when
 * it answers. A tile's place in the list is its number on the board, and the cheats replace the
 * list as a whole.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The part of the dice board's cheats that makes up a plan and a board for playing without a server.</summary>
public sealed partial class QuillmarMonopolyTester
{
    /// <summary>What each tile does in a game without a server, and its fixed prize; null for none.</summary>
    public IReadOnlyList<(eTileType Type, QuillmarGood? Goods)> tiles { get; private set; } = CreateTiles();

    /// <summary>
    /// Most of these values reach the board only with the next plan from CreateMockPlan. The boss's
    /// damage, the wheel's index and the gumball's chest and prizes are read again for each answer,
    /// so a change to them counts at once.
    /// </summary>
    public TestProgress progress { get; } = new();

    /// <summary>Restores the usual tiles for playing without a server.</summary>
    [CheatMethod]
    public void SetTilesToDefault() => tiles = CreateTiles();

    /// <summary>
    /// Gives all tiles the same type for playing without a server. Only the type <c>realGood</c> pays the given coins.
    /// </summary>
    [CheatMethod]
    public void SetAllTilesTo(eTileType tile, int coins) =>
        tiles = [.. tiles.Select(_ => (tile, tile == eTileType.realGood ? new GoodCoins(coins) : (QuillmarGood?)null))];

    /// <summary>
    /// The states go out as the names of their enum values, such as "I". The two values named as
    /// durations are passed on as end times in Unix seconds. Each wheel prize gets a list of its
    /// own, so the usual settings give six wedges, 0 to 5. Tiles aren't set here but by
    /// SendGetPlanProgressCommand.
    /// </summary>
    public MonopolyPlanModel CreateMockPlan() =>
        new()
        {
            id = 1,
            dates = new(0, long.MaxValue, 0, 0),
            assetPaths = AssetsPaths.Of(Board.name),
            diceBalance = progress.diceAmount,
            goLegend = [.. progress.gachaLegend.Select(chest => new ChestGoods(chest.Key, new(chest.Value.Goods)))],
            progress = new()
            {
                tierState = $"{progress.tierState}",
                planState = $"{progress.planState}",
                currentTier = progress.currentTier,
                tiersAmount = progress.tiersAmount,
                diceAmount = progress.diceAmount,
                playerCurrentTile = progress.playerCurrentTile,
                gemBalance = progress.gemsBalance,
                goThreshold = progress.goMax,
                goBalance = progress.goCurrent,
                bossMaxHealth = progress.bossMaxHealth,
                bossAccumulatedDamage = progress.bossAccumulatedDamage,
                tierPrizes = new(progress.tierPrizes.Goods),
                planPrizes = new(progress.planPrizes.Goods),
                spinGoods = [.. progress.wheelGoods.Select(good => new QuillmarGoodsList(good))],
                prisonEndDate = progress.prisonDuration,
                outOfPrisonPrice = progress.outOfPrisonPrice,
                outOfPrisonRequiredRoll = progress.outOfPrisonRequiredRoll,
                doublePrizeEndDate = progress.doublePrizeDuration,
            },
        };

    /// <summary>
    /// Makes 28 tiles, numbered 0 to 27 by their order. The teleports must stay at 12 and 27,
    /// because Land in QuillmarTestingMonopolySocketComms names these numbers as targets. Tiles
    /// with null get their effect or prize in Land.
    /// </summary>
    private static (eTileType, QuillmarGood?)[] CreateTiles() =>
        [
            Pays(new GoodCoins(100)),
            (eTileType.randomPack, null),
            (eTileType.banana, null),
            Pays(new GoodGem(10)),
            PaysPack(1),
            Pays(new GoodVoucher(1)),
            Pays(new GoodCoins(100)),
            (eTileType.attackBoss, null),
            (eTileType.banana, null),
            Pays(new GoodGem(10)),
            PaysPack(2),
            Pays(new GoodVoucher(1)),
            (eTileType.teleport, null),
            (eTileType.doublePrize, null),
            (eTileType.prison, null),
            Pays(new GoodCoins(100)),
            (eTileType.attackBoss, null),
            (eTileType.wheel, null),
            Pays(new GoodGem(10)),
            PaysPack(3),
            Pays(new GoodVoucher(1)),
            PaysPack(4),
            (eTileType.attackBoss, null),
            PaysPack(5),
            Pays(new GoodGem(10)),
            (eTileType.randomPack, null),
            PaysPack(6),
            (eTileType.teleport, null),
        ];

    /// <summary>
    /// Keeps the rule that a realGood tile has a prize, on which Land and TileToGoods rely without
    /// a check for null.
    /// </summary>
    private static (eTileType, QuillmarGood?) Pays(QuillmarGood good) => (eTileType.realGood, good);

    /// <summary>
    /// The pack is fixed here, unlike that of a randomPack tile, which Land creates.
    /// </summary>
    private static (eTileType, QuillmarGood?) PaysPack(int rarity) => Pays(Pack(rarity));
}
