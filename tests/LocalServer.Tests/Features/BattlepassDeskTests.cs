/*
 * Plays the battle pass desk on a DeskStand, with a clock that can be set at will. A test that
 * needs a desk opens one, brings the progress into the wanted state with Do or sells the package,
 * and then sends requests by code, such as F5 to claim a reward or F6 to collect what an ended
 * pass still owes. The answers land in _heard, where their values are read by position. The clock
 * and the list belong to one test alone, because xUnit makes a new instance for each test case.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the battle passes: keys, stages, the vault, and the premium side.</summary>
public sealed class BattlepassDeskTests
{
    /// <summary>
    /// Requests name the pass by this number, and its stored document is called "battlepass 14". It
    /// must belong to the same pass as Plans.Passes[0], since the tests use both side by side.
    /// </summary>
    private const int Main = 14;
    private const int Ok = 0;
    /// <summary>
    /// An F5 answer begins with this when the stage is not reached or does not exist, when the
    /// reward was claimed before, or when a premium reward is wanted without the purchase.
    /// </summary>
    private const int Refused = 3;

    private static readonly PassPlan Plans = PassPlan.Load();
    private static readonly PassPlan.Pass Pass = Plans.Passes[0];

    /// <summary>
    /// The fixed start keeps the running plan independent of the day on which the tests run.
    /// AdjustTime can also set this clock back, which Advance refuses.
    /// </summary>
    private readonly FakeTimeProvider _time = new(new(2026, 1, 20, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];

    [Fact]
    public void Keys_lead_to_the_last_stage_and_then_fill_the_vault_until_it_is_full()
    {
        var progress = new PassProgress();
        // One key more than the first stage needs reaches stage 1 and leaves one key over.
        progress.Add(Pass, Pass.Stages[0].Keys + 1);
        Assert.Equal((1, 1), (progress.Stage, progress.Keys));
        // Taking off the keys added above leaves just what is missing to stage 100, plus one
        // filling of the vault. So no key remains, and the vault holds Vault.Coins once.
        progress.Add(Pass, Pass.Stages.Sum(stage => stage.Keys) - Pass.Stages[0].Keys - 1 + Pass.Vault!.Keys);
        Assert.Equal((100, 0, Pass.Vault.Coins), (progress.Stage, progress.Keys, progress.Vault));
        // Far more keys than the vault can take: its coins stop at Full, and the keys stop at one
        // filling instead of counting on.
        progress.Add(Pass, 10_000);
        Assert.Equal((Pass.Vault.Full, Pass.Vault.Keys), (progress.Vault, progress.Keys));
        // A player who has bought the pass loses no key, even when the vault is full.
        progress.IsPremium = true;
        progress.Add(Pass, 2 * Pass.Vault.Keys);
        Assert.True(progress.Vault > Pass.Vault.Full);
    }

    [Fact]
    public void Who_buys_the_pass_can_claim_what_he_missed_and_each_reward_once()
    {
        var desk = Open();
        // Stage 3 means that three stages are reached. Claims count from 0, so 0 to 2 can be
        // claimed and 3 is the first that cannot.
        desk.Desk.Do(desk.Player, Main, progress => progress.Stage = 3);
        Assert.Equal(
            [Ok, Refused, Refused, Refused, Ok],
            Claim(desk, (0, false), (0, false), (0, true), (3, false), (2, false))
        );
        var package = desk.Desk.Packages.First();
        Assert.True(desk.Sell(package));
        Assert.False(desk.Sell(package));
        Assert.Equal([Ok, Refused, Ok, Refused], Claim(desk, (0, true), (0, true), (2, true), (-1, true)));
        // Three reached stages have six rewards. Stages 0 and 2 are claimed on both sides, which
        // leaves the two rewards of stage 1.
        Assert.Equal(2, desk.Desk.Do(desk.Player, Main, _ => { }).CountClaimable());
    }

    /// <summary>A reward brings the coins that the lounge showed before the purchase, even if the player's level has risen since.</summary>
    [Fact]
    public void The_coins_of_a_pass_grow_until_it_is_bought()
    {
        const int level = 12;
        var desk = new DeskStand<BattlepassDesk>(host => new(host), _time, _heard.Add, Levels.Start(level));
        var measure = desk.Account.Measure;
        desk.Ask("F8", Main);
        // F8 already gives the bonus in coins, worked out from its quantity and the player's
        // present measure.
        Assert.Equal(
            Good.CoinsOf(Plans.Passes[0].Bonus[0].Quantity, measure),
            _heard[^1].GetComp(1).GetComp(0).GetLong(1)
        );
        desk.Ask("F4", Main);
        // The coins that F4 promises for the premium reward of the first stage, kept to compare
        // them with what the claim pays in the end.
        var told = _heard[^1].GetComp(3).GetComp(0).GetComp(1).GetComp(0).GetLong(1);
        Assert.Equal(Plans.Passes[0].Stages[0].Premium.For(desk.Account.PrizeMeasure).Quantity, told);

        desk.Desk.Do(desk.Player, Main, progress => progress.Stage = 1);
        // The package is sold with the measure of level 12 before the player rises to level 30.
        // The order matters, as the claim afterwards must still pay what was told at level 12.
        Assert.True(desk.Sell(desk.Desk.Packages.First().Grown(measure)));
        desk.Grow(Levels.Start(30));
        desk.Ask("F5", Main, 0, 1);
        Assert.Equal(told, _heard[^1].GetComp(5).GetComp(0).GetLong(1));
    }

    /// <summary>
    /// The great prizes at the end of the pass would otherwise be small change for a player who has come that far, or has bought it early.
    /// </summary>
    [Fact]
    public void Rewards_grow_with_the_player()
    {
        var desk = new DeskStand<BattlepassDesk>(host => new(host), _time, _heard.Add, Levels.Start(12));
        Assert.True(desk.Sell(desk.Desk.Packages.First().Grown(desk.Account.Measure)));
        desk.Desk.Do(desk.Player, Main, progress => progress.Stage = Pass.Stages.Length);
        desk.Grow(Levels.Start(28));
        desk.Change(account => account.Games.HighestBet = 75_000);
        // A quarter of the stake of level 28 would be 18,750, which no table has.
        foreach (var (side, reward) in new[] { Pass.Stages[^1].Free, Pass.Stages[^1].Premium }.Index())
        {
            desk.Ask("F5", Main, Pass.Stages.Length - 1, side);
            Assert.Equal(Good.CoinsOf(reward.Quantity, 15_000), _heard[^1].GetComp(5).GetComp(0).GetLong(1));
        }
    }

    /// <summary>
    /// The pass ends while the player is paying, who may have been told of the next one. Or the clock, which was months ahead, is put
    /// right.
    /// </summary>
    [Theory]
    [InlineData(0, false, PaymentState.Paid)]
    [InlineData(0, true, PaymentState.Declined)]
    [InlineData(-100, false, PaymentState.Declined)]
    public void A_payment_is_for_the_pass_in_which_it_began(int days, bool hasNext, PaymentState expected)
    {
        var desk = Open();
        // The desk's packages have to be among the Others of the shop's plan, because Begin looks
        // the pass up there.
        var plan = MessagePlan.Load() with { Others = [.. desk.Desk.Packages] };
        var payments = new Payments(desk.Host.Store, plan, _time);
        // One minute before the pass ends. With the two minutes added below, a payment that takes
        // zero days ends one minute after the pass.
        _time.AdjustTime(Plan.At(_time.GetUtcNow(), Pass.Days, Pass.Shift).End.AddMinutes(-1));
        desk.Desk.Do(desk.Player, Main, progress => progress.Stage = 3);
        var payment = Begin();
        _time.AdjustTime(_time.GetUtcNow().AddDays(days).AddMinutes(2));
        // F1 is what tells the player of the next pass. After it the payment for the old one is
        // declined, and without it the payment still goes through.
        if (hasNext)
            desk.Ask("F1", Main);
        Assert.Equal(expected, payments.End(payment.Token, PaymentState.Paid)!.State);
        // The next pass can be bought at once.
        Assert.Equal(PaymentState.Paid, payments.End(Begin().Token, PaymentState.Paid)!.State);
        // Stage 0 shows that the purchase belongs to another pass, because the old one stood at
        // stage 3.
        Assert.True(desk.Desk.Do(desk.Player, Main, _ => { }) is { IsPremium: true, Stage: 0 });

        Payment Begin() => payments.Begin(desk.Player, plan.FindPackage(Pass.Package)!)!;
    }

    [Fact]
    public void Who_bought_the_pass_has_it_still_when_the_clock_is_set_back()
    {
        var desk = Open();
        var next = Plan.At(_time.GetUtcNow(), Pass.Days, Pass.Shift).End;
        _time.Advance(next.AddHours(1) - _time.GetUtcNow());
        Assert.True(desk.Sell(desk.Desk.Packages.First()));
        // The clock goes back by a day, from one hour after the start of the bought pass to 23
        // hours before it, and so into the plan before. The purchase must hold there, and also
        // when the day has passed again.
        _time.AdjustTime(next.AddHours(-23));
        Assert.True(desk.Desk.Do(desk.Player, Main, _ => { }).IsPremium);
        _time.Advance(TimeSpan.FromDays(1));
        Assert.True(desk.Desk.Do(desk.Player, Main, _ => { }).IsPremium);
    }

    /// <summary>
    /// The player starts the game while the clock is wrong, perhaps again after a wrong correction, and gets at the first start what
    /// the pass still owed.
    /// </summary>
    [Theory]
    [InlineData(28)]
    [InlineData(1000)]
    [InlineData(-1000)]
    [InlineData(-9000, -100)]
    [InlineData(-9000, -100, -9000, 100)]
    public void Starts_with_a_wrong_clock_cost_nobody_the_pass(params int[] days)
    {
        var (desk, today) = (Open(), _time.GetUtcNow());
        // Stages 0 and 1 are reached and the free reward of stage 0 is taken. Once bought, the
        // pass therefore owes one free and two premium rewards, the counts expected from the first
        // F6.
        desk.Desk.Do(desk.Player, Main, progress => (progress.Stage, progress.Free) = (2, [0]));
        Assert.True(desk.Sell(desk.Desk.Packages.First()));
        foreach (var wrong in days)
        {
            // Each number counts from today and not from the date before it, so -9000 followed by
            // -100 is a jump far back and then one forward.
            _time.AdjustTime(today.AddDays(wrong));
            desk.Ask("F6");
        }
        Assert.Equal((1, 2), (_heard[0].GetComp(2).Params.Count, _heard[0].GetComp(4).Params.Count));
        _time.AdjustTime(today);
        var pass = desk.Desk.Do(desk.Player, Main, _ => { });
        // Back at the right date the pass is still bought and at stage 2, but nothing waits, since
        // the first start has paid it out.
        Assert.Equal((true, 2, 0), (pass.IsPremium, pass.Stage, pass.CountWaiting()));
    }

    /// <summary>Documents without <see cref="PassProgress.LeftPlans"/> can have one other plan.</summary>
    [Fact]
    public void A_pass_is_found_also_in_a_document_with_only_one_other_plan()
    {
        var (desk, plan) = (Open(), Plan.At(_time.GetUtcNow(), Pass.Days, Pass.Shift).Id);
        // Writes the document past the desk: a plan 50 numbers earlier is the current one, and
        // today's bought pass stands in the single Left. Do has to find it there.
        desk.Host.Store.Do(work =>
            work.Write(
                $"battlepass {Main}",
                desk.Player,
                new { Plan = plan - 50, Left = new { Plan = plan, IsPremium = true } }
            )
        );
        Assert.True(desk.Desk.Do(desk.Player, Main, _ => { }).IsPremium);
    }

    [Fact]
    public void What_wasnt_claimed_waits_beyond_the_end_of_the_plan_and_is_paid_once()
    {
        var desk = Open();
        // This leaves the free reward of stage 1, both premium rewards and the vault unpaid, which
        // gives the counts 1, 2 and 1 in the F6 answer.
        desk.Desk.Do(
            desk.Player,
            Main,
            progress => (progress.Stage, progress.IsPremium, progress.Free, progress.Vault) = (2, true, [0], 2500)
        );
        _time.Advance(TimeSpan.FromDays(2 * Pass.Days));
        desk.Ask("F1", Main);
        // While something waits, the value at 3 is 0 and the one at 4 is positive. After the
        // payout it is the other way round.
        Assert.Equal((0, true), (_heard[^1].GetInt(3), _heard[^1].GetInt(4) > 0));
        _heard.Clear();
        desk.Ask("F6");
        var paid = _heard[0];
        Assert.Equal(
            (1, 1, 2),
            (paid.GetComp(2).Params.Count, paid.GetComp(3).Params.Count, paid.GetComp(4).Params.Count)
        );
        desk.Ask("F1", Main);
        Assert.Equal((true, 0), (_heard[^1].GetInt(3) > 0, _heard[^1].GetInt(4)));
        _heard.Clear();
        desk.Ask("F6");
        Assert.All([2, 3, 4], place => Assert.True(_heard[0].IsEmptyComp(place)));
    }

    /// <summary>A game that is given up early brings no keys at its end, but its hits have brought some.</summary>
    [Theory]
    [InlineData(Ending.PlayedOut)]
    [InlineData(Ending.Resigned)]
    public void Games_count_for_every_pass_that_the_player_has(Ending ending)
    {
        var (desk, isWon) = (Open(), ending == Ending.PlayedOut);
        var keys = isWon ? Plans.Win : 0;
        var table = Tables.Load().Cheapest;
        desk.Play(new GameJoined(desk.Player, 1, table));
        desk.Play(
            new TurnPlayed(desk.Player, 1, table, [new(1, 2, Hit: true, Left: 1), new(2, 3, Hit: false, Left: 1)])
        );
        desk.Play(
            new GameFinished(desk.Player, 1, table, HasWon: isWon, 0, new(Side.White, Win.Regular, ending, Cube: 1))
            {
                Turns = 3,
            }
        );
        var ends = _heard.FindAll(message => message.Code == "F7");
        Assert.Equal(Plans.Passes.Select(pass => pass.Type), ends.Select(end => end.GetInt(5)));
        // The hit counts only for the main pass.
        Assert.Equal([1 + keys, .. Plans.Passes.Skip(1).Select(_ => keys)], ends.Select(end => end.GetInt(4)));
    }

    [Fact]
    public void Every_stage_has_a_reward_on_both_sides_and_a_daily_player_comes_to_the_end()
    {
        const int GamesADay = 8;
        Assert.Equal(100, Pass.Stages.Length);
        foreach (var pass in Plans.Passes)
        {
            Assert.All(
                pass.Stages,
                stage => Assert.True(stage is { Keys: > 0, Free.Quantity: > 0, Premium.Quantity: > 0 })
            );
            // The upper limit is what eight won and eight lost games on each day of the pass
            // bring, without any keys for hits.
            Assert.InRange(pass.Stages.Sum(stage => stage.Keys), 1, pass.Days * GamesADay * (Plans.Win + Plans.Loss));
        }
    }

    /// <summary>
    /// Sends one F5 for each claim and returns the first value of each answer in the same order.
    /// Messages with other codes are left out, so that results and claims can be compared one to
    /// one.
    /// </summary>
    private int[] Claim(DeskStand<BattlepassDesk> desk, params (int Stage, bool IsPremium)[] claims)
    {
        _heard.Clear();
        foreach (var (stage, isPremium) in claims)
            desk.Ask("F5", Main, stage, isPremium ? 1 : 0);
        return [.. _heard.FindAll(answer => answer.Code == "F5").Select(answer => answer.GetInt(0))];
    }

    private DeskStand<BattlepassDesk> Open() => new(host => new BattlepassDesk(host), _time, _heard.Add);
}
