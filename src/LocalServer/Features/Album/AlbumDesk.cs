using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>The album: games bring packs, packs hold cards, full sets and the full album pay, doubles fill a gift box.</summary>
public sealed partial class AlbumDesk(FeatureHost host, AlbumPlan plan, Random chance)
    : PlanDesk<AlbumProgress>(host, "album", plan.Days)
{
    private const int Rarities = 6;
    private const int JokerPacks = 10;
    private const int FirstJoker = 4;
    private const int None = -1;

    private static readonly CompositeParam Nothing = new();

    /// <summary>Albums that may take a season's place are counted from its number on.</summary>
    private const int AlbumsPerSeason = 10;

    private readonly AlbumRules _rules = new(plan, chance);

    public AlbumDesk(FeatureHost host)
        : this(host, AlbumPlan.Load(), host.Chance) { }

    public override void Register(CommandTable commands)
    {
        Answer(commands, "A1", (session, _) => SendPlan(session));
        Answer(commands, "A2", SendAlbum);
        Answer(commands, "AR", (session, _) => SendInventory(session));
        Answer(commands, "AS", OpenPack);
        Answer(commands, "AT", (session, request) => CollectSet(session, request.GetInt(0)));
        Answer(commands, "AU", (session, _) => CollectAlbum(session));
        Answer(commands, "A5", (session, _) => OpenGift(session));
        AnswerTables(commands, "A6", DescribeTables);
        Answer(commands, "A7", SendOthers);
        Answer(commands, "A8", TakeOther);
        Answer(commands, "A9", UseJoker);
        Answer(commands, "DE", (session, _) => SendStickers(session));
        Answer(commands, "DF", CollectSticker);
        Answer(commands, "DG", (session, _) => CollectAllStickers(session));
    }

    protected override void SendPlan(Session session)
    {
        var albums = Do(
            session.PlayerId,
            (goods, progress) =>
            {
                if (!progress.IsWelcomed)
                    goods.Give(plan.Welcome);
                if (!progress.HasDaily)
                    goods.Give(plan.Daily);
                (progress.IsWelcomed, progress.HasDaily) = (true, true);
                if (progress.Level == 0)
                    progress.Level = goods.Level;
                return progress
                    .Past.Select(past => Describe(SeasonOf(past), null, Open(past)))
                    .Concat(Albums(progress).Select(album => Describe(Plan, album, progress)))
                    .ToArray();
            }
        );
        session.Send("A1", new CompositeParam { Params = [.. albums] });
    }

    protected override void OnNewDay(AlbumProgress progress) => (progress.PacksToday, progress.HasDaily) = (0, false);

    protected override IEnumerable<ResultPart> OnResult(GameFinished game)
    {
        var table = plan.Tables[FeedIn(game).At(game.Table) - 1];
        var (won, forLevel) = Do(
            game.Player,
            (goods, progress) =>
            {
                var won = _rules.Win(progress, table, game.HasWon, Now.DayOfWeek);
                if (won is { IsJoker: false } && Boost(goods, progress) > Now)
                    won = won with { Cards = won.Cards + 1 };
                if (won != null)
                    Give(goods, progress, won);
                var level = goods.Level;
                var forLevel = level > progress.Level ? new AlbumPack(plan.NewLevel) : null;
                if (forLevel != null)
                    Give(goods, progress, forLevel);
                progress.Level = level;
                return (won, forLevel);
            }
        );
        if (won != null)
            Send(
                game.Player,
                "A4",
                (int)game.Player,
                game.Game,
                AlbumId(null),
                won.Rarity,
                won.Rarity,
                CardsIn(won),
                won.Cards,
                won.Raised,
                won.IsJoker,
                won.HasAce
            );
        var packs = new[] { won, forLevel }.OfType<AlbumPack>().Select(Describe).ToList();
        return packs.Count == 0 ? [] : [new(ResultPart.Packs, new CompositeParam { Params = packs })];
    }

    private static void Give(Belongings goods, AlbumProgress progress, AlbumPack pack)
    {
        goods.Give(new Good(Good.Pack, 1, pack.Rarity + (pack.IsJoker ? JokerPacks : 0)));
        if (pack.IsBetter)
            progress.BetterPacks.Add(pack);
    }

    private int CardsIn(AlbumPack pack) => pack.IsJoker ? 1 : plan.Packs[pack.Rarity - 1].Cards + pack.Cards;

    private Param Describe(AlbumPack pack) =>
        QuillmarMessages.Group(
            AlbumId(null),
            pack.Rarity,
            pack.Rarity,
            CardsIn(pack),
            pack.Cards,
            pack.Raised,
            pack.IsJoker,
            pack.IsJoker ? Now.AddHours(plan.JokerHours).ToUnixTimeSeconds() : 0,
            pack.HasAce
        );

    private bool AreStickersOn =>
        (Now - Plan.Start).TotalDays is var day
        && day >= plan.Stickers.Day
        && day < plan.Stickers.Day + plan.Stickers.Days;

    private int AlbumId(int? other) => AlbumId(Plan, other);

    private static int AlbumId(Plan season, int? other) => season.Id * AlbumsPerSeason + (other + 1 ?? 0);

    /// <summary>The season's own album, and the one that has taken its place.</summary>
    private static IEnumerable<int?> Albums(AlbumProgress progress) =>
        progress.Other is { } other ? [null, other] : [null];

    private string StateOf(int? album, AlbumProgress progress) =>
        album != progress.Other ? "R"
        : progress.IsPaid ? "A"
        : _rules.IsFull(progress) ? "C"
        : "I";

    private string StateOf(AlbumProgress progress, int set) =>
        progress.PaidSets.Contains(set) ? "A"
        : _rules.IsSetFull(progress, set) ? "C"
        : "I";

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

    /// <summary>With what every description of an album begins.</summary>
    private object[] Introduce(Plan season, int? album, AlbumProgress progress) =>
        [
            AlbumId(season, album),
            season.Start.ToUnixTimeSeconds(),
            season.End.ToUnixTimeSeconds(),
            season.Start.ToUnixTimeSeconds(), // previewed
            season.End.AddDays(plan.PostDays).ToUnixTimeSeconds(),
            NameOf(album),
            StateOf(album, progress),
            album + 1 ?? season.Id - Plan.Id, // place among the others
            0, // pictures
        ];

    private CompositeParam Describe(Plan season, int? album, AlbumProgress progress) =>
        QuillmarMessages.Group([
            .. Introduce(season, album, progress),
            0,
            AlbumRules.Owned(progress),
            _rules.CardCount,
            Paths,
        ]);

    private void SendAlbum(Session session, MMessage request)
    {
        var past = Do(
            session.PlayerId,
            (_, progress) => progress.Past.Find(past => AlbumId(SeasonOf(past), null) == request.TryGetInt(0))
        );
        if (past != null)
        {
            session.Send("A2", Do(session.PlayerId, (goods, _) => DescribeWhole(SeasonOf(past), goods, Open(past))));
            return;
        }
        session.Send("A2", Do(session.PlayerId, (goods, progress) => DescribeWhole(Plan, goods, progress)));
        if (AreStickersOn || Do(session.PlayerId, (_, progress) => progress.Stickers.Count > 0))
            SendStickers(session);
    }

    private object[] DescribeWhole(Plan season, Belongings goods, AlbumProgress progress)
    {
        var level = _rules.GiftLevel(progress);
        progress.GiftRestsUntil = EndOfRest(progress.GiftRestsUntil, TimeSpan.FromHours(plan.Gift.RestHours));
        return
        [
            Ok,
            .. Introduce(season, progress.Other, progress),
            goods.List(Scale(plan.Prize, progress.Other)),
            plan.Sets.Select((set, index) => Describe(set, index, goods, progress)).ToArray(),
            0,
            progress.Stars,
            plan.Gift.Threshold,
            progress.GiftRestsUntil.ToUnixTimeSeconds(),
            level,
            progress.GiftsOpened % plan.Gift.LevelUp,
            plan.Gift.LevelUp,
            0,
            goods.List(plan.Gift.Prizes[level - 1][0]),
            !progress.IsSeasonDone,
            0,
            Paths,
        ];
    }

    private Param Describe(AlbumPlan.Set set, int index, Belongings goods, AlbumProgress progress)
    {
        var first = plan.Sets.Take(index).Sum(before => before.Cards.Length);
        return QuillmarMessages.Group(
            index + 1,
            set.Name,
            StateOf(progress, index),
            goods.List(Scale(set.Prize, progress.Other)),
            set.Cards.Select(
                (card, place) =>
                    (Param)
                        QuillmarMessages.Group(
                            first + place + 1,
                            card.Name,
                            card.Rarity,
                            progress.Cards.GetValueOrDefault(first + place)
                        )
            ),
            false,
            index + 1 // pictures
        );
    }

    private void SendInventory(Session session)
    {
        var hasBalls = HasBalls(session);
        session.Send(
            "AR",
            Do(
                session.PlayerId,
                (goods, progress) =>
                {
                    TakeInJokers(goods, progress);
                    return new object[]
                    {
                        Ok,
                        Enumerable
                            .Range(1, Rarities)
                            .Select(rarity =>
                            {
                                var packs = (int)goods.Count(Good.Pack, rarity);
                                return (Param)QuillmarMessages.Group(rarity, packs, hasBalls ? packs : 0);
                            })
                            .ToArray(),
                        progress
                            .Jokers.Select(joker =>
                                (Param)QuillmarMessages.Group(joker.Id, joker.Rarity, joker.End.ToUnixTimeSeconds())
                            )
                            .ToArray(),
                    };
                }
            )
        );
    }

    /// <summary>Packs hold balls for whoever plays bingo.</summary>
    private bool HasBalls(Session session) => IsOpenTo(session.PlayerId, "bingo");

    /// <summary>Jokers that other features have given begin to run when the player sees them.</summary>
    private void TakeInJokers(Belongings goods, AlbumProgress progress)
    {
        progress.Jokers.RemoveAll(joker => joker.End <= Now);
        for (var rarity = FirstJoker; rarity <= Rarities; rarity++)
            while (goods.Take(Good.Pack, 1, rarity + JokerPacks))
                progress.Jokers.Add(new(++progress.LastJoker, rarity, Now.AddHours(plan.JokerHours)));
    }

    private void OpenPack(Session session, MMessage request)
    {
        const int noPack = 4;
        const int invalid = 6;
        var rarity = request.GetInt(0);
        var hasBalls = HasBalls(session);
        session.Send(
            "AS",
            Do(
                session.PlayerId,
                (goods, progress) =>
                {
                    if (rarity is < 1 or > Rarities)
                        return [invalid];
                    if (!goods.Take(Good.Pack, 1, rarity))
                        return [noPack];
                    var pack = progress.BetterPacks.Find(better => better.Rarity == rarity) ?? new(rarity);
                    progress.BetterPacks.Remove(pack);
                    var cards = _rules.Open(progress, pack);
                    if (AreStickersOn)
                        _rules.DrawStickers(progress, cards);
                    var balls = hasBalls ? BingoDesk.BallsInPack(rarity) : 0;
                    goods.Give(new Good(BingoDesk.Ball, balls));
                    return new object[]
                    {
                        Ok,
                        QuillmarMessages.Group(rarity, rarity, cards.Count, pack.Cards, pack.Raised, pack.HasAce),
                        cards.Select(card => (Param)QuillmarMessages.Group(card.Card + 1, card.Set + 1, card.IsNew)),
                        SetStates(progress),
                        StateOf(progress.Other, progress),
                        progress.Stars,
                        AlbumRules.Owned(progress),
                        _rules.CardCount,
                        balls == 0 ? Nothing : QuillmarMessages.Group(QuillmarMessages.Group(BingoDesk.Type, 0, balls)),
                    };
                }
            )
        );
        if (AreStickersOn)
            SendStickers(session);
    }

    private Param[] SetStates(AlbumProgress progress) =>
        [.. plan.Sets.Select((_, index) => QuillmarMessages.Group(index + 1, StateOf(progress, index)))];

    private void CollectSet(Session session, int id)
    {
        var paid = Do<object[]>(
            session.PlayerId,
            (goods, progress) =>
                Pay(goods, TakeSetPrize(progress, id - 1)) is { } prize
                    ? [Ok, id, goods.Count(Good.Coins), goods.List(prize)]
                    : [NoPlan]
        );
        session.Send("AT", paid);
    }

    private static Good[]? Pay(Belongings goods, Good[]? prize)
    {
        goods.Give(prize ?? []);
        return prize;
    }

    /// <summary>Marks it as paid. None when there is nothing to pay.</summary>
    private Good[]? TakeSetPrize(AlbumProgress progress, int set)
    {
        if (set < 0 || set >= plan.Sets.Length || StateOf(progress, set) != "C")
            return null;
        progress.PaidSets.Add(set);
        return Scale(plan.Sets[set].Prize, progress.Other);
    }

    private void CollectAlbum(Session session)
    {
        var paid = Do<object[]>(
            session.PlayerId,
            (goods, progress) =>
                Pay(goods, TakeAlbumPrize(progress)) is { } prize
                    ? [Ok, goods.Count(Good.Coins), goods.List(prize)]
                    : [NoPlan]
        );
        session.Send("AU", paid);
    }

    private Good[]? TakeAlbumPrize(AlbumProgress progress)
    {
        if (StateOf(progress.Other, progress) != "C")
            return null;
        progress.IsPaid = true;
        return Scale(plan.Prize, progress.Other);
    }

    private void OpenGift(Session session)
    {
        var opened = Do(
            session.PlayerId,
            (goods, progress) =>
            {
                if (progress.Stars < plan.Gift.Threshold || Now < progress.GiftRestsUntil)
                    return null;
                var prizes = _rules.OpenGift(progress);
                progress.GiftRestsUntil = Now.AddHours(plan.Gift.RestHours);
                goods.Give(prizes[0]);
                var level = _rules.GiftLevel(progress);
                return new object[]
                {
                    Ok,
                    AlbumId(progress.Other),
                    goods.List(prizes[0]),
                    prizes.Skip(1).Select(prize => (Param)goods.List(prize)),
                    progress.Stars,
                    plan.Gift.Threshold,
                    progress.GiftRestsUntil.ToUnixTimeSeconds(),
                    level,
                    progress.GiftsOpened % plan.Gift.LevelUp,
                    plan.Gift.LevelUp,
                    0,
                    goods.Count(Good.Coins),
                    goods.List(plan.Gift.Prizes[level - 1][0]),
                };
            }
        );
        session.Send("A5", opened ?? [NoPlan]);
    }

    private void UseJoker(Session session, MMessage request)
    {
        const int noJoker = 4;
        const int noCard = 6;
        var (card, id) = (request.GetInt(2), request.GetInt(3));
        session.Send(
            "A9",
            Do(
                session.PlayerId,
                (goods, progress) =>
                {
                    TakeInJokers(goods, progress);
                    if (progress.Jokers.Find(one => one.Id == id) is not { } joker)
                        return [noJoker];
                    var stars = 0;
                    if (card == None && !_rules.HasUse(progress, joker.Rarity))
                        progress.Stars += stars = plan.Stars[joker.Rarity - 1];
                    else if (!_rules.Trade(progress, card - 1, joker.Rarity))
                        return [noCard];
                    progress.Jokers.Remove(joker);
                    return new object[]
                    {
                        Ok,
                        AlbumId(progress.Other),
                        id,
                        card,
                        SetStates(progress),
                        StateOf(progress.Other, progress),
                        AlbumRules.Owned(progress),
                        _rules.CardCount,
                        progress.Stars,
                        stars,
                    };
                }
            )
        );
    }

    private object[] DescribeTables(long player, Feed feed)
    {
        AwaitMidnight();
        var special = _rules.SpecialOn(Now.DayOfWeek);
        var boostedUntil = Do(player, Boost);
        return
        [
            plan.Tables.Select(
                (step, index) =>
                    (Param)
                        QuillmarMessages.Group(
                            feed.Steps[index],
                            feed.EndOf(index),
                            new[] { None },
                            step.Rarities,
                            step.Chance,
                            special?.Cards > 0,
                            special?.Raised > 0,
                            special?.Joker > 0 ? new[] { special.Joker } : Array.Empty<int>(),
                            special?.Ace == true
                        )
            ),
            boostedUntil > Now
                ? new[] { QuillmarMessages.Group(0, boostedUntil.ToUnixTimeSeconds()) }
                : Array.Empty<Param>(),
        ];
    }

    /// <summary>The minutes that a player was given begin at once, or follow those that still run.</summary>
    /// <returns>When they end.</returns>
    private DateTimeOffset Boost(Belongings goods, AlbumProgress progress)
    {
        var minutes = goods.Count(Good.PackBooster);
        if (minutes == 0)
            return progress.BoostedUntil;
        goods.Take(Good.PackBooster, minutes);
        return progress.BoostedUntil = (progress.BoostedUntil > Now ? progress.BoostedUntil : Now).AddMinutes(minutes);
    }

    private void SendOthers(Session session, MMessage request) =>
        session.Send(
            "A7",
            Do(
                session.PlayerId,
                (goods, progress) =>
                    progress is { IsPaid: true, IsSeasonDone: false }
                        ? new object[]
                        {
                            Ok,
                            request.GetInt(0),
                            plan.Again.Select((_, index) => DescribeOther(index, goods)),
                        }
                        : [3]
            )
        );

    private Param DescribeOther(int index, Belongings goods) =>
        QuillmarMessages.Group(
            AlbumId(index),
            Now.ToUnixTimeSeconds(),
            Plan.End.ToUnixTimeSeconds(),
            NameOf(index),
            goods.List(Scale(plan.Prize, index)),
            plan.Sets.Select(
                (set, place) => (Param)QuillmarMessages.Group(place + 1, goods.List(Scale(set.Prize, index)))
            )
        );

    private void TakeOther(Session session, MMessage request)
    {
        const int notAwarded = 3;
        const int unknown = 4;
        var other = request.GetInt(1) - AlbumId(null) - 1;
        var status = Do(
            session.PlayerId,
            (goods, progress) =>
            {
                if (progress is not { IsPaid: true, IsSeasonDone: false })
                    return notAwarded;
                if (other < 0 || other >= plan.Again.Length)
                    return unknown;
                // He may have collected the album before its sets.
                goods.Give(Settle(progress));
                (progress.Other, progress.IsSeasonDone, progress.IsPaid) = (other, true, false);
                progress.Cards.Clear();
                progress.PaidSets.Clear();
                progress.Stickers.Clear();
                progress.PaidStickers.Clear();
                return Ok;
            }
        );
        if (status == Ok)
            session.Send("A8", Ok, AlbumId(null), AlbumId(other));
        else
            session.Send("A8", status);
    }

    private void SendStickers(Session session) =>
        session.Send(
            "DE",
            Do(
                session.PlayerId,
                (goods, progress) =>
                    new object[]
                    {
                        Ok,
                        StickersEnd.ToUnixTimeSeconds(),
                        plan.Sets.Select((_, set) => StickerState(progress, set)).ToArray(),
                        goods.List(plan.Stickers.Prize),
                        plan.Sets.Select(set => (Param)goods.List(StickerPrize(set, progress))).ToArray(),
                    }
            )
        );

    private static string StickerState(AlbumProgress progress, int set) =>
        progress.PaidStickers.Contains(set) ? "A"
        : progress.Stickers.Contains(set) ? "O"
        : "D";

    private Good[] StickerPrize(AlbumPlan.Set set, AlbumProgress progress) =>
        [
            new(
                Good.Measures,
                (long)(
                    Scale(set.Prize, progress.Other)
                        .Where(good => good.Code == Good.Measures)
                        .Sum(good => good.Quantity) * plan.Stickers.Share
                )
            ),
        ];

    private void CollectSticker(Session session, MMessage request)
    {
        var set = request.GetInt(0);
        var paid = Do(
            session.PlayerId,
            (goods, progress) =>
                Pay(goods, TakeStickerPrize(progress, set)) is { } prize
                    ? new object[]
                    {
                        Ok,
                        set,
                        goods.List(prize),
                        goods.List(Pay(goods, TakeSetPrize(progress, set)) ?? []),
                    }
                    : null
        );
        session.Send("DF", paid ?? [NoPlan]);
    }

    /// <summary>A sticker pays with its set, or after it.</summary>
    private Good[]? TakeStickerPrize(AlbumProgress progress, int set)
    {
        if (set < 0 || set >= plan.Sets.Length || StickerState(progress, set) != "O" || StateOf(progress, set) == "I")
            return null;
        progress.PaidStickers.Add(set);
        return StickerPrize(plan.Sets[set], progress);
    }

    private void CollectAllStickers(Session session)
    {
        var paid = Do(
            session.PlayerId,
            (goods, progress) =>
                TakeStickersPrize(progress) is { } stickers && Pay(goods, TakeAlbumPrize(progress)) is { } prize
                    ? new object[] { Ok, goods.List(Pay(goods, stickers)!), goods.List(prize) }
                    : null
        );
        session.Send("DG", paid ?? [NoPlan]);
    }

    /// <summary>It is paid together with the album's own prize.</summary>
    private Good[]? TakeStickersPrize(AlbumProgress progress) =>
        progress.PaidStickers.Count < plan.Sets.Length ? null : plan.Stickers.Prize;
}
