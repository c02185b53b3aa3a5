namespace Kestrune.LocalServer.Features;

/// <summary>What developers can change, always in the lobby's mini-game.</summary>
public sealed partial class MiniGameDesk
{
    private const string Cheat = "X3";
    private const int Lobby = 1;

    /// <summary>A new run can begin at once, with stars for it.</summary>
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

    /// <summary>So many revivals are used.</summary>
    [Cheat(Cheat, 1)]
    private void SetTier(long player, int tier) =>
        Do(player, Lobby, (_, plan, run) => run.UsedRevivals = Math.Clamp(tier, 0, plan.Revivals.Length));

    /// <summary>A run stands at a stage, counted from 1.</summary>
    [Cheat(Cheat, 2)]
    private void SetStage(long player, int stage) =>
        Do(
            player,
            Lobby,
            (_, plan, run) =>
            {
                if (run.State != MiniGameRun.Running)
                    run.Begin(plan, Chance);
                run.Stage = run.Farthest = Math.Clamp(stage, 1, plan.Stages.Length) - 1;
                run.Lay(plan, Chance);
                return true;
            }
        );
}
