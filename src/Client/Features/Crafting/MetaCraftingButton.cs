namespace Kestrune.Client.Features.Crafting;

/// <summary>The village in the lobby. Its badge says that there are spins; its picture, whether the village was damaged.</summary>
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
