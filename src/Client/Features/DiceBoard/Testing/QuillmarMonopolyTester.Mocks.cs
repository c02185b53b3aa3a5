namespace Kestrune.Client.Features.DiceBoard;

/// <summary>A plan and a board to play with when there is no server.</summary>
public sealed partial class QuillmarMonopolyTester
{
    private const int WheelSlots = 6;

    private static readonly QuillmarGood[] SomeGoods =
    [
        new GoodCoins(1001),
        new GoodVoucher(1),
        new GoodCollectiblePack(1, maxRarity: 3),
    ];

    /// <summary>What each tile does, and what is won on those that pay.</summary>
    public IReadOnlyList<(eTileType Type, QuillmarGood? Goods)> tiles { get; private set; } = CreateTiles();

    public TestProgress progress { get; } = new();

    /// <summary>Lays the usual board again, for the answers without a server.</summary>
    [CheatMethod]
    public void SetTilesToDefault() => tiles = CreateTiles();

    /// <summary>Makes all tiles alike; those that pay have so many coins.</summary>
    [CheatMethod]
    public void SetAllTilesTo(eTileType tile, int coins) =>
        tiles = [.. tiles.Select(_ => (tile, tile == eTileType.realGood ? new GoodCoins(coins) : (QuillmarGood?)null))];

    public MonopolyPlanModel CreateMockPlan() =>
        new()
        {
            id = 1,
            dates = new(0, long.MaxValue, 0, 0),
            assetPaths = new() { loungePath = Board.name },
            diceBalance = progress.diceAmount,
            goLegend =
            [
                new(1, new(new GoodGem(4), new GoodCollectiblePack(1, maxRarity: 3))),
                new(2, new(new GoodPicker(1001), new GoodVoucher(1), new GoodCollectiblePack(1, maxRarity: 3))),
                new(3, new(new GoodCoins(500), new GoodVoucher(1), new GoodCollectiblePack(1, maxRarity: 3))),
                new(
                    4,
                    new(
                        new GoodCollectiblePack(1, maxRarity: 1),
                        new GoodCollectiblePack(1, maxRarity: 2),
                        new GoodCollectiblePack(1, maxRarity: 3),
                        new GoodCoins(500),
                        new GoodVoucher(3)
                    )
                ),
            ],
            progress = new()
            {
                tierState = MonopolyProgressModel.STATE_PLAYING,
                planState = MonopolyProgressModel.STATE_PLAYING,
                currentTier = 1,
                tiersAmount = 4,
                diceAmount = progress.diceAmount,
                gemBalance = 20,
                goThreshold = 100,
                goBalance = 300,
                bossMaxHealth = 100,
                bossAccumulatedDamage = 50,
                tierPrizes = new(SomeGoods),
                planPrizes = new(SomeGoods),
                spinGoods =
                [
                    .. Enumerable
                        .Range(0, WheelSlots)
                        .Select(slot => new QuillmarGoodsList(SomeGoods[slot % SomeGoods.Length])),
                ],
                outOfPrisonPrice = 5,
                outOfPrisonRequiredRoll = 6,
            },
        };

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

    private static (eTileType, QuillmarGood?) Pays(QuillmarGood good) => (eTileType.realGood, good);

    private static (eTileType, QuillmarGood?) PaysPack(int rarity) =>
        Pays(new GoodCollectiblePack(1, maxRarity: rarity));

    /// <summary>What the mock server goes by; it can be changed.</summary>
    public sealed class TestProgress
    {
        public int diceAmount { get; set; } = 100;

        /// <summary>Of one attack.</summary>
        public int bossDamage { get; set; } = 75;

        /// <summary>Where the wheel stops.</summary>
        public int wheelIndex { get; set; }

        public int gachaChestId { get; set; } = 1;

        public QuillmarGoodsList gachaRewardedPrizes { get; set; } =
            new(new GoodCoins(100), new GoodCollectiblePack(1, maxRarity: 3));
    }
}
