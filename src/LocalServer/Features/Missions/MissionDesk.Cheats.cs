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

    /// <summary>Counts for the present challenge until only one more is needed to meet it.</summary>
    [Cheat(Cheat, 2)]
    private void AlmostComplete(long player) =>
        Do(player, (_, missions) => missions[^1].Current?.Count = missions[^1].Current!.Total - 1);

    /// <summary>Meets all challenges of today's mission; their prizes still wait.</summary>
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
