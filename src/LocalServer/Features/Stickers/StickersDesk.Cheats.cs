namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's special stickers. Walls and sets are counted from 1.</summary>
public sealed partial class StickersDesk
{
    private const string Cheat = "XD";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    [Cheat(Cheat, 1)]
    private void SetPicks(long player, int count) =>
        Do(
            player,
            (goods, progress) =>
            {
                goods.Set(Picks, count);
                progress.IsWelcomed = progress.HasDaily = true;
            }
        );

    /// <summary>Sets the items in the bar, which stays at least one short of full.</summary>
    [Cheat(Cheat, 2)]
    private void SetItems(long player, int count) =>
        Do(player, (_, progress) => progress.Items = Math.Clamp(count, 0, plan.Bar - 1));

    [Cheat(Cheat, 3)]
    private void SetDoubles(long player, int count) =>
        Do(player, (_, progress) => progress.Doubles = Math.Clamp(count, 0, plan.Doubles.Cap - 1));

    /// <summary>Opens all doors of the wall but the one with the sticker.</summary>
    [Cheat(Cheat, 5)]
    private void AlmostClearWall(long player) =>
        Do(
            player,
            (_, progress) =>
            {
                Shuffle(progress);
                var last = plan.WallAt(progress.Tier).Prizes.Length;
                progress.Opened = [.. Enumerable.Range(0, last + 1).Where(door => progress.Behind[door] != last)];
            }
        );

    [Cheat(Cheat, 7)]
    private void SetWall(long player, int wall) =>
        Do(
            player,
            (_, progress) =>
            {
                progress.Tier = Math.Max(1, wall) - 1;
                Close(progress);
            }
        );

    /// <summary>Makes the present wall hide the sticker of this set.</summary>
    [Cheat(Cheat, 8)]
    private void SetSticker(long player, int set) =>
        Do(player, (_, progress) => progress.Sticker = Math.Clamp(set, 1, _album.StickerCount) - 1);

    /// <summary>Makes the player own all gold stickers but the last one.</summary>
    [Cheat(Cheat, 10)]
    private void AlmostFindAll(long player) => Own(player, Enumerable.Range(0, _album.StickerCount - 1));

    /// <summary>Makes the player own the gold stickers of these sets, here counted from 0, and no others.</summary>
    public void Own(long player, params IEnumerable<int> sets) =>
        Do(player, (goods, _) => _album.SetStickers(goods, sets));
}
