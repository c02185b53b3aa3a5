/*
 * Plays the server's part for the dice board by handing the controller a fixed plan and progress.
 * Open sets up the lobby, marks the hints as seen unless the player is new, calls Fill and opens
 * the popup. Fill builds the board from the words in Tiles, each looked up in Things. After that,
 * Roll makes the answer to a throw from the progress that the controller holds, and Find gives the
 * index of a tile to aim for.
 */
namespace Kestrune.Gallery;

/// <summary>A dice board in the middle of its third tier, shown without a server.</summary>
public static class SampleDiceBoard
{
    private const int Minute = 60;

    /// <summary>
    /// Each word in Tiles needs an entry here, or Fill fails with a KeyNotFoundException. Tiles
    /// with the same word are built from the same good object.
    /// </summary>
    private static readonly Dictionary<string, QuillmarGood> Things = new()
    {
        ["go"] = new GoodFake(1, MonopolyGoodsExtension.GO_TILE),
        ["attack"] = new GoodFake(1, MonopolyGoodsExtension.BOSS_ATTACK),
        ["empty"] = new GoodFake(1, MonopolyGoodsExtension.EMPTY),
        ["pack"] = new GoodCollectiblePack(1),
        ["teleport"] = new GoodFake(1, MonopolyGoodsExtension.TELEPORT),
        ["gem"] = new GoodGem(1),
        ["dice"] = new GoodMonopolyRoll(2),
        ["banana"] = new GoodFake(1, MonopolyGoodsExtension.BANANA),
        ["wheel"] = new GoodFake(1, MonopolyGoodsExtension.ROULETTE),
        ["prison"] = new GoodFake(1, MonopolyGoodsExtension.PRISON),
        ["double"] = new GoodFake(1, MonopolyGoodsExtension.DOUBLE_PRIZE),
    };

    /// <summary>
    /// Two strings of 14 words make 28 tiles, with go at index 0. The space at the end of the first
    /// string keeps wheel and attack apart. Find returns the first match, so teleport gives 6
    /// although 18 is one too, and an unknown word gives -1.
    /// </summary>
    private static readonly string[] Tiles = (
        "go dice attack empty pack empty teleport gem attack pack dice banana pack wheel "
        + "attack empty empty pack teleport pack attack prison gem empty double banana attack empty"
    ).Split(' ');

    private static readonly QuillmarGood[] Wedges =
    [
        new GoodGem(1),
        new GoodMonopolyRoll(3),
        new GoodMonopolyRoll(2),
        new GoodGem(3),
        new GoodGem(2),
        new GoodCollectiblePack(1, maxRarity: 2),
        new GoodCollectiblePack(1, maxRarity: 1),
        new GoodMonopolyRoll(5),
    ];

    /// <summary>The index of the first tile of a kind, such as "prison".</summary>
    public static int Find(string thing) => Array.IndexOf(Tiles, thing);

    /// <param name="change">Changes the player's progress before the client gets it.</param>
    /// <param name="isNew">Whether the player has never seen the dice board.</param>
    public static void Open(Action<MonopolyProgressModel>? change = null, bool isNew = false)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.M.player.profilePicture = Views.Shipped.Sprite("fox");
        // The keys are saved before the popup opens, so the hints already count as seen by then.
        if (!isNew)
            foreach (
                var name in (string[])
                    [
                        MonopolyGoBarView.FTUE_GO_BAR_FIRST,
                        MonopolyGoBarView.FTUE_GO_BAR_FULL,
                        MonopolyPrisonView.FTUE_PRISON,
                        BaseMonopolyController.FTUE_GUM_BALL,
                    ]
            )
                Bg.M.localData.SaveBool(name, true);
        Fill(change);
        // The hint message follows the plan and the progress, and still comes before the popup
        // opens.
        if (isNew)
            Bg.C.monopoly.OnFtueMessageReceived(new(10));
        Bg.C.monopoly.OpenPopup(show: true, fifo: true).Done();
    }

    public static void Fill(Action<MonopolyProgressModel>? change = null)
    {
        var now = DateUtils.UnixTimestamp();
        Bg.C.monopoly.OnPlanMessageReceived(
            new()
            {
                id = 1,
                assetPaths = new() { loungePath = "diceboard", buttonImagePath = "diceboard-button" },
                dates = new() { startDate = now - Minute, endDate = now + 4_000 * Minute },
                diceBalance = 12,
                goLegend = [.. Enumerable.Range(1, 4).Select(rarity => new ChestGoods(rarity, Chest(rarity)))],
            }
        );
        // The player stands on index 2, an attack tile, and the boss has taken 50 of its 200
        // health.
        var progress = new MonopolyProgressModel
        {
            tierState = MonopolyProgressModel.STATE_PLAYING,
            planState = MonopolyProgressModel.STATE_PLAYING,
            currentTier = 3,
            tiersAmount = 4,
            diceAmount = 12,
            playerCurrentTile = 2,
            bossMaxHealth = 200,
            bossAccumulatedDamage = 50,
            tiles = [.. Tiles.Select(thing => new QuillmarGoodsList(Things[thing]))],
            tierPrizes = new(new GoodCollectiblePack(1, maxRarity: 3), new GoodMonopolyRoll(5)),
            planPrizes = SamplePrizes.DiceBoardEnd,
            outOfPrisonPrice = 10,
            outOfPrisonRequiredRoll = 6,
            goThreshold = 100,
            goBalance = 60,
            gemBalance = 120,
            spinGoods = [.. Wedges.Select(good => new QuillmarGoodsList(good))],
        };
        change?.Invoke(progress);
        Bg.C.monopoly.OnPlanProgressMessageReceived(progress);
    }

    /// <summary>The answer to a roll from where the player stands.</summary>
    public static MonopolyRollDiceModel Roll(int dice, int? next = null, QuillmarGood? won = null, int damage = 0)
    {
        // Fill must have run before, since the controller has no progress to roll from otherwise.
        var progress = Bg.C.monopoly.progress!;
        // The board is a ring: from tile 26 a 4 gives 30 % 28 = 2.
        var reached = (progress.playerCurrentTile + dice) % Tiles.Length;
        // A roll costs one dice, so 12 become 11. A second move is given by next, such as from the
        // teleport on 6 to the one on 18; without it both tile fields are the same. The goBalance
        // stays as it was, even when the player passes go.
        return new()
        {
            dice1 = dice,
            diceBalance = progress.diceAmount - 1,
            bossAccumulatedDamage = progress.bossAccumulatedDamage + damage,
            newPlayerTile = reached,
            nextNewPlayerTile = next ?? reached,
            goods = won == null ? null : new(won),
            goBalance = progress.goBalance,
        };
    }

    /// <summary>
    /// Fill asks for rarities 1 to 4, so the last arm is the chest of rarity 4, though it takes any
    /// other number too.
    /// </summary>
    private static QuillmarGoodsList Chest(int rarity) =>
        rarity switch
        {
            1 => new(new GoodGem(2)),
            2 => new(new GoodGem(3), new GoodMonopolyRoll(2)),
            3 => new(new GoodCollectiblePack(1, maxRarity: 3)),
            _ => new(new GoodGem(10), new GoodMonopolyRoll(5)),
        };
}
