using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>A character that can be broken.</summary>
public interface IPiggyBreaker
{
    IEnumerator BreakAnimation();
}

/// <summary>Shows what was won, and lets it fly to its places.</summary>
public interface IGoodsCollection
{
    /// <param name="owed">Whence they fly, if they weren't counted meanwhile.</param>
    IEnumerator Collect(QuillmarGoodsList goods, OwedGoods owed);
}

/// <summary>Something from which goods come into the piggy.</summary>
public interface IGoodsSource
{
    /// <summary>In the scene.</summary>
    SKPoint goodsPosition { get; }
}

/// <summary>The piggy bank: games fill it, breaking it brings what is in it and the next, larger one.</summary>
public abstract class PiggyEvolutionController : FeatureControllerBase
{
    private readonly OwedGoods _owed;
    private bool _isBreaking;

    protected PiggyEvolutionController()
        : base("piggyEvolution") => _owed = new(this);

    /// <summary>It is about to burst.</summary>
    public Signal onPiggyBreak { get; } = new();

    /// <summary>A game has put something into it.</summary>
    public Signal onEndGame { get; } = new();

    /// <summary>Coins came into it without a game.</summary>
    public Signal onPiggyFillChanged { get; } = new();

    /// <summary>With them came goods that weren't in it before.</summary>
    public Signal<List<QuillmarGoodsList>> onProgressionPointReached { get; } = new();

    public PiggyEvolutionModel model { get; private set; } = new();

    public long cap => model.cap;

    public long balance => model.balance;

    public long deltaBalance => model.deltaBalance;

    public int currentPiggyLevel => model.tierOrderId;

    public int maxPiggyLevel => model.maxTierOrderId;

    public int nextPiggyLevel => Math.Max(2, Math.Min(model.tierOrderId + 1, model.maxTierOrderId));

    public bool hasPiggy => model.piggyId != 0;

    public bool isFull => balance >= 1 && balance >= cap;

    /// <summary>It costs nothing to break it.</summary>
    public bool isFree => model.cost == 0;

    /// <summary>A full one doesn't wait for ever.</summary>
    public bool isPiggyTimerVisible => isFull && Now.Seconds + 1 < model.endDate;

    /// <summary>From 0 to 1.</summary>
    public float progression => cap <= 0 ? 0 : (float)Math.Clamp((double)balance / cap, 0, 1);

    /// <summary>The player's time is up, but the server's isn't yet.</summary>
    public bool isInServerGracePeriod => isFull && model.endDate < Now.Seconds && Now.Seconds < model.serverEndDate;

    public bool isValidForPurchase => hasPiggy && model.cost > 0 && model.packageId != "";

    public bool isBoostActive => model.multiplier != 0 && IsNow(model.multiplierStartDate, model.multiplierEndDate);

    public bool isRushActive =>
        model.accumulationMultiplier != 0
        && IsNow(model.accumulationMultiplierStartDate, model.accumulationmultiplierEndDate);

    /// <summary>What the boost adds now.</summary>
    public long boostValue => GetBalanceWithBoost(balance) - balance;

    public long boostTotalCap => isBoostActive ? (long)(cap * (double)model.multiplier) : cap;

    public float boostMultiplier => model.multiplier;

    public float rushMultiplier => model.accumulationMultiplier;

    /// <summary>The boost's share of what it shows, of a whole bar.</summary>
    public float boostProgression => isBoostActive && boostTotalCap >= 1 ? progression * (1 - 1 / model.multiplier) : 0;

    /// <summary>It has places of its own.</summary>
    public override bool isOnShow => false;

    public override bool isPlanActive => Bg.M.isNewPiggy && hasPiggy && !isInServerGracePeriod;

    protected override AssetsPaths? assetPaths =>
        model.bundlePath is [var path, ..] ? new AssetsPaths { loungePath = path } : null;

    public long GetBalanceWithBoost(long coins) =>
        isBoostActive ? coins + (long)Math.Max(0, (model.multiplier - 1.0) * coins) : coins;

    /// <summary>The goods that are in it by now, those of the boost last.</summary>
    public List<QuillmarGoodsList> GetPreviewGoods()
    {
        var goods = model
            .goodsIntervals.Where(interval => interval.minPercent <= progression * 100)
            .Select(interval => interval.goods)
            .ToList();
        if (isBoostActive)
            goods.Add(model.multiplierBoostOfGoods);
        return goods;
    }

