/*
 * Plays the server's part by calling the controller's handlers with answers made from the tester's
 * data and the controller's present state. A roll passes through GenerateRollModel, where Walk
 * moves the token for each die and Land settles what its last tile brings; Roll then gives the
 * result to the handler of the regular board or of the exclusive stage. No state is kept here:
 * tile, balances and board are read from the controller, so its progress must have arrived before
 * anyone rolls. Requests for rolls and for the exclusive stage are answered later, through Soon,
 * while the cheats answer within the call.
 */
namespace Kestrune.Client.Features.Snakes;

/// <summary>Answers most requests of snakes and ladders, and rolls the dice, without a server.</summary>
public sealed class TestSnlComms(BaseSnLController snl, SnlTester tester) : ISnLCommunications
{
    private const int Sides = 6;
    private const int ManiaDice = 4;
    private const int DoubleSeconds = 120;

    /// <summary>
    /// The meter must match the threshold exactly, which is the value that Land sets on a dice
    /// mania tile. The exclusive stage has no mania.
    /// </summary>
    private bool IsMania => !snl.isExclusiveStageActive && snl.diceManiaBalance == snl.diceManiaThreshold;

    public void SendGetPlanCommand() => snl.OnPlanMessageReceived(tester.CreateMockPlan());

    public void SendGetTableConfigCommand() { }

    /// <summary>Answers with the player's progress, in which the token is back on the first tile.</summary>
    public IPromise SendGetPlanProgressCommand()
    {
        // Uses the controller's own progress if there is one, so balances and board survive; only
        // the first request creates new data.
        var progress = snl.progress ?? tester.CreateProgressMock();
        (progress.tierState, progress.playerCurrentTile) = (SnLPlanProgressModel.STATE_PLAYING, 0);
        // The duration counts from the arrival of the message. With 50 of 120 seconds left,
        // sending the old 120 would start the time again.
        progress.doublePrizeDuration = snl.doublePrizeRemainingSeconds;
        snl.OnPlanProgressMessageReceived(progress);
        return Promise.Resolved();
    }

    public IPromise SendRollDiceCommand() => Soon(() => Roll(DrawDice()));

    public IPromise SendRollExclusiveDiceCommand() => Soon(() => Roll(DrawDice()));

    public IPromise SendGetExclusiveStageDataCommand() =>
        Soon(() => snl.OnExclusiveStageDataCommandReceived(tester.CreateExclusiveProgressMock()));

    public IPromise SendCloseExclusiveStageCommand() => Soon(() => snl.OnCloseExclusiveStageCommandReceived(true));

    public IPromise SendCollectTierCommand() => Collect(SnLCollectionModel.eCollectionType.tier, tester.tierPrizes);

    public IPromise SendCollectPlanCommand() => Collect(SnLCollectionModel.eCollectionType.plan, tester.planPrizes);

    public IPromise SendCollectExclusiveTierCommand() =>
        Collect(SnLCollectionModel.eCollectionType.exclusiveTier, tester.planPrizes);

    public void SendFinishFtueCommand() { }

    /// <summary>
    /// Sends newly created progress instead of the controller's, which resets the balances and
    /// brings in tiles that were changed by cheats.
    /// </summary>
    public void PurgeUserPlan()
    {
        SendGetPlanCommand();
        snl.OnPlanProgressMessageReceived(tester.CreateProgressMock());
    }

    /// <summary>
    /// Rolls at once. The flag isn't read, because Roll asks the controller which board is active.
    /// </summary>
    public void SetNextRollValue(int rollValue, bool isExclusive) => Roll([Math.Clamp(rollValue, 1, Sides)]);

    public void SetNextDiceMania(IReadOnlyList<int> nextRolls) => Roll(nextRolls);

    /// <summary>
    /// Writes the tile into the controller's own model and passes that model back as an answer. The
    /// progress, or the exclusive stage, must be loaded already.
    /// </summary>
    public void SetPlayerTileIndex(int tileIndex, bool isExclusive)
    {
        if (isExclusive)
        {
            snl.activePlan!.exclusive!.playerCurrentTile = tileIndex;
            snl.OnExclusiveStageDataCommandReceived(snl.activePlan.exclusive);
        }
        else
        {
            snl.progress!.playerCurrentTile = tileIndex;
            snl.OnPlanProgressMessageReceived(snl.progress);
        }
    }

    public void SetTier(int tier, bool isExclusive) => throw new NeedsServerException();

    public void SetRollBalance(int rollsAmount) => throw new NeedsServerException();

    public void SetDiceManiaBalance(int balance) => throw new NeedsServerException();

    public void SetExclusiveItemBalance(int balance) => throw new NeedsServerException();

    public void SetRandomGoodItemBalance(int balance) => throw new NeedsServerException();

