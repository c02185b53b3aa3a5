using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// Pays the prizes of the gold stickers in the album, and lets the desk of the special stickers read and change them.
/// </summary>
public sealed partial class AlbumDesk
{
    /// <summary>The number of stickers: one for each set.</summary>
    internal int StickerCount => plan.Sets.Length;

    /// <summary>What a full album pays in addition once all its stickers were found.</summary>
    internal IEnumerable<Good> StickersPrize(Belongings goods)
    {
        var measure = MeasureOf(goods);
        return plan.Stickers.Prize.Select(good => good.For(measure));
    }

    /// <summary>
    /// The moment at which packs stop bringing stickers. While packs bring none, this is the end of the season.
    /// </summary>
    private DateTimeOffset StickersEnd =>
        AreStickersOn ? Plan.Start.AddDays(plan.Stickers.Day + plan.Stickers.Days) : Plan.End;

    /// <summary>
    /// The sets whose stickers the player has in the present album; none before it has begun for the player, who may still be
    /// looking at a prize of the last one.
    /// </summary>
    internal HashSet<int> StickersOf(Belongings goods) =>
        Do(goods, progress => progress.Plan == Plan ? progress.Stickers.ToHashSet() : []);

    /// <summary>Whether the album has all stickers, so that none can be found until the next album.</summary>
    internal bool HasAllStickers(Belongings goods) => StickersOf(goods).Count >= StickerCount;

    /// <summary>Puts a set's sticker into the album.</summary>
    /// <returns>Whether the player didn't have that sticker yet.</returns>
    internal bool AddSticker(Belongings goods, int set) => Do(goods, progress => progress.Stickers.Add(set));

    /// <summary>Gives the player the stickers of these sets, and takes away all others.</summary>
    internal void SetStickers(Belongings goods, params IEnumerable<int> sets) =>
        Do(
            goods,
            progress =>
            {
                progress.Stickers = [.. sets];
                progress.PaidStickers.IntersectWith(progress.Stickers);
                return true;
            }
        );

    private bool AreStickersOn =>
        (Now - Plan.Start).TotalDays is var day
        && day >= plan.Stickers.Day
        && day < plan.Stickers.Day + plan.Stickers.Days;

    private void SendStickers(Session session) => session.Send("DE", Do(session.PlayerId, DescribeStickers));

    private object[] DescribeStickers(Belongings goods, AlbumProgress progress) =>
        [
            Ok,
            StickersEnd.ToUnixTimeSeconds(),
            plan.Sets.Select((_, set) => StickerState(progress, set)).ToArray(),
            goods.List(plan.Stickers.Prize),
            plan.Sets.Select((_, set) => goods.List(StickerPrize(progress, set))).ToArray(),
        ];

    private static string StickerState(AlbumProgress progress, int set) =>
        progress.PaidStickers.Contains(set) ? States.Awarded
        : progress.Stickers.Contains(set) ? "O"
        : "D";

    /// <summary>
    /// The prize of a set's sticker. If the album's own prize is already paid, the last sticker to be paid also brings the prize
    /// for all stickers.
    /// </summary>
    private Good[] StickerPrize(AlbumProgress progress, int set)
    {
        var measures = Scale(plan.Sets[set].Prize, progress.Other)
            .Where(good => good.Code == Good.Measures)
            .Sum(good => good.Quantity);
        var isLast = progress.PaidStickers.Count == plan.Sets.Length - 1 && !progress.PaidStickers.Contains(set);
        return
        [
            new(Good.Measures, (long)(measures * plan.Stickers.Share)),
            .. progress.IsPaid && isLast ? plan.Stickers.Prize : [],
        ];
    }

    private void CollectSticker(Session session, MMessage request)
    {
        session.Send("DF", Do(session.PlayerId, (goods, progress) => PaySticker(goods, progress, request)));
        // The last sticker that is left may pay more now.
        SendStickers(session);
    }

    private object[] PaySticker(Belongings goods, AlbumProgress progress, MMessage request)
    {
        var set = request.GetInt(0);
        return Pay(goods, TakeStickerPrize(progress, set)) is { } prize
            ? [Ok, set, goods.List(prize), goods.List(Pay(goods, TakeSetPrize(progress, set)) ?? [])]
            : [NoPlan];
    }

    /// <summary>
    /// Marks a set's sticker as paid and returns its prize; null when the sticker or a card of the set is missing, or the prize
    /// was paid before.
    /// </summary>
    private Good[]? TakeStickerPrize(AlbumProgress progress, int set)
    {
        if (
            set < 0
            || set >= plan.Sets.Length
            || StickerState(progress, set) != "O"
            || StateOf(progress, set) == States.InProgress
        )
            return null;
        var prize = StickerPrize(progress, set);
        progress.PaidStickers.Add(set);
        return prize;
    }

    private object[] CollectAllStickers(Belongings goods, AlbumProgress progress) =>
        TakeStickersPrize(progress) is { } stickers && Pay(goods, TakeAlbumPrize(progress)) is { } prize
            ? [Ok, goods.List(Pay(goods, stickers)!), goods.List(prize)]
            : [NoPlan];

    /// <summary>
    /// The prize for all stickers, to be paid together with the album's own prize; null until the prize of every single
    /// sticker is paid.
    /// </summary>
    private Good[]? TakeStickersPrize(AlbumProgress progress) =>
        progress.PaidStickers.Count < plan.Sets.Length ? null : plan.Stickers.Prize;
}
