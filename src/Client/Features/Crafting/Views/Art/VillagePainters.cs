namespace Kestrune.Client.Features.Crafting;

/// <summary>Registers the village's painters under the names that views and styles use.</summary>
public static class VillagePainters
{
    public static void Register()
    {
        Painters.Register("village-land", new LandPainter());
        Painters.Register("village-building", new BuildingPainter());
        Painters.Register("island", new IslandPainter());
        Painters.Register("mill-sails", new SailsPainter());
        Painters.Register("sign-star", new SignStarPainter());
    }
}
