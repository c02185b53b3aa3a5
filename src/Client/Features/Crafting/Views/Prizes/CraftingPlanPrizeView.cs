/*
 * Switches between the plan's prize and the note that it is won, at the start and again whenever
 * the plan changes or a village loads.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows the prize for building all villages, or a note that the player has won it.</summary>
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
        // Only STATE_PLAYING shows the goods; any other state shows the note, not just
        // STATE_COMPLETE.
        var isRunning = controller.planState == CraftingProgressModel.STATE_PLAYING;
        (_goodsContainer.Active, _prizeWonContainer.Active) = (isRunning, !isRunning);
        if (isRunning && controller.GetPlanGoods() is { } goods)
            services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.plan}");
    }
}
