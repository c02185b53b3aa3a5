namespace Kestrune.LocalServer.Features;

/// <summary>What developers can change.</summary>
public sealed partial class MissionDesk
{
    private const string Cheat = "XM";

    /// <summary>Today's mission begins anew.</summary>
    [Cheat(Cheat, 0)]
    private void Restart(long player) => Store.Do(work => work.Delete(Kind, player));

    [Cheat(Cheat, 1)]
    private void SetCount(long player, int count) =>
        Do(player, (_, missions) => missions[^1].Current?.Count = Math.Clamp(count, 0, missions[^1].Current!.Total));

    /// <summary>One more game or coin, and the challenge is met.</summary>
    [Cheat(Cheat, 2)]
    private void AlmostComplete(long player) =>
        Do(player, (_, missions) => missions[^1].Current?.Count = missions[^1].Current!.Total - 1);

    /// <summary>All are met, and none is paid.</summary>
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
