namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The village's button in the lobby. Its badge shows that there are spins, its picture whether the village is damaged.
/// </summary>
public sealed class MetaCraftingButton : MetaNewsButton
{
    private static BgCraftingController Village => Bg.C.crafting;

    protected override string buttonImagePath =>
        Village.isTierDamaged ? Village.ResolveSecondButtonImagePath() : base.buttonImagePath;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Village.onTierLoaded, UpdateView);
        listeners.Add(Village.onVillageAttacked, UpdateView);
    }
}
