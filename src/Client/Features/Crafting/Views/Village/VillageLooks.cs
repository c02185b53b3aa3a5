namespace Kestrune.Client.Features.Crafting;

/// <summary>Finds out how the village on show looks.</summary>
public static class VillageLooks
{
    /// <summary>The number of the look of the village on show, from 1.</summary>
    public static int ShownVillage(this BaseCraftingController controller)
    {
        var path = controller.outOfVillage
            ? controller.attackedUserModel?.userTierBundlePath
            : controller.tierBundlePath;
        return path is { Length: > 0 } && char.IsAsciiDigit(path[^1]) ? path[^1] - '0' : 1;
    }
}
