using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Describes albums, their sets and their cards for the client.</summary>
public sealed partial class AlbumDesk
{
    /// <summary>
    /// The difference between the album ids of two successive seasons, with room for albums that follow the season's own.
    /// </summary>
    private const int AlbumsPerSeason = 10;

    private static int AlbumId(AlbumProgress album) => AlbumId(album.Plan, album.Other);

    /// <param name="other">The place in <see cref="AlbumPlan.Again"/> of the album; null for the season's own.</param>
    private static int AlbumId(Plan season, int? other = null) => season.Id * AlbumsPerSeason + (other + 1 ?? 0);

    private string StateOf(AlbumProgress progress) =>
        progress.IsPaid ? States.Awarded
        : _rules.IsFull(progress) ? States.Complete
        : States.InProgress;

    private string StateOf(AlbumProgress progress, int set) =>
        progress.PaidSets.Contains(set) ? States.Awarded
        : _rules.IsSetFull(progress, set) ? States.Complete
        : States.InProgress;

    private string NameOf(int? album) => album is { } other ? $"album {plan.Again[other].Name}" : "album season";

    private Good[] Scale(Good[] prize, int? album) =>
        album is { } other
            ?
            [
                .. prize.Select(good =>
                    good with
                    {
                        Quantity = Math.Max(1, (long)(good.Quantity * plan.Again[other].Factor)),
                    }
                ),
            ]
            : prize;

    private static CompositeParam Paths =>
        QuillmarMessages.Group(new[] { "album" }, new[] { "album-icon", "album-icon", "album-button" });

    /// <summary>The values with which both the short and the full description of an album begin.</summary>
    private object[] Introduce(AlbumProgress progress) =>
        [
            AlbumId(progress),
            progress.Plan.Start.ToUnixTimeSeconds(),
            progress.Plan.End.ToUnixTimeSeconds(),
            progress.Plan.Start.ToUnixTimeSeconds(), // the preview's start
            progress.Plan.End.AddDays(plan.PostDays).ToUnixTimeSeconds(),
            NameOf(progress.Other),
            // Clients take any other album of this season for the one that the player is filling.
            progress.Plan.Id == Plan.Id
            && progress is { Other: null, IsSeasonDone: true }
                ? "R"
                : StateOf(progress),
            progress.Other + 1 ?? progress.Plan.Id - Plan.Id, // place among the others
            0, // id of the pictures
        ];

    private Param Describe(AlbumProgress progress) =>
        QuillmarMessages.Group([.. Introduce(progress), 0, AlbumRules.Owned(progress), _rules.CardCount, Paths]);

    private void SendAlbum(Session session, MMessage request)
    {
        var (album, hasStickers) = Do(
            session.PlayerId,
            (goods, progress) =>
                Keepsakes(progress).Find(past => AlbumId(past) == request.TryGetInt(0)) is { } past
                    ? (DescribeWhole(goods, past), false)
                    : (DescribeWhole(goods, progress), AreStickersOn || progress.Stickers.Count > 0)
        );
        session.Send("A2", album);
        if (hasStickers)
            SendStickers(session);
    }

    private object[] DescribeWhole(Belongings goods, AlbumProgress progress)
    {
        var level = _rules.GiftLevel(progress);
        return
        [
            Ok,
            .. Introduce(progress),
            goods.List(Scale(plan.Prize, progress.Other)),
            plan.Sets.Select((set, index) => Describe(set, index, goods, progress)).ToArray(),
            0,
            progress.Stars,
            plan.Gift.Threshold,
            progress.GiftRestsUntil.ToUnixTimeSeconds(),
            level,
            _rules.GiftsInLevel(progress),
            plan.Gift.LevelUp,
            0,
            goods.List(plan.Gift.Prizes[level - 1][0]),
            !progress.IsSeasonDone && Now < progress.Plan.End - TimeToFill,
            0,
            Paths,
        ];
    }

    private Param Describe(AlbumPlan.Set set, int index, Belongings goods, AlbumProgress progress) =>
        QuillmarMessages.Group(
            index + 1,
            set.Name,
            StateOf(progress, index),
            goods.List(Scale(set.Prize, progress.Other)),
            set.Cards.Zip(
                _rules.CardsOf(index),
                (card, number) =>
                    QuillmarMessages.Group(number + 1, card.Name, card.Rarity, progress.Cards.GetValueOrDefault(number))
            ),
            false,
            index + 1 // id of the pictures
        );

    private Param[] SetStates(AlbumProgress progress) =>
        [.. plan.Sets.Select((_, index) => QuillmarMessages.Group(index + 1, StateOf(progress, index)))];
}