    /// <summary>The goods that come into it before it is full.</summary>
    public QuillmarGoodsList GetMissingGoods() =>
        new(
            model
                .goodsIntervals.Where(interval => interval.minPercent > progression * 100)
                .SelectMany(interval => interval.goods.Goods)
        );

    /// <summary>The goods that are in a full one.</summary>
    public QuillmarGoodsList GetAllGoods() =>
        new(
            model
                .goodsIntervals.SelectMany(interval => interval.goods.Goods)
                .Concat(isBoostActive ? model.multiplierBoostOfGoods.Goods : [])
        );

    /// <summary>What came into it when it was last so full.</summary>
    public PiggyEvolutionModel.PiggyGoodsInterval? GetCurrentInterval()
    {
        var percent = (int)(progression * 100);
        return model.goodsIntervals.Find(i => i.minPercent <= percent && percent <= i.maxPercent);
    }

    /// <summary>A game has just filled it: from now on its end comes near.</summary>
    public void TryUpdatePlanAfterFillingPiggyInEndGame()
    {
        if (isFull)
            SendGetPlanCommand();
    }

    /// <summary>Coins that a message or an advert gives to the piggy, not to the player.</summary>
    public virtual void OnAdCoinsReceived(long coins)
    {
        var reached = GetCompletedIntervalsGoods(coins);
        model.balance += coins;
        if (reached.Count > 0)
            onProgressionPointReached.Raise(reached);
        onPiggyFillChanged.Raise();
        if (isFull)
            SendGetPlanCommand();
    }

    /// <summary>From where new goods fly into it; none when nothing is there that brings any.</summary>
    public SKPoint? GetGoodsSourcePosition() => GetSubView<IGoodsSource>(includeInactive: false)?.goodsPosition;

    /// <summary>The character of a tier, which the skin has as piggy_1 and so on.</summary>
    public Template? GetPiggyTemplate(int id) =>
        FindTemplate($"piggy_{Math.Min(Math.Max(1, id), Math.Max(1, maxPiggyLevel))}");

    public void ResetPiggyModel() => model = new();

    public virtual void OnPlanMessageReceived(PiggyEvolutionModel plan)
    {
        // The next piggy waits until this one lies broken; then it is asked for.
        if (_isBreaking)
            return;
        model = plan;
        OnPlan(plan.endDate);
        OnProgress();
    }

    public virtual void OnEndGameMessageReceived(PiggyEvolutionEndGameModel game)
    {
        var before = GetCurrentInterval();
        (model.balance, model.deltaBalance) = (game.coinsBalance, game.coinsDelta);
        model.isNewIntervalReached = GetCurrentInterval() != before;
        onEndGame.Raise();
    }

    /// <summary>It was paid for: it bursts, its goods fly to their places, and the next one comes.</summary>
    public void OnPiggyBreakMessageReceived(QuillmarGoodsList goods)
    {
        _owed.Add(goods);
        _isBreaking = true;
        baseFeature.StartRoutine(Break(goods));
    }

    /// <summary>Whoever leaves meanwhile finds the next one all the same.</summary>
    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        if (_isBreaking)
            EndBreak();
    }

    protected override void ResetUserData()
    {
        _isBreaking = false;
        ResetPiggyModel();
        base.ResetUserData();
    }

    /// <summary>Tables are all alike to a piggy bank.</summary>
    public override void SendGetTableConfigCommand() { }

    /// <summary>What comes into it with so many coins more.</summary>
    private List<QuillmarGoodsList> GetCompletedIntervalsGoods(long coins)
    {
        var start = GetCurrentInterval()?.minPercent ?? 0;
        var target = cap <= 0 ? 0 : Math.Clamp((double)(balance + coins) / cap, 0, 1) * 100;
        return
        [
            .. model
                .goodsIntervals.Where(interval => interval.minPercent > start && interval.minPercent <= target)
                .Select(interval => interval.goods),
        ];
    }

    public override string ownLooks => "piggy";

    private static bool IsNow(long start, long end) => start < Now.Seconds && Now.Seconds < end;

    private IEnumerator Break(QuillmarGoodsList goods)
    {
        using var show = Hold("a piggy that breaks");
        onPiggyBreak.Raise();
        if (GetSubView<IPiggyBreaker>() is { } piggy)
            yield return piggy.BreakAnimation();
        if (GetSubView<IGoodsCollection>() is { } collection)
            yield return collection.Collect(goods, _owed);
        Hold("the next piggy");
        EndBreak();
    }

    private void EndBreak()
    {
        _isBreaking = false;
        _owed.Pay();
        SendGetPlanCommand();
    }
}
