using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Shows how the piggy bank breaks.</summary>
public interface IPiggyBreaker
{
    IEnumerator BreakAnimation();
}

/// <summary>Shows the content of a broken piggy bank, and lets it fly to the player.</summary>
public interface IGoodsCollection
{
    /// <param name="owed">Adds the goods to the player's balances, if that hasn't happened meanwhile.</param>
    IEnumerator Collect(QuillmarGoodsList goods, OwedGoods owed);
}

/// <summary>Something in the lounge from which goods come into the piggy bank.</summary>
public interface IGoodsSource
{
    /// <summary>The place in the scene from which the goods fly.</summary>
    SKPoint goodsPosition { get; }
}

/// <summary>The piggy bank: games fill it. Breaking it pays its content, and brings the next one.</summary>
public abstract class PiggyEvolutionController : FeatureControllerBase
{
    private readonly OwedGoods _owed;

    protected PiggyEvolutionController()
        : base("piggyEvolution") => _owed = new(this);

    /// <summary>Raised when the piggy bank is about to break.</summary>
    public Signal onPiggyBreak { get; } = new();

    /// <summary>Raised when the server has told what a game has added to the piggy bank.</summary>
    public Signal onEndGame { get; } = new();

    /// <summary>Raised when the coins in the piggy bank have changed without a game or a new plan.</summary>
    public Signal onPiggyFillChanged { get; } = new();

    /// <summary>Raised when coins of an advert or a message have brought new goods into the piggy bank.</summary>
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

    /// <summary>Whether breaking the piggy bank is free.</summary>
    public bool isFree => model.cost == 0;

    /// <summary>
    /// Whether the time left for breaking the piggy bank is shown. It is also shown before the piggy bank is full, since the coins are
    /// lost at its end. A free one waits for the player without end.
    /// </summary>
    public bool isPiggyTimerVisible => !isFree && Now.Seconds + 1 < model.endDate;

    /// <summary>How full the piggy bank is, from 0 to 1.</summary>
    public float progression => cap <= 0 ? 0 : (float)Math.Clamp((double)balance / cap, 0, 1);

    /// <summary>
    /// Whether a full piggy bank is past its end for the player, but not yet past
    /// <see cref="PiggyEvolutionModel.serverEndDate"/>.
    /// </summary>
    public bool isInServerGracePeriod => isFull && model.endDate < Now.Seconds && Now.Seconds < model.serverEndDate;

    public bool isValidForPurchase => hasPiggy && model.cost > 0 && model.packageId != "";

    public bool isBoostActive => model.multiplier != 0 && IsNow(model.multiplierStartDate, model.multiplierEndDate);

    public bool isRushActive =>
        model.accumulationMultiplier != 0
        && IsNow(model.accumulationMultiplierStartDate, model.accumulationmultiplierEndDate);

    /// <summary>The coins that the boost adds to the present content.</summary>
    public long boostValue => GetBalanceWithBoost(balance) - balance;

    public long boostTotalCap => isBoostActive ? (long)(cap * (double)model.multiplier) : cap;

    public float boostMultiplier => model.multiplier;

    public float rushMultiplier => model.accumulationMultiplier;

    /// <summary>The part of the bar that the boost adds, from 0 to 1.</summary>
    public float boostProgression => isBoostActive && boostTotalCap >= 1 ? progression * (1 - 1 / model.multiplier) : 0;

    /// <summary>False, since the piggy bank has places of its own in the lobby and at the end of games.</summary>
    public override bool isOnShow => false;

    /// <summary>Whether a piggy bank is being broken, and the next one hasn't been asked for yet.</summary>
    protected bool isBreaking { get; private set; }

    /// <summary>Whether there is a piggy bank that the player can still open before it ends on the server.</summary>
    public override bool isPlanActive => Bg.M.isNewPiggy && hasPiggy && Now.Seconds < model.endDate;

    protected override AssetsPaths? assetPaths =>
        model.bundlePath is [var path, ..] ? new AssetsPaths { loungePath = path } : null;

    public long GetBalanceWithBoost(long coins) =>
        isBoostActive ? coins + (long)Math.Max(0, (model.multiplier - 1.0) * coins) : coins;

