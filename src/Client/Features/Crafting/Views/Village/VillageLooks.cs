namespace Kestrune.Client.Features.Crafting;

/// <summary>Tells which look the village on show has.</summary>
public static class VillageLooks
{
    /// <summary>The number of the look that the village on show has, from 1.</summary>
    public static int ShownVillage(this BaseCraftingController controller)
    {
        var path = controller.outOfVillage
            ? controller.attackedUserModel?.userTierBundlePath
            : controller.tierBundlePath;
        return path is { Length: > 0 } && char.IsAsciiDigit(path[^1]) ? path[^1] - '0' : 1;
    }
}
