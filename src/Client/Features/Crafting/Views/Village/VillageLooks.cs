namespace Kestrune.Client.Features.Crafting;

public static class VillageLooks
{
    /// <summary>The number of the skin of the village on show.</summary>
    public static int ShownVillage(this BaseCraftingController controller)
    {
        var path = controller.outOfVillage
            ? controller.attackedUserModel?.userTierBundlePath
            : controller.tierBundlePath;
        return path is { Length: > 0 } && char.IsAsciiDigit(path[^1]) ? path[^1] - '0' : 1;
    }
}
