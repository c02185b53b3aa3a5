namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows a star for each level of a building: reached, lost, or still to come.</summary>
public sealed class StarContainer : Component
{
    public void SetStars(CraftingBuildingModel building)
    {
        for (var i = 0; i < Node.Children.Count; i++)
        {
            var star = Node.Children[i];
            star.Active = i < building.maxLevel;
            star.Child("lit")!.Active = i < building.currentLevel;
            star.Child("broken")!.Active = i >= building.currentLevel && i < building.reachedLevel;
        }
    }
}
