/*
 * Hands the snakes controller a fixed plan and progress, with boards that are written as words.
 * Open prepares the lobby, calls Fill and opens the popup; Fill sends the plan, which carries the
 * exclusive stage's board, and then the progress, which carries the main board. BoardOf cuts or
 * extends the main board to the wanted number of rows, and Read turns the words of either board
 * into goods through Things and Ways. Roll stands apart: its result depends on its arguments
 * alone.
 */
namespace Kestrune.Gallery;

/// <summary>Snakes and ladders in the middle of the second tier, shown without a server.</summary>
public static class SampleSnakes
{
    private const int Minute = 60;

    /// <summary>
    /// These words stand alone on a board, while those in Ways need a target after them. The words
    /// empty and coins share the id 59, so they give tiles of the same kind.
    /// </summary>
    private static readonly Dictionary<string, QuillmarGood> Things = new()
    {
        ["start"] = new GoodFake(1, 119),
        ["end"] = new GoodFake(1, 120),
        ["empty"] = new GoodFake(1, 59),
        ["coins"] = new GoodFake(1, 59),
        ["gem"] = new GoodGem(2),
        ["dice"] = new GoodSnLRegularRoll(2),
        ["pack"] = new GoodCollectiblePack(1),
        ["box"] = new GoodFake(1, 118),
        ["wheel"] = new GoodFake(1, 56),
        ["double"] = new GoodFake(1, 54),
        ["mania"] = new GoodFake(1, 115),
        ["stage"] = new GoodFake(1, TileTypes.ID_EXCLUSIVE_STAGE),
    };

    /// <summary>The ids of tiles that lead the token to another tile.</summary>
    private static readonly Dictionary<string, int> Ways = new()
    {
        ["snake"] = 113,
        ["ladder"] = 114,
        ["spring"] = 117,
        ["whirl"] = 121,
    };

    /// <summary>
    /// The 39 words fill three rows. The number after &gt; is the tile to which the way leads, so
    /// adding or removing a word shifts the tiles that such numbers mean.
    /// </summary>
    private const string Tier =
        "start coins ladder>23 pack empty gem coins ladder>16 mania dice coins empty box coins empty coins empty whirl>25 coins "
        + "snake>3 wheel empty ladder>30 coins gem coins double empty coins dice coins empty snake>21 coins stage empty snake>14 "
        + "coins end";

    /// <summary>
    /// One further row of 14 tiles. The leading space lets it be appended straight to the words
    /// before it. Its targets are fixed numbers, so each repeated row leads back to the same tiles
    /// 4 and 33.
    /// </summary>
    private const string Row = " empty coins snake>4 coins spring>33 dice empty gem coins coins wheel coins box empty";

    private const string Night = "start coins gem snake>1 pack coins gem dice coins end";

    /// <param name="change">Changes the player's progress before the client gets it.</param>
    /// <param name="rows">The number of the board's rows, of which at most 3 are in sight.</param>
    /// <param name="isNew">Whether the player has never seen the board.</param>
    public static void Open(Action<SnLPlanProgressModel>? change = null, int rows = 3, bool isNew = false)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.M.player.profilePicture = Views.Shipped.Sprite("fox");
        Fill(change, rows, isNew);
        Bg.C.snl.OpenPopup(show: true, fifo: true).Done();
    }

    public static void Fill(Action<SnLPlanProgressModel>? change = null, int rows = 3, bool isNew = false)
    {
        var now = DateUtils.UnixTimestamp();
        Bg.C.snl.OnPlanMessageReceived(
            new()
            {
                id = 1,
                assetPaths = new() { loungePath = "snakes", buttonImagePath = "snakes-button" },
                dates = new() { startDate = now - Minute, endDate = now + 3_133 * Minute },
                regularDiceBalance = 5,
                isFtueFinished = !isNew,
                ftueAwardedDice = isNew ? 5 : 0,
                exclusive = new()
                {
                    tierState = SnLPlanProgressModel.STATE_PLAYING,
                    tierPrizes = new(new GoodGem(10), new GoodCollectiblePack(1, maxRarity: 3)),
                    boardTiles = Read(Night),
                    playerCurrentTile = 2,
                    gemBalance = 120,
                    nextExclusiveSpinGemCost = 5,
                    tier = 1,
                },
            }
        );
        // Of the eight wedges, the even ones give half their number in gems and the odd ones their
        // number in dice: wedge 6 gives 3 gems, wedge 7 gives 7 dice.
        var progress = new SnLPlanProgressModel
        {
            tierState = SnLPlanProgressModel.STATE_PLAYING,
            planState = SnLPlanProgressModel.STATE_PLAYING,
            regularDiceBalance = 5,
            playerCurrentTile = 5,
            currentTier = 2,
            numberOfTiersToNextJackpot = 5,
            tierPrizes = SamplePrizes.SnakesTier,
            planPrizes = SamplePrizes.SnakesEnd,
            diceManiaThreshold = 10,
            diceManaBalance = 7,
            gemBalance = 120,
            boardTiles = Read(BoardOf(rows)),
            spinGoods =
            [
                .. Enumerable
                    .Range(1, 8)
                    .Select(wedge => new QuillmarGoodsList(
                        wedge % 2 == 0 ? new GoodGem(wedge / 2) : new GoodSnLRegularRoll(wedge)
                    )),
            ],
        };
        // The change can't reach the exclusive stage, which went out with the plan.
        change?.Invoke(progress);
        Bg.C.snl.OnPlanProgressMessageReceived(progress);
    }

    /// <summary>The answer to a roll, with the tiles on which the token stops for each die.</summary>
    public static SnlRollDiceModel Roll(params (int Dice, int[] Stops)[] dice) =>
        new()
        {
            diceBalance = 4,
            diceManiaBalance = dice.Length > 1 ? 0 : 7,
            rollResults =
            [
                .. dice.Select(die => new RollResultModel
                {
                    diceValue = die.Dice,
                    throwDiceLocations = [.. die.Stops],
                }),
            ],
        };

    private static string BoardOf(int rows)
    {
        var things = Tier.Split(' ');
        // A board has rows * 14 - 3 tiles with its end, so 2 rows give 24 words and the end. Ways
        // become coins here, because their targets may lie past the end: ladder>30 is among those
        // 24 words. The number of rows must be at least 1, as 0 would make the range's end
        // negative and throw.
        if (rows < 3)
            return string.Join(' ', things[..(rows * 14 - 4)].Select(thing => thing.Contains('>') ? "coins" : thing))
                + " end";
        // The old end is dropped and put back after the added rows. With 3 rows nothing is added,
        // with 4 the board has 38 + 14 + 1 = 53 tiles.
        return string.Join(' ', things[..^1]) + string.Concat(Enumerable.Repeat(Row, rows - 3)) + " end";
    }

    /// <summary>
    /// A word without &gt; is looked up in Things. One with it is split, so ladder&gt;23 becomes a
    /// GoodFake with 23 in the place of the amount and the ladder's id 114. An unknown word throws
    /// a KeyNotFoundException, so words must be parted by exactly one space.
    /// </summary>
    private static List<QuillmarGoodsList> Read(string board) =>
        [
            .. board
                .Split(' ')
                .Select(thing => thing.Split('>'))
                .Select(thing => new QuillmarGoodsList(
                    thing.Length == 1 ? Things[thing[0]] : new GoodFake(int.Parse(thing[1]), Ways[thing[0]])
                )),
        ];
}
