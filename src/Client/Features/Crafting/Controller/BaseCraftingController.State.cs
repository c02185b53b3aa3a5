namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The part of the village's controller that tells the state of the plan, the village and its buildings. What isn't known is 0,
/// empty or null.
/// </summary>
public abstract partial class BaseCraftingController
{
    /// <summary>The result of the slot machine's last turn; null once its balances are counted.</summary>
    public SlotsRoleModel? slotsModel { get; private set; }

    /// <summary>The other player whose village is attacked, or was attacked last; null before the first attack.</summary>
    public CraftingAttackedUserModel? attackedUserModel { get; private set; }

    /// <summary>
    /// Whether the player is away from their own village: at an attack, at a raid, or on the way to the next village.
    /// </summary>
    public bool outOfVillage { get; private set; }

    /// <summary>How many spins were staked on the last turn of the slot machine; 1 before the first turn.</summary>
    public int lastMultiplierUsed { get; set; } = 1;

    /// <summary>How many spins the player has; 0 without an active plan.</summary>
    public override int indicatorCount => isPlanActive ? (int)Math.Min(spinBalance, int.MaxValue) : 0;

    public string planState => progress?.planState ?? "";

    public string tierState => progress?.tierState ?? "";

    public int currentTier => progress?.currentTier ?? 0;

    public int tiersCount => activePlan?.targetNumTiers ?? 0;

    public string? tierBundlePath => progress?.tierBundlePath;

    /// <summary>How many buildings the village on show has.</summary>
    public int buildingsCount => ShownBuildings?.Count ?? 0;

    public int totalBuildingsMaxLevel => progress?.buildings?.Sum(building => building.maxLevel) ?? 0;

    public long spinBalance => activePlan?.spinBalance ?? 0;

    public List<int>? slotsMultipliers => activePlan?.slotsMultipliers;

    public long craftingTokensCount => progress?.craftingTokensBalance ?? 0;

    /// <summary>Whether the player has to collect the prize of a village or of the plan before going on.</summary>
    public bool isPrizeWaiting =>
        planState == CraftingProgressModel.STATE_COMPLETE || tierState == CraftingProgressModel.STATE_COMPLETE;

    public int shieldsAmount => progress?.shieldsBalance ?? 0;

    public int maxShields => progress?.maxShields ?? 0;

    /// <summary>The tokens that every player gets at the beginning. The player's balance already contains them.</summary>
    public int ftueAwardedCraftingItems => progress?.FTUEinitialCraftingTokens ?? 0;

    /// <summary>The spins that every player gets at the beginning. The player's balance already contains them.</summary>
    public int ftueAwardedSpins => progress?.FTUEInitialSpins ?? 0;

    public bool isTierDamaged => activePlan?.isTierDamaged == true;

    /// <summary>How many buildings the player can build or repair now.</summary>
    public int storeButtonIndicatorCount =>
        progress?.buildings?.Count(building =>
            building.currentLevel < building.maxLevel && building.cost <= craftingTokensCount
        ) ?? 0;

    public bool isAuto => GetSlotsView()?.isAuto == true;

    private List<CraftingBuildingModel>? ShownBuildings => _visitedBuildings ?? progress?.buildings;

    /// <summary>How many levels of the player's buildings stand, and how many were lost.</summary>
    public (int Completed, int Broken) GetProgressPoints()
    {
        var buildings = progress?.buildings ?? [];
        var completed = buildings.Sum(building => building.currentLevel);
        return (completed, buildings.Sum(building => building.reachedLevel) - completed);
    }

    public QuillmarGoodsList? GetPlanGoods() => activePlan?.planJackpot;

    public QuillmarGoodsList? GetTierGoods() => progress?.tierJackpot;

    public QuillmarGoodsList? GetCompleteGoods(int index) =>
        progress?.buildings?.ElementAtOrDefault(index)?.completeGoods;

    /// <summary>The prize for a building's present level.</summary>
    public QuillmarGoodsList? GetUpgradeGoods(int index) =>
        progress?.buildings?.ElementAtOrDefault(index) is { } building ? GetUpgradeGoods(building) : null;

    /// <summary>What other players have done to the village, the newest first.</summary>
    public List<NewsFeedModel>? GetNewsFeedModels() => progress?.newsFeedModels;

    /// <summary>Finds a building of the village on show.</summary>
    public CraftingBuildingModel? GetBuildingModel(int index)
    {
        if (ShownBuildings?.ElementAtOrDefault(index) is { } building)
            return building;
        QuillmarLogger.Error($"no building of index {index}");
        return null;
    }

    /// <summary>The lowest price of a new level; 0 when nothing can be built.</summary>
    public int GetLowestBuildCost() => GetCheapestBuilding()?.cost ?? 0;

    /// <summary>
    /// The sign of the building whose next level is the cheapest, and the price of that level; null and 0 when there is none.
    /// </summary>
    public (Node? Dialog, int Cost) GetLowestCostDialog() =>
        GetDialogGroupView() is { } dialogs && GetCheapestBuilding() is { } cheapest
            ? (dialogs.GetCraftingBuildingDialogView(progress!.buildings!.IndexOf(cheapest)), cheapest.cost)
            : (null, 0);

    /// <summary>The sign of the first building that can be attacked; null when there is none.</summary>
    public Node? GetFirstAttackableDialog() =>
        ShownBuildings?.FindIndex(building => building.currentLevel > 0) is >= 0 and var index
            ? GetDialogGroupView()?.GetCraftingBuildingDialogView(index)
            : null;

    /// <summary>Sets how many spins the player has.</summary>
    public virtual void UpdateSpinsBalance(long balance)
    {
        if (activePlan is not { } plan)
            return;
        plan.spinBalance = balance;
        if (progress is { } known)
            known.spinBalance = balance;
        onSpinBalanceCountChanged.Raise();
    }

    /// <summary>Sets how many tokens the player has.</summary>
    public virtual void UpdateTokenBalance(long balance)
    {
        if (progress is not { } known)
            return;
        known.craftingTokensBalance = balance;
        onCraftingItemCountChanged.Raise();
    }

    /// <summary>Sets how many shields the player has.</summary>
    public virtual void UpdateShieldsBalance(int balance)
    {
        if (progress is not { } known)
            return;
        known.shieldsBalance = balance;
        onShieldBalanceChange.Raise();
    }

    /// <summary>Adds spins, or takes them away when the number is below 0.</summary>
    protected virtual void AddSpins(long count) => UpdateSpinsBalance(spinBalance + count);

    /// <summary>Adds tokens, or takes them away when the number is below 0.</summary>
    protected virtual void AddTokens(long count) => UpdateTokenBalance(craftingTokensCount + count);

    /// <summary>Adds shields, or takes them away when the number is below 0.</summary>
    protected virtual void AddShields(int count) => UpdateShieldsBalance(shieldsAmount + count);

    private QuillmarGoodsList? GetUpgradeGoods(CraftingBuildingModel building) =>
        building.currentLevel == building.maxLevel
            ? building.completeGoods
            : activePlan?.upgradeJackpots?.ElementAtOrDefault(building.currentLevel - 1);

    private CraftingBuildingModel? GetCheapestBuilding() =>
        progress
            ?.buildings?.Where(building => building.state == CraftingBuildingModel.BUILDING_STATE_INPROGRESS)
            .MinBy(building => building.cost);

    private void UpdateTierDamaged()
    {
        if (activePlan is { } plan)
            plan.isTierDamaged = GetProgressPoints().Broken > 0;
    }
}
