namespace Kestrune.LocalServer.Features;

/// <summary>The stages, rivals and prizes of the lava quest. The plan's file has notes on them.</summary>
public sealed record LavaPlan(
    int Days,
    int Stages,
    int Rivals,
    int[] Winners,
    Good[] Prize,
    int[] Revive,
    TableRewards Tables
)
{
    public static LavaPlan Load() => EmbeddedFile.Read<LavaPlan>("lava/plan.json");

    /// <summary>The gems for which a player who has won this many games can go on after a lost one.</summary>
    public int ReviveAt(int stage) => Revive[Math.Clamp(stage - 1, 0, Revive.Length - 1)];
}
