namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's festival. Some messages name a plan, but there is only one.</summary>
public sealed partial class TopicalDesk
{
    private const string Cheat = "X4";

    /// <summary>More items would keep the server busy at the plan's end, when it opens all chests that they pay for.</summary>
    private const int MostItems = 100_000;

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    [Cheat(Cheat, 1)]
    private void AddItems(long player, int planId, int items) =>
        Do(player, (_, progress) => progress.Items = (int)Math.Clamp((long)progress.Items + items, 0, MostItems));

    [Cheat(Cheat, 2)]
    private void ResetItems(long player) => Do(player, (_, progress) => progress.Items = 0);

    [Cheat(Cheat, 4)]
    private void AddHearts(long player, int hearts) => Do(player, (_, progress) => progress.Hearts += hearts);
}
