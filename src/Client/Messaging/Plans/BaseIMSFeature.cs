using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>Shows a plan on a view from a bundle: rows of steps, of which the player buys or takes one after the other.</summary>
public abstract class BaseIMSFeature : Component
{
    private readonly GoodsOnShow _won = new();
    private Timer? _timer;
    private bool _isCollecting;

    /// <summary>The popup is to close.</summary>
    public Signal onCloseRequest { get; } = new();

    public FeatureBaseModel model { get; private set; } = null!;

    /// <summary>The offers, as they are now.</summary>
    public IMSInteractionZone iZone { get; private set; } = null!;

    public IMarketingAdapter adapter { get; private set; } = null!;

    /// <summary>The step that the player has clicked last.</summary>
    public FeatureStepView? asked { get; set; }

    protected PromoViewReferences viewRefs { get; private set; } = null!;

    /// <returns>Whether the view can be shown.</returns>
    public bool Init(FeatureBaseModel plan, IMSInteractionZone offers, IMarketingAdapter services)
    {
        (model, iZone, adapter) = (plan, offers, services);
        viewRefs = new PromoViewReferences(Node);
        InitializeTimer();
        SetupTiers();
        return ViewReferencesTools.SetupCloseButtons(viewRefs, onCloseRequest.Raise);
    }

    /// <summary>Something was bought here.</summary>
    public virtual void OnPurchased(QuillmarGoodsList goods) => CollectGoods(goods);

    /// <summary>The player has thought better of it.</summary>
    public virtual void OnPurchaseCancelled()
    {
        asked = null;
        InitializeTimer();
    }

    /// <summary>Lets what a step has given fly to its places, and goes on.</summary>
    public void CollectGoods(QuillmarGoodsList goods)
    {
        _won.Add(goods);
        Run(Collect(goods));
    }

    /// <summary>Ends with the view; what it still shows is counted.</summary>
    public void Release()
    {
        Timer.Dispose(ref _timer);
        _won.End();
    }

    protected abstract void SetupTiers();

    /// <summary>The clicked step has given all that it had.</summary>
    protected abstract IEnumerator GoOn(FeatureStepView step);

    /// <summary>Shows what the server has sent meanwhile.</summary>
    protected abstract void UpdateViews();

    /// <summary>Takes the newest offers of the plan.</summary>
    protected void Refresh()
    {
        // What was paid for at the end of a plan may belong to the next.
        model = Bg.C.imsFeatures.GetNewest(model);
        if (BGIMSFeaturesController.GetIZoneModel(model.FeatureIZoneId) is { } newest)
        {
            newest.OpeningEvent ??= iZone.OpeningEvent;
            iZone = newest;
        }
        // A bought calendar has another end than the sale.
        InitializeTimer();
        UpdateViews();
    }

    /// <summary>The time is over. Who is about to pay, or gets something, isn't turned away.</summary>
    protected virtual void OnTimerEnd()
    {
        if (!_isCollecting && !Bg.C.store.isSelling)
            onCloseRequest.Raise();
    }

    protected override void OnEnable() => Bg.C.imsFeatures.onFeaturesData.Add(OnFeaturesData);

    protected override void OnDisable() => Bg.C.imsFeatures.onFeaturesData.Remove(OnFeaturesData);

    protected override void OnDestroy() => Release();

    /// <summary>While something flies, the views are brought up to date after it.</summary>
    private void OnFeaturesData()
    {
        // The offers are taken before the plans, and who has just bought something hears of it next.
        if (!_isCollecting && asked == null)
            Refresh();
    }

    /// <summary>A plan that was begun counts down what is left after its end.</summary>
    private void InitializeTimer()
    {
        Timer.Dispose(ref _timer);
        var left = model.FeatureEndDate - Now.Seconds;
        if (left < 1 && model.FeaturePlanStatus == FeatureBaseModel.FEATURE_PLAN_STATUS_IN_PROGRESS)
            left = model.FeatureGraceExpirationDate - Now.Seconds;
        _timer = ViewReferencesTools.SetupTimer(viewRefs, left, OnTimerEnd);
    }

    private IEnumerator Collect(QuillmarGoodsList goods)
    {
        var step = asked;
        (asked, _isCollecting) = (null, true);
        yield return _won.Deliver(step?.goodsContainer, goods);
        if (step != null)
            yield return GoOn(step);
        _isCollecting = false;
        Refresh();
        if (model.FeaturePlanStatus == FeatureBaseModel.FEATURE_PLAN_STATUS_COMPLETED)
            onCloseRequest.Raise();
    }
}
