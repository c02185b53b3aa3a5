namespace Kestrune.Client.Messaging;

/// <summary>The popup of a game of luck that a message sells.</summary>
public sealed class LuckInteractivePopup : BgPopupBase, IPurchasePopup, IPurchaseCancelled
{
    private BaseLuckPopupLogic _logic = null!;

    public LuckInteractivePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        MarkDontRegisterCloseButton();
    }

    /// <summary>Creates the popup. Rejected when the message's bundle can't be loaded, or holds no game.</summary>
    public static async IPromise<BgPopupBase> CreatePopup(IMSInteractionZone iZone)
    {
        var game =
            await Bonanza.LoadView(iZone, new BgBonanzaAdapter())
            ?? throw new InvalidDataException($"there is no game of luck for {iZone}");
        var popup = game.obj.Add(new LuckInteractivePopup { _logic = game.logic });
        game.logic.onCloseRequest.Add(popup.Close);
        popup.onSeen += () => TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        return popup;
    }

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        _logic.OnPurchaseComplete(goods, raffleWinnigIndex);
        return true;
    }

    public void OnPurchaseCancelled() => _logic.OnPurchaseCancelled();

    /// <summary>Whether the player still has to collect a prize, so that the popup mustn't be cleared away.</summary>
    protected internal override bool LeaveWhenSeen() => _logic.hasPrize;
}
