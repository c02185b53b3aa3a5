namespace Kestrune.LocalServer.Features;

/// <summary>What the special stickers ask of the album, as a part of their own work.</summary>
public sealed partial class AlbumDesk
{
    /// <summary>Each set has one.</summary>
    internal int StickerCount => plan.Sets.Length;

    /// <summary>What all of them together add to the prize of the album.</summary>
    internal IEnumerable<Good> StickersPrize(Transaction work, long player)
    {
        var measure = MeasureOf(work, player);
        return plan.Stickers.Prize.Select(good => good.For(measure));
    }

    /// <summary>Packs bring them for some weeks, and the special stickers for as long as there is the album.</summary>
    private DateTimeOffset StickersEnd =>
        AreStickersOn ? Plan.Start.AddDays(plan.Stickers.Day + plan.Stickers.Days) : Plan.End;

    /// <summary>Those that a player has, by their sets.</summary>
    internal HashSet<int> StickersOf(Transaction work, long player) =>
        Do(work, player, progress => progress.Stickers.ToHashSet());

    /// <summary>Puts one into the album.</summary>
    /// <returns>Whether it is the first one.</returns>
    internal bool AddSticker(Transaction work, long player, int set) =>
        Do(work, player, progress => progress.Stickers.Add(set));

    /// <summary>Makes him own these and no others.</summary>
    internal void SetStickers(Transaction work, long player, params IEnumerable<int> sets) =>
        Do(
            work,
            player,
            progress =>
            {
                progress.Stickers = [.. sets];
                progress.PaidStickers.IntersectWith(progress.Stickers);
                return true;
            }
        );
}
