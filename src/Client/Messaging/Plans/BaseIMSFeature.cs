using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>Shows a plan on a view from a bundle: rows of steps that the player buys or takes one after another.</summary>
public abstract class BaseIMSFeature : Component
{
    private readonly GoodsOnShow _won = new();
    private Timer? _timer;
    private bool _isCollecting;

    /// <summary>Raised when the popup should close.</summary>
    public Signal onCloseRequest { get; } = new();

    public FeatureBaseModel model { get; private set; } = null!;

    /// <summary>The message whose offers the view shows.</summary>
    public IMSInteractionZone iZone { get; private set; } = null!;

    public IMarketingAdapter adapter { get; private set; } = null!;

    /// <summary>
    /// The step that the player has clicked, until its goods have come or the purchase was given up; null otherwise.
    /// </summary>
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

    /// <summary>Called when the player has bought a step, or a row of a calendar.</summary>
    public virtual void OnPurchased(QuillmarGoodsList goods) => CollectGoods(goods);

    /// <summary>Called when the view needn't wait for a purchase any more, mostly since the player has given it up.</summary>
    public virtual void OnPurchaseCancelled()
    {
        asked = null;
        InitializeTimer();
    }

    /// <summary>Lets the goods of a step fly to where they are counted, and then shows how the plan goes on.</summary>
    public void CollectGoods(QuillmarGoodsList goods)
    {
        _won.Add(goods);
        Run(Collect(goods));
    }

    /// <summary>Stops the countdown, and adds the goods still on show to the balances. Called when the view goes.</summary>
    public void Release()
    {
        Timer.Dispose(ref _timer);
        _won.End();
    }

    protected abstract void SetupTiers();

    /// <summary>Shows how the plan goes on, after the clicked step has given its goods.</summary>
    protected abstract IEnumerator GoOn(FeatureStepView step);

    /// <summary>Shows the present state of the plan.</summary>
    protected abstract void UpdateViews();

    /// <summary>Shows the newest state of the plan and its offers.</summary>
    protected void Refresh()
    {
        // A purchase at the end of a plan may already belong to the next plan.
        model = Bg.C.imsFeatures.GetNewest(model);
        if (BGIMSFeaturesController.GetIZoneModel(model.FeatureIZoneId) is { } newest)
        {
            newest.OpeningEvent ??= iZone.OpeningEvent;
            iZone = newest;
        }
        // The end of a calendar that was bought differs from the end of its sale.
        InitializeTimer();
        UpdateViews();
    }

    /// <summary>Closes the popup when the time is over, unless the player is about to pay or gets goods.</summary>
    protected virtual void OnTimerEnd()
    {
        if (!_isCollecting && !Bg.C.store.isSelling)
            onCloseRequest.Raise();
    }

    protected override void OnEnable()
    {
        Bg.C.imsFeatures.onFeaturesData.Add(OnFeaturesData);
        // Another popup may have taken this one's place for a while.
        if (viewRefs != null)
            OnFeaturesData();
    }

    protected override void OnDisable() => Bg.C.imsFeatures.onFeaturesData.Remove(OnFeaturesData);

    protected override void OnDestroy() => Release();

    /// <summary>Shows the new state of the plan, unless a clicked step still has to give its goods.</summary>
    private void OnFeaturesData()
    {
        if (!_isCollecting && asked == null)
            Refresh();
    }

    /// <summary>Starts the countdown. A calendar that was bought can have some time left after its end.</summary>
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
