namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's mini-game in the lobby.</summary>
public sealed partial class MiniGameDesk
{
    private const string Cheat = "X3";
    private const int Lobby = 1;

    /// <summary>Ends the player's run and the wait after it, and gives the player enough stars for a new run.</summary>
    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) =>
        Do(
            player,
            Lobby,
            (goods, plan, run) =>
            {
                run.End(plan, Now);
                run.RestsUntil = default;
                goods.Set(Star, Math.Max(plan.Stars, goods.Count(Star)));
                return true;
            }
        );

    /// <summary>Sets how many revivals the player has used in the run. Does nothing while no run is under way.</summary>
    [Cheat(Cheat, 1)]
    private void SetTier(long player, int tier) =>
        Do(
            player,
            Lobby,
            (_, plan, run) => run.UsedRevivals = run.State == null ? 0 : Math.Clamp(tier, 0, plan.Revivals.Length)
        );

    /// <summary>
    /// Moves the player's run to a stage, counted from 1. If the run is won or lost, or none has begun, a new one begins there.
    /// </summary>
    [Cheat(Cheat, 2)]
    private void SetStage(long player, int stage) =>
        Do(
            player,
            Lobby,
            (goods, plan, run) =>
            {
                if (run.State != MiniGameRun.Running)
                    run.Begin(plan, Chance, goods.Measure);
                run.Stage = run.Farthest = Math.Clamp(stage, 1, plan.Stages.Length) - 1;
                run.Lay(plan, Chance);
                return true;
            }
        );
}