    /// <summary>Creates the answer that a server might give to a roll of these numbers.</summary>
    public SnlRollDiceModel GenerateRollModel(IReadOnlyList<int> dice)
    {
        var isMania = IsMania;
        // An ordinary roll takes one from the balance, so 100 becomes 99. A mania takes none but
        // empties the meter, and the exclusive stage is paid in gems, which Roll subtracts.
        var roll = new SnlRollDiceModel
        {
            diceBalance = Math.Max(0, snl.regularRollsAmount - (isMania || snl.isExclusiveStageActive ? 0 : 1)),
            diceManiaBalance = isMania ? 0 : snl.diceManiaBalance,
        };
        // Followed here because the controller's token doesn't move until the answer arrives, and
        // each die starts where the one before it ended.
        var tile = snl.currentTileIndex;
        var isStopped = false;
        foreach (var value in dice)
        {
            var die = new RollResultModel { diceValue = value };
            roll.rollResults.Add(die);
            // Dice after the end or the exclusive stage remain in the answer, with no locations,
            // so that it still has one result for each die.
            if (isStopped)
                continue;
            Walk(die, tile + value);
            // Walk adds at least one tile, so there is a last one. Only this tile is settled, not
            // those passed on the way.
            tile = die.throwDiceLocations[^1];
            var type = TileTypes.GetTileType(snl.GetTileType(tile)!);
            Land(roll, die, type, snl.GetTileType(tile)!);
            isStopped = type is TileTypes.END or TileTypes.EXCLUSIVE_STAGE;
        }
        return roll;
    }

    private void Roll(IReadOnlyList<int> dice)
    {
        // In the exclusive stage the price goes off and won gems are added: 200 gems, a price of
        // 20 and a prize of 200 leave 380. The price itself stays the same for the next roll.
        var roll = GenerateRollModel(dice);
        if (snl.isExclusiveStageActive)
            snl.OnRollExclusiveDiceCommandReceived(
                new()
                {
                    rollResults = roll.rollResults,
                    gemBalance = snl.gemBalance - snl.exclusiveRollGemCost + CountGems(roll),
                    nextExclusiveSpinGemCost = snl.exclusiveRollGemCost,
                }
            );
        else
            snl.OnRollRegularDiceCommandReceived(roll);
    }

    private static int CountGems(SnlRollDiceModel roll) =>
        (int)
            roll
                .rollResults.SelectMany(result => result.awardedGoods?.Goods ?? [])
                .OfType<GoodGem>()
                .Sum(gems => gems.Quantity);

    /// <summary>
    /// The upper bound of Next is excluded, hence the added 1 to reach a six.
    /// </summary>
    private int[] DrawDice() =>
        [.. Enumerable.Range(0, IsMania ? ManiaDice : 1).Select(_ => Random.Shared.Next(1, Sides + 1))];

    /// <summary>Moves the token until it can stay on a tile, or comes to one for the second time.</summary>
    private void Walk(RollResultModel die, int first)
    {
        // From tile 15 a 3 leads to the snake on tile 18 of the usual board and on to tile 10, so
        // the locations are 18 and 10. Targets beyond the board are cut to its last tile: on 53
        // tiles, 55 becomes 52. Stopping at a repeated tile keeps snakes and ladders that lead to
        // each other from looping without end.
        int? next = first;
        while (next is { } tile && !die.throwDiceLocations.Contains(tile = Math.Min(tile, snl.tilesCount - 1)))
        {
            die.throwDiceLocations.Add(tile);
            var goods = snl.GetTileType(tile)!;
            next = TileTypes.GetMovementType(TileTypes.GetTileType(goods)) switch
            {
                TileTypes.BANANA => tile + 1,
                TileTypes.JUMPER => tile + die.diceValue,
                TileTypes.SNAKE or TileTypes.LADDER or TileTypes.ONE_WAY_TELEPORT => (int)goods.Goods[0].Quantity,
                _ => null,
            };
        }
    }

    private void Land(SnlRollDiceModel roll, RollResultModel die, string type, QuillmarGoodsList goods)
    {
        // Types without a case, such as the end or a snake on which a loop was cut off, leave the
        // awarded goods null.
        switch (type)
        {
            case TileTypes.REAL_GOOD or TileTypes.EXCLUSIVE_STAGE:
                die.awardedGoods = goods;
                break;
            case TileTypes.RANDOM_PACK:
                die.awardedGoods = new(DrawPack());
                break;
            case TileTypes.RANDOM_GOOD:
                die.awardedGoods = new(DrawPack(), new GoodCoins(9999), new GoodGem(10));
                break;
            case TileTypes.SPIN:
                // The same index picks the wedge and the goods, so that the wheel stops at what
                // the player gets. The list of wheel prizes mustn't be empty.
                die.spinIndex = Random.Shared.Next(snl.progress!.spinGoods.Count);
                die.awardedGoods = snl.progress.spinGoods[die.spinIndex];
                break;
            case TileTypes.DOUBLE_PRIZE:
                roll.doublePrizeDuration = DoubleSeconds;
                break;
            case TileTypes.DICE_MANIA:
                // Makes IsMania true for the next roll; it also overrides the 0 that a mania has
                // just set.
                roll.diceManiaBalance = snl.diceManiaThreshold;
                break;
        }
    }

    private static GoodCollectiblePack DrawPack()
    {
        var rarity = Random.Shared.Next(1, 7);
        return new(1, rarity, rarity, numCardInPack: 5, maxRarity: rarity, maxRarityNumCards: 5);
    }

    private IPromise Collect(SnLCollectionModel.eCollectionType type, QuillmarGoodsList goods) =>
        Promises.ToPromise(() => snl.OnCollectionMessageReceived(new() { collectionType = type, goods = goods }));

    private static IPromise Soon(Action answer)
    {
        // Returns the promise of Then, not the first one, so that a caller waiting on it goes on
        // only after the controller has handled the answer.
        var promise = new Promise();
        FrameHooks.OnEnterFrame(promise.Resolve);
        return promise.Then(answer);
    }
}
