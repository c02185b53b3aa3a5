using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Handles what games bring for the album: packs with cards, and jokers that can be traded for a missing card.</summary>
public sealed partial class AlbumDesk
{
    private const int Rarities = 6;
    private const int JokerPacks = 10;
    private const int FirstJoker = 4;
    private const int None = -1;

    /// <summary>How many expired jokers are kept.</summary>
    private const int MostExpired = 10;

    /// <summary>The chance of a pack, in a hundred, from which on clients call it guaranteed.</summary>
    private const int Sure = 100;

    private static readonly CompositeParam Nothing = new();

    protected override IEnumerable<ResultPart> OnResult(GameFinished game)
    {
        var table = plan.Tables[FeedIn(game).At(game.Table) - 1];
        var today = Now.DayOfWeek;
        var (won, forLevel, haveTablesChanged, hasAlbum) = Do(
            game.Player,
            (goods, progress) =>
            {
                var (hadPacks, boostedUntil) = (_rules.HasPacks(progress), progress.BoostedUntil);
                var won = _rules.Win(progress, table, game.HasWon, today);
                if (won is { IsJoker: false })
                {
                    progress.DoesBoostWait = false;
                    if (Boost(goods, progress) > Now)
                        won = won with { Cards = won.Cards + 1 };
                }
                if (won != null)
                    Give(goods, progress, won);
                var level = goods.Level;
                var forLevel = level > progress.Level ? new AlbumPack(plan.NewLevel) : null;
                if (forLevel != null)
                    Give(goods, progress, forLevel);
                progress.Level = level;
                var isLast = hadPacks && !_rules.HasPacks(progress);
                if (isLast && progress.BoostedUntil > Now)
                    StopBoost(goods, progress);
                return (won, forLevel, isLast || progress.BoostedUntil > boostedUntil, progress.IsWelcomed);
            }
        );
        // The lobby would otherwise promise packs that no longer come, or hide that the time of better packs has begun.
        if (haveTablesChanged)
            SendTables(game.Player);
        // The client of a player who has just reached the album's level doesn't know any album yet.
        if (won != null && hasAlbum)
            Send(game.Player, "A4", [(int)game.Player, game.Game, .. Introduce(won), won.HasAce]);
        var packs = new[] { won, forLevel }.OfType<AlbumPack>().Select(Describe).ToList();
        return packs.Count == 0
            ? []
            : [new(EndGameField.USER_COLLECTIBLES_DATA_IDX, new CompositeParam { Params = packs })];
    }

    private static void Give(Belongings goods, AlbumProgress progress, AlbumPack pack)
    {
        goods.Give(new Good(Good.Pack, 1, pack.Rarity + (pack.IsJoker ? JokerPacks : 0)));
        if (pack.IsBetter)
            progress.BetterPacks.Add(pack);
    }

    private int CardsIn(AlbumPack pack) => pack.IsJoker ? 1 : plan.Packs[pack.Rarity - 1].Cards + pack.Cards;

    /// <summary>The values with which both descriptions of a pack from a game begin.</summary>
    private object[] Introduce(AlbumPack pack) =>
        [AlbumId(Plan), pack.Rarity, pack.Rarity, CardsIn(pack), pack.Cards, pack.Raised, pack.IsJoker];

    private Param Describe(AlbumPack pack) =>
        QuillmarMessages.Group([
            .. Introduce(pack),
            pack.IsJoker ? Now.AddHours(plan.JokerHours).ToUnixTimeSeconds() : 0,
            pack.HasAce,
        ]);

    private object[] DescribeInventory(Belongings goods, AlbumProgress progress)
    {
        TakeInJokers(goods, progress);
        return
        [
            Ok,
            Enumerable
                .Range(1, Rarities)
                .Select(rarity =>
                {
                    var packs = (int)goods.Count(Good.Pack, rarity);
                    return QuillmarMessages.Group(rarity, packs, BallsIn(rarity, goods) > 0 ? packs : 0);
                })
                .ToArray(),
            progress
                .Jokers.Where(joker => joker.End > Now)
                .Select(joker => QuillmarMessages.Group(joker.Id, joker.Rarity, EndOf(joker).ToUnixTimeSeconds()))
                .ToArray(),
        ];
    }

    /// <summary>How many bingo balls a pack of this rarity holds; 0 while the player's level is too low for bingo.</summary>
    private static int BallsIn(int rarity, Belongings goods) =>
        goods.Level >= FeatureLevels.Of("bingo") ? BingoDesk.BallsInPack(rarity) : 0;

    /// <summary>
    /// Moves jokers that the player was given into the album, where their time begins to run. The last expired ones stay, since they
    /// can be used again if it was only the clock that was ahead.
    /// </summary>
    private void TakeInJokers(Belongings goods, AlbumProgress progress)
    {
        for (var rarity = FirstJoker; rarity <= Rarities; rarity++)
            while (goods.Take(Good.Pack, 1, rarity + JokerPacks))
            {
                var expired = progress.Jokers.Where(joker => joker.End <= Now).SkipLast(MostExpired).ToHashSet();
                progress.Jokers.RemoveAll(expired.Contains);
                progress.Jokers.Add(new(++progress.LastJoker, rarity, Now.AddHours(plan.JokerHours)));
            }
    }

