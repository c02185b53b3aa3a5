namespace Kestrune.Client.Features.Crafting;

/// <summary>The clouds over the village when the player has built all villages of the plan.</summary>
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
