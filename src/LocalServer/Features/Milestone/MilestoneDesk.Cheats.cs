namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's road of milestones.</summary>
public sealed partial class MilestoneDesk
{
    private const string Cheat = "CX";
    private const int MostSteps = 100_000;

    [Cheat(Cheat, 0)]
    private void PurgeUserPlan(long player) => Purge(player);

    /// <summary>Sets the player's steps on the present stage. Steps beyond its end count for the next stage.</summary>
    [Cheat(Cheat, 1)]
    private void SetInGameItems(long player, int[] quantity) =>
        Do(
            player,
            (_, progress) =>
                progress.Steps += Math.Clamp(quantity.FirstOrDefault(), 0, MostSteps) - progress.PlaceIn(plan).Steps
        );

    /// <param name="tier">The tier's number, from 1.</param>
    [Cheat(Cheat, 2)]
    private void SetTier(long player, int tier) =>
        Do(
            player,
            (_, progress) =>
            {
                (progress.IsAtEnd, progress.IsOver) = (false, false);
                GoTo(progress, Math.Clamp(tier, 1, plan.Tiers.Length) - 1, 0);
            }
        );
}
