using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>A calendar of gifts. First its rows are for sale; the row that the player buys then opens day by day.</summary>
public sealed class IMSFeature_GiftCalendar : BaseIMSFeature
{
    public const string ANIMATION_TIER_LOCKED = "tier_locked";
    public const string ANIMATION_TIER_UNLOCKED = "tier_unlocked";
    public const string ANIMATION_TIER_UNLOCK = "tier_unlock";

    private static readonly StepStates States = new("uncollected", "opening");

    private readonly List<List<FeatureStepView>> _days = [];

    private bool isForSale => model.FeaturePlanStatus == FeatureBaseModel.FEATURE_PLAN_STATUS_LOCKED;

    /// <summary>
    /// Called when the player has bought a row: adds the goods that come with the purchase, and shows the days of the row.
    /// </summary>
    public override void OnPurchased(QuillmarGoodsList goods)
    {
        Bg.C.goods.UpdateGoods(goods);
        Refresh();
        viewRefs.tiers[0].container.Get<Animator>()?.Play(ANIMATION_TIER_UNLOCK);
    }

    /// <summary>Ends the sale when its time is over. A calendar that was bought stays open for its gifts.</summary>
    protected override void OnTimerEnd()
    {
        if (isForSale)
            base.OnTimerEnd();
        else
            viewRefs.timerContainer?.Active = false;
    }

    protected override void SetupTiers()
    {
        for (var i = 0; i < viewRefs.tiers.Count; i++)
        {
            var (tier, index) = (viewRefs.tiers[i], i);
            tier.tierButtonAction?.OnClick.Add(() => Buy(tier, index));
            _days.Add([
                .. tier.steps.Select(place =>
                {
                    var day = place.container.Add(new FeatureStepView());
                    day.Init(this, place, States);
                    return day;
                }),
            ]);
        }
        UpdateViews();
    }

    protected override void UpdateViews()
    {
        viewRefs.timerTxt?.SayWhatEnds(isForSale ? "giftPlan sale ends in" : "time ends in");
        for (var i = 0; i < viewRefs.tiers.Count; i++)
        {
            var tier = viewRefs.tiers[i];
            tier.container.Active = i < model.FeatureTiers.Count;
            if (!tier.container.Active)
                continue;
            tier.tierButtonAction?.Node.Active = isForSale;
            if (isForSale && i < iZone.Content.Count)
                tier.tierActionButtonText?.text = adapter.GetPriceText(adapter.ParseCashierItem(iZone, i));
            tier.container.Get<Animator>()?.Play(isForSale ? ANIMATION_TIER_LOCKED : ANIMATION_TIER_UNLOCKED);
            for (var day = 0; day < _days[i].Count; day++)
                _days[i][day].Show(model.FeatureTiers[i].Stages.ElementAtOrDefault(day), day + 1);
        }
    }

    protected override IEnumerator GoOn(FeatureStepView step)
    {
        yield return step.animator.PlaySingleState(FeatureStepView.ANIMATION_STEP_COLLECT);
    }

    private void Buy(TierViewReferences tier, int index)
    {
        ViewReferencesTools.Pause(tier.tierButtonAction!);
        adapter.ExecuteAction(iZone, index);
    }
}
