namespace Kestrune.LocalServer.Features;

/// <summary>What developers can change.</summary>
public sealed partial class QuestDesk
{
    private const string Cheat = "XQ";

    [Cheat(Cheat, 0)]
    [Cheat(AlbumDesk.Cheat, 10)]
    private void Restart(long player) => Purge(player);

    [Cheat(Cheat, 1)]
    private void SetPoints(long player, int points) =>
        Do(player, (_, progress) => progress.Points = Math.Clamp(points, 0, plan.Stages[^1].Points));

    /// <summary>The next game brings the stage to its end.</summary>
    [Cheat(Cheat, 2)]
    private void AlmostCompleteStage(long player) =>
        Do(player, (_, progress) => progress.Points = plan.Stages[plan.StageAt(progress.Points)].Points - 1);

    /// <param name="player">The developer.</param>
    /// <param name="quest">There is only the one that he has.</param>
    /// <param name="stage">Counted from 1.</param>
    [Cheat(AlbumDesk.Cheat, 11)]
    private void AlmostCompleteStage(long player, int quest, int stage) =>
        Do(
            player,
            (_, progress) => progress.Points = plan.Stages[Math.Clamp(stage, 1, plan.Stages.Length) - 1].Points - 1
        );

    [Cheat(Cheat, 3)]
    private void SetMomentum(long player, int points) =>
        Do(
            player,
            (_, progress) =>
            {
                progress.MomentumEnd = Now.AddMinutes(plan.MomentumMinutes);
                progress.Momentum = points;
            }
        );

    /// <summary>Another quest begins, by its place in the plan.</summary>
    [Cheat(Cheat, 4)]
    private void Choose(long player, int number)
    {
        Purge(player);
        Do(player, (_, progress) => progress.Chosen = Math.Clamp(number, 1, plan.Quests.Length) - 1);
    }
}
