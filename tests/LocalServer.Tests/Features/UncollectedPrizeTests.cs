/*
 * Checks for each kind of desk that a prize left uncollected at the end of a plan is paid exactly
 * once. A test hands AssertPaid a way to open the desk, a change that wins the prize, the goods
 * expected, and mostly the message that collects it. AssertPaid lets one plan end without a prize
 * and the next one with it, and the difference between the two gains must be the prize. It then
 * logs in again, turns the clock back, and tries late clicks, none of which may pay more.
 */
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests that prizes which a player hasn't collected when a plan ends are paid with the next login.</summary>
public sealed class UncollectedPrizeTests
{
    /// <summary>
    /// Shared by all stands of a test. A second AssertPaid goes on from where the first has left
    /// the clock.
    /// </summary>
    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));

    [Fact]
    public void The_picker_pays_its_last_cup_and_the_great_prize()
    {
        var plan = PickerPlan.Load();
        AssertPaid<PickerDesk, PickerProgress>(
            host => new PickerDesk(host),
            last => (last.Tier, last.IsTierWon) = (plan.Tiers.Length - 1, true),
            [.. plan.Tiers[^1].Prize, .. plan.Prize],
            ("P7", 0)
        );
    }

    [Fact]
    public void Snakes_and_ladders_pay_the_prize_at_whose_tile_the_token_stands()
    {
        var plan = SnakesPlan.Load();
        AssertPaid<SnakesDesk, SnakesProgress>(
            host => new SnakesDesk(host),
            last => last.Tile = plan.BoardAt(0).Last,
            plan.Tiers[0].Prize,
            ("Z8", 0)
        );
        // Inside a stage the token stands on the stage's own board, so the stage's prize is due
        // instead of the tier's, and another number collects it.
        AssertPaid<SnakesDesk, SnakesProgress>(
            host => new SnakesDesk(host),
            last => (last.IsInside, last.StageTile) = (true, plan.StageBoardAt(0).Last),
            plan.StageAt(0).Prize,
            ("Z8", 2)
        );
    }

    [Theory]
    // The player's tier, and how many tiers the player's stars complete from there on.
    [InlineData(0, 1)]
    [InlineData(0, 2)]
    [InlineData(4, 2)]
    public void Tiles_pay_all_full_tiers_and_the_great_prize_after_the_last_one(int tier, int full)
    {
        var plan = TilesPlan.Load();
        var tiers = Enumerable.Range(tier, full).Select(plan.TierAt).ToArray();
        // AssertPaid expects the second of two clicks to be refused. That suits a single full
        // tier, so no click is tried when there are two.
        AssertPaid<TilesDesk, TilesProgress>(
            host => new TilesDesk(host),
            last => (last.Tier, last.Stars) = (tier, tiers.Sum(won => won.Stars)),
            [.. tiers.SelectMany(won => won.Prize), .. tier + full > plan.Tiers.Length ? plan.Prize : []],
            full == 1 ? ("HJ", 0) : null
        );
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void The_festival_pays_all_full_chests_and_what_their_hearts_have_reached(int chests)
    {
        // Only one kind of chest is left in the plan, so that all full chests pay the same. The
        // hearts start short of the first checkpoint by the number of chests: with three chests,
        // three hearts are missing, and those in the chests make up for them. Hearts aren't
        // expected among the goods, only what they lead to.
        var plan = TopicalPlan.Load();
        var chest = plan.Chests[0];
        AssertPaid<TopicalDesk, TopicalProgress>(
            host => new TopicalDesk(host, plan with { Chests = [chest] }),
            last => (last.Items, last.Hearts) = (chests * chest.Items, plan.Checkpoints[0].Hearts - chests),
            [
                .. Enumerable.Repeat(chest.Goods.Single(good => good.Code != TopicalDesk.Heart), chests),
                .. plan.Checkpoints[0].Goods,
            ],
            chests == 1 ? ("PE", 0) : null
        );
    }

    [Theory]
    [InlineData("S", 0)]
    [InlineData("B", 100)]
    public void Achievements_pay_longer_tasks_and_what_their_medals_have_reached(string type, int measures) =>
        AssertPaid<AchievementsDesk, AchievementsProgress>(
            host => new AchievementsDesk(host),
            last =>
            {
                // The medals don't appear in the expected goods either. They count by what they
                // reach, which is 100 measures for type B and nothing for type S.
                var prize = new List<Good> { new(Good.Gems, 7), new(AchievementsDesk.Medal, 30) };
                last.Days =
                [
                    [
                        new()
                        {
                            Id = 1,
                            Total = 1,
                            Count = 1,
                            Prize = prize,
                        },
                    ],
                ];
                // The single task is complete, since its count equals its total of 1.
                last.Type = type;
            },
            measures == 0 ? [new(Good.Gems, 7)] : [new(Good.Gems, 7), new(Good.Measures, measures)]
        );

    [Fact]
    public void The_dice_board_pays_for_its_last_boss()
    {
        var plan = DiceBoardPlan.Load();
        AssertPaid<DiceBoardDesk, DiceBoardProgress>(
            host => new DiceBoardDesk(host),
            last => (last.Tier, last.Damage) = (plan.Tiers.Length - 1, plan.Tiers[^1].Boss),
            [.. plan.Tiers[^1].Prize, .. plan.Prize],
            ("Q6", 0)
        );
    }

    [Fact]
    public void The_album_pays_a_full_set()
    {
        // One copy of each card is enough. The cards of the first set are numbered from zero.
        var plan = AlbumPlan.Load();
        AssertPaid<AlbumDesk, AlbumProgress>(
            host => new AlbumDesk(host),
            last => last.Cards = Enumerable.Range(0, plan.Sets[0].Cards.Length).ToDictionary(card => card, _ => 1),
            plan.Sets[0].Prize,
            ("AT", 1)
        );
    }

    [Fact]
    public void A_village_that_stands_is_paid()
    {
        var plan = CraftingPlan.Load();
        AssertPaid<CraftingDesk, CraftingProgress>(
            host => new CraftingDesk(host),
            last => last.Buildings.ForEach(building => building.Level = building.Reached = plan.Top),
            plan.Villages[0].Prize,
            ("JA", 1)
        );
    }

    [Fact]
    public void Milestones_are_paid_beyond_the_present_tier()
    {
        var plan = MilestonePlan.Load();
        // The steps go through the whole first tier and end exactly on the first stage of the
        // second. So the stages of the first tier, its own goods and that one stage are due
        // together.
        var (tier, next) = (plan.Tiers[0], plan.Tiers[1].Stages[0]);
        AssertPaid<MilestoneDesk, MilestoneProgress>(
            host => new MilestoneDesk(host),
            last => last.Steps = tier.Length + next.Steps,
            [.. tier.Stages.SelectMany(stage => stage.Goods), .. tier.Goods, .. next.Goods],
            ("CD", 1)
        );
    }

    [Fact]
    public void A_quest_pays_all_stages_and_its_dice()
    {
        // Reaching the points of the last stage includes all stages before it. The chosen quest
        // adds its own prize.
        var plan = QuestPlan.Load();
        AssertPaid<QuestDesk, QuestProgress>(
            host => new QuestDesk(host),
            last => (last.Chosen, last.Points) = (0, plan.Stages[^1].Points),
            [.. plan.Stages.SelectMany(stage => stage.Prize), plan.Quests[0].Prize]
        );
    }

    /// <summary>Asserts that a prize is paid once, beside what everybody gets at the beginning of a plan.</summary>
    /// <param name="click">
    /// The message that collects a part of the prize. A player who is still looking at the prize when time is up gets
    /// that part at once, and the rest with the next login.
    /// </param>
    private void AssertPaid<TDesk, T>(
        Func<FeatureHost, TDesk> open,
        Action<T> win,
        Good[] prize,
        (string Code, int Which)? click = null
    )
        where TDesk : PlanDesk<T>
        where T : PlanProgress, new()
    {
        var heard = new List<MMessage>();
        var stand = new DeskStand<TDesk>(open, _time, heard.Add);
        // Prizes depend on the account's measure and level, so the expected goods are converted
        // before they are compared with what the player owns.
        prize = [.. prize.Select(good => good.For(stand.Account.PrizeMeasure).UsableAt(stand.Account.Level))];
        // Goods of the same key are added up, as one kind can occur in several prizes. The order
        // of this array is also the order of all counts below.
        var kinds = prize.Select(good => good.Key).Distinct().ToArray();
        stand.LogIn();
        // A plan without a win shows what the start of the next plan brings anyway. It is
        // subtracted from the gain with a win.
        var usual = ComeBack(_ => { });
        var paid = ComeBack(win);
        Assert.Equal(
            kinds.Select(kind => prize.Where(good => good.Key == kind).Sum(good => good.Quantity)),
            paid.Zip(usual, (more, less) => more - less)
        );
        // One plan later the gain is the usual one again, so the prize hasn't been paid a second
        // time.
        Assert.Equal(usual, ComeBack(_ => { }));
        // When a wrong clock leads back to the plans in which the prizes were won, they end again.
        var (now, owned) = (_time.GetUtcNow(), Do(_ => { }));
        // Three plans have ended by now, and the clock visits them from the latest to the earliest
        // before it returns to the present.
        foreach (var plans in new[] { -1, -2, -3, 0 })
        {
            // AdjustTime can turn the clock back, which Advance refuses.
            _time.AdjustTime(now + plans * (stand.Desk.Plan.End - stand.Desk.Plan.Start));
            stand.LogIn();
            stand.LogIn();
        }
        Assert.Equal(owned, Do(_ => { }));
        if (click is not { } taken)
            return;
        // Forgets earlier messages, so that the first two heard are the answers to the two clicks.
        heard.Clear();
        // The click and the login after it must bring together what the login alone has brought.
        Assert.Equal(paid, ComeBack(win, taken, taken));
        Assert.Equal([true, false], heard.Take(2).Select(answer => answer.GetInt(0) == 0));

        long[] ComeBack(Action<T> change, params (string Code, int Which)[] clicks)
        {
            // Counts after the change but before the plan ends, so the gain holds only what the
            // end and the logins bring.
            var before = Do(change);
            _time.Advance(stand.Desk.Plan.End - _time.GetUtcNow());
            // Clicks come when the plan is over but before the login, as from a player who still
            // has the prize on the screen.
            foreach (var (code, which) in clicks)
                stand.Ask(code, which);
            // The second login must add nothing to the first.
            stand.LogIn();
            stand.LogIn();
            return [.. Do(_ => { }).Zip(before, (now, then) => now - then)];
        }

        // Changes the progress and counts the goods in one piece of work. With an empty change it
        // only counts.
        long[] Do(Action<T> change) =>
            stand.Desk.Do(
                stand.Player,
                (goods, progress) =>
                {
                    change(progress);
                    return kinds.Select(kind => goods.Count(kind)).ToArray();
                }
            );
    }
}
