namespace Kestrune.Client.Features.Tiles;

/// <summary>The state of tile matching: the bar, the tier, the draws and the boosters.</summary>
public abstract partial class BaseTileMatchingController
{
    public TilesContainerModel? tileContainer => progress?.tileContainer;

    public long mainCurrencyBalance => progress?.mainCurrencyBalance ?? activePlan?.mainCurrencyBalance ?? 0;

    /// <summary>How many draws the player has; 0 without a running plan.</summary>
    public override int indicatorCount => isPlanActive ? (int)Math.Min(mainCurrencyBalance, int.MaxValue) : 0;

    public override int rewardAmount =>
        awardData?.awardedCurrencyPerBarFill ?? activePlan?.currencyAwardedUponCompletingIngameBar ?? 0;

    public override int gameEventId => LuckyDieEvent;

    /// <summary>The index of the player's lucky die: 0 for the die that shows a 1, 5 for the one that shows a 6.</summary>
    public int currentSelectedDieIndex => progress?.choosenLuckyDieIndex ?? 0;

    public virtual long gemBalance => progress?.gemBalance ?? 0;

    /// <summary>The number of the present tier, from 1; 0 while unknown.</summary>
    public int currentTier => progress?.currentTier ?? 0;

    public int maxTier => progress?.maxTier ?? 0;

    public bool isFirstTier => currentTier == 1;

    public int tierBalance => progress?.tierProgress.shownBalance ?? 0;

    public int tierCap => progress?.tierProgress.cap ?? 0;

    public float tierProgression => progress?.tierProgress.progression ?? 0;

    public string tierState => progress?.tierState ?? "";

    public string planState => progress?.planState ?? "";

    /// <summary>Whether the plan's prize was paid. The tiers then go on without end.</summary>
    public bool isPlanPaid =>
        planState is not ("" or TileMatchingProgressModel.STATE_PLAYING or TileMatchingProgressModel.STATE_COMPLETE);

    public int boosterBalance => progress?.boosterProgress.shownBalance ?? 0;

    public int boosterCap => progress?.boosterProgress.cap ?? 0;

    public float boosterProgression => progress?.boosterProgress.progression ?? 0;

    public QuillmarGoodsList? tierGoods => progress?.tierGoods;

    public QuillmarGoodsList? planGoods => progress?.planGoods;

    /// <summary>The booster that the player gets when the booster bar is full; null while the progress is unknown.</summary>
    public QuillmarGoodsList? currentProgressBooster => progress?.boosterProgress.boosterGood;

    public List<TileMatchingTileModel>? lastBarContainerTiles => tileContainer?.tiles;

    public int tilesCount => lastBarContainerTiles?.Count ?? 0;

    public bool isTileBarEmpty => tileContainer?.isEmpty != false;

    public bool isExtraTileEnabled => tileContainer?.isExtraTileEnabled == true;

    /// <summary>Whether the bar is full, so that nothing can be drawn until the player pays, breaks a tile or gives up.</summary>
    public bool isBarFull => tileContainer?.isBarFull == true;

    public int reviveGemCost => progress?.reviveCostInGems ?? 0;

    public int currentMomentumIndex => tileContainer?.momentumIndex ?? 0;

    public bool isMomentumActive => currentMomentumIndex > 0 && momentumRemainingSeconds > 0;

    /// <summary>The factor by which the stars of matches are multiplied now. It grows with the momentum.</summary>
    public int currentMomentumValue => GetMomentumValueByIndex(isMomentumActive ? currentMomentumIndex : 0);

    public int boosterAmountHammer => GetBoosterBalance(GoodTileMatchingBoosterHammer.CODE);

    public int boosterAmountTwin => GetBoosterBalance(GoodTileMatchingBoosterTwin.CODE);

    public int boosterAmountPlusOne => GetBoosterBalance(GoodTileMatchingBoosterPlusOne.CODE);

    public int GetBoosterBalance(string goodCode) => progress?.boosters.GetValueOrDefault(goodCode) ?? 0;

    public int GetMomentumValueByIndex(int index)
    {
        if (activePlan is not { momentumsList: var steps })
            return 0;
        if (steps.ContainsIndex(index))
            return steps[index];
        QuillmarLogger.Error($"{GetType().Name} {nameof(GetMomentumValueByIndex)} invalid index{index}");
        return 0;
    }

    /// <summary>Stores how many draws the player has left, and tells the views if the number has changed.</summary>
    public void TryUpdateMainBalance(long balance)
    {
        if (activePlan == null || balance == mainCurrencyBalance)
            return;
        activePlan.mainCurrencyBalance = balance;
        if (progress != null)
            progress.mainCurrencyBalance = balance;
        onMainCurrencyBalanceChanged.Raise();
    }

    /// <param name="goodCode">The code of the booster's good.</param>
    /// <param name="balance">How many of these boosters the player has.</param>
    /// <param name="notify">Whether to tell the views at once; false while the booster still has to fly to its button.</param>
    public void UpdateBoosterBalance(string goodCode, int balance, bool notify = true)
    {
        if (progress == null || GetBoosterBalance(goodCode) == balance)
            return;
        progress.boosters[goodCode] = balance;
        if (notify)
            onBoostersBalanceChanged.Raise();
    }

    public virtual void UpdateGemsFromModel(long gems)
    {
        if (progress != null)
            progress.gemBalance = gems;
        onGemBalanceChange.Raise();
    }

    /// <summary>
    /// Called when the server has sent the player's balances of these goods, so that <c>Bg.M.goods</c> can take them over.
    /// </summary>
    protected virtual void OnBalancesTold(params string[] goodCodes) { }

    /// <summary>
    /// Adds the booster that the player gets for a full booster bar. Views are told after it has flown to its button.
    /// </summary>
    protected virtual void AddBooster(QuillmarGood booster) =>
        UpdateBoosterBalance(
            booster.TypeCode,
            GetBoosterBalance(booster.TypeCode) + (int)booster.Quantity,
            notify: false
        );
}
