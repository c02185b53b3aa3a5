namespace Kestrune.Client.Features.Bingo;

/// <summary>The bingo inside the game: <c>Bg.M.goods</c> counts its balls and boosters, the message service has its offers.</summary>
public sealed class BgBingoController : BaseBingoController
{
    private static readonly int[] BoosterIds =
    [
        GoodBingoBooster.BOOSTER_BLOCK_BREAKER_ID,
        GoodBingoBooster.BOOSTER_MAGNET_ID,
        GoodBingoBooster.BOOSTER_JOKER_ID,
    ];

    public BgBingoController()
    {
        comms = new BingoSocketComms(this);
        Bg.M.goods.onChange.Add(Count);
        Bg.M.player.onGemBalanceUpdate += _ => onGemBalanceChange.Raise();
        // Goods of crates that are still on show would otherwise be added to the next login's balances, which contain them.
        Bg.C.onDisconnected += CountHitCrates;
    }

    public override int gemBalance => (int)Bg.M.player.gemBalance;

    protected override int FeatureMinLevel => Bg.M.lobby.BingoMinLevel;

    private static GoodsModel Goods => Bg.M.goods;

    public override void OnPlanMessageReceived(BingoPlanModel plan)
    {
        // Goods of crates that are still on show would otherwise be added to the received balance, which contains them.
        CountHitCrates();
        Goods.Set(GoodBingoItem.CODE, plan.bingoItemsBalance);
        base.OnPlanMessageReceived(plan);
    }

    public override void OnPlanProgressMessageReceived(BingoProgressModel received)
    {
        CountHitCrates();
        // Read first: without a server, the received progress is the stored one, which changes when the goods are set.
        var boosters = received.boostersInventory;
        Bg.M.player.SetTotalGems(received.gemsBalance);
        Goods.Set(GoodBingoItem.CODE, received.bingoItemsBalance);
        UpdateBoosterInventory(boosters);
        base.OnPlanProgressMessageReceived(received);
        // The received balances contain goods that are still flying. The player sees these counted only when they land.
        Count();
    }

    /// <summary>Sets the number of the player's balls in <c>Bg.M.goods</c>, from which the bingo's progress takes it.</summary>
    public override void UpdateBingoItems(int balance) => Goods.Set(GoodBingoItem.CODE, balance);

    public override void AddBingoItems(int amount) => Goods.Add(new(new GoodBingoItem(amount)));

    public override void UpdateBoosterInventory(Dictionary<string, int> inventory) =>
        Goods.Set(
            GoodBingoBooster.CODE,
            BoosterIds.Select(id => (id, (long)inventory.GetValueOrDefault(GoodBingoBooster.KeyOf(id)!)))
        );

    public override void UpdateBoosterItemInventory(string boosterKey, int balance) =>
        Goods.Set(
            GoodBingoBooster.CODE,
            BoosterIds.Where(id => GoodBingoBooster.KeyOf(id) == boosterKey).Select(id => (id, (long)balance))
        );

    public override Sprite? GetBoosterSprite(string? boosterName) =>
        Bg.C.goods.TryGetSprite(GoodBingoBooster.NAME + boosterName, out var sprite)
            ? sprite
            : base.GetBoosterSprite(boosterName);

    public override Sprite? GetGoodsSprite(QuillmarGoodsList goods)
    {
        var key = goods.ResolveGoodsAssetKey();
        if (Bg.C.goods.TryGetSprite($"bingo_{key}", out var sprite) || skin?.sprites.ContainsKey(key) == true)
            return sprite ?? GetSprite(key);
        return Bg.C.goods.TryGetSprite(key, out sprite) ? sprite : null;
    }

    protected override void SendGetProgressCommand()
    {
        if (isOpening)
            ReportEnter();
        base.SendGetProgressCommand();
    }

    /// <summary>
    /// Opens the message service's offer for a location. Without one, the player is told how to get more balls or boosters.
    /// </summary>
    protected override void ExecuteIMSActionByLocation(string location)
    {
        if (Bg.C.ims.GetIZoneByLocation(location) is { } zone)
            Bg.C.ims.imsHandler.ExecuteAction(zone, 0);
        else
            OutOfPopup.Open(
                location == BANNER_FEATURE_BINGO_ITEMS
                    ? Shortages.Find(GoodBingoItem.CODE)!
                    : new(GoodBingoBooster.CODE, "boosters", "good-booster")
            );
    }

    protected override void TriggerExchangeGemsEvent(int triggerId)
    {
        if (!Bg.C.ims.TriggerEvent(triggerId))
            Bg.C.ims.ShowCashier();
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_BINGO);
    }

    private void Count()
    {
        if (activePlan == null)
            return;
        if (bingoItemsCount != Goods[GoodBingoItem.CODE])
            base.UpdateBingoItems(Goods[GoodBingoItem.CODE]);
        var boosters = BoosterIds.ToDictionary(
            id => GoodBingoBooster.KeyOf(id)!,
            id => Goods.Count(GoodBingoBooster.CODE, id)
        );
        if (boosters.Any(booster => GetBoosterCount(booster.Key) != booster.Value))
            base.UpdateBoosterInventory(boosters);
    }

    private void ReportEnter() =>
        Bg.ReportEvent(
            BgTrackedEvent.EnterBingo,
            "",
            new Dictionary<string, object?>
            {
                ["BingoItemsBalance"] = bingoItemsCount,
                ["CompletedTiers"] = currentNumberOfTiers,
                ["MagnetsBalance"] = GetBoosterCount(GoodBingoBooster.NAME_BOOSTER_MAGNET),
                ["ArrowsBalance"] = GetBoosterCount(GoodBingoBooster.NAME_BOOSTER_JOKER),
                ["FansBalance"] = GetBoosterCount(GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER),
                ["AvailableBoardsCount"] = tierCount,
            }
        );
}
