namespace Kestrune.Client.Features.Crafting;

/// <summary>What the village adds to the painters that styles can name.</summary>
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
