namespace Kestrune.Client.Messaging;

/// <summary>
/// Carries out the action of a certain message each time the view is shown. Goods that the action gives open no popup, but
/// are shown in the view if it has room.
/// </summary>
public sealed class IMSActionExecutor : BgViewBehaviour
{
    [FromView(Optional = true)]
    private readonly Node? _bonus = null,
        _bonusGoods = null;

    private bool _isInitialized;

    /// <summary>The code of the place to which the message belongs; see <see cref="BgIMSConsts"/>.</summary>
    public string iZoneKey { get; set; } = BgIMSConsts.BANNER_INGAME_BOOSTERS_PRE_END_GAME;

    protected override void OnAdded()
    {
        base.OnAdded();
        _isInitialized = false;
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), TryExecute);
        TryExecute();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (Bg.C.ims.onBonusReceived == Count)
            Bg.C.ims.onBonusReceived = null;
    }

    private void TryExecute()
    {
        if (_isInitialized || Bg.C.ims.GetIZoneByLocation(iZoneKey, getLast: true) is not { } iZone)
            return;
        // The server would refuse it. A newer message may be on its way.
        if (IMSController.IsIZoneExpired(iZone))
            return;
        _isInitialized = true;
        Bg.C.ims.onBonusReceived = Count;
        Bg.C.ims.imsHandler.ExecuteAction(iZone, 0);
    }

    private void Count(QuillmarGoodsList goods)
    {
        Bg.C.goods.UpdateGoods(goods);
        if (_bonus == null || _bonusGoods == null)
            return;
        _bonus.Active = true;
        Bg.C.goods.PopulateGoods(_bonusGoods, goods, new PromotionGoodsTemplates_OneSizeWithCoins());
    }
}
