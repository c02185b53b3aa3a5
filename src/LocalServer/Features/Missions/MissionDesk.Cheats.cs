namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's missions.</summary>
public sealed partial class MissionDesk
{
    private const string Cheat = "XM";

    /// <summary>Deletes all missions of the player; today's then begins anew.</summary>
    [Cheat(Cheat, 0)]
    private void Restart(long player) => Store.Do(work => work.Delete(Kind, player));

    [Cheat(Cheat, 1)]
    private void SetCount(long player, int count) =>
        Do(player, (_, missions) => missions[^1].Current?.Count = Math.Clamp(count, 0, missions[^1].Current!.Total));

    /// <summary>Sets the count of the present challenge to one less than it needs.</summary>
    [Cheat(Cheat, 2)]
    private void AlmostComplete(long player) =>
        Do(player, (_, missions) => missions[^1].Current?.Count = missions[^1].Current!.Total - 1);

    /// <summary>Completes all challenges of today's mission, without collecting their prizes.</summary>
    [Cheat(Cheat, 3)]
    private void CompleteAll(long player) =>
        Do(
            player,
            (_, missions) =>
            {
                missions[^1].Challenges.ForEach(challenge => challenge.Count = challenge.Total);
                return true;
            }
        );
}
