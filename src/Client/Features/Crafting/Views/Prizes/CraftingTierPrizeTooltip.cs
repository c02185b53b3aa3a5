using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The chest at the end of the progress bar, which shows the village's prize when it is clicked.</summary>
public sealed class CraftingTierPrizeTooltip : LoungeModule<BaseCraftingController>
{
    private const float TimeOpen = 4;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!;

    [FromView]
    private readonly Button _btn = null!;

    private Routine? _show;

    /// <summary>Whether the chest has opened by itself, which it does only once.</summary>
    private bool autoOpen;

    protected override void OnModel()
    {
        _container.Active = false;
        _btn.OnClick.Add(OnClickChest);
        Listen(controller.OpenTierPrizeIndicator, AutoOpen);
        Listen(controller.onTierLoaded, OnTierChanged);
    }

    private void OnTierChanged()
    {
        // The chest's prize isn't to be had in somebody else's village.
        Node.Active = !controller.outOfVillage;
        if (controller.outOfVillage)
            _container.Active = false;
        else if (_container.Active)
            Fill();
    }

    private void AutoOpen()
    {
        if (autoOpen || controller.tierState != CraftingProgressModel.STATE_PLAYING)
            return;
        autoOpen = true;
        OnClickChest();
    }

    private void OnClickChest()
    {
        _show?.Stop();
        _show = services.StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        _container.Active = true;
        Fill();
        yield return Wait.Seconds(TimeOpen);
        _container.Active = false;
    }

    private void Fill()
    {
        if (controller.GetTierGoods() is { } goods)
            services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
    }
}
