namespace Kestrune.Client.Features.Milestone;

/// <summary>Shows below the title how the player moves on along the milestone road, or that its end is reached.</summary>
public sealed class MilestoneHeaderView : MilestoneLoungeModuleBase
{
    [FromView]
    private readonly Label _subHeadline = null!;

    protected override void OnPlanProgressChanged(MilestoneProgressModel progress)
    {
        if (progress.planState == MilestoneProgressModel.STATE_AWARDED)
            services.LocaliseText(_subHeadline, "milestone sub headline end");
        else
            services.LocaliseText(_subHeadline, "milestone sub headline", controller.iconTag);
    }
}

/// <summary>Shows the player's steps on the present stage, counted as the token walks.</summary>
public sealed class MilestoneMainCurrencyView : FeatureBalanceView<BaseMilestoneController>
{
    [FromView]
    private readonly Label _currencyBalanceText = null!;

    /// <summary>The number of steps that the road shows; null when the player's balance is shown instead.</summary>
    private long? _walked;

    protected override Label text => _currencyBalanceText;

    protected override long balance => _walked ?? controller.mainCurrencyBalance;

    protected override void OnModel()
    {
        Listen(controller.onStepsShown, steps => Show(steps, animate: false));
        Listen(controller.onMainCurrencyBalanceChanged, () => Show(null, animate: true));
        UpdateBalance(animate: false);
    }

    private void Show(long? walked, bool animate)
    {
        _walked = walked;
        UpdateBalance(animate);
    }
}

/// <summary>Shows the prize for reaching all milestones of the tier.</summary>
public sealed class MilestoneTierView : MilestoneLoungeModuleBase
{
    [FromView]
    private readonly Node _goodsContainer = null!,
        _checkmark = null!;

    [FromView]
    private readonly Label _tierText = null!;

    protected override void OnPlanProgressChanged(MilestoneProgressModel progress)
    {
        services.LocaliseText(_tierText, "milestone tier", $"{controller.currentTier}/{controller.tierCount}");
        MilestonePlanView.Show(_goodsContainer, _checkmark, progress.tierState, progress.tierGoods, services);
    }
}

/// <summary>Shows the prize at the end of the road.</summary>
public sealed class MilestonePlanView : MilestoneLoungeModuleBase
{
    [FromView]
    private readonly Node _goodsContainer = null!,
        _checkmark = null!;

    /// <summary>Shows a prize, or a check mark once the prize is paid.</summary>
    internal static void Show(Node place, Node check, string state, QuillmarGoodsList? goods, IBaseFeature services)
    {
        place.Active = state != MilestoneProgressModel.STATE_AWARDED;
        check.Active = !place.Active;
        if (place.Active && goods != null)
            services.PopulateGoods(place, goods, eGoodsPrize.plan);
    }

    protected override void OnPlanProgressChanged(MilestoneProgressModel progress) =>
        Show(_goodsContainer, _checkmark, progress.planState, progress.planGoods, services);
}

/// <summary>
/// Shows tables whose games bring steps. When the player has reached the road's end, it says instead when the next road begins.
/// </summary>
public sealed class MilestoneLayoutView : MilestoneLoungeModuleBase
{
    [FromView]
    private readonly Node _bgTables = null!,
        _bgNoTables = null!;

    protected override void OnPlanProgressChanged(MilestoneProgressModel progress)
    {
        _bgTables.Active = progress.planState == MilestoneProgressModel.STATE_IN_PROGRESS;
        _bgNoTables.Active = !_bgTables.Active;
    }
}

/// <summary>The buttons to tables whose games bring steps. They can't be clicked while the lounge is busy.</summary>
public sealed class MilestoneTableGroupView : BaseTableGroupView<BaseMilestoneController>
{
    protected override IReadOnlyList<int> tables => controller.tables;

    protected override OpenTableRequestOrigin _origin => OpenTableRequestOrigin.Milestone;

    protected override Signal onTablesChanged => controller.onPlanProgressChanged;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onInteractableChange, isFree => Node.Hittable = isFree);
    }
}
