/*
 * Plays the server's part for the dice board: each answered request builds a model and hands it
 * straight to the board's own receiving methods. A plan must come first, since rolls and prizes
 * start from the board's current progress. Roll works out payment, prison and movement, then Land
 * applies the tile on which the token ends. Nothing is stored here; settings come from
 * QuillmarMonopolyTester, and the board holds the results. Some cheats have no made-up answer and
 * throw.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Answers most of the dice board's requests at once, without a server.</summary>
public sealed class QuillmarTestingMonopolySocketComms(BaseMonopolyController board) : IMonopolyCommunications
{
    private const int ONE_MINUTE = 60;
    private const int Sides = 6;
    private const int PrisonPrice = 5;

    /// <summary>
    /// Stands in for the prize on tiles that have none. TileToGoods looks up all types but realGood
    /// and randomPack here, so a type without an entry throws when the progress is built.
    /// </summary>
    private static readonly Dictionary<eTileType, int> Markers = new()
    {
        [eTileType.attackBoss] = MonopolyGoodsExtension.BOSS_ATTACK,
        [eTileType.banana] = MonopolyGoodsExtension.BANANA,
        [eTileType.teleport] = MonopolyGoodsExtension.TELEPORT,
        [eTileType.doublePrize] = MonopolyGoodsExtension.DOUBLE_PRIZE,
        [eTileType.prison] = MonopolyGoodsExtension.PRISON,
        [eTileType.wheel] = MonopolyGoodsExtension.ROULETTE,
        [eTileType.go] = MonopolyGoodsExtension.GO_TILE,
        [eTileType.empty] = MonopolyGoodsExtension.EMPTY,
    };

    private static QuillmarMonopolyTester Tester => QuillmarMonopolyTester.instance;

    /// <summary>
    /// Read from the board at each use, so it follows the latest progress. It is only valid once
    /// the board has a plan.
    /// </summary>
    private MonopolyProgressModel Progress => board.progress!;

    public void SendGetMonopolyPlanCommand() => board.OnPlanMessageReceived(Tester.CreateMockPlan());

    /// <summary>Answers the request for the progress, each time with the beginning of the next tier.</summary>
    public IPromise SendGetPlanProgressCommand()
    {
        // Without a plan there is nothing to continue, so the request ends without a message.
        if (board.progress is not { } last)
            return Promise.Resolved();
        var isOver = last.currentTier > last.tiersAmount;
        // The copy carries over what isn't set below, such as prizes and prices. It must come
        // before the assignments, or it would overwrite them with the old tier's values.
        var next = new MonopolyProgressModel();
        Reflections.CopyPropertiesTo(last, next);
        (next.currentTier, next.bossAccumulatedDamage, next.tilePrize) = (last.currentTier + 1, 0, null);
        (next.tierState, next.planState) = isOver ? ("R", "A") : ("I", "I");
        // Tiles are taken from the tester anew, so changed tiles appear in the progress only from
        // here on, while Land uses them at the next roll.
        next.tiles = [.. Tester.tiles.Select(tile => TileToGoods(tile.Type, tile.Goods))];
        board.OnPlanProgressMessageReceived(next);
        return Promise.Resolved();
    }

    public void SendGetTableConfigCommand() { }

    /// <summary>
    /// The upper bound of Next is exclusive, hence Sides + 1 for numbers from 1 to 6.
    /// </summary>
    public IPromise SendRollDiceCommand() =>
        Promises.ToPromise(() => board.UpdateRollData(Roll(Random.Shared.Next(1, Sides + 1))));

    public IPromise SendCollectTierCommand() =>
        Collect(MonopolyCollectionModel.eCollectionType.tier, Progress.tierPrizes);

    public IPromise SendCollectPlanCommand() =>
        Collect(MonopolyCollectionModel.eCollectionType.plan, Progress.planPrizes);

    /// <summary>
    /// The go balance isn't set, so the answer reports 0 points left in the bar.
    /// </summary>
    public void SendGoCollectCommand() =>
        board.UpdateGoCollectData(
            new() { chestRarity = Tester.progress.gachaChestId, awarededGoods = Tester.progress.gachaRewardedPrizes }
        );

    /// <summary>
    /// The message carries the gems that are left, not the price: 20 gems and a price of 5 give 15.
    /// </summary>
    public IPromise SendPrisonPayGemCommand() =>
        Promises.ToPromise(() =>
            board.OnPayPrisonGemsMessageReceived(new(board.gemBalance - Progress.outOfPrisonPrice))
        );

    public void SendFtueEndCommand() { }

    /// <summary>
    /// Throws, as the other cheats with this exception do. To try other values without a server,
    /// change the tester's progress and ask for a new plan.
    /// </summary>
    public void SendSetRollsCheatCommand(int rollsAmount) => throw new NeedsServerException();

    public void SendSetBossHpCheatCommand(int bossHealth) => throw new NeedsServerException();

    public void SendSetUserTierCheatCommand(int tier) => throw new NeedsServerException();

    public void SendSetNextDiceValueCheatCommand(int diceValue) => board.UpdateRollData(Roll(diceValue));

    /// <summary>
    /// A new plan from the tester's settings replaces the old one. ToggleMockData relies on this to
    /// give the board a made-up plan right after the switch.
    /// </summary>
    public void SendPurgeUserPlanCheatCommand() => SendGetMonopolyPlanCommand();

    public void SendSetGoBarFillPercentageCheatCommand(int goBarFillAmount) => throw new NeedsServerException();

    public void SendSetGoBarFillWithItemsCheatCommand(int amount) => throw new NeedsServerException();

    public void SendFillInGameBarCheatCommand(int amount) => throw new NeedsServerException();

    /// <summary>Makes up the server's answer to a roll of this number.</summary>
    public MonopolyRollDiceModel Roll(int die)
    {
        var last = Progress;
        var (price, prisonEnd) = (0, 0L);
        // A wrong number in prison lowers the price by 1, and the player stays until it reaches 0.
        // With a price of 5, a wrong roll gives 4 and no move; with a price of 1 it gives 0, and
        // the token moves with this same roll. The required number leaves both values at 0, which
        // also frees the player.
        if (board.isInPrison && die != last.outOfPrisonRequiredRoll)
        {
            price = Math.Max(0, last.outOfPrisonPrice - 1);
            prisonEnd = price > 0 ? last.prisonEndDate : 0;
        }
        // Starts from the last known values, with one roll paid but never below 0. Land then
        // changes only what the tile affects; a spinIndex of -1 stays on tiles without a wheel.
        var roll = new MonopolyRollDiceModel
        {
            dice1 = die,
            diceBalance = Math.Max(0, board.currentDiceAmount - 1),
            bossAccumulatedDamage = last.bossAccumulatedDamage,
            goBalance = last.goBalance,
            doublePrizeEndDate = last.doublePrizeEndDate,
            outOfPrisonPrice = price,
            prisonEndDate = prisonEnd,
            spinIndex = -1,
        };
        var tile = last.playerCurrentTile;
        // The remainder leads past the last tile to the start: from tile 26, a 4 gives 30 % 28 =
        // 2.
        if (prisonEnd == 0)
            tile = (tile + die) % Tester.tiles.Count;
        roll.newPlayerTile = roll.nextNewPlayerTile = tile;
        // A player who stays in prison must not land again, as the prison tile would set the price
        // back to 5 and start a new minute.
        if (prisonEnd == 0)
            Land(roll);
        QuillmarLogger.Debug(
            $"Monopoly Roll dice new tile is:{tile},tile is type:{board.GetTileType(tile)},dice value:{die}"
        );
        QuillmarLogger.Debug($"Monopoly Roll dice next tile is {board.GetTileType(roll.nextNewPlayerTile)} ");
        if (roll.prisonEndDate > 0)
            QuillmarLogger.Debug($"Monopoly roll is in prison,gem cost:{roll.outOfPrisonPrice}");
        return roll;
    }

    private IPromise Collect(MonopolyCollectionModel.eCollectionType type, QuillmarGoodsList? goods) =>
        Promises.ToPromise(() => board.UpdateCollectionData(new() { collectionType = type, goods = goods }));

    private void Land(MonopolyRollDiceModel roll)
    {
        // A jump happens only once, since the switch below has no case for teleports or bananas.
        // On the usual board, the teleports at 12 and 27 lead to each other, and the banana at 2
        // leads to 3.
        roll.nextNewPlayerTile = Tester.tiles[roll.newPlayerTile].Type switch
        {
            eTileType.teleport => Tester.tiles.Count - 1 == roll.newPlayerTile ? 12 : 27,
            eTileType.banana => Math.Min(roll.newPlayerTile + 1, Tester.tiles.Count - 1),
            _ => roll.newPlayerTile,
        };
        // The prize is that of the tile where the token ends, so the banana at 8 pays the 10 gems
        // of tile 9.
        var (type, good) = Tester.tiles[roll.nextNewPlayerTile];
        switch (type)
        {
            case eTileType.realGood:
                roll.goods = new(good!);
                // Rolls won here are added after the payment for this roll.
                roll.diceBalance += roll.goods.GetQuantityOfType<GoodMonopolyRoll>();
                break;
            case eTileType.randomPack:
                roll.goods = new(new GoodCollectiblePack(1, numCardInPack: 5, maxRarity: 3, maxRarityNumCards: 5));
                break;
            case eTileType.attackBoss:
                // The damage stops at the boss's full health: 50 + 75 is cut to 100 with the usual
                // settings.
                roll.bossAccumulatedDamage = Math.Clamp(
                    roll.bossAccumulatedDamage + Tester.progress.bossDamage,
                    0,
                    Progress.bossMaxHealth
                );
                break;
            case eTileType.doublePrize:
                // The minute counts from now and replaces any time that is left.
                roll.doublePrizeEndDate = DateUtils.UnixTimestamp() + ONE_MINUTE;
                break;
            case eTileType.prison:
                (roll.outOfPrisonPrice, roll.prisonEndDate) = (PrisonPrice, DateUtils.UnixTimestamp() + ONE_MINUTE);
                break;
            case eTileType.wheel:
                // Index and prize must belong to the same wedge. The index has to be below the
                // number of spinGoods.
                roll.spinIndex = Tester.progress.wheelIndex;
                roll.goods = Progress.spinGoods![roll.spinIndex];
                break;
        }
    }

    /// <summary>
    /// Gives each tile a list with exactly one good, either its prize, a plain pack for randomPack,
    /// or a fake good with the type's marker.
    /// </summary>
    private static QuillmarGoodsList TileToGoods(eTileType type, QuillmarGood? good) =>
        new(
            type switch
            {
                eTileType.realGood => good!,
                eTileType.randomPack => new GoodCollectiblePack(),
                _ => new GoodFake(1, Markers[type]),
            }
        );
}
