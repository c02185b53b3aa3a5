namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's lava quest.</summary>
public sealed partial class LavaDesk
{
    private const string Cheat = "QX";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    /// <summary>Sets how many games the player has won in the quest. If no quest is under way, a new one begins.</summary>
    [Cheat(Cheat, 1)]
    private void SetCurrentStage(long player, int stage) =>
        Do(
            player,
            (goods, progress) =>
            {
                if (!progress.IsUnderWay)
                {
                    Forget(progress);
                    _rules.Join(progress, goods.Avatar);
                }
                progress.Stage = Math.Clamp(stage, 0, plan.Stages);
                progress.Seen = Math.Max(0, progress.Stage - 1);
                progress.HasArrived = progress.Stage == plan.Stages;
            }
        );

    /// <summary>Lets a player who is on the way to the island fall into the lava.</summary>
    [Cheat(Cheat, 2)]
    private void Fall(long player) =>
        Do(
            player,
            (_, progress) =>
            {
                if (progress.IsUnderWay)
                    progress.Lost = 0;
                LavaRules.Fall(progress);
            }
        );
}
