namespace Kestrune.Client.Features.Stickers;

/// <summary>The state from which <see cref="TestSpecialStickersComms"/> answers.</summary>
public sealed class TestProgress
{
    private int _tier;

    public string planState { get; set; } = "I";

    public long planDuration { get; set; } = 86400;

    public long dailyDuration { get; set; } = 400;

    public int pickersBalance { get; set; } = 20;

    public List<int> collectedGoods { get; } = [];

    public List<int> openedBoxes { get; } = [];

    public int duplicationBarCount { get; set; }

    public int duplicationBarThreshold { get; set; } = 10;

    /// <summary>Whether the next request for the progress brings another wall.</summary>
    public bool shouldProgressToNextTier { get; set; }

    /// <summary>The prizes of the first wall, one for each door. The second is a sticker that the player already has.</summary>
    public List<QuillmarGood> tier1Goods { get; } =
    [
        new GoodCoins(1000),
        new GoodSticker(1, 2, 1),
        new GoodGem(5),
        new GoodPuzzle(25),
        Pack(2),
        new GoodGem(10),
        new GoodCoins(300000),
        new GoodCoins(500000),
        new GoodGem(3),
        new GoodCoins(25000),
        new GoodCoins(120000),
        new GoodPuzzle(50),
    ];

    public List<QuillmarGood> tier2Goods { get; } =
    [
        new GoodGem(15),
        new GoodCoins(750000),
        Pack(3),
        new GoodPuzzle(100),
        new GoodCoins(1000000),
        new GoodGem(20),
        Pack(1),
        new GoodCoins(500000),
        new GoodPuzzle(75),
        new GoodGem(25),
        new GoodCoins(2000000),
        new GoodSticker(1, 1, 13),
    ];

    public QuillmarGoodsList duplicationBarGoods { get; } = new(new GoodCoins(750000));

    public List<QuillmarGood> tierGoods => _tier == 0 ? tier1Goods : tier2Goods;

    public void BeginPlan() => _tier = 0;

    public void MoveToNextTier()
    {
        _tier++;
        Close();
    }

    /// <summary>Shuts all doors.</summary>
    public void Close()
    {
        collectedGoods.Clear();
        openedBoxes.Clear();
    }

    private static GoodCollectiblePack Pack(int count) => new(count, maxRarity: 5);
}
