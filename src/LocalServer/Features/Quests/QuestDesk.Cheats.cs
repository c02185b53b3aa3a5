namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's quest.</summary>
public sealed partial class QuestDesk
{
    private const string Cheat = "XQ";

    [Cheat(Cheat, 0)]
    [Cheat(AlbumDesk.Cheat, 10)]
    private void Restart(long player) => Purge(player);

    [Cheat(Cheat, 1)]
    private void SetPoints(long player, int points) =>
        Do(player, (_, progress) => progress.Points = Math.Clamp(points, 0, plan.Stages[^1].Points));

    /// <summary>Brings the player one point short of the end of the present stage.</summary>
    [Cheat(Cheat, 2)]
    private void AlmostCompleteStage(long player) =>
        Do(player, (_, progress) => progress.Points = plan.Stages[plan.StageAt(progress.Points)].Points - 1);

    /// <summary>Brings the player one point short of the end of a stage.</summary>
    /// <param name="quest">Ignored, since a player has only one quest.</param>
    /// <param name="stage">The stage, counted from 1.</param>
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

    /// <summary>Begins another quest, by its number in the plan, counted from 1.</summary>
    [Cheat(Cheat, 4)]
    private void Choose(long player, int number)
    {
        Purge(player);
        Do(player, (_, progress) => progress.Chosen = Math.Clamp(number, 1, plan.Quests.Length) - 1);
    }
}
