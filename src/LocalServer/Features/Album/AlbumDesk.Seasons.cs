using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Keeps the albums of earlier seasons, and lets another album follow a full one.</summary>
public sealed partial class AlbumDesk
{
    /// <summary>How many past albums a player keeps: as many as there are seasons in a year.</summary>
    private const int MostPast = 13;

    /// <summary>
    /// The time before the end of a season in which no other album is offered any more, since nobody could fill it.
    /// </summary>
    private static readonly TimeSpan TimeToFill = TimeSpan.FromDays(3);

    /// <summary>
    /// The status of a reply when no other album can follow: the season's own isn't full and paid, or one has followed already.
    /// </summary>
    private const int NotAwarded = 3;

    protected override IEnumerable<Good> Settle(AlbumProgress last)
    {
        var others = last.Past.Where(past => past.Season != last.Plan.Id);
        last.Past = [.. others.Append(new(last.Plan.Id, last.Cards, last.Other)).TakeLast(MostPast)];
        return TakePrizes(last);
    }

    /// <summary>Marks all prizes that are still due for what an album holds as paid, and returns them.</summary>
    private IEnumerable<Good> TakePrizes(AlbumProgress album)
    {
        var prizes = new List<Good[]?>();
        for (var set = 0; set < plan.Sets.Length; set++)
        {
            prizes.Add(TakeStickerPrize(album, set));
            prizes.Add(TakeSetPrize(album, set));
        }
        if (TakeAlbumPrize(album) is { } prize)
            prizes.AddRange([prize, TakeStickersPrize(album)]);
        return prizes.SelectMany(prize => prize ?? []);
    }

    /// <summary>
    /// The albums that can only be looked at: those of earlier seasons, and this season's own if another one has followed it.
    /// </summary>
    private List<AlbumProgress> Keepsakes(AlbumProgress progress)
    {
        var albums = progress
            .Past.FindAll(past => past.Season < progress.Plan.Id)
            .ConvertAll(past => Keepsake(Plan.Of(past.Season, plan.Days), past.Other == null ? past.Cards : null));
        albums.RemoveAll(album => album.Cards.Count == 0);
        if (progress.Other != null)
            albums.Add(Keepsake(progress.Plan));
        return albums;
    }

    /// <summary>A season's own album with all its prizes paid.</summary>
    /// <param name="cards">The cards in the album; null for all, which it has if another album has followed it.</param>
    private AlbumProgress Keepsake(Plan season, Dictionary<int, int>? cards = null)
    {
        var own = new AlbumProgress
        {
            Plan = season,
            Cards = cards ?? Enumerable.Range(0, _rules.CardCount).ToDictionary(card => card, _ => 1),
            IsSeasonDone = true,
        };
        TakePrizes(own);
        return own;
    }

    private object[] DescribeOthers(Belongings goods, AlbumProgress progress, MMessage request) =>
        progress is { IsPaid: true, IsSeasonDone: false }
            ? [Ok, request.GetInt(0), plan.Again.Select((_, index) => DescribeOther(index, goods, progress.Plan))]
            : [NotAwarded];

    private Param DescribeOther(int index, Belongings goods, Plan season) =>
        QuillmarMessages.Group(
            AlbumId(season, index),
            Now.ToUnixTimeSeconds(),
            season.End.ToUnixTimeSeconds(),
            NameOf(index),
            goods.List(Scale(plan.Prize, index)),
            plan.Sets.Select((set, place) => QuillmarMessages.Group(place + 1, goods.List(Scale(set.Prize, index))))
        );

    private object[] TakeOther(Belongings goods, AlbumProgress progress, MMessage request)
    {
        const int unknown = 4;
        var other = request.GetInt(1) - AlbumId(progress.Plan) - 1;
        if (progress is not { IsPaid: true, IsSeasonDone: false })
            return [NotAwarded];
        if (other < 0 || other >= plan.Again.Length)
            return [unknown];
        // The player may have collected the album's prize before those of its sets.
        goods.Give(TakePrizes(progress));
        (progress.Other, progress.IsSeasonDone, progress.IsPaid) = (other, true, false);
        progress.Cards = Enumerable
            .Range(0, _rules.CardCount)
            .Where(card => _rules.RarityOf(card) >= plan.Again[other].Given)
            .ToDictionary(card => card, _ => 1);
        progress.PaidSets.Clear();
        progress.Stickers.Clear();
        progress.PaidStickers.Clear();
        return [Ok, AlbumId(progress.Plan), AlbumId(progress)];
    }
}
