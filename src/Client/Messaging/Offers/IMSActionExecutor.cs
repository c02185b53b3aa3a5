namespace Kestrune.Client.Messaging;

/// <summary>
/// While the view that carries it is shown, does what a message for this place says, once. What that brings counts without a
/// popup.
/// </summary>
public sealed class IMSActionExecutor : BgViewBehaviour
{
    private bool _isInitialized;

    /// <summary>Where in the game the message belongs.</summary>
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
        _isInitialized = true;
        Bg.C.ims.onBonusReceived = Count;
        Bg.C.ims.imsHandler.ExecuteAction(iZone, 0);
    }

    private static void Count(QuillmarGoodsList goods) => Bg.C.goods.UpdateGoods(goods);
}
