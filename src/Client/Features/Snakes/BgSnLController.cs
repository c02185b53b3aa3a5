namespace Kestrune.Client.Features.Snakes;

/// <summary>Connects snakes and ladders with the game: the player's rolls and gems, the offers, and the tracked events.</summary>
public class BgSnLController : BaseSnLController
{
    private static readonly Dictionary<string, BgTrackedEvent> Reported = new()
    {
        [MIX_PANEL_ENTER_LOUNGE] = BgTrackedEvent.SnLEnterLounge,
        [MIX_PANEL_INFO_OPEN] = BgTrackedEvent.SnLInfoOpen,
        [MIX_PANEL_DOUBLE] = BgTrackedEvent.SnLDouble,
        [MIX_PANEL_INSUFFICIENT] = BgTrackedEvent.SnLInsufficient,
        [MIX_PANEL_EXCLUSIVE_ENTER] = BgTrackedEvent.SnLExclusiveEnter,
        [MIX_PANEL_EXCLUSIVE_ROLL] = BgTrackedEvent.SnLExclusiveRoll,
        [MIX_PANEL_EXCLUSIVE_EXIT] = BgTrackedEvent.SnLExclusiveExit,
    };

    public BgSnLController()
    {
        comms = new SnLSocketComms(this);
        Bg.M.goods.onChange.Add(CountRolls);
        Bg.M.player.onGemBalanceUpdate += UpdateGemBalance;
    }

    public override int gemBalance => (int)Bg.M.player.gemBalance;

    protected override int FeatureMinLevel => Bg.M.lobby.SnLMinLevel;

    protected override int TRIGGER_CLOSE_SNL => BgIMSConsts.TRIGGER_CLOSE_SNL;

    protected override int TRIGGER_SNL_INSUFFICIENT_ROLL => BgIMSConsts.TRIGGER_SNL_INSUFFICIENT_ROLL;

    protected override int TRIGGER_INSUFFICIENT_GEM_BALANCE => BgIMSConsts.TRIGGER_INSUFFICIENT_GEMS_EXCHANGE;

    private static GoodsModel Goods => Bg.M.goods;

    public override void OnPlanMessageReceived(SnLPlanModel plan)
    {
        Goods.Set(GoodSnLRegularRoll.CODE, plan.regularDiceBalance);
        base.OnPlanMessageReceived(plan);
    }

    public override void OnPlanProgressMessageReceived(SnLPlanProgressModel received)
    {
        Goods.Set(GoodSnLRegularRoll.CODE, received.regularDiceBalance);
        base.OnPlanProgressMessageReceived(received);
        // The message also counts rolls that are still flying, which the player sees only when they arrive.
        CountRolls();
    }

    /// <summary>Also counts the rolls of a bar that has become full, since the server tells only the items in it.</summary>
    public override void OnAwardDataReceived(AwardDataModel award)
    {
        base.OnAwardDataReceived(award);
        if (award.stageThreshold < 1)
            return;
        var bars =
            award.gameItemsBalance / award.stageThreshold
            - (award.gameItemsBalance - award.awardedItemsAmount) / award.stageThreshold;
        if (bars > 0)
            Goods.Add(new(new GoodSnLRegularRoll(bars * rewardAmount)));
    }

    public override void UpdateGemsFromModel(int gems)
    {
        Bg.M.player.SetTotalGems(gems);
        base.UpdateGemsFromModel(gemBalance);
    }

    public override bool GetUserImage(Action<Sprite?> callback)
    {
        callback(Bg.M.player.profilePicture);
        return true;
    }

    public override void SetUserAvatar(Node container) { }

    protected override void OpenInfo(bool showImmediate)
    {
        base.OpenInfo(showImmediate);
        ReportEventGeneral(MIX_PANEL_INFO_OPEN);
    }

    protected override IBaseFeature CreateBaseFeature() => new SnLBaseFeature(this);

    /// <summary>
    /// Opens the message service's offer for an event. Without one the store opens, except when the player has left the lounge.
    /// </summary>
    protected override void TriggerIMSEvent(int trigger)
    {
        if (!Bg.C.ims.TriggerEvent(trigger) && trigger != TRIGGER_CLOSE_SNL)
            Bg.C.ims.ShowCashier();
    }

    protected override void ReportMixPanelEvent(string name, Dictionary<string, object?> parameters)
    {
        if (Reported.TryGetValue(name, out var tracked))
            Bg.ReportEvent(tracked, "", parameters);
    }

    protected override void TryUpdateGoods(IEnumerable<RollResultModel> results, bool isExclusive)
    {
        base.TryUpdateGoods(results, isExclusive);
        // The server's number already contains what was just won.
        if (!isExclusive)
            Goods.Set(GoodSnLRegularRoll.CODE, regularRollsAmount);
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        TriggerIMSEvent(TRIGGER_CLOSE_SNL);
    }

    private void CountRolls()
    {
        if (!dontUpdateRolls && activePlan != null && regularRollsAmount != Goods[GoodSnLRegularRoll.CODE])
            AddRolls(Goods[GoodSnLRegularRoll.CODE] - regularRollsAmount);
    }

    private void UpdateGemBalance(long gems)
    {
        if (progress == null || progress.gemBalance == gems)
            return;
        progress.gemBalance = (int)gems;
        onGemBalanceChange.Raise();
    }
}
