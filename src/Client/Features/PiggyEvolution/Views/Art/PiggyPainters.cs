namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Registers the piggy bank's painters under the names that styles use.</summary>
public static class PiggyPainters
{
    public static void Register()
    {
        Painters.Register("piggy-stand", new StandPainter());
        Painters.Register("piggy-tag", new TagPainter());
        Painters.Register("piggy-thread", new ThreadPainter());
        Painters.Register("piggy-stage", new StagePainter());
        Painters.Register("piggy-lamp", new LampPainter());
        Painters.Register("piggy-swing", new SwingPainter());
    }
}
