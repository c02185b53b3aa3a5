namespace Kestrune.Client.Features.DiceBoard;

public sealed partial class QuillmarMonopolyTester
{
    private static readonly QuillmarGood[] SomeGoods = [new GoodCoins(1001), new GoodVoucher(1), Pack(3)];

    /// <summary>The letters for the states of plans and tiers: in progress, complete, awarded, locked.</summary>
    public enum eTierState
    {
        I = 0,
        C = 1,
        A = 2,
        L = 3,
    }

    private static GoodCollectiblePack Pack(int rarity) => new(1, maxRarity: rarity);

    /// <summary>The settings of the made-up board for playing without a server.</summary>
    public sealed class TestProgress
    {
        public eTierState tierState { get; set; } = eTierState.I;

        public eTierState planState { get; set; } = eTierState.I;

        public int currentTier { get; set; } = 1;

        public int tiersAmount { get; set; } = 4;

        public int diceAmount { get; set; } = 100;

        public int playerCurrentTile { get; set; }

        public int gemsBalance { get; set; } = 20;

        public int goMax { get; set; } = 100;

        public int goCurrent { get; set; } = 300;

        public int bossMaxHealth { get; set; } = 100;

        public int bossAccumulatedDamage { get; set; } = 50;

        /// <summary>The health that an attack takes from the boss.</summary>
        public int bossDamage { get; set; } = 75;

        /// <summary>The wedge on which the wheel stops, from 0.</summary>
        public int wheelIndex { get; set; }

        public QuillmarGoodsList tierPrizes { get; set; } = new(SomeGoods);

        public QuillmarGoodsList planPrizes { get; set; } = new(SomeGoods);

        /// <summary>The prizes of the wheel, one for each wedge.</summary>
        public List<QuillmarGood> wheelGoods { get; set; } = [.. SomeGoods, .. SomeGoods];

        /// <summary>What the balls of the gumball machine can hold, by their rarity.</summary>
        public Dictionary<int, QuillmarGoodsList> gachaLegend { get; set; } =
            new()
            {
                [1] = new(new GoodGem(4), Pack(3)),
                [2] = new(new GoodPicker(1001), new GoodVoucher(1), Pack(3)),
                [3] = new(new GoodCoins(500), new GoodVoucher(1), Pack(3)),
                [4] = new(Pack(1), Pack(2), Pack(3), new GoodCoins(500), new GoodVoucher(3)),
            };

        public int gachaChestId { get; set; } = 1;

        public QuillmarGoodsList gachaRewardedPrizes { get; set; } = new(new GoodCoins(100), Pack(3));

        /// <summary>Until when the player stays in prison, in Unix seconds; 0 for not at all.</summary>
        public long prisonDuration { get; set; }

        public int outOfPrisonPrice { get; set; } = 5;

        public int outOfPrisonRequiredRoll { get; set; } = 6;

        /// <summary>Until when prizes count twice, in Unix seconds; 0 for not at all.</summary>
        public long doublePrizeDuration { get; set; }
    }
}
