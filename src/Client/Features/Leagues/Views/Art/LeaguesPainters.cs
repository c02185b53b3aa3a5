namespace Kestrune.Client.Features.Leagues;

/// <summary>Registers the leagues' painters under the names that styles use.</summary>
public static class LeaguesPainters
{
    public static void Register()
    {
        Painters.Register("league-emblem", new EmblemPainter());
        Painters.Register("league-step", new StepPainter());
        Painters.Register("zone-arrow", new ZoneArrowPainter());
        Painters.Register("zone-line", new ZoneLinePainter());
        Painters.Register("own-glow", new OwnGlowPainter());
    }
}
