namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's battle passes.</summary>
public sealed partial class BattlepassDesk
{
    private const string Cheat = "FX";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player, int type) => Store.Do(work => work.Delete(KindOf(FindKnown(type)), player));

    /// <summary>
    /// Sets the player's keys in the present stage. Keys that this stage doesn't need count for the next stages.
    /// </summary>
    [Cheat(Cheat, 1)]
    private void SetBalance(long player, int type, int keys) =>
        Do(
            player,
            type,
            progress =>
            {
                progress.Keys = 0;
                progress.Add(FindKnown(type), Math.Max(0, keys));
            }
        );

    [Cheat(Cheat, 2)]
    private void SetStage(long player, int type, int stage) =>
        Do(
            player,
            type,
            progress =>
            {
                (progress.Stage, progress.Keys) = (Math.Clamp(stage, 0, FindKnown(type).Stages.Length), 0);
                progress.Free.RemoveAll(claimed => claimed >= progress.Stage);
                progress.Premium.RemoveAll(claimed => claimed >= progress.Stage);
            }
        );

    /// <summary>
    /// Ends the present plan of a pass for this player. Unclaimed rewards wait as they would after its real end.
    /// </summary>
    [Cheat(Cheat, 3)]
    private void EndPlan(long player, int type)
    {
        var pass = FindKnown(type);
        Store.Do(work =>
        {
            var last = Read(work, player, pass);
            var next = last.GoTo(pass, PlanOf(pass).Id, last.Measure);
            // Both have the number of the running plan, so the next end would lead back to the last progress.
            next.LeftPlans.Clear();
            work.Write(KindOf(pass), player, next);
        });
    }

    [Cheat(Cheat, 4)]
    private void SetPremium(long player, int type, bool isPremium) =>
        Do(player, type, progress => (progress.IsPremium, progress.BoughtMeasure) = (isPremium, progress.Measure));
}
