/*
 * Supplies the two prize notices, for a village and for the whole plan, by overriding what
 * PrizeNotice asks for: whether a prize is waiting, its goods, its sound and how to collect it.
 * The values are read from the controller at each access, so nothing here has to be refreshed.
 * When both prizes are due, the village's goes first.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows the prize for a complete village.</summary>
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
        // The painters take ShownVillage(), while the title above takes currentTier. A "with"
        // expression makes a changed copy, so it has to be assigned back to the panel; other kinds
        // of painter stay as they are.
        var number = controller.ShownVillage();
        foreach (var panel in _island.Children<Panel>())
            panel.Painter = panel.Painter switch
            {
                BuildingPainter building => building with { Village = number },
                IslandPainter island => island with { Village = number },
                var other => other,
            };
    }
}

/// <summary>Shows the prize of the plan, when all villages are complete.</summary>
public sealed class CraftingPlanCollectionView : PrizeNotice<BaseCraftingController>, IPlanCollector
{
    /// <summary>
    /// While the village's own prize is still uncollected this stays false, so the two notices
    /// never wait together.
    /// </summary>
    protected override bool isWaiting =>
        controller.planState == CraftingProgressModel.STATE_COMPLETE
        && controller.tierState != CraftingProgressModel.STATE_COMPLETE;

    protected override QuillmarGoodsList goods => controller.GetPlanGoods() ?? new();

    protected override string sound => "Crafting_village_complete";

    protected override eGoodsPrize place => eGoodsPrize.planCollection;

    protected override void Collect() => controller.CollectPlan();
}
