namespace Kestrune.Client.Messaging;

/// <summary>The popup of a plan, with the view of the plan's bundle.</summary>
public sealed class FeaturePlanPopup : BgPopupBase, IPurchasePopup, IPurchaseCancelled, IGoodsCollection
{
    /// <summary>The name of the view in the bundle.</summary>
    private const string OBJECT_NAME = "main_view";

    private BaseIMSFeature _logic = null!;

    public FeaturePlanPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        MarkDontRegisterCloseButton();
    }

    /// <summary>Whether the popup shows a calendar of gifts.</summary>
    public bool isCalendar => _logic is IMSFeature_GiftCalendar;

    /// <summary>
    /// Creates the popup. Rejected when the plan's bundle can't be loaded, or has no view that can be shown.
    /// </summary>
    public static async IPromise<BgPopupBase> CreatePopup(FeatureBaseModel model, IMSInteractionZone iZone)
    {
        var adapter = new BgBonanzaAdapter();
        iZone.OpeningEvent = Bg.C.ims.CurrentEvent;
        var skin = await adapter.remoteAssetManager.LoadShippedOrRemoteSkin(iZone.Source);
        if (skin?.viewTemplates.TryGetValue(OBJECT_NAME, out var template) != true)
            throw new InvalidDataException($"can't find prefab in skin. prefab: {OBJECT_NAME}");
        var view = template!.Create(SceneObjectRef.Loose);
        try
        {
            BaseIMSFeature logic =
                model.FeatureType == FeatureBaseModel.FEATURE_TYPE_FBB
                    ? new IMSFeature_FBB()
                    : new IMSFeature_GiftCalendar();
            if (!view.Add(logic).Init(model, iZone, adapter))
                throw new InvalidDataException($"the view of {iZone} can't be closed");
            var popup = view.Add(new FeaturePlanPopup { _logic = logic });
            logic.onCloseRequest.Add(popup.Close);
            popup.onSeen += () => TrackingImpressionsController.instance.FireImpressionTracking(iZone);
            return popup;
        }
        catch (Exception)
        {
            view.Destroy();
            throw;
        }
    }

    public void CollectGoods(QuillmarGoodsList goods) => _logic.CollectGoods(goods);

    public void OnPurchaseCancelled() => _logic.OnPurchaseCancelled();

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        _logic.OnPurchased(goods);
        return true;
    }
}
