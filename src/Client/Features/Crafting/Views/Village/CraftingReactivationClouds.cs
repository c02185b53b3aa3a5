namespace Kestrune.Client.Features.Crafting;

/// <summary>Clouds over a village beyond the last one of the plan.</summary>
public sealed class CraftingReactivationClouds : LoungeModule<BaseCraftingController>
{
    [FromView]
    private readonly Node _container = null!;

    protected override void OnModel()
    {
        Listen(controller.onTierLoaded, Show);
        Show();
    }

    private void Show() =>
        _container.Active = controller.tiersCount > 0 && controller.currentTier > controller.tiersCount;
}
