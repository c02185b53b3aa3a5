using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests what comes out of packs, how long an album takes, and that nothing is paid twice.</summary>
public sealed class AlbumRulesTests
{
    private const int Packs = 100_000;

    private static readonly AlbumPlan Plan = AlbumPlan.Load();

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<string> _heard = [];

    /// <summary>The number of cards of each rarity may be off by five standard deviations.</summary>
    [Fact]
    public void Cards_are_as_rare_as_the_plan_says()
    {
        for (var rarity = 1; rarity <= Plan.Packs.Length; rarity++)
        {
            var (pack, rules, drawn) = (Plan.Packs[rarity - 1], new AlbumRules(Plan, new Random(rarity)), new int[6]);
            var count = Packs / Plan.Packs.Length;
            for (var i = 0; i < count; i++)
                foreach (var card in rules.Open(new(), new(rarity)))
                    drawn[rules.RarityOf(card.Card) - 1]++;
            drawn[rarity - 1] -= pack.Sure * count;
            double free = (pack.Cards - pack.Sure) * count;
            Assert.Equal(free, drawn.Sum());
            foreach (var (place, odds) in pack.Odds.Index())
                Assert.InRange(
                    drawn[place],
                    free * odds / 1000 - 5 * Math.Sqrt(free * odds / 1000),
                    free * odds / 1000 + 5 * Math.Sqrt(free * odds / 1000)
                );
        }
    }

    /// <summary>
    /// With fifteen games a day, half of them won, at better tables each week, most players fill the album before it
    /// ends.
    /// </summary>
    [Fact]
    public void Who_plays_daily_fills_the_album_in_its_time()
    {
        var days = Enumerable.Range(0, 50).Select(seed => DaysToFill(seed, games: 15, day => day / 7)).ToList();
        Assert.True(days.Count(day => day <= Plan.Days) > 35, $"{days.Count(day => day <= Plan.Days)} of 50");
    }

    /// <summary>Even a game every five minutes, day and night, at the dearest table doesn't fill the album within three days.</summary>
    [Fact]
    public void Nobody_fills_the_album_in_a_day()
    {
        var days = Enumerable.Range(0, 200).Select(seed => DaysToFill(seed, games: 288, _ => Plan.Tables.Length - 1));
        Assert.True(days.Min() > 3);
    }

