/*
 * Compares the prize that a lounge message shows with what the player's belongings gain when it is
 * claimed. Prizes maps a readable name to an action that runs one such comparison at a given
 * level, and Names turns the keys into test cases. The two Of methods build these actions: the one
 * for plan desks wraps a change of progress and passes it on to the general one, which opens a
 * stand, lets the player win, reads the prize at the place that Sight names and sends the claim of
 * Request. Piggy banks are sold instead of claimed, so they have a test of their own.
 */
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests that the prizes which lounges show are those that players get, in whichever way they are paid.</summary>
public sealed class ShownPrizeTests
{
    /// <summary>
    /// High enough for the features in Prizes to be open, the album among them.
    /// </summary>
    private const int Level = 30;

    /// <summary>A level without an album, on which players are shown, and given, gems in place of packs.</summary>
    private const int BeforeAlbum = 7;
    /// <summary>
    /// Given to the player of each comparison. The race also looks for a table with at least this
    /// bet, because wins at tables that are cheap for the player may not count.
    /// </summary>
    private const int HighestBet = 37_500;
    /// <summary>
    /// The pass has to be the same in the purchase, in the request that shows the stage and in the
    /// claim.
    /// </summary>
    private const int MainPass = 14;

    /// <summary>
    /// A Monday at noon. The clock stands still during a comparison, so no plan ends between the
    /// sight and the claim.
    /// </summary>
    private static readonly DateTimeOffset Now = new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero);
    /// <summary>
    /// Has to match the number that the desk derives for its quest at the same time, as the claim
    /// names both the quest and the stage by it: stage 3 of quest 40 would be 4003. Another length
    /// or shift of the quest plan would make the claim miss.
    /// </summary>
    private static readonly int Quest = Plan.At(Now, QuestPlan.Load().Days, shift: 4).Id;

    /// <summary>
    /// The number of the day, by which the claims of the challenges name their group.
    /// </summary>
    private static readonly int Today = Plan.At(Now, days: 1).Id;

    /// <summary>Features that open before the album. Their prizes are also tested at a level without an album.</summary>
    private static readonly string[] Early =
    [
        "picker",
        "achievements",
        "battle pass",
        "leagues",
        "chests",
        "challenges",
    ];

    /// <summary>
    /// An entry gives the desk, the change that lets the player win, the place where a message
    /// shows the prize, and the claim. The claims are built here, while the change runs later,
    /// inside a test. Since static fields are initialized from top to bottom, Quest and Today have
    /// to stay above this one, or the claims would carry 0. The part of a key before the colon
    /// matters too, because Early selects entries by how their names begin.
    /// </summary>
    private static readonly Dictionary<string, Action<int>> Prizes = new()
    {
        ["picker: the second cup"] = Of<PickerDesk, PickerProgress>(
            host => new(host),
            (_, jars) => (jars.Tier, jars.IsTierWon) = (1, true),
            new("P4", 13),
            new("P7", 0)
        ),
        ["picker: the end"] = Of<PickerDesk, PickerProgress>(
            host => new(host),
            (_, jars) => jars.IsPlanWon = true,
            new("P4", 14),
            new("P7", 1)
        ),
        ["dice board: the second boss"] = Of<DiceBoardDesk, DiceBoardProgress>(
            host => new(host),
            (_, board) => (board.Tier, board.Damage) = (1, 1000),
            new("Q4", 8),
            new("Q6", 0)
        ),
        ["dice board: the end"] = Of<DiceBoardDesk, DiceBoardProgress>(
            host => new(host),
            (_, board) => (board.Tier, board.IsWon) = (5, true),
            new("Q4", 7),
            new("Q6", 1)
        ),
        ["snakes: the second board"] = Of<SnakesDesk, SnakesProgress>(
            host => new(host),
            (_, board) => (board.Tier, board.Tile) = (1, SnakesPlan.Load().BoardAt(1).Last),
            new("Z4", 7),
            new("Z8", 0)
        ),
        ["snakes: the end"] = Of<SnakesDesk, SnakesProgress>(
            host => new(host),
            (_, board) => (board.Tier, board.IsWon) = (5, true),
            new("Z4", 6),
            new("Z8", 1)
        ),
        ["tiles: the second tier"] = Of<TilesDesk, TilesProgress>(
            host => new(host),
            (_, tiles) => (tiles.Tier, tiles.Stars) = (1, 1000),
            new("HC", 13),
            new("HJ")
        ),
        ["tiles: the end"] = Of<TilesDesk, TilesProgress>(
            host => new(host),
            (_, tiles) => (tiles.Tier, tiles.IsWon) = (5, true),
            new("HC", 14),
            new("HK")
        ),
        ["puzzle: the third picture"] = Of<PuzzleDesk, PuzzleProgress>(
            host => new(host),
            (goods, puzzle) =>
            {
                // The pieces pay for what is still missing. Everything but piece 0 of the third
                // picture is open, so laying piece 0 completes it and brings the prize: of six
                // pieces, 1 to 5 would be open.
                goods.Give(new Good(PuzzleDesk.Pieces, 100));
                (puzzle.Tier, puzzle.Open) = (
                    2,
                    [.. Enumerable.Range(1, PuzzlePlan.Load().Pictures[2].Costs.Length - 1)]
                );
            },
            new("BD", 7),
            new("BE", 0)
        ),
        ["milestones: the first stage"] = Of<MilestoneDesk, MilestoneProgress>(
            host => new(host),
            (_, road) => road.Steps = MilestonePlan.Load().Tiers[0].Stages[0].Steps,
            new("CC", 10, 0),
            new("CD", 1)
        ),
        ["milestones: the second tier"] = Of<MilestoneDesk, MilestoneProgress>(
            host => new(host),
            (_, road) => (road.Tier, road.Steps, road.Paid) = (1, MilestonePlan.Load().Tiers[1].Length, [0, 1, 2, 3]),
            new("CC", 9),
            new("CE")
        ),
        ["milestones: the end"] = Of<MilestoneDesk, MilestoneProgress>(
            host => new(host),
            (_, road) => road.IsAtEnd = true,
            new("CC", 8),
            new("CF")
        ),
        ["festival: the second checkpoint"] = Of<TopicalDesk, TopicalProgress>(
            host => new(host),
            (_, festival) => festival.Hearts = TopicalPlan.Load().Checkpoints[1].Hearts,
            new("PD", 5, 1, 2),
            new("PG", 2)
        ),
        ["festival: a chest"] = Of<TopicalDesk, TopicalProgress>(
            host => new(host),
            (_, festival) => festival.Items = TopicalPlan.Load().Chests[0].Items,
            new("PA", 4, 0, 1),
            new("PE")
        ),
        ["bingo: the second card"] = Of<BingoDesk, BingoProgress>(
            host => new(host),
            (_, bingo) => bingo.Cards[1].Marked.UnionWith(Enumerable.Range(0, BingoCard.Side * BingoCard.Side)),
            new("H2", 7, 1, 10),
            new("H4", 1)
        ),
        ["bingo: the end"] = Of<BingoDesk, BingoProgress>(
            host => new(host),
            (_, bingo) => bingo.Collected = BingoPlan.Load().Required,
            new("H1", 7),
            new("H5")
        ),
        ["village: the first one"] = Of<CraftingDesk, CraftingProgress>(
            host => new(host),
            (_, village) =>
                village.Buildings.ForEach(building => building.Level = building.Reached = CraftingPlan.Load().Top),
            new("J3", 10),
            new("JA", 1)
        ),
        ["village: the end"] = Of<CraftingDesk, CraftingProgress>(
            host => new(host),
            (_, village) => (village.Village, village.IsWon) = (2, true),
            new("J1", 5),
            new("JB")
        ),
        ["formula: what essence buys"] = Of<FormulaDesk, FormulaProgress>(
            host => new(host),
            (goods, _) => goods.Give(new Good(FormulaDesk.Essence, 1000)),
            new("TD", 9, 0, 1),
            new("TH", 0)
        ),
        ["quest: the third stage"] = Of<QuestDesk, QuestProgress>(
            host => new(host),
            (_, quest) => quest.Points = QuestPlan.Load().Stages[2].Points,
            new("D1", 0, 0, 12, 2, 1),
            new("B4", 1, QuillmarMessages.Group(Quest, 100 * Quest + 3))
        ),
        ["achievements: the day's last step"] = Of<AchievementsDesk, AchievementsProgress>(
            host => new(host),
            (goods, _) => goods.Give(new Good(AchievementsDesk.DailyMedal, 50)),
            new("AC", 2, 1, 3, 2),
            new("AE", 3)
        ),
        ["achievements: what medals buy"] = Of<AchievementsDesk, AchievementsProgress>(
            host => new(host),
            (goods, _) => goods.Give(new Good(AchievementsDesk.Medal, 50)),
            new("AC", 1, 2, 5, 3),
            new("AH", 5)
        ),
        ["battle pass: the twentieth stage"] = Of<BattlepassDesk>(
            host => new(host),
            stand => stand.Ask("FX", 2, MainPass, 20),
            new("F4", 2, 19, 1) { Values = [MainPass] },
            new("F5", MainPass, 19, false)
        ),
        ["leagues: the second milestone"] = Of<LeaguesDesk>(
            host => new(host),
            stand => stand.Desk.Do(stand.Player, (_, at) => at.Progress.Points = 200),
            new("IC", 5, 1, 1),
            new("IF", 1)
        ),
        ["race: the first place"] = Of<RaceDesk>(
            host => new(host),
            stand =>
            {
                // The race has to begin before the games, as only games within it bring the player
                // forward.
                stand.Ask("R5");
                // The first table in the order of the rooms whose bet is at least the player's
                // highest, so that the wins count in full.
                var table = Tables.Load().Rooms.SelectMany(room => room.Tables).First(table => table.Bet >= HighestBet);
                var won = new GameResult(Side.White, Win.Regular, Ending.PlayedOut, Cube: 1);
                // Seven wins have to carry the player over the line, since the entry claims the
                // first place. If the threshold of the course grows beyond them, this number has
                // to grow as well.
                for (var game = 1; game <= 7; game++)
                    stand.Play(new GameFinished(stand.Player, game, table, true, table.Bet, won) { Turns = 40 });
            },
            new("R4", 4, 0, 6),
            new("R6", 0)
        ),
        ["lava: who arrives alone"] = Of<LavaDesk, LavaProgress>(
            host => new(host),
            (_, lava) => (lava.SetOutIn, lava.Group, lava.HasArrived) = (1, [], true),
            new("QE", 7),
            new("QG")
        ),
        ["album: a set"] = Of<AlbumDesk, AlbumProgress>(
            host => new(host),
            (_, album) => album.Cards = Album,
            new("A2", 11, 6, 3),
            new("AT", 7)
        ),
        ["album: all of it"] = Of<AlbumDesk, AlbumProgress>(
            host => new(host),
            (_, album) => album.Cards = Album,
            new("A2", 10),
            new("AU")
        ),
        ["album: a gold sticker"] = Of<AlbumDesk, AlbumProgress>(
            host => new(host),
            (_, album) => (album.Cards, album.Stickers, album.PaidSets) = (Album, [6], [6]),
            new("DE", 4, 6),
            new("DF", 6)
        ),
        ["stickers: the dearest door"] = Of<StickersDesk, StickersProgress>(
            host => new(host),
            (_, wall) => (wall.Tier, wall.Behind) = (2, [.. Enumerable.Range(0, 12).Reverse()]),
            new("DC", 3, 10),
            new("DD", 1)
        ),
        ["chests: what was found"] = Of<MiniGameDesk>(
            host => new(host),
            stand =>
                stand.Desk.Do(
                    stand.Player,
                    1,
                    (goods, _, run) =>
                    {
                        (run.State, run.Measure) = (MiniGameRun.Won, goods.Measure);
                        // The run is written as won instead of being played. Its prizes mix an
                        // amount in measures with a pack, so that both the conversion and the
                        // place of packs, which differs before the album, are compared. The
                        // measure is taken from the player's belongings just before, as the amount
                        // depends on it.
                        run.Prizes = [new(Good.Measures, 425), new(Good.Pack, 1, 2)];
                        return true;
                    }
                ),
            new("N2", 13) { Values = [1] },
            new("N3", 1, 4)
        ),
        ["challenges: the first one"] = Of<MissionDesk>(
            host => new(host),
            stand => stand.Ask("XM", 3),
            new("M1", 0, 0, 6, 0, 9),
            new("B4", 9, QuillmarMessages.Group(Today, 1))
        ),
        ["challenges: the safe"] = Of<MissionDesk>(
            host => new(host),
            stand => stand.Ask("XM", 3),
            new("M1", 0, 0, 8),
            new("B4", 8, QuillmarMessages.Group(Today))
        ),
    };

    /// <summary>
    /// Holds the cards 0 to 80 once each. Every read creates a new dictionary, so a desk that
    /// changes its cards can't affect another test.
    /// </summary>
    private static Dictionary<int, int> Album => Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1);

    /// <summary>
    /// Lists each prize at the main level and those of the early features a second time at the
    /// level before the album. "picker: the end" thus runs at 30 and 7, but "race: the first place"
    /// only at 30.
    /// </summary>
    public static TheoryData<string, int> Names =>
        [
            .. Prizes.Keys.Select(prize => (prize, Level)),
            .. Prizes.Keys.Where(prize => Early.Any(prize.StartsWith)).Select(prize => (prize, BeforeAlbum)),
        ];

    /// <summary>
    /// The case carries the name instead of the action, which keeps it readable in test results.
    /// The assertions are in Of.
    /// </summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_shown_prize_is_the_one_that_is_paid(string prize, int level) => Prizes[prize](level);

    /// <summary>The test takes place on a Wednesday, when a piggy bank pays a quarter more coins than are in it.</summary>
    [Fact]
    public void A_piggy_bank_holds_what_it_shows()
    {
        // Doesn't go through Of, because the prize comes from two parts of K1 and is paid by a
        // sale.
        var heard = new List<MMessage>();
        var stand = new DeskStand<PiggyDesk>(
            host => new(host),
            new FakeTimeProvider(Now.AddDays(2)),
            heard.Add,
            Levels.Start(Level)
        );
        // The second round repeats the test with the next package, after the first bank has been
        // sold, and so also shows that a new one fills up.
        for (var piggy = 0; piggy < 2; piggy++)
        {
            // Won games fill the bank. Without them there would be little to compare.
            for (var game = 0; game < 20; game++)
                stand.Play(
                    new GameFinished(
                        stand.Player,
                        game,
                        Tables.Load().Cheapest,
                        true,
                        100,
                        new(Side.White, Win.Regular, Ending.PlayedOut, 1)
                    )
                );
            // The login makes the desk send K1 again, now with the content after the games.
            // FindLast below then picks this one and not an earlier message.
            stand.LogIn();
            var shown = heard.FindLast(message => message.Code == "K1")!;
            // Coins are told as an amount and a factor, and the product is cut to whole coins:
            // 1,001 with a factor of 1.25 gives 1,251. Other goods come in groups, whose field 2
            // lists them.
            List<Good> goods =
            [
                new(Good.Coins, (long)(shown.GetLong(4) * shown.GetDouble(10))),
                .. shown
                    .GetComp(18)
                    .Cast<CompositeParam>()
                    .SelectMany(part => part.GetComp(2))
                    .Cast<CompositeParam>()
                    .Select(Good.Read),
            ];
            // ConvertAll counts at once, which matters here: a lazy query would count only after
            // the sale and find no difference. The order is that of the goods, so that the index
            // below finds the matching count.
            var before = goods.ConvertAll(good => stand.Count(good.Key));
            Assert.True(stand.Sell(stand.Desk.Packages.ElementAt(piggy)));
            // Compares the gain of each good with its shown quantity, which needs a good to be
            // listed no more than once.
            Assert.Equal(
                goods.Select(good => good.Quantity),
                goods.Select((good, i) => stand.Count(good.Key) - before[i])
            );
        }
    }

    /// <param name="win">Lets the player win the prize.</param>
    private static Action<int> Of<TDesk, T>(
        Func<FeatureHost, TDesk> open,
        Action<Belongings, T> win,
        Sight sight,
        Request claim
    )
        where TDesk : PlanDesk<T>
        where T : PlanProgress, new() =>
        Of(
            open,
            stand =>
                stand.Desk.Do(
                    stand.Player,
                    (goods, progress) =>
                    {
                        // The change has no result of its own, but Do expects one, so any value
                        // will serve.
                        win(goods, progress);
                        return true;
                    }
                ),
            sight,
            claim
        );

    /// <summary>
    /// Returns the comparison without running it. Nothing is opened until a test calls the action
    /// with a level, and each call has its own clock, messages and player.
    /// </summary>
    private static Action<int> Of<TDesk>(
        Func<FeatureHost, TDesk> open,
        Action<DeskStand<TDesk>> win,
        Sight sight,
        Request claim
    )
        where TDesk : FeatureDesk =>
        level =>
        {
            var heard = new List<MMessage>();
            var stand = new DeskStand<TDesk>(open, new FakeTimeProvider(Now), heard.Add, Levels.Start(level));
            // Set before the login, so that whatever the desk derives from the bet at the start
            // already uses it.
            stand.Change(account => account.Games.HighestBet = HighestBet);
            stand.LogIn();
            // Asks for the message once before the win, as a player would open the lounge first.
            // The answer isn't used.
            Ask(sight.Code, sight.Values);
            win(stand);
            // Asks again, because the prize has to be read after the win. The path leads through
            // nested parts to the list of goods, and Content takes a good apart into what the
            // player really receives. Hearts of the festival are left out of the comparison.
            var prize = Ask(sight.Code, sight.Values)
                .GetComp(sight.Path)
                .Cast<CompositeParam>()
                .Select(Good.Read)
                .SelectMany(good => good.Content)
                .Where(good => good.Code != TopicalDesk.Heart)
                .ToList();
            // A wrong path that ends in an empty part would otherwise pass, since two empty lists
            // are equal.
            Assert.NotEmpty(prize);
            // Counted after the win, as the win itself may give goods, such as the pieces of the
            // puzzle or the medals of the achievements.
            var before = Count();
            // An answer that begins with 0 means that the claim was accepted. Checking it first
            // tells a refused claim from a wrongly paid one.
            Assert.Equal(0, Ask(claim.Code, claim.Values).GetInt(0));
            // Pairs the counts by position: if the prize shows 3 of a good and the player had 30,
            // there must now be 33. Two entries for the same good would both see their joint gain
            // and fail.
            Assert.Equal(prize.Select(good => good.Quantity), Count().Zip(before, (now, then) => now - then));

            // Looks for the last message with the requested code instead of the last one of all,
            // because a claim may make the desk send further messages after its answer.
            MMessage Ask(string code, object[] values)
            {
                stand.Ask(code, values);
                return heard.FindLast(message => message.Code == code)!;
            }

            // Counts in the order of the shown prize, so it can only be called once that list has
            // been read.
            long[] Count() => [.. prize.Select(good => stand.Count(good.Key))];
        };

    /// <summary>The place in a message that shows a prize.</summary>
    private sealed record Sight(string Code, params int[] Path)
    {
        /// <summary>The values with which the message is requested.</summary>
        public object[] Values { get; init; } = [];
    }

    /// <summary>
    /// The message that claims the prize, with its values in the order in which the desk reads
    /// them.
    /// </summary>
    private sealed record Request(string Code, params object[] Values);
}
