/*
 * Presents the progress of the village and the plan, together with what they pay. The bar, chest,
 * plan panel and clouds set themselves up in OnModel and listen to the controller's signals,
 * reading its state afresh when one is raised. The two collection notices instead override what
 * PrizeNotice asks for: when a prize waits, what it holds and how to collect it. Timed displays
 * run as routines through services.
 */
using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>How much of the village stands, and what was lost of it.</summary>
public sealed class CraftingTierProgressBarView : LoungeModule<BaseCraftingController>, ITierProgressBar
{
    private const float FillTime = 0.5f;

    [FromView]
    private readonly ProgressBar _damaged = null!,
        _constructed = null!;

    [FromView]
    private readonly Label _progressText = null!;

    public IEnumerator UpdateProgressBarView(bool animate, (int Constructed, int Damaged) points)
    {
        // At least 1, because a total of 0 would make the divisions below 0/0, which is NaN; such
        // a village reads "0/1".
        var most = Math.Max(1, controller.totalBuildingsMaxLevel);
        _progressText.Text = $"{points.Constructed}/{most}";
        // This bar covers built and damaged levels together, so the stretch beyond the other bar
        // is the damage. With 6 built, 2 damaged and 20 in total it stands at 0.4 and the other at
        // 0.3. Without damage it is empty.
        _damaged.SetValue(points.Damaged == 0 ? 0 : (points.Constructed + points.Damaged) / (float)most);
        var built = points.Constructed / (float)most;
        if (!animate)
        {
            _constructed.SetValue(built);
            yield break;
        }
        _constructed.SetValueAnimated(built, FillTime);
        // Holds up a caller that waits for this routine until the bar has had its time to fill.
        yield return Wait.Seconds(FillTime);
    }

    protected override void OnModel()
    {
        Listen(controller.onTierLoaded, Show);
        Show();
    }

    /// <summary>
    /// The update is an iterator, which does nothing until it is run, so even the immediate,
    /// unanimated case needs a routine.
    /// </summary>
    private void Show() => services.StartRoutine(UpdateProgressBarView(animate: false, controller.GetProgressPoints()));
}

/// <summary>The chest at the end of the bar: a click shows what the village pays.</summary>
public sealed class CraftingTierPrizeTooltip : LoungeModule<BaseCraftingController>
{
    private const float TimeOpen = 4;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!;

    [FromView]
    private readonly Button _btn = null!;

    private Routine? _show;

    /// <summary>It has opened by itself once.</summary>
    private bool autoOpen;

    protected override void OnModel()
    {
        _container.Active = false;
        _btn.OnClick.Add(OnClickChest);
        Listen(controller.OpenTierPrizeIndicator, AutoOpen);
        Listen(controller.onTierLoaded, () => _container.Active = false);
    }

    private void AutoOpen()
    {
        if (!autoOpen && controller.tierState == CraftingProgressModel.STATE_PLAYING)
            OnClickChest();
        autoOpen = true;
    }

    private void OnClickChest()
    {
        // Another click restarts the time: a chest clicked at 0 and 3 seconds closes at 7. If the
        // first routine weren't stopped, it would close the chest at 4.
        _show?.Stop();
        _show = services.StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        _container.Active = true;
        if (controller.GetTierGoods() is { } goods)
            services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
        yield return Wait.Seconds(TimeOpen);
        _container.Active = false;
    }
}

/// <summary>What all villages together pay.</summary>
public sealed class CraftingPlanPrizeView : LoungeModule<BaseCraftingController>
{
    [FromView]
    private readonly Node _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!,
        _prizeWonContainer = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, Show);
        Listen(controller.onTierLoaded, Show);
        Show();
    }

    private void Show()
    {
        // The two containers are opposites, so exactly one of them is active; a state other than
        // STATE_PLAYING shows the note.
        var isRunning = controller.planState == CraftingProgressModel.STATE_PLAYING;
        (_goodsContainer.Active, _prizeWonContainer.Active) = (isRunning, !isRunning);
        if (isRunning && controller.GetPlanGoods() is { } goods)
            services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.plan}");
    }
}

/// <summary>Clouds over a village that lies beyond the last one of the plan.</summary>
public sealed class CraftingReactivationClouds : LoungeModule<BaseCraftingController>
{
    [FromView]
    private readonly Node _container = null!;

    protected override void OnModel()
    {
        Listen(controller.onTierLoaded, Show);
        Show();
    }

    /// <summary>
    /// With 5 villages in the plan, village 5 is clear and village 6 is clouded. A count of 0 gives
    /// no clouds, whatever the current village.
    /// </summary>
    private void Show() =>
        _container.Active = controller.tiersCount > 0 && controller.currentTier > controller.tiersCount;
}

/// <summary>A village is complete: its prize.</summary>
public sealed class CraftingTierCollectionView : PrizeNotice<BaseCraftingController>, ITierCollector
{
    [FromView]
    private readonly Node _island = null!;

    [FromView]
    private readonly Label _village = null!;

    protected override string nearer => Steps(controller.currentTier, controller.tiersCount);

    protected override bool isWaiting => controller.tierState == CraftingProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.GetTierGoods() ?? new();

    protected override string sound => "Crafting_village_complete";

    protected override void Collect() => controller.CollectTier(controller.currentTier);

    protected override void OnShow()
    {
        services.LocaliseText(_village, "crafting village title", controller.currentTier);
        // Only building painters get the shown village's number, through a changed copy that
        // replaces the old painter; other panels are left alone.
        foreach (var panel in _island.Children<Panel>())
            if (panel.Painter is BuildingPainter building)
                panel.Painter = building with { Village = controller.ShownVillage() };
    }
}

/// <summary>All villages are complete: the prize of the plan.</summary>
public sealed class CraftingPlanCollectionView : PrizeNotice<BaseCraftingController>, IPlanCollector
{
    /// <summary>
    /// The village's prize has to be collected first: as long as its state is complete, the plan's
    /// notice doesn't count as waiting.
    /// </summary>
    protected override bool isWaiting =>
        controller.planState == CraftingProgressModel.STATE_COMPLETE
        && controller.tierState != CraftingProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.GetPlanGoods() ?? new();

    protected override string sound => "Crafting_village_complete";

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    protected override void Collect() => controller.CollectPlan();
}
