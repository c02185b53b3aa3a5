/*
 * Keeps the balances of tile matching equal in two places, the controller and Bg.M.goods. Messages
 * go to the base class first, and OnBalancesTold then writes the resulting numbers into the goods.
 * In the other direction, a change of the goods calls CountGoods, which hands their numbers to the
 * controller. Gems belong to Bg.M.player, whose event updates the progress.
 */
namespace Kestrune.Client.Features.Tiles;

/// <summary>The controller of tile matching, which takes the player's draws and boosters from <c>Bg.M.goods</c>.</summary>
public sealed class BgTileMatchingController : BaseTileMatchingController
{
    /// <summary>
    /// True while OnBalancesTold writes the goods, so that CountGoods doesn't answer halfway. Say 5
    /// draws and 2 boosters were told and the goods hold 0 of each: after the draws are set,
    /// CountGoods would put the boosters back to 0, and that 0 would then be written.
    /// </summary>
    private bool _isSettingGoods;

    public BgTileMatchingController()
    {
        comms = new TileMatchingSocketComms(this);
        Bg.M.goods.onChange.Add(CountGoods);
        Bg.M.player.onGemBalanceUpdate += UpdateGemBalance;
    }

    /// <summary>The draws from the last game that has brought any; null if none has.</summary>
    public AwardedEndGameModel? awardedInGame { get; private set; }

    public override long gemBalance => Bg.M.player.gemBalance;

    protected override BgIMSController.EventDataRequestId? messagesOnLeaving =>
        BgIMSController.EventDataRequestId.IMS_TILE_MATCHING_CLOSE_LOUNGE;

    protected override int FeatureMinLevel => Bg.M.lobby.TileMatchingMinLevel;

    private static GoodsModel Goods => Bg.M.goods;

    public override void OnPlanMessageReceived(TileMatchingPlanModel plan)
    {
        // The base call comes first, since OnBalancesTold reads the balances and does nothing
        // while activePlan is null.
        base.OnPlanMessageReceived(plan);
        OnBalancesTold(GoodTileMatchingFlips.CODE);
    }

    public override void OnPlanProgressMessageReceived(TileMatchingProgressModel received)
    {
        base.OnPlanProgressMessageReceived(received);
        // Progress writes the boosters as well as the draws, whereas a plan writes only the draws.
        OnBalancesTold([GoodTileMatchingFlips.CODE, .. BoosterNames.Keys]);
    }

    /// <summary>Adds the draws that a game has brought to <c>Bg.M.goods</c>, whose change also updates the progress.</summary>
    public override void OnAwardedMainCurrencyMessageReceived(AwardedEndGameModel awarded)
    {
        awardedInGame = awarded;
        Goods.Add(new(new GoodTileMatchingFlips(awarded.awardedFeatureCurrency)));
    }

    public override void UpdateGemsFromModel(long gems)
    {
        Bg.M.player.SetTotalGems(gems);
        // Passes on what the player's model holds after the update, not the argument, so both show
        // the same number.
        base.UpdateGemsFromModel(gemBalance);
    }

    /// <summary>
    /// Needs both a name for the code and a sprite under that name; if either is missing, the base
    /// class decides.
    /// </summary>
    public override Sprite? GetBoosterSprite(string goodCode) =>
        BoosterNames.TryGetValue(goodCode, out var name) && Bg.C.goods.TryGetSprite(name, out var sprite)
            ? sprite
            : base.GetBoosterSprite(goodCode);

    protected override IBaseFeature CreateBaseFeature() => new TileMatchingBaseFeature(this);

    protected override void TriggerIMSEvent(int trigger)
    {
        // The cashier opens only if the trigger brought up nothing, as told by the result false.
        if (!Bg.C.ims.TriggerEvent(trigger))
            Bg.C.ims.ShowCashier();
    }

    protected override void AddBooster(QuillmarGood booster)
    {
        base.AddBooster(booster);
        // The change of the goods leads to CountGoods, which hands over the total held there and
        // not just the added amount.
        Goods.Add(new(booster));
    }

    protected override void OnBalancesTold(params string[] goodCodes)
    {
        if (activePlan == null)
            return;
        _isSettingGoods = true;
        foreach (var code in goodCodes)
            Goods.Set(code, code == GoodTileMatchingFlips.CODE ? mainCurrencyBalance : GetBoosterBalance(code));
        _isSettingGoods = false;
        // Bg.M.goods leaves out goods that are still flying, and the lounge has to show the same numbers.
        CountGoods();
    }

    private void CountGoods()
    {
        if (_isSettingGoods || activePlan == null)
            return;
        TryUpdateMainBalance(Goods[GoodTileMatchingFlips.CODE]);
        foreach (var booster in BoosterNames.Keys)
            UpdateBoosterBalance(booster, Goods[booster]);
    }

    private void UpdateGemBalance(long gems)
    {
        // The player's gems can change before any progress has arrived. Nothing is lost then,
        // because gemBalance reads from the player.
        if (progress == null)
            return;
        // Stored before the event is raised, so that listeners who read the progress find the new
        // number.
        progress.gemBalance = gems;
        onGemBalanceChange.Raise();
    }
}
