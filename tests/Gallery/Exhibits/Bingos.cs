/*
 * Shows the bingo lounge with sample cards, in states made in two ways. A callback can change the
 * progress model that SampleBingo.Open works with, and messages such as a draw or the use of a
 * booster are handed to the controller once the lounge has had 50 frames to open. The local Open
 * calls SampleBingo.KnowAll first, so that explanations stay out of the way; the exhibits about
 * explanations call SampleBingo.Open themselves. Choose and Draw build on the local Open and add
 * the delayed messages.
 */
namespace Kestrune.Gallery;

/// <summary>The bingo in most of its states.</summary>
public static class Bingos
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 50;

    /// <summary>
    /// One character for each tile, 1 for a marked one; BingoThreeCards passes 25 zeros for an
    /// unmarked card.
    /// </summary>
    private const string Full = "1111111111111111111111111";

    [Exhibit]
    public static void Bingo(Node screen) => Open();

    /// <summary>
    /// Plays the same draw as BingoMarks and differs only in the moment at which it is looked at,
    /// 2.6 against 5.25.
    /// </summary>
    [Exhibit(After = 2.6)]
    public static void BingoBallsFly(Node screen) => Draw(TenBalls());

    /// <summary>On the first card, the drawn balls and a magnet have filled lines.</summary>
    [Exhibit(After = 5.25)]
    public static void BingoMarks(Node screen) => Draw(TenBalls());

    /// <summary>
    /// Builds the first card again from its own numbers, so only the marks and counts change. Its
    /// state is not set to complete, as FillFirst would do.
    /// </summary>
    [Exhibit(After = 2)]
    public static void BingoAfterDraw(Node screen) =>
        Open(progress => progress.tiers[0] = SampleBingo.Card([.. progress.tiers[0].numberedTiles], Full, 12, 3));

    /// <summary>A card gets the last line that it needs and bursts into gold.</summary>
    [Exhibit(After = 6.7, IsMoving = true)]
    public static void BingoCardBursts(Node screen) =>
        Draw(
            new()
            {
                bingoItemsBalance = 41,
                drawnBingoBalls = [62],
                tierUpdates =
                [
                    new()
                    {
                        // The complete state sets this draw apart from TenBalls and RandomMark,
                        // whose cards stay in progress.
                        state = BingoTierModel.STATE_COMPLETE,
                        daubedTiles = [14, 10],
                        currentBingos = 3,
                    },
                ],
                duplicationBarPointsTotal = 6,
                duplicationBarThreshold = 10,
            }
        );

    /// <summary>The full bar's target flies to the random tile that it has marked.</summary>
    [Exhibit(After = 4.5, IsMoving = true)]
    public static void BingoBarMarks(Node screen) =>
        Draw(RandomMark(), progress => progress.currentBarBooster = BingoGoodsExtension.RANDOM_DAUBE);

    [Exhibit(After = 3.6)]
    public static void BingoCardFull(Node screen) => Open(FillFirst);

    [Exhibit(After = 1.8, IsMoving = true)]
    public static void BingoCardCollected(Node screen) =>
        Open(progress =>
        {
            // Has to come first, because it replaces the card and sets its state to complete,
            // which the next line then overwrites.
            FillFirst(progress);
            progress.tiers[0].state = BingoTierModel.STATE_COLLECTED;
        });

    /// <summary>
    /// Without a second argument to Choose, the booster is only selected and not used.
    /// </summary>
    [Exhibit(After = 2)]
    public static void BingoFan(Node screen) => Choose(GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER);

    [Exhibit(After = 2)]
    public static void BingoJoker(Node screen) => Choose(GoodBingoBooster.NAME_BOOSTER_JOKER);

    [Exhibit(After = 2)]
    public static void BingoMagnet(Node screen) => Choose(GoodBingoBooster.NAME_BOOSTER_MAGNET);

    /// <summary>
    /// The booster is selected at frame 50 and the message of its use follows at frame 80.
    /// </summary>
    [Exhibit(After = 2.5)]
    public static void BingoFanMelts(Node screen) =>
        Choose(
            GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER,
            () => Bg.C.bingo.OnUseBlockBreakerBoosterMessageReceived(new(1, 6, 1))
        );

    /// <summary>The joker flies to a tile under ice.</summary>
    [Exhibit(After = 2.1)]
    public static void BingoJokerFlies(Node screen) =>
        Choose(
            GoodBingoBooster.NAME_BOOSTER_JOKER,
            () =>
                Bg.C.bingo.OnUseJokerBoosterMessageReceived(
                    new(
                        3,
                        new()
                        {
                            state = BingoTierModel.STATE_IN_PROGRESS,
                            daubedTiles = [3],
                            currentBingos = 2,
                        },
                        1
                    )
                )
        );

    [Exhibit(After = 1.9)]
    public static void BingoMagnetLinks(Node screen) =>
        Choose(
            GoodBingoBooster.NAME_BOOSTER_MAGNET,
            () => Bg.C.bingo.OnUseMagnetBoosterMessageReceived(new(0, 22, 14, 1))
        );

    /// <summary>Three cards, of which two fit on a page, and three bombs on the first card.</summary>
    [Exhibit(After = 1.5)]
    public static void BingoThreeCards(Node screen) =>
        Open(progress =>
        {
            // The sample brings two cards, and this adds the third. It takes a copy of the first
            // card's numbers, so the two cards do not share one list.
            progress.tiers.Add(
                SampleBingo.Card([.. progress.tiers[0].numberedTiles], new string('0', 25), 0, 2, kind: 2)
            );
            // The index also spreads the bombs' values: tiles 1, 18 and 23 end 1, 18 and 23 hours
            // from now and get the ids 2, 1 and 3.
            foreach (var index in (int[])[1, 18, 23])
                progress.tiers[0].bombedTiles[index] = new(index)
                {
                    endDate = DateUtils.UnixTimestamp() + index * 3600,
                    id = index % 3 + 1,
                };
        });

    [Exhibit(After = 1.5)]
    public static void BingoPlanWon(Node screen) =>
        Open(progress => progress.planState = BingoProgressModel.STATE_COMPLETE);

    /// <summary>The plan's prize is paid, and further cards can still be won.</summary>
    [Exhibit]
    public static void BingoGoesOn(Node screen) => Open(progress => progress.planState = BingoProgressModel.STATE_LOOP);

    /// <summary>
    /// The welcome depends on the progress model and not on the local states, so it appears even
    /// though Open has called KnowAll.
    /// </summary>
    [Exhibit(After = 1.5)]
    public static void BingoWelcome(Node screen) =>
        Open(progress => (progress.completedFtue, progress.ftueAwardedBingoItems) = (false, 20));

    /// <summary>
    /// Goes past the local Open on purpose, since its call of KnowAll would suppress the
    /// explanation.
    /// </summary>
    [Exhibit(After = 1.5)]
    public static void BingoExplainsBar(Node screen) => SampleBingo.Open();

    /// <summary>
    /// Differs from BingoExplainsBar only in the empty bar, which lets the explanation of the ice
    /// come up.
    /// </summary>
    [Exhibit(After = 1.5)]
    public static void BingoExplainsIce(Node screen) => SampleBingo.Open(progress => progress.duplicationBarPoints = 0);

    [Exhibit(After = 1.5)]
    public static void BingoExplainsJoker(Node screen)
    {
        // KnowAll has to run before the joker's state is set back to false, or it would cover that
        // one too. The local Open would call it again, hence the direct call of SampleBingo.Open.
        SampleBingo.KnowAll();
        Bg.C.bingo.SetLocalFTUEState($"{BaseBingoController.FTUE_BOOSTER}joker", false);
        SampleBingo.Open();
    }

    private static void FillFirst(BingoProgressModel progress)
    {
        // The numbers are read from the old card before the new one takes its place. The state is
        // set afterwards, as it belongs to the new card.
        progress.tiers[0] = SampleBingo.Card([.. progress.tiers[0].numberedTiles], Full, 3, 3);
        progress.tiers[0].state = BingoTierModel.STATE_COMPLETE;
    }

    private static void Open(Action<BingoProgressModel>? change = null)
    {
        // Comes before the lounge opens, so that no explanation covers the state to be shown.
        SampleBingo.KnowAll();
        SampleBingo.Open(change);
    }

    /// <param name="booster">The name of the booster, of which the player has two.</param>
    /// <param name="use">Called half a second after the booster is chosen.</param>
    private static void Choose(string booster, Action? use = null)
    {
        Open();
        FrameHooks.OnEnterFrame(
            Opened,
            () =>
            {
                // The inventory is filled before the selection, so that the chosen booster is one
                // that the player has.
                Bg.C.bingo.UpdateBoosterInventory(new() { [booster] = 2 });
                Bg.C.bingo.SetBoosterSelection(booster);
            }
        );
        if (use != null)
            FrameHooks.OnEnterFrame(Opened + 30, use);
    }

    private static void Draw(BingoDrawBallModel draw, Action<BingoProgressModel>? change = null)
    {
        // The change applies to the progress at opening, whereas the draw arrives 50 frames later
        // and plays out over that state.
        Open(change);
        FrameHooks.OnEnterFrame(Opened, () => Bg.C.bingo.OnDrawBallMessageReceived(draw));
    }

    /// <summary>
    /// Four drawn balls whose numbers are marked already. They fill the bar, which marks a random tile on the second card.
    /// </summary>
    public static BingoDrawBallModel RandomMark() =>
        new()
        {
            bingoItemsBalance = 41,
            drawnBingoBalls = [4, 11, 24, 40],
            tierUpdates =
            [
                new()
                {
                    // Only the second card is updated. Tile 13 stands in both lists, as a new mark
                    // and as one that the bar has made, since none of the four balls marks
                    // anything.
                    tierIndex = 1,
                    state = BingoTierModel.STATE_IN_PROGRESS,
                    daubedTiles = [13],
                    randomDaubedTiles = [13],
                    currentBingos = 2,
                },
            ],
            duplicationBarPointsEarned = 4,
            duplicationBarThreshold = 10,
            currentDuplicationBooster = GoodBingoBooster.NAME_BOOSTER_JOKER,
            currentDuplicationBoosterQuantity = 1,
            nextDuplicationBooster = GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER,
        };

    /// <summary>Ten drawn balls. With a magnet they fill lines of the first card, and a bomb goes off on the second.</summary>
    public static BingoDrawBallModel TenBalls()
    {
        // The bomb names the second card by index 1, which has to agree with the update that lists
        // it as exploded.
        var bomb = new BombedTile(0)
        {
            id = 1,
            tierIndex = 1,
            pattern = [1, 2, 3],
        };
        // The bar earns 4 points and ends at 0 of 10, and the draw names a booster won and the
        // next one. The draw of BingoCardBursts ends at 6 and names none.
        return new()
        {
            bingoItemsBalance = 32,
            drawnBingoBalls = [19, 7, 62, 31, 9, 60, 70, 52, 12, 33],
            tierUpdates =
            [
                new()
                {
                    tierIndex = 0,
                    state = BingoTierModel.STATE_IN_PROGRESS,
                    daubedTiles = [1, 10, 14, 21, 22],
                    meltedTiles = [3],
                    currentBingos = 3,
                },
                new()
                {
                    tierIndex = 1,
                    state = BingoTierModel.STATE_IN_PROGRESS,
                    daubedTiles = [0, 2, 3, 9, 13],
                    explodedBombs = [bomb],
                    currentBingos = 3,
                },
            ],
            miniTierUpdates = [new() { tierIndex = 0, daubedTiles = [2] }, new() { tierIndex = 1 }],
            duplicationBarPointsEarned = 4,
            duplicationBarPointsTotal = 0,
            duplicationBarThreshold = 10,
            currentDuplicationBooster = GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER,
            currentDuplicationBoosterQuantity = 1,
            nextDuplicationBooster = GoodBingoBooster.NAME_BOOSTER_MAGNET,
        };
    }
}
