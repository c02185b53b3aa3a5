using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>
/// Base of the notices with the prize of a tier or of the road. They are shown at every visit until the prize is collected.
/// </summary>
public abstract class MilestoneCollectionBaseView : LoungeNotice<BaseMilestoneController>
{
    private const float ClosingDelay = 0.5f;

    protected abstract bool isWaiting { get; }

    protected abstract QuillmarGoodsList? goods { get; }

    protected abstract eGoodsPrize goodsPrize { get; }

    public IEnumerator CollectionRoutine(QuillmarGoodsList won)
    {
        yield return controller.Deliver(goodsContainer, won);
        Node.Get<Animator>()!.Play("close");
        yield return Wait.Seconds(ClosingDelay);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPlanProgressChanged, UpdateView);
        UpdateView();
    }

    protected sealed override void OnClick()
    {
        services.PlaySound(MilestoneLounge.SOUND_BUTTON_CLICK_COLLECT);
        Collect();
    }

    protected abstract void Collect();

    private void UpdateView()
    {
        if (!isWaiting || goods is not { Goods.Count: > 0 } prize)
            Hide();
        else if (!isOn)
            Show("prize collection screen", prize, goodsPrize);
    }
}

/// <summary>Shows the prize of a tier after the player has collected the prizes of all its milestones.</summary>
public sealed class MilestoneCollectionTierView : MilestoneCollectionBaseView
{
    protected override bool isWaiting => controller.tierState == MilestoneProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList? goods => controller.tierGoods;

    protected override eGoodsPrize goodsPrize => eGoodsPrize.tierCollection;

    protected override void Collect() => controller.CollectTier();
}

/// <summary>Shows the prize of the road, when its end is reached.</summary>
public sealed class MilestoneCollectionPlanView : MilestoneCollectionBaseView
{
    protected override bool isWaiting => controller.planState == MilestoneProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList? goods => controller.planGoods;

    protected override eGoodsPrize goodsPrize => eGoodsPrize.planCollection;

    protected override void Collect() => controller.CollectPlan();
}