    /// <summary>The goods that are in the piggy bank now, those of the boost last.</summary>
    public QuillmarGoodsList GetPreviewGoods() =>
        new(
            model
                .goodsIntervals.Where(interval => interval.minPercent <= progression * 100)
                .SelectMany(interval => interval.goods.Goods)
                .Concat(isBoostActive ? model.multiplierBoostOfGoods.Goods : [])
        );

    /// <summary>The goods that the piggy bank still gets until it is full.</summary>
    public QuillmarGoodsList GetMissingGoods() =>
        new(
            model
                .goodsIntervals.Where(interval => interval.minPercent > progression * 100)
                .SelectMany(interval => interval.goods.Goods)
        );

    /// <summary>
    /// All goods of a full piggy bank. Those of a boost are among them only if it is full already, since the boost may be over
    /// before.
    /// </summary>
    public QuillmarGoodsList GetAllGoods() =>
        new(
            model
                .goodsIntervals.SelectMany(interval => interval.goods.Goods)
                .Concat(isFull && isBoostActive ? model.multiplierBoostOfGoods.Goods : [])
        );

    /// <summary>Finds the range in which the piggy bank's filling lies now, with its goods; null when no range fits.</summary>
    public PiggyEvolutionModel.PiggyGoodsInterval? GetCurrentInterval()
    {
        var percent = (int)(progression * 100);
        return model.goodsIntervals.Find(i => i.minPercent <= percent && percent <= i.maxPercent);
    }

    /// <summary>
    /// Asks for the plan if the piggy bank is full after a game, since the time for breaking it is shown from now on.
    /// </summary>
    public void TryUpdatePlanAfterFillingPiggyInEndGame()
    {
        if (isFull)
            SendGetPlanCommand();
    }

    /// <summary>Adds the coins of a message or an advert to the piggy bank, instead of the player's balance.</summary>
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

    /// <summary>The place from which new goods fly into the piggy bank; null when the lounge has none.</summary>
    public SKPoint? GetGoodsSourcePosition() => GetSubView<IGoodsSource>(includeInactive: false)?.goodsPosition;

    /// <summary>The view of a tier's piggy, which the skin calls <c>piggy_1</c> and so on.</summary>
    public Template? GetPiggyTemplate(int id) =>
        FindTemplate($"piggy_{Math.Min(Math.Max(1, id), Math.Max(1, maxPiggyLevel))}");

    public void ResetPiggyModel() => model = new();

    public virtual void OnPlanMessageReceived(PiggyEvolutionModel plan)
    {
        // The next piggy bank is asked for when this one is broken.
        if (isBreaking)
            return;
        // The plan may come before the result of a game shows what the game has added.
        (plan.deltaBalance, plan.isNewIntervalReached) = (model.deltaBalance, model.isNewIntervalReached);
        model = plan;
        StartPlanTimer(plan.endDate);
        OnProgress();
    }

    public virtual void OnEndGameMessageReceived(PiggyEvolutionEndGameModel game)
    {
        var before = GetCurrentInterval();
        (model.balance, model.deltaBalance) = (game.coinsBalance, game.coinsDelta);
        model.isNewIntervalReached = GetCurrentInterval() != before;
        onEndGame.Raise();
    }

    /// <summary>
    /// Called with the content of a piggy bank that the player has opened: shows how it breaks, lets the goods fly to the
    /// player's balances, and asks for the next piggy bank.
    /// </summary>
    public void OnPiggyBreakMessageReceived(QuillmarGoodsList goods)
    {
        _owed.Add(goods);
        isBreaking = true;
        baseFeature.StartRoutine(Break(goods));
    }

    /// <summary>
    /// Called when the player has left the lounge. If a piggy bank is still breaking, its goods are paid at once, and the next
    /// piggy bank is asked for.
    /// </summary>
    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        if (isBreaking)
            EndBreak();
    }

    protected override void ResetUserData()
    {
        isBreaking = false;
        ResetPiggyModel();
        base.ResetUserData();
    }

    /// <summary>Does nothing, since all tables are alike for the piggy bank.</summary>
    public override void SendGetTableConfigCommand() { }

    /// <summary>The goods that the piggy bank gains when these coins are added.</summary>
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
        isBreaking = false;
        _owed.Pay();
        SendGetPlanCommand();
    }
}
