/*
 * Checks the measure that an account derives from its level and highest stake, and what depends on
 * it: the items that tables give, the rooms within reach, the pay of short games and the prizes of
 * a plan. Some tests work on an Account or a Feed directly. The others go through the shared
 * stand, which runs a PickerDesk on a fake clock and adds its messages to _heard, where the latest
 * one is read as the answer.
 */
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the player's measure, the stake by which prizes and packages are counted.</summary>
public sealed class MeasureTests
{
    private static readonly PickerPlan Plan = PickerPlan.Load();
    private static readonly Tables Tables = Tables.Load();

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];
    private readonly DeskStand<PickerDesk> _stand;

    public MeasureTests() => _stand = new(host => new PickerDesk(host), _time, _heard.Add);

    /// <summary>
    /// The rows fit the lower of the level's stake and twice the highest bet, but no less than 100,
    /// or 1,000 for prizes. On level 12 a bet of 500,000 still gives 2,000, as the level limits it;
    /// on level 30 a bet of 100 gives only 200.
    /// </summary>
    [Theory]
    // The player's level, the highest stake played for, the measure that follows, and the measure for prizes.
    [InlineData(1, 0, 100, 1_000)]
    [InlineData(12, 1_000, 2_000, 2_000)]
    [InlineData(12, 500_000, 2_000, 2_000)]
    [InlineData(30, 100, 200, 1_000)]
    [InlineData(99, 100_000_000, 100_000_000, 100_000_000)]
    public void The_measure_is_the_stake_of_a_level_once_that_was_played_for(
        int level,
        int highestBet,
        long measure,
        long prizes
    )
    {
        var player = new Account
        {
            Experience = Levels.Start(level),
            Games = new() { HighestBet = highestBet },
        };
        Assert.Equal((measure, prizes), (player.Measure, player.PrizeMeasure));
        // A full purse must not raise the measure, which follows from what was played for and not
        // from what is owned.
        player.Coins = 1_000_000_000;
        Assert.Equal(measure, player.Measure);
    }

    /// <summary>
    /// With 100,000 coins, a quarter of the measure gives one item, an eighth gives none, and a
    /// stake above the measure gives no more than the measure itself. With 10,000 coins, an eighth
    /// is enough for one item.
    /// </summary>
    [Theory]
    // The player's coins, the table's stake, and the items that the table gives to a player whose measure is 4,000.
    [InlineData(100_000, 500, 0)]
    [InlineData(100_000, 1_000, 1)]
    [InlineData(100_000, 2_000, 2)]
    [InlineData(100_000, 4_000, 4)]
    [InlineData(100_000, 7_500, 4)]
    [InlineData(10_000, 250, 0)]
    [InlineData(10_000, 500, 1)]
    public void Tables_give_by_their_share_of_the_measure_and_more_to_who_can_afford_no_dearer_ones(
        long coins,
        int bet,
        int items
    )
    {
        var feed = Feed.Of(
            new()
            {
                Experience = Levels.Start(13),
                Coins = coins,
                Games = new() { HighestBet = 4_000 },
            }
        );
        var table = Tables.Rooms.SelectMany(room => room.Tables).First(table => table.Bet == bet);
        Assert.Equal(items, new TableRewards(GameEvents.Hit).At(table, feed));
        // Clients are told this number of items, too.
        var told = new TableRewards(GameEvents.Hit).Describe(feed).Cast<CompositeParam>().ToList();
        // A range holds its lowest and highest stake in fields 0 and 1, both inclusive, and the
        // number of items in field 3. A stake outside the ranges told counts as 0, so it has to
        // agree with At, which gives nothing there.
        Assert.Equal(items, told.Find(range => range.GetLong(0) <= bet && bet <= range.GetLong(1))?.GetInt(3) ?? 0);
    }

    [Fact]
    public void Clients_hear_when_coins_from_outside_a_game_change_what_tables_give()
    {
        _stand.Change(player =>
            (player.Experience, player.Games.HighestBet, player.Coins) = (Levels.Start(13), 4_000, 10_000)
        );
        // The poorer player gets an item from a stake of 500 on, as in the rows above; with
        // 100,000 coins it takes 1,000.
        Assert.Equal(500, LowestStake());
        // The message of the first change has to go, or the check for silence below would find it.
        _heard.Clear();
        // One coin more leaves the ranges as they are, so nothing may be sent.
        _stand.Change(player => player.Coins += 1);
        Assert.Empty(_heard);
        _stand.Change(player => player.Coins = 100_000);
        Assert.Equal("P3", Assert.Single(_heard).Code);
        Assert.Equal(1_000, LowestStake());

        // Reads the lowest stake of the first range in the latest message, so it may only be
        // called after something was heard.
        long LowestStake() => _heard[^1].GetComp(2).GetComp(0).GetLong(0);
    }

    /// <summary>
    /// Every room with other rules has a table for a player who has twenty stakes of their level: a cheaper one where the first
    /// double goes to 4 ("wild") or 8 ("wilder").
    /// </summary>
    [Theory]
    [InlineData(20, 25_000, 5_000, 5_000)]
    [InlineData(30, 25_000, 25_000, 25_000)]
    [InlineData(40, 350_000, 350_000, 100_000)]
    [InlineData(60, 2_500_000, 2_500_000, 2_500_000)]
    [InlineData(90, 25_000_000, 25_000_000, 25_000_000)]
    public void The_rooms_with_other_rules_cost_what_suits_the_player(int level, int dearest, int wild, int wilder)
    {
        var player = new Account
        {
            Experience = Levels.Start(level),
            Coins = 20 * Levels.Stake(level),
            Games = new() { HighestBet = (int)Levels.Stake(level) },
        };
        var rooms = MessagePlan
            .Load()
            .Messages.Where(message => message.Id.StartsWith("room-", StringComparison.Ordinal));
        // The expected stakes stand in the plan's order of rooms: the third is "wild", the fifth
        // "wilder". A room moved in the plan moves its number here. The last table that a room
        // offers the player is the one compared.
        Assert.Equal(
            [dearest, dearest, wild, dearest, wilder, dearest],
            rooms.Select(room => Tables.Find(room.For(player).Tables![^1])!.Bet)
        );
    }

    /// <summary>Otherwise, a room would only offer a table that is so cheap that its games count for nothing.</summary>
    [Fact]
    public void Every_room_with_rules_of_its_own_has_a_table_that_suits_the_usual_purse()
    {
        // The pattern also leaves out messages whose Tables is null. A room is checked from the
        // level on which it opens.
        foreach (var room in MessagePlan.Load().Messages.Where(message => message.Tables is { Length: > 1 }))
            for (var level = room.Level; level <= 100; level++)
            {
                var player = new Account
                {
                    Experience = Levels.Start(level),
                    Coins = Levels.Purse(level),
                    Games = new() { HighestBet = (int)Levels.Stake(level) },
                };
                Assert.True(Feed.Reachable(player, room.Tables!).Any(), $"{room.Id} on level {level}");
            }
    }

    /// <summary>An hour of short games brings no more than an hour of full ones.</summary>
    [Fact]
    public void Three_short_games_bring_as_much_as_a_full_one()
    {
        var player = new Account { Experience = Levels.Start(20), Coins = 1_000_000 };
        var (full, brief) = (Tables.Find(923)!, Tables.Find(983)!);
        // The first short game gives items, the next two short ones don't, and the fourth does
        // again. The full game between them gives its own and doesn't disturb that count.
        Table[] games = [brief, brief, full, brief, brief];
        Assert.Equal(
            [true, false, true, false, true],
            games.Select(
                (table, game) =>
                {
                    // Begin has to come before Feed.In, as it records on the shared player what
                    // the feed then judges, so the order of the games matters.
                    player.Begin(game, table, maxLoss: 0);
                    return Feed.In(game, player).At(table) > 0;
                }
            )
        );
        var result = new GameResult(Side.White, Win.Gammon, Ending.PlayedOut, Cube: 8);
        // Three short games have to earn between 90 and 100 percent of a full one, for winners and
        // losers alike.
        foreach (var hasWon in new[] { true, false })
            Assert.InRange(
                3 * Earnings.Of(brief, result, hasWon).Total,
                0.9 * Earnings.Of(full, result, hasWon).Total,
                Earnings.Of(full, result, hasWon).Total
            );
    }

    /// <summary>Packs of cards are worth nothing to players who have no album yet.</summary>
    [Theory]
    [InlineData(7, Good.Gems, 3)]
    [InlineData(8, Good.Pack, 1)]
    public void Nobody_is_promised_or_given_what_he_cannot_use(int level, string code, int quantity)
    {
        const int pack = 2;
        _stand.Grow(Levels.Start(level));
        _stand.Desk.Do(_stand.Player, (_, progress) => progress.Tier = 1);
        // Makes sure that the plan still promises a pack in this tier; otherwise the swap for gems
        // on level 7 would not be tested.
        Assert.Equal(new(Good.Pack, 1, pack), Plan.Tiers[1].Prize[0]);
        _stand.Ask("P4");
        var told = _heard[^1].GetComp(13).GetComp(0);
        Assert.Equal((code, (long)quantity), (told.GetString(0), told.GetLong(1)));
        var before = Count();
        _stand.Desk.Do(_stand.Player, (_, progress) => progress.IsTierWon = true);
        _stand.Ask("P7", 0);
        // What is paid has to be what was told: three gems on level 7, one pack on level 8.
        Assert.Equal(before + quantity, Count());

        // Packs are counted by their code followed by their id, gems by their code alone.
        long Count() =>
            _stand.Desk.Do(_stand.Player, (goods, _) => goods.Count(code == Good.Pack ? $"{code}{pack}" : code));
    }

    [Fact]
    public void A_plan_pays_what_it_has_shown_and_the_next_one_more()
    {
        Play(4_000);
        var shown = Prize();
        Assert.Equal(2 * 4_000, shown);
        // The measure rises only after the prize was shown. The prize has to stay at 8,000, both
        // when shown again and when paid; the next plan starts from the new measure.
        Play(1_000_000);
        Assert.Equal(shown, Prize());
        _stand.Desk.Do(_stand.Player, (_, progress) => progress.IsTierWon = true);
        _stand.Ask("P7", 0);
        Assert.Equal((0, shown), (_heard[^1].GetInt(0), _stand.Coins));
        _time.Advance(TimeSpan.FromDays(Plan.Days));
        Assert.Equal(2 * 1_000_000, Prize());

        // The measure is twice the highest bet, so half of the wanted measure is stored: 2,000 for
        // 4,000.
        void Play(int bet) => _stand.Change(account => account.Games.HighestBet = bet / 2);

        // Sets the tier on every call, so it also works once the next plan has begun. Asking is
        // what shows the prize, so the first call has to come before the measure is raised.
        long Prize()
        {
            _stand.Desk.Do(_stand.Player, (_, progress) => progress.Tier = 2);
            _stand.Ask("P4");
            return _heard[^1].GetComp(13).GetComp(0).GetLong(1);
        }
    }

    /// <summary>
    /// A loser who resigns is hollow at 19 turns but not at 20; on table 981, at 5 but not at 15. A
    /// winner is hollow only in the rows with isAgain, at 7 turns but not at 8. A declined double
    /// doesn't count as giving up, however early.
    /// </summary>
    [Theory]
    [InlineData(Ending.Resigned, 19, false, false, true)]
    [InlineData(Ending.OutOfTime, 5, false, false, true)]
    [InlineData(Ending.Resigned, 20, false, false, false)]
    [InlineData(Ending.DoubleDeclined, 5, false, false, false)]
    [InlineData(Ending.Resigned, 7, true, false, false)]
    [InlineData(Ending.Resigned, 7, true, true, true)]
    [InlineData(Ending.Resigned, 8, true, true, false)]
    // Most short games are over after about twenty turns.
    [InlineData(Ending.Resigned, 5, false, false, true, 981)]
    [InlineData(Ending.Resigned, 15, false, false, false, 981)]
    public void Who_gives_up_at_once_has_not_played(
        Ending ending,
        int turns,
        bool hasWon,
        bool isAgain,
        bool isHollow,
        int table = 101
    )
    {
        var result = new GameResult(Side.White, Win.Regular, ending, Cube: 1);
        var game = new GameFinished(1, 1, Tables.Find(table)!, hasWon, 0, result) { Turns = turns, IsAgain = isAgain };
        Assert.Equal(isHollow, game.IsHollow);
    }
}