    /// <summary>Tables show packs until the player has won the day's last one. On Sundays, each game brings one.</summary>
    [Theory]
    [InlineData(DayOfWeek.Friday)]
    [InlineData(DayOfWeek.Sunday)]
    public void Packs_come_as_long_as_the_tables_say_so(DayOfWeek day)
    {
        while (_time.GetUtcNow().DayOfWeek != day)
            _time.Advance(TimeSpan.FromDays(1));
        var album = new DeskStand<AlbumDesk>(
            host => new AlbumDesk(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );
        var table = Tables.Load().Cheapest;
        album.Desk.Do(album.Player, (goods, _) => goods.Give([new Good(Good.PackBooster, 60)]));
        album.Ask("A1");
        _heard.Clear();
        album.Ask("A6");
        Assert.Equal(day == DayOfWeek.Sunday, _heard[0].Contains("},100,", StringComparison.Ordinal));
        var games = 0;
        for (; games < 1000 && !_heard.Skip(1).Any(said => said.StartsWith("A6", StringComparison.Ordinal)); games++)
            album.Finish(table, hasWon: false);
        Assert.Equal(Plan.PacksADay, _heard.Count(said => said.StartsWith("A4", StringComparison.Ordinal)));
        Assert.True(day != DayOfWeek.Sunday || games == Plan.PacksADay);
        // Neither packs nor jokers are left.
        var told = _heard.Last(said => said.StartsWith("A6", StringComparison.Ordinal));
        Assert.Equal(Plan.Tables.Length, Regex.Count(told, @"\{-1\},\{\},\d+,0,0,\{\},0\}"));

        // What is left of the minutes of better packs, and minutes that are bought then, begin with the next day's first pack, even if
        // the game stays open until then.
        album.Desk.Do(album.Player, (goods, _) => goods.Give([new Good(Good.PackBooster, 180)]));
        album.Ask("A6");
        _time.Advance(TimeSpan.FromDays(1));
        album.Ask("A6");
        _time.Advance(TimeSpan.FromHours(4));
        _heard.Clear();
        while (!_heard.Exists(said => said.StartsWith("A4", StringComparison.Ordinal)))
            album.Finish(table, hasWon: true);
        album.Desk.Do(
            album.Player,
            (_, progress) => Assert.Equal(_time.GetUtcNow().AddMinutes(240), progress.BoostedUntil)
        );
        var end = $"{_time.GetUtcNow().AddMinutes(240).ToUnixTimeSeconds()}";
        Assert.Contains(
            _heard,
            said => said.StartsWith("A6", StringComparison.Ordinal) && said.Contains(end, StringComparison.Ordinal)
        );
    }

    [Fact]
    public void Who_is_here_at_midnight_gets_the_days_pack_and_hears_what_the_tables_give_then()
    {
        var album = new DeskStand<AlbumDesk>(
            host => new AlbumDesk(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );
        album.Ask("A6");
        _time.Advance(TimeSpan.FromDays(1));
        // The machine sleeps at the next midnight. Timers stand still meanwhile.
        _time.AdjustTime(_time.GetUtcNow().AddDays(1));
        _time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(3, _heard.Distinct().Count(said => said.StartsWith("A6", StringComparison.Ordinal)));
        Assert.Equal(2, _heard.Distinct().Count(said => said.StartsWith("AR", StringComparison.Ordinal)));
        album.Desk.Stop();
    }

    /// <summary>The player leaves the game open for days, and looks into the album twice a day.</summary>
    [Fact]
    public void Each_day_brings_one_pack_also_without_a_login()
    {
        var album = new DeskStand<AlbumDesk>(host => new AlbumDesk(host), _time, _ => { });
        album.LogIn();
        var first = Packs();
        for (var day = 1; day <= 3; day++)
        {
            _time.Advance(TimeSpan.FromDays(1));
            Assert.Equal((first + day, first + day), (Packs(), Packs()));
        }
        album.LogIn();
        Assert.Equal(first + 3, Packs());

        long Packs()
        {
            album.Ask("AR");
            return album.Desk.Do(album.Player, (goods, _) => goods.Count(Good.Pack, 1));
        }
    }

    [Fact]
    public void A_prize_that_is_claimed_a_hundred_times_is_paid_once()
    {
        var album = new DeskStand<AlbumDesk>(
            host => new AlbumDesk(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );
        var coins = Coins();
        album.Desk.Do(
            album.Player,
            (_, progress) => progress.Cards = Enumerable.Range(0, 81).ToDictionary(c => c, _ => 1)
        );
        for (var claim = 0; claim < 100; claim++)
        {
            for (var set = 0; set < Plan.Sets.Length; set++)
                album.Ask("AT", set);
            album.Ask("AU");
        }
        Assert.Equal(Plan.Sets.Length - 1, _heard.Count(said => said.StartsWith("AT{0,", StringComparison.Ordinal)));

        // The full album can be exchanged for another one only once, which pays the prizes that weren't collected.
        _heard.Clear();
        album.Ask("A7", 0);
        album.Ask("A8", 0, Offered());
        album.Ask("A8", 0, Offered());
        Assert.Single(_heard, said => said.StartsWith("A8{0,", StringComparison.Ordinal));
        // The easiest album begins with its rarest cards.
        var given = Plan.Sets.SelectMany(set => set.Cards).Count(card => card.Rarity >= 5);
        Assert.Equal(given, album.Desk.Do(album.Player, (_, progress) => progress.Cards.Count));
        var prizes = Plan.Sets.SelectMany(set => set.Prize).Concat(Plan.Prize);
        Assert.Equal(album.CoinsIn(prizes), Coins() - coins);

        long Coins() => album.Desk.Do(album.Player, (goods, _) => goods.Count(Good.Coins));

        int Offered() => int.Parse(_heard[0].Split('{')[3].Split(',')[0]);
    }

    /// <summary>
    /// The old album can still be looked at, and pays what the player hadn't collected. Stars, jokers, boosters and better
    /// packs stay.
    /// </summary>
    [Fact]
    public void A_season_that_ends_leaves_nothing_behind_that_was_won()
    {
        var album = new DeskStand<AlbumDesk>(
            host => new AlbumDesk(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );
        var boosted = _time.GetUtcNow().AddDays(Plan.Days + 1);
        var coins = album.Desk.Do(
            album.Player,
            (goods, progress) =>
            {
                progress.Cards = Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1);
                (progress.PaidSets, progress.Stickers, progress.BoostedUntil) = ([0], [0, 1], boosted);
                progress.BetterPacks.Add(new(3, Cards: 2));
                progress.Jokers.Add(new(1, 5, boosted));
                progress.Stars = 2 * Plan.Gift.Threshold;
                return goods.Count(Good.Coins);
            }
        );
        _time.Advance(TimeSpan.FromDays(Plan.Days));
        album.LogIn();
        album.LogIn();

        // What is paid: all sets but the first, the album, and the stickers of two sets.
        var prizes = Plan.Sets.Skip(1).SelectMany(set => set.Prize).Concat(Plan.Prize);
        var stickers = Plan.Sets.Take(2).SelectMany(set => set.Prize);
        Assert.Equal(
            album.CoinsIn(prizes) + (long)(album.CoinsIn(stickers) * Plan.Stickers.Share),
            album.Desk.Do(album.Player, (goods, _) => goods.Count(Good.Coins)) - coins
        );
        album.Desk.Do(
            album.Player,
            (_, progress) =>
            {
                Assert.Empty(progress.Cards);
                Assert.Equal(boosted, progress.BoostedUntil);
                Assert.Equal((1, 1), (progress.BetterPacks.Count, progress.Jokers.Count));
                Assert.Equal(2 * Plan.Gift.Threshold, progress.Stars);
            }
        );

        var albums = _heard.Last(said => said.StartsWith("A1", StringComparison.Ordinal));
        var past = albums.Split('{')[3].Split(',');
        _heard.Clear();
        album.Ask("A2", int.Parse(past[0]));
        Assert.StartsWith($"A2{{0,{past[0]},{past[1]},", Assert.Single(_heard), StringComparison.Ordinal);
        Assert.DoesNotContain(",C,", _heard[0], StringComparison.Ordinal);

        // With the clock set back, the old season's album is the running one again, and has paid its prizes.
        _time.AdjustTime(album.Desk.Plan.Start.AddHours(-1));
        album.LogIn();
        Assert.Single(Regex.Matches(_heard[^1], @"album season,"));
        album.Ask("A2", int.Parse(past[0]));
        Assert.Contains(_heard[^2..], said => said.Contains(",album season,A,", StringComparison.Ordinal));
    }

    /// <summary>
    /// The clock is wrong twice by the same number of seasons, and the player finds a card there each time. What a full set and its
    /// sticker bring is paid when the clock first changes, and never again.
    /// </summary>
    [Theory]
    [InlineData(-3)]
    [InlineData(1)]
    public void A_clock_that_was_wrong_leaves_the_running_album_as_it_was(int seasons)
    {
        var album = new DeskStand<AlbumDesk>(
            host => new AlbumDesk(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );
        var right = _time.GetUtcNow();
        album.LogIn();
        var before = album.Desk.Do(
            album.Player,
            (_, progress) =>
            {
                (progress.Other, progress.IsSeasonDone) = (1, true);
                (progress.GiftsOpened, progress.GiftRestsUntil) = (4, right.AddHours(3));
                (progress.Cards, progress.Stickers) = (FirstSet(), [0, 2]);
                return AsText(progress with { PaidSets = [0], PaidStickers = [0] });
            }
        );
        var coins = 0L;
        foreach (var shift in new[] { seasons, 0, seasons, 0 })
        {
            _time.AdjustTime(right.AddDays(shift * Plan.Days));
            album.LogIn();
            coins = coins == 0 ? album.Coins : coins;
            Assert.Equal(coins, album.Coins);
            album.Desk.Do(
                album.Player,
                (_, progress) =>
                {
                    if (shift == 0)
                        Assert.Equal(before, AsText(progress));
                    else
                        progress.Cards[80] = 1;
                }
            );
        }
        // Only earlier albums are shown beside the season's own and the one that has followed it.
        var albums = _heard.Last(said => said.StartsWith("A1", StringComparison.Ordinal));
        Assert.Equal(seasons < 0 ? 2 : 1, Regex.Count(albums, "album season,"));

        static string AsText(AlbumProgress album) => JsonSerializer.Serialize(album with { Past = [] });

        static Dictionary<int, int> FirstSet() =>
            Enumerable.Range(0, Plan.Sets[0].Cards.Length).ToDictionary(card => card, _ => 2);
    }

    /// <summary>
    /// The player gets a joker, and looks at it with the clock moved by these hours, the last two times with the right one. Where it is
    /// wrong, the player also gets another joker.
    /// </summary>
    [Theory]
    [InlineData(100)]
    [InlineData(-100)]
    public void A_joker_is_there_for_two_days_even_after_a_start_with_a_wrong_clock(int shift)
    {
        MMessage heard = null!;
        var album = new DeskStand<AlbumDesk>(host => new AlbumDesk(host), _time, message => heard = message);
        var first = _time.GetUtcNow();
        Assert.Equal(
            [true, shift < 0, true, false],
            new[] { 0, shift, 47, 48 }.Select(hours =>
            {
                _time.AdjustTime(first.AddHours(hours));
                if (hours is not (47 or 48))
                    album.Desk.Do(album.Player, (goods, _) => goods.Give(new Good(Good.Pack, 1, 15)));
                album.Ask("AR");
                var jokers = heard.GetComp(2).Params.OfType<CompositeParam>().ToList();
                Assert.All(jokers, joker => Assert.InRange(joker.GetLong(2), 0, Seconds(first.AddHours(hours + 48))));
                return jokers.Exists(joker => joker.GetInt(0) == 1);
            })
        );

        static long Seconds(DateTimeOffset moment) => moment.ToUnixTimeSeconds();
    }

    /// <returns>The day on which the last card came; more than an album lasts when it never did.</returns>
    private static int DaysToFill(int seed, int games, Func<int, int> tableOn)
    {
        var chance = new Random(seed);
        var (rules, progress) = (new AlbumRules(Plan, chance), new AlbumProgress());
        Open(rules, progress, Plan.Welcome);
        for (var day = 0; day < Plan.Days; day++)
        {
            progress.PacksToday = 0;
            Open(rules, progress, Plan.Daily);
            for (var game = 0; game < games; game++)
                if (rules.Win(progress, Plan.Tables[tableOn(day)], game % 2 == 0, (DayOfWeek)(day % 7)) is { } pack)
                    Open(rules, progress, pack);
            for (var visit = 0; visit < 2 && progress.Stars >= Plan.Gift.Threshold; visit++)
                Open(rules, progress, rules.OpenGift(progress)[0]);
            if (rules.IsFull(progress))
                return day + 1;
        }
        return Plan.Days + 1;
    }

    private static void Open(AlbumRules rules, AlbumProgress progress, Good[] goods)
    {
        const int jokers = 10;
        foreach (var good in goods.Where(good => good.Code == Good.Pack))
            Open(rules, progress, new AlbumPack(good.Id % jokers, IsJoker: good.Id > jokers));
    }

    private static void Open(AlbumRules rules, AlbumProgress progress, AlbumPack pack)
    {
        if (!pack.IsJoker)
            rules.Open(progress, pack);
        else
            _ = Enumerable
                .Range(0, rules.CardCount)
                .OrderByDescending(rules.RarityOf)
                .Any(card => rules.Trade(progress, card, pack.Rarity));
    }
}
