/*
 * Runs a QuestDesk on a clock that the tests move by hand and checks the points of won and lost
 * games, the choice of the weekly quest and the payment of its stages. Most tests call Open, which
 * logs a player in, then finish games or set the points directly. They read the desk's state
 * either from its stored progress or from the latest D1 message, which Quest unpacks. Stages are
 * claimed with B4, whose answer begins with 0 when the prize is paid. As D1 isn't read afresh by
 * Quest, a test has to ask for it after a change.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the quests: how games count for them, and what their stages pay.</summary>
public sealed class QuestDeskTests
{
    private static readonly Table First = Tables.Load().Cheapest;

    /// <summary>
    /// The test framework creates a new instance for each test case, so the clock and the list of
    /// messages start afresh. Within one test, the desks that it opens share both.
    /// </summary>
    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];

    /// <summary>
    /// Wins in a row bring 60, 90, 90 and 120 points, which add up to 360. After two hours without
    /// a game, a win brings 60 again, and the loss that follows brings 37.
    /// </summary>
    [Fact]
    public void Games_count_more_for_whoever_plays_on()
    {
        var desk = Open();
        Assert.Equal([60, 150, 240, 360], Play(4));
        _time.Advance(TimeSpan.FromHours(2));
        Assert.Equal([420], Play(1));
        desk.Finish(First, hasWon: false);
        Assert.Equal(457, Points());

        // Spreading the query into the list runs it at once, so each total is read right after its
        // own game.
        List<long> Play(int games) =>
            [
                .. Enumerable
                    .Range(0, games)
                    .Select(_ =>
                    {
                        desk.Finish(First, hasWon: true);
                        return Points();
                    }),
            ];

        long Points() => desk.Desk.Do(desk.Player, (_, progress) => progress.Points);
    }

    [Fact]
    public void The_momentum_goes_on_in_the_next_quest()
    {
        var desk = Open();
        // Stops 20 minutes before the end, so that the next 30 minutes lead 10 minutes into the
        // following quest. That break is short enough to keep the momentum.
        _time.Advance(desk.Desk.Plan.End - _time.GetUtcNow() - TimeSpan.FromMinutes(20));
        desk.Finish(First, hasWon: true);
        _time.Advance(TimeSpan.FromMinutes(30));
        desk.LogIn();
        desk.Finish(First, hasWon: true);
        // The old points are gone, but the game brings 90 like a second win in a row, not the 60
        // of a first one.
        Assert.Equal(90, desk.Desk.Do(desk.Player, (_, progress) => progress.Points));
    }

    [Fact]
    public void Every_stage_pays_once_and_the_last_one_pays_what_the_quest_is_about()
    {
        var desk = Open();
        // Field 6 is 1 while the quest can still be played. D1 has to be asked for after each
        // game, as Quest would otherwise read the old message and the loop would never end.
        while (Quest().GetInt(6) == 1)
        {
            desk.Finish(First, hasWon: true);
            desk.Ask("D1");
        }
        // With the last stage reached, a further game adds nothing to its result.
        Assert.Empty(desk.Finish(First, hasWon: true));

        var id = Quest().GetInt(0);
        var quests = QuestPlan.Load().Quests;
        // The quest's number modulo the count of quests gives its place in the plan: with 5
        // quests, number 12 would be the one at index 2.
        var prize = quests[id % quests.Length].Prize;
        var stages = Quest().GetComp(11).Select(stage => stage.GetInt(0)).ToList();
        Assert.Equal(Quest().GetInt(1), stages.Count);
        foreach (var stage in stages)
        {
            Assert.True(Claim(id, stage));
            Assert.False(Claim(id, stage));
        }
        // A number behind the last stage is refused even though the quest is complete.
        Assert.False(Claim(id, stages[^1] + 1));
        Assert.Equal(prize.Quantity, desk.Desk.Do(desk.Player, (goods, _) => goods.Count(prize.Code, prize.Id)));
        desk.Ask("D1");
        // Once the last stage is paid, D1 carries no quest any more.
        Assert.True(_heard[^1].IsEmpty(0));

        bool Claim(int quest, int stage)
        {
            desk.Ask("B4", 1, new[] { quest, stage });
            return _heard[^1].GetInt(0) == 0;
        }
    }

    [Fact]
    public void Each_week_has_a_quest_but_none_whose_dice_or_board_the_player_has()
    {
        var plan = QuestPlan.Load();
        var desk = Open();
        var prizes = new List<Good>();
        // Twice as many weeks as there are quests let the choice come round again, when the player
        // already owns prizes of the first round.
        for (var week = 0; week < 2 * plan.Quests.Length; week++)
        {
            prizes.Add(
                desk.Desk.Do(
                    desk.Player,
                    (_, progress) =>
                    {
                        // The points of the last stage win the quest without games, so that its
                        // prize belongs to the player when later quests are chosen.
                        progress.Points = plan.Stages[^1].Points;
                        return plan.Quests[progress.Chosen!.Value].Prize;
                    }
                )
            );
            _time.Advance(TimeSpan.FromDays(plan.Days));
            desk.LogIn();
        }
        // Sets are compared because packs may come more than once. Dice and boards may not, which
        // the last assertion checks by looking for repetitions.
        Assert.Equal(plan.Quests.Select(quest => quest.Prize).ToHashSet(), prizes.ToHashSet());
        var skins = prizes.FindAll(prize => prize.Code != Good.Pack);
        Assert.Equal(skins.Distinct(), skins);
    }

    /// <summary>Until the album opens, gems would take the place of packs, which aren't a great prize.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_quest_leads_beginners_to_packs(bool beginWithGame)
    {
        var plan = QuestPlan.Load();
        for (var week = 0; week < plan.Quests.Length; week++)
        {
            // A new player for each week meets each quest's turn as a beginner, while the shared
            // clock moves on. There is no login here, so either the game or the D1 request is the
            // first contact.
            var desk = new DeskStand<QuestDesk>(host => new QuestDesk(host, plan), _time, _heard.Add, Levels.Start(4));
            // The game that opens the quests to a player already counts.
            if (beginWithGame)
                desk.Finish(First, hasWon: true);
            desk.Ask("D1");
            var chosen = desk.Desk.Do(desk.Player, (_, progress) => progress.Chosen!.Value);
            Assert.NotEqual(Good.Pack, plan.Quests[chosen].Prize.Code);
            _time.Advance(TimeSpan.FromDays(plan.Days));
        }
    }

    /// <summary>Progress that an older version has stored doesn't name the quest.</summary>
    [Fact]
    public void A_quest_in_which_the_player_has_points_stays_the_same()
    {
        var quests = QuestPlan.Load().Quests;
        var desk = Open();
        var quest = quests[desk.Desk.Plan.Id % quests.Length];
        desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                // Points without a chosen quest have to lead back to the quest whose turn it is,
                // found by the plan's number, whatever prizes the player owns.
                goods.Give(quests[0].Prize);
                (progress.Chosen, progress.Points) = (null, 100);
            }
        );
        desk.Ask("D1");
        Assert.Equal((quest.Skin, quest.Kind), (Quest().GetInt(2), Quest().GetString(10)));
    }

    [Fact]
    public void What_was_won_in_time_is_paid_until_the_next_quest_begins()
    {
        var plan = QuestPlan.Load();
        var desk = Open();
        desk.Ask("D1");
        var id = _heard[^1].GetComp(0).GetComp(0).GetInt(0);
        desk.Desk.Do(desk.Player, (_, progress) => progress.Points = plan.Stages[1].Points);
        // Moves exactly to the end of the plan. Stage 1 can still be claimed there, once.
        _time.Advance(desk.Desk.Plan.End - _time.GetUtcNow());
        Assert.Equal([true, false], [Claim(1), Claim(1)]);
        // This request begins the next quest, after which stage 2 is lost although its points had
        // been reached. Stage numbers contain the quest's: stage 2 of quest 40 would be 4002.
        desk.Ask("D1");
        Assert.False(Claim(2));

        bool Claim(int stage)
        {
            desk.Ask("B4", 1, new[] { id, id * 100 + stage });
            return _heard[^1].GetInt(0) == 0;
        }
    }

    /// <summary>
    /// Two of the three rolls are doubles, which makes two bags of 4 points. They count at once as
    /// 8 or wait for the result, and with the 60 of the won game both ways end at 68.
    /// </summary>
    [Theory]
    [InlineData(false, 8, 68)]
    [InlineData(true, 0, 68)]
    public void Doubles_bring_bags_that_count_at_once_or_with_the_result(bool countLater, int before, int after)
    {
        var plan = QuestPlan.Load();
        // A plan with a single quest leaves the desk no other choice, so the setting under test
        // surely applies.
        var desk = Open(plan with { Quests = [plan.Quests[0] with { BagsCountLater = countLater }] });
        foreach (var roll in new Roll[] { new(3, 3), new(2, 1), new(6, 6) })
            desk.Play(new DiceThrown(desk.Player, 1, First, roll));
        Assert.Equal(before, desk.Desk.Do(desk.Player, (_, progress) => progress.Points));
        var bags = desk.Finish(First, hasWon: true)
            .Find(part => part.Place == EndGameField.USER_QUEST_BOOST_DATA_IDX)!
            .Value;
        Assert.Equal("{{1,2}}", $"{bags}");
        Assert.Equal(after, desk.Desk.Do(desk.Player, (_, progress) => progress.Points));
    }

    [Fact]
    public void Bags_of_a_game_without_a_result_dont_count_for_the_next_one()
    {
        var plan = QuestPlan.Load();
        var desk = Open(plan with { Quests = [plan.Quests[0] with { BagsCountLater = true }] });
        // Game 0 never gets a result. Its double must not show up in game 1, whose result names
        // one bag instead of two.
        desk.Play(new DiceThrown(desk.Player, 0, First, new(3, 3)));
        desk.Play(new DiceThrown(desk.Player, 1, First, new(6, 6)));
        var bags = desk.Finish(First, hasWon: true)
            .Find(part => part.Place == EndGameField.USER_QUEST_BOOST_DATA_IDX)!
            .Value;
        Assert.Equal("{{1,1}}", $"{bags}");
    }

    /// <summary>Clients offer to collect the prizes of the stages that the result names.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_result_tells_of_the_stage_that_a_double_has_completed(bool isLast)
    {
        var plan = QuestPlan.Load();
        var desk = Open(plan with { Quests = [plan.Quests[0] with { BagsCountLater = false }] });
        var number = isLast ? plan.Stages.Length : 1;
        // One point is missing, so the bag of the double completes the stage before the game ends.
        desk.Desk.Do(desk.Player, (_, progress) => progress.Points = plan.Stages[number - 1].Points - 1);
        desk.Play(new DiceThrown(desk.Player, 1, First, new(3, 3)));
        // The player may lose the connection and come back before the result.
        Assert.NotEmpty(((IGameFollower)desk.Desk).OnStart(new(desk.Player, 1, First)));
        var quest = desk.Finish(First, hasWon: true)
            .Find(part => part.Place == EndGameField.USER_DICE_QUEST_DATA_IDX)!
            .Value;
        // Field 1 of the result is 2 when the whole quest is complete and 1 while it goes on.
        Assert.Equal(isLast ? 2 : 1, ((CompositeParam)quest).GetInt(1));
        Assert.Contains(((CompositeParam)quest).GetComp(5), told => ((CompositeParam)told).GetInt(1) == number);
    }

    /// <summary>
    /// The list moves with the purse: 4,000 coins are too few for a table, and at 3,500,000 table
    /// 911 drops out at the lower end while 914 joins.
    /// </summary>
    [Theory]
    [InlineData(4_000, "{}")]
    [InlineData(9_000, "{911}")]
    [InlineData(250_000, "{911,912,913}")]
    [InlineData(3_500_000, "{912,913,914}")]
    public void A_quest_leads_to_tables_that_the_player_can_pay_often(long coins, string tables)
    {
        var desk = Open();
        desk.Desk.Do(desk.Player, (goods, _) => goods.Set(Good.Coins, coins));
        desk.Ask("D1");
        Assert.Equal(tables, $"{Quest().GetComp(17)}");
    }

    /// <summary>
    /// The login makes the desk choose a quest and send the first D1, without which Quest would
    /// find no message.
    /// </summary>
    private DeskStand<QuestDesk> Open(QuestPlan? plan = null)
    {
        var desk = new DeskStand<QuestDesk>(host => new QuestDesk(host, plan ?? QuestPlan.Load()), _time, _heard.Add);
        desk.LogIn();
        return desk;
    }

    private CompositeParam Quest() => _heard.FindLast(message => message.Code == "D1")!.GetComp(0).GetComp(0);
}