    /// <summary>
    /// The end of a joker as clients show it. It isn't stored, since the joker would be lost if it is only now that the clock is behind.
    /// </summary>
    private DateTimeOffset EndOf(AlbumJoker joker) => EndWithin(joker.End, TimeSpan.FromHours(plan.JokerHours));

    private void OpenPack(Session session, MMessage request)
    {
        var rarity = request.GetInt(0);
        session.Send("AS", Do(session.PlayerId, (goods, progress) => OpenPack(goods, progress, rarity)));
        if (AreStickersOn)
            SendStickers(session);
    }

    private object[] OpenPack(Belongings goods, AlbumProgress progress, int rarity)
    {
        const int noPack = 4;
        const int invalid = 6;
        if (rarity is < 1 or > Rarities)
            return [invalid];
        if (!goods.Take(Good.Pack, 1, rarity))
            return [noPack];
        var pack = progress.BetterPacks.Find(better => better.Rarity == rarity) ?? new(rarity);
        progress.BetterPacks.Remove(pack);
        var cards = _rules.Open(progress, pack);
        if (AreStickersOn)
            _rules.DrawStickers(progress, cards);
        var balls = BallsIn(rarity, goods);
        goods.Give(new Good(BingoDesk.Ball, balls));
        return
        [
            Ok,
            QuillmarMessages.Group(rarity, rarity, cards.Count, pack.Cards, pack.Raised, pack.HasAce),
            cards.Select(card => QuillmarMessages.Group(card.Card + 1, card.Set + 1, card.IsNew)),
            SetStates(progress),
            StateOf(progress),
            progress.Stars,
            AlbumRules.Owned(progress),
            _rules.CardCount,
            balls == 0 ? Nothing : QuillmarMessages.Group(QuillmarMessages.Group(BingoDesk.Type, 0, balls)),
        ];
    }

    private object[] UseJoker(Belongings goods, AlbumProgress progress, MMessage request)
    {
        const int noJoker = 4;
        const int noCard = 6;
        const int isOwned = 7;
        const int isTooRare = 8;
        var (card, id) = (request.GetInt(2), request.GetInt(3));
        TakeInJokers(goods, progress);
        if (progress.Jokers.Find(one => one.Id == id && one.End > Now) is not { } joker)
            return [noJoker];
        var stars = 0;
        if (card == None && !_rules.HasUse(progress, joker.Rarity))
            progress.Stars += stars = plan.Stars[joker.Rarity - 1];
        else if (!_rules.Trade(progress, card - 1, joker.Rarity))
            return
            [
                card < 1 || card > _rules.CardCount ? noCard
                : progress.Cards.GetValueOrDefault(card - 1) > 0 ? isOwned
                : isTooRare,
            ];
        progress.Jokers.Remove(joker);
        return
        [
            Ok,
            AlbumId(progress),
            id,
            card,
            SetStates(progress),
            StateOf(progress),
            AlbumRules.Owned(progress),
            _rules.CardCount,
            progress.Stars,
            stars,
        ];
    }

    private object[] DescribeTables(long player, Feed feed)
    {
        Afterwards.Do(AwaitMidnight);
        var special = _rules.SpecialOn(Now.DayOfWeek);
        var (boostedUntil, isSure, hasPacks) = Do(
            player,
            (goods, progress) =>
                (Boost(goods, progress), _rules.IsSure(progress, Now.DayOfWeek), _rules.HasPacks(progress))
        );
        return
        [
            plan.Tables.Select(
                (step, index) =>
                    QuillmarMessages.Group(
                        feed.Steps[index],
                        feed.EndOf(index),
                        new[] { None },
                        hasPacks ? step.Rarities : [],
                        isSure ? Sure : step.Chance,
                        special?.Cards > 0,
                        special?.Raised > 0,
                        hasPacks && special?.Joker > 0 ? new[] { special.Joker } : Array.Empty<int>(),
                        special?.Ace == true
                    )
            ),
            boostedUntil > Now
                ? new[] { QuillmarMessages.Group(0, boostedUntil.ToUnixTimeSeconds()) }
                : Array.Empty<Param>(),
        ];
    }

    /// <summary>
    /// Starts the player's minutes of better packs, or adds them to the time that is still running. After the day's last pack, minutes
    /// wait until a game brings the next one, since nobody may be playing when the new day begins.
    /// </summary>
    /// <returns>The moment at which the time of better packs ends, or has ended.</returns>
    private DateTimeOffset Boost(Belongings goods, AlbumProgress progress)
    {
        var minutes = goods.Count(Good.PackBooster);
        progress.DoesBoostWait |= minutes > 0 && !_rules.HasPacks(progress);
        if (minutes == 0 || progress.DoesBoostWait)
            return progress.BoostedUntil;
        goods.Take(Good.PackBooster, minutes);
        progress.BoostedSince = Now;
        return progress.BoostedUntil = (progress.BoostedUntil > Now ? progress.BoostedUntil : Now).AddMinutes(minutes);
    }

    /// <summary>Gives the player back the minutes of better packs that are left when the day's last pack has come.</summary>
    private void StopBoost(Belongings goods, AlbumProgress progress)
    {
        var left = (int)Math.Ceiling((progress.BoostedUntil - Now).TotalMinutes);
        goods.Give(new Good(Good.PackBooster, left));
        (progress.BoostedUntil, progress.BoostedSince, progress.DoesBoostWait) = (Now, Now, true);
    }
}
