namespace Kestrune.LocalServer.Features;

/// <summary>What developers can change.</summary>
public sealed partial class LavaDesk
{
    private const string Cheat = "QX";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    /// <summary>As if so many games had been won; who isn't on his way yet sets out.</summary>
    [Cheat(Cheat, 1)]
    private void SetCurrentStage(long player, int stage) =>
        Do(
            player,
            (goods, progress) =>
            {
                if (!progress.IsUnderWay)
                {
                    Forget(progress);
                    _rules.Join(progress, Plan.Id, goods.Avatar);
                }
                progress.Stage = Math.Clamp(stage, 0, plan.Stages);
                progress.Seen = Math.Max(0, progress.Stage - 1);
                progress.HasArrived = progress.Stage == plan.Stages;
            }
        );

    /// <summary>A game is lost, and nobody pays.</summary>
    [Cheat(Cheat, 2)]
    private void Fall(long player) =>
        Do(
            player,
            (_, progress) =>
            {
                _rules.Count(progress, game: 0, hasWon: false);
                LavaRules.Fall(progress);
            }
        );
}
