namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The dice board's controller in the game, which takes the player's rolls and gems from the game's balances.
/// </summary>
public class BgMonopolyController : BaseMonopolyController
{
    public BgMonopolyController()
    {
        comms = new MonopolySocketComms(this);
        Bg.M.goods.onChange.Add(CountRolls);
        Bg.M.player.onGemBalanceUpdate += UpdateGemBalance;
    }

    public override int gemBalance => (int)Bg.M.player.gemBalance;

    public override bool isPrisonAdAvailable => PrisonVideo != null && Bg.C.videoAds.IsRewardVideoAvailable();

    protected override int FeatureMinLevel => Bg.M.lobby.MonopolyMinLevel;

    private static GoodsModel Goods => Bg.M.goods;

    private static IMSInteractionZone? PrisonVideo =>
        Bg.C.ims.GetIZoneByLocation(BgIMSConsts.BANNER_MONOPOLY_PRISON_VIDEO_BUTTON);

    public override void OnPlanMessageReceived(MonopolyPlanModel plan)
    {
        Goods.Set(GoodMonopolyRoll.CODE, plan.diceBalance);
        base.OnPlanMessageReceived(plan);
    }

    public override void OnPlanProgressMessageReceived(MonopolyProgressModel received)
    {
        Bg.M.player.SetTotalGems(received.gemBalance);
        Goods.Set(GoodMonopolyRoll.CODE, received.diceAmount);
        base.OnPlanProgressMessageReceived(received);
        // Rolls that are still flying aren't in Bg.M.goods, and mustn't be in the shown number, either.
        CountRolls();
    }

    /// <summary>Adds rolls to <c>Bg.M.goods</c>, which then updates the number that the board shows.</summary>
    public override void OnAwardedMonopolyRollsMessageReceived(MonopolyAwardedRollModel rolls) =>
        Goods.Add(new(new GoodMonopolyRoll(rolls.awardedRolls)));

    public override void OnRequestFailed(string code, string error)
    {
        base.OnRequestFailed(code, error);
        // The server may have paid the chest all the same, and the open machine wouldn't know that the bar is no longer full.
        if (code == MonopolySocketComms.GO_PRIZE)
            GetSubView<IGacha>()?.Close();
    }

    public override bool GetUserImage(Action<Sprite?> callback)
    {
        callback(Bg.M.player.profilePicture);
        return true;
    }

    public override void SetUserAvatar(Node parent) { }

    protected override IBaseFeature CreateBaseFeature() => new MonopolyBaseFeature(this);

    public override void WatchPrisonAd()
    {
        if (PrisonVideo is { } zone)
            Bg.C.ims.imsHandler.ExecuteAction(zone, 0);
    }

    public override void CheckImsMonopolyRolls() => Bg.C.ims.RequestMonopoplyRollsInsufficientData().DoneQuietly();

    public override void CheckImsMonopolyGems()
    {
        if (gemBalance < prisonGemCost)
            Bg.C.ims.RequestMonopoplyGemsInsufficientData(prisonGemCost - gemBalance).DoneQuietly();
    }

    protected override void TriggerIms(int trigger)
    {
        if (!Bg.C.ims.TriggerEvent(trigger))
            Bg.C.ims.ShowCashier();
    }

    protected override void TryUpdateGoods()
    {
        base.TryUpdateGoods();
        // The server's number already contains what was just won.
        Goods.Set(GoodMonopolyRoll.CODE, currentDiceAmount);
    }

    protected override void UpdatePayGemPrisonData(MonopolyPrisonPayGemModel payment)
    {
        Bg.M.player.SetTotalGems(payment.gemsBalance);
        base.UpdatePayGemPrisonData(payment);
    }

    protected override Dictionary<string, object?> BuildEventData(QuillmarEvent reported)
    {
        var data = base.BuildEventData(reported);
        if (reported == QuillmarMonopolyEvents.MonopolyInsufficentDice)
            data["hasImsPopup"] = Bg.C.ims.imsHandler.GetEventById(IMS_TRIGGER_INSUFFICIANT_MONOPOLY_ROLLS) != null;
        return data;
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        ReportEvent(QuillmarMonopolyEvents.ExitMonopoly);
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_MONOPOLY);
    }

    private void CountRolls()
    {
        if (!_dontUpdateRolls && activePlan != null && currentDiceAmount != Goods[GoodMonopolyRoll.CODE])
            AddRolls(Goods[GoodMonopolyRoll.CODE] - currentDiceAmount);
    }

    private void UpdateGemBalance(long gems)
    {
        if (progress == null)
            return;
        progress.gemBalance = (int)gems;
        onGemBalanceChange.Raise();
    }
}
