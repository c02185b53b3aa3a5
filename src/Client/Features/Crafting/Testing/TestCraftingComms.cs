/*
 * Stands in for the server by building each answer on the spot and calling the controller's
 * callback before the request returns. It keeps little itself: the starting village and whether a
 * village's prize was just collected. Everything else is read from the controller's plan and
 * progress, so both must have been loaded before a building is changed or a prize collected.
 * Collecting a village's prize only sets a flag, and the next request for progress moves the
 * player on. Commands that can't be imitated here throw NeedsServerException.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>Answers most of the village's requests at once, without a server.</summary>
public sealed class TestCraftingComms(BaseCraftingController village) : ICraftingCommunications
{
    private const int Tiers = 15;
    /// <summary>
    /// Also serves as the number of buildings in a village and of upgrade prizes in the plan, so a
    /// change affects all three.
    /// </summary>
    private const int MaxLevel = 5;
    /// <summary>
    /// The price of the first level, and the amount by which each further level costs more.
    /// </summary>
    private const int BuildingStep = 100;

    /// <summary>
    /// How many skins the villages take turns with: villages 1, 2 and 3 get skins 1, 2 and 3, and
    /// village 4 gets skin 1 again.
    /// </summary>
    private const int Looks = 3;

    /// <summary>
    /// Set when a village's prize is collected and cleared by the next request for progress, so
    /// that the player moves on just once.
    /// </summary>
    private bool _isTierCollected;

    /// <summary>The number of the village at which the player begins, unless a later one was reached.</summary>
    public int startingTier { get; set; } = 1;

    private CraftingPlanModel Plan => village.activePlan!;

    private CraftingProgressModel Progress => village.progress!;

    /// <summary>
    /// Makes a new list at each use, so the plan and the village don't share one object.
    /// </summary>
    private static QuillmarGoodsList Jackpot => new(new GoodVoucher(2), new GoodCoins(2500));

    /// <summary>
    /// The dates reach from 0 to long.MaxValue, so the plan doesn't run out during a test. The
    /// upgrade prizes are 50, 100, 150, 200 and 250 coins.
    /// </summary>
    public void SendGetPlanCommand() =>
        village.OnPlanMessageReceived(
            new()
            {
                id = -1,
                dates = new(0, long.MaxValue, 0, 0),
                assetPaths = new CraftingAssetsPaths { loungePath = village.name },
                planJackpot = Jackpot,
                slotsMultipliers = [1, 2, 3, 4, 5, 15, 50, 100, 500],
                targetNumTiers = Tiers,
                spinBalance = 100,
                upgradeJackpots =
                [
                    .. Enumerable.Range(1, MaxLevel).Select(level => new QuillmarGoodsList(new GoodCoins(50 * level))),
                ],
            }
        );

    /// <summary>
    /// Starts a fresh village each time: the buildings are back at level 0, and tokens and shields
    /// return to fixed amounts. Only the spins are carried over, with 10 when there is no progress
    /// yet.
    /// </summary>
    public void SendGetProgressCommand()
    {
        // The starting village can only move the player forward: at village 7 a starting village
        // of 3 changes nothing, while 9 leads to village 9.
        var tier = Math.Max(village.currentTier, startingTier);
        // After the last village the player begins again at 1; otherwise 4 becomes 5. The limit
        // matters when the starting village lies beyond the plan: 20 of 15 becomes 15.
        if (_isTierCollected)
            tier = tier == village.tiersCount ? 1 : Math.Min(tier + 1, village.tiersCount);
        // Cleared before the callback, so that a request for progress made from inside it wouldn't
        // skip a village.
        _isTierCollected = false;
        village.OnPlanProgressMessageReceived(
            new()
            {
                buildings =
                [
                    .. Enumerable
                        .Range(0, MaxLevel)
                        .Select(_ => new CraftingBuildingModel
                        {
                            maxLevel = MaxLevel,
                            cost = BuildingStep,
                            state = CraftingBuildingModel.BUILDING_STATE_INPROGRESS,
                            completeGoods = new(new GoodCoins(100)),
                        }),
                ],
                planState = CraftingProgressModel.STATE_PLAYING,
                tierState = CraftingProgressModel.STATE_PLAYING,
                currentTier = tier,
                gemsBalance = 100000,
                craftingTokensBalance = 10000000,
                shieldsBalance = 1,
                maxShields = 4,
                tierJackpot = Jackpot,
                FTUEinitialCraftingTokens = 1000000,
                tierBundlePath = $"{village.name}?village={1 + (tier - 1) % Looks}",
                spinBalance = village.progress?.spinBalance ?? 10,
            }
        );
    }

    /// <summary>
    /// Works out the new building from the one in the progress, so the index must be that of an
    /// existing building.
    /// </summary>
    public IPromise SendModifyBuildingCommand(int index)
    {
        var old = Progress.buildings![index];
        var isRepair = old.state == CraftingBuildingModel.BUILDING_STATE_DAMAGED;
        // A repair goes back to the level reached before the damage, while building adds one. With
        // 3 reached, a damaged building returns to 3 and an intact one rises to 4, at most to 5.
        var level = isRepair ? old.reachedLevel : Math.Min(old.reachedLevel + 1, MaxLevel);
        // A new object leaves the old building untouched, since its price and identity are still
        // needed below. A building at level 2 asks 2 * 100 + 100 = 300 for the next level.
        var built = new CraftingBuildingModel
        {
            maxLevel = MaxLevel,
            completeGoods = old.completeGoods,
            currentLevel = level,
            reachedLevel = level,
            cost = level * BuildingStep + BuildingStep,
            state =
                level == MaxLevel
                    ? CraftingBuildingModel.BUILDING_STATE_COMPLETE
                    : CraftingBuildingModel.BUILDING_STATE_INPROGRESS,
        };
        // The list still holds the old building with its former level, so that one is left out of
        // the check and the new level is tested separately. Another building that is damaged keeps
        // the village unfinished.
        var isComplete =
            level == MaxLevel && Progress.buildings.TrueForAll(other => other == old || other.currentLevel == MaxLevel);
        // The old building's price is the one to pay. The balance stops at 0, and too few tokens
        // don't prevent the building.
        village.OnModifyBuildingCommandReceived(
            new()
            {
                buildingIndex = index,
                building = built,
                craftingTokensBalance = Math.Max(0, village.craftingTokensCount - old.cost),
                tierState = isComplete ? CraftingProgressModel.STATE_COMPLETE : CraftingProgressModel.STATE_PLAYING,
            }
        );
        // The callback has already run here, so whoever waits for the promise finds the building
        // changed.
        return Promise.Resolved();
    }

    /// <summary>
    /// The upper bound is exclusive, so this picks one of the prizes 0 to 6.
    /// </summary>
    public void SendCollectSlotRoleCommand(int multiplier) => SendSpinSlotCommand(multiplier, Random.Shared.Next(7));

    /// <param name="multiplier">How many spins are staked.</param>
    /// <param name="goodListIndex">
    /// The prize: 0, 1 and 2 for tokens, 3 for a shield, 4 for spins, 5 for an attack, 6 for a raid.
    /// </param>
    public void SendSpinSlotCommand(int multiplier, int goodListIndex)
    {
        // Called with the stake for the prize and with 1 for the symbols on the reels. Prize 1 at
        // a stake of 3 brings 1,500,000 tokens, while each symbol stands for 500,000. An attack or
        // a raid ignores the stake.
        QuillmarGood Create(int quantity) =>
            goodListIndex switch
            {
                0 => new GoodCraftingTokens(100000 * quantity, 0),
                1 => new GoodCraftingTokens(500000 * quantity, 1),
                2 => new GoodCraftingTokens(1000000 * quantity, 2),
                3 => new GoodCraftingShields(quantity),
                4 => new GoodCraftingSpins(10 * quantity),
                5 => new GoodFake(1, 111),
                _ => new GoodFake(1, 112),
            };
        var won = Create(multiplier);
        // Each balance is the village's present one plus what was won of its kind, so an attack or
        // a raid leaves all three as they are.
        village.OnCollectSlotRoleCommandReceived(
            new()
            {
                awardedPrizes = new(won),
                displayPrizes = new(Create(1), Create(1), Create(1)),
                craftingTokenBalance = village.craftingTokensCount + (won is GoodCraftingTokens ? won.Quantity : 0),
                spinBalance = village.spinBalance + (won is GoodCraftingSpins ? won.Quantity : 0),
                shieldsBalance = village.shieldsAmount + (won is GoodCraftingShields ? multiplier : 0),
            }
        );
    }

    /// <summary>
    /// The neighbour's village has the player's own skin and as many buildings as the player's,
    /// with random levels.
    /// </summary>
    public void SendGetAttackedUserCommand() =>
        village.OnCollectAttackedUserCommandReceived(
            new()
            {
                AttackedUserModel = new() { externalUserId = 111, userName = "Amara" },
                userTierBundlePath = village.tierBundlePath,
                userBuildings =
                [
                    .. Progress.buildings!.Select(own =>
                    {
                        // The bound is exclusive, so adding one lets a building be finished, too.
                        var level = Random.Shared.Next(MaxLevel + 1);
                        return new CraftingBuildingModel
                        {
                            maxLevel = MaxLevel,
                            currentLevel = level,
                            reachedLevel = level,
                            completeGoods = own.completeGoods,
                            cost = BuildingStep * Math.Max(1, level),
                            state =
                                level == MaxLevel
                                    ? CraftingBuildingModel.BUILDING_STATE_COMPLETE
                                    : CraftingBuildingModel.BUILDING_STATE_INPROGRESS,
                        };
                    }),
                ],
            }
        );

    /// <summary>Damages the player's own building, since this class doesn't keep the attacked village.</summary>
    public void SendAttackCommand(int buildingIndex)
    {
        // A building at level 0 or an index outside the list is left alone, but the answer below
        // is still sent.
        if (Progress.buildings?.ElementAtOrDefault(buildingIndex) is { currentLevel: > 0 } building)
        {
            // This changes the object in the controller's progress. The reached level stays, so
            // that a repair can restore it: a building at level 3 with price 400 drops to level 2
            // with price 300.
            building.currentLevel--;
            building.state = CraftingBuildingModel.BUILDING_STATE_DAMAGED;
            building.cost = Math.Max(BuildingStep, building.cost - BuildingStep);
        }
        village.OnCollectAttackCommandReceived(new() { craftingTokenBalance = village.craftingTokensCount });
    }

    public void SendRaidCommand()
    {
        // The stake is already multiplied in, which is why the same list serves as plain and as
        // multiplied prize. At a stake of 3 the raid brings 1,500,000 tokens of a possible
        // 3,000,000.
        var loot = new QuillmarGoodsList(new GoodCraftingTokens(500000 * village.lastMultiplierUsed, 1));
        village.OnRaidCommandReceived(
            new()
            {
                UserModel = new() { externalUserId = 111, userName = "Amara" },
                awardedGoods = loot,
                multipliedAwardedGoods = loot,
                grandGoods = new(new GoodCraftingTokens(1000000 * village.lastMultiplierUsed, 2)),
                craftingTokenBalance = village.craftingTokensCount + loot.Goods[0].Quantity,
            }
        );
    }

    public void SendCollectTierCommand(int tierIndex)
    {
        // Must be set before the callback, which may ask for the progress right away and would
        // otherwise get the same village again.
        _isTierCollected = true;
        // Only the last village makes the plan complete, so that its prize can be collected;
        // before that the plan's state stays as it is. The given index isn't used.
        village.OnCollectTierCommandReceived(
            new(
                village.currentTier == village.tiersCount ? CraftingProgressModel.STATE_COMPLETE : village.planState,
                village.GetTierGoods()
            )
        );
    }

    public void SendCollectPlanCommand() =>
        village.OnCollectPlanCommandReceived(new(CraftingProgressModel.STATE_PLAYING, Plan.planJackpot));

    /// <summary>
    /// The balance cheats write straight into the controller's progress, which must be loaded, and
    /// call no callback.
    /// </summary>
    public void SetCraftingItems(long balance) => Progress.craftingTokensBalance = balance;

    public void SetCraftingShields(int balance) => Progress.shieldsBalance = balance;

    public void SetSlotsSpinsBalance(long balance) => Progress.spinBalance = balance;

    /// <summary>Does nothing, since the village doesn't need the lobby's configuration.</summary>
    public void SendGetLobbyConfigCommand() { }

    public void SendFtueEndCommand() => throw new NeedsServerException();

    public void SendSimulateFriendAttack(int index) => throw new NeedsServerException();

    public void SendGetAttackedUserWithIDCommand(long userId) => throw new NeedsServerException();

    public void SendRunBackgroundAction() => throw new NeedsServerException();

    public void SendResumeActionCenter() => throw new NeedsServerException();

    public void SendStopActionCenter() => throw new NeedsServerException();

    public void PurgeUserPlan() => throw new NeedsServerException();

    public void ResetMainFtue() => throw new NeedsServerException();

    public void AlmostCompleteUserTier() => throw new NeedsServerException();

    public void SetTierCheat(int tierIndex) => throw new NeedsServerException();
}
