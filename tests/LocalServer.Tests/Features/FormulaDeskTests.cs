/*
 * Drives the formula desk with requests and game events and compares its answers with exact text.
 * The constructor gives the player a known code, bank, gift and a balance of 6 guesses, from which
 * the expected balances are counted. TE lays the orb with a given index in the bank, TF takes back
 * the orb at a given place, and TH buys an offer. Game events reach the desk through Stand, and
 * its messages are read from Heard.
 */
using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the formula as players meet it: its guesses, gifts, store, and the bar that games fill.</summary>
public sealed class FormulaDeskTests : DeskTests<FormulaDesk, FormulaProgress>
{
    private static readonly FormulaPlan Plan = FormulaPlan.Load();

    public FormulaDeskTests()
        : base(host => new FormulaDesk(host))
    {
        Change(
            (goods, progress) =>
            {
                progress.IsWelcomed = true;
                (progress.Bank, progress.Code) = ([1, 2, 4, 6], [4, 1, 6]);
                progress.Row = [new(), new(), new()];
                progress.Gifts = [new(0, [new(FormulaDesk.Guesses, 2)])];
                goods.Set(FormulaDesk.Guesses, 6);
            }
        );
    }

    [Fact]
    public void Orbs_cost_a_guess_each_and_the_whole_code_brings_its_prize_and_the_next_one()
    {
        Change((_, progress) => progress.Misses = 9);
        var used = 0L;
        Stand.Host.Spending.OnSpent += (_, goods) => used += goods.Sum(good => good.Quantity);
        Assert.Equal("TE{0,0,5,{{0,1},{0,-1},{0,-1}},{{1,1},{0,2},{0,4},{0,6}},{9,10},{},{},{},{},0}", Ask("TE", 0));
        Assert.Equal("TF{0,0,6,{{0,-1},{0,-1},{0,-1}},{{0,1},{0,2},{0,4},{0,6}},0}", Ask("TF", 0));
        // Colours 4, 6 and 1 meet the code 4, 1, 6, so one is right and two miss. The balance goes
        // 6 - 3 + 2 = 5 with the gift, and the misses 9 + 2 = 11 fill the bar of 10 and leave 1.
        Ask("TE", 2);
        Ask("TE", 3);
        // The balance in the answer includes the gift, but not the guesses that the full bar of misses brings.
        Assert.Equal(
            "TE{0,0,5,{{1,4},{0,-1},{0,-1}},{{0,1},{0,2},{2,4},{0,6}},{1,10},{{FG,3,0}},{{0,{{FG,2,0}}}},{},{{1,4},{0,6},{0,1}},2}",
            Ask("TE", 0)
        );
        // The bar's 3 guesses have raised the balance to 8, so the two orbs that complete the code
        // leave 6.
        Ask("TE", 0);
        Assert.Equal(
            "TE{0,3,6,{{1,4},{1,1},{1,6}},{{2,1},{0,2},{2,4},{2,6}},{1,10},{},{},{{FS,100,0}},{{1,4},{1,1},{1,6}},2}",
            Ask("TE", 3)
        );
        Assert.StartsWith("TD{0,I,2,", Ask("TD"));
        Assert.Equal(100, Count(FormulaDesk.Essence));
        // Three orbs of the first full row and two of the second are reported; the orb taken back
        // at the start is not.
        Assert.Equal(5, used);
        // Tasks must not count an orb that can still be taken back.
        Ask("TE", 0);
        Assert.Equal(5, used);
    }

    [Fact]
    public void Nothing_is_laid_taken_back_or_bought_that_cannot_be()
    {
        Ask("TE", 1);
        // Orb 1 now lies at place 0, so it can't be laid twice, and place 1 has nothing to take
        // back. The bank's indexes end at 3.
        Assert.All([Ask("TE", 1), Ask("TE", 4), Ask("TE", -1), Ask("TF", 1), Ask("TF", 7)], AssertRefused);
        Assert.All([Ask("TH", 0), Ask("TH", 3), Ask("TH", -1)], AssertRefused);
        Change((goods, _) => goods.Set(FormulaDesk.Guesses, 0));
        AssertRefused(Ask("TE", 0));
        Assert.Equal(0, Count(FormulaDesk.Guesses));
    }

    [Fact]
    public void A_bought_offer_makes_room_for_the_next_one_until_the_last_one_stays()
    {
        Change(
            (goods, _) =>
            {
                goods.Set(FormulaDesk.Essence, 500);
                goods.Set(Good.Coins, 0);
            }
        );
        // The three purchases cost 100, 200 and 200 of the 500 essence, so the fourth finds none
        // left.
        Assert.StartsWith("TH{0,400,1000,{{200,{{FG,5,0}}},{150,{{G,5,0}}},", Ask("TH", 0));
        Assert.EndsWith(",{{FG,5,0}}}", Ask("TH", 0));
        Assert.StartsWith("TH{0,0,1000,{{200,{{FG,5,0}}},", Ask("TH", 0));
        AssertRefused(Ask("TH", 0));
    }

    [Fact]
    public void Throws_fill_the_bar_and_the_guesses_come_with_the_end_of_the_game()
    {
        Change((_, progress) => progress.Items = Plan.Bar - 5);
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        Assert.EndsWith($",0,0,0,{Plan.Bar},{Plan.Bar - 5},0,1,0,0,{Plan.Throws}}}", Heard[^1]);
        // 7 points take the bar from 5 short to 2 over, but no guesses are paid before the game
        // ends.
        Throw(3, 4);
        Assert.EndsWith($",0,4,7,{Plan.Bar},{Plan.Bar + 2},0,1,0,1,{Plan.Throws}}}", Heard[^1]);
        // The player comes back to the game after a moment.
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        Assert.Equal(6, Guesses());
        Stand.Finish(Table, hasWon: false);
        Assert.Equal($"TG{{0,{Plan.Guesses},1}}", Heard[^1]);
        // The same game reported as finished twice pays once.
        Stand.Finish(Table, hasWon: false);
        Assert.Equal(6 + Plan.Guesses, Guesses());
    }

    [Fact]
    public void Only_so_many_throws_count_in_a_game()
    {
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        for (var i = 0; i < Plan.Throws + 5; i++)
            Throw(6, 6);
        // A double six counts as 12, not as 24, and the five throws beyond the limit add nothing.
        Assert.Equal(12 * Plan.Throws, Change((_, progress) => progress.Items));
    }

    [Fact]
    public void Orbs_in_a_row_that_the_plan_s_end_leaves_unfinished_give_their_guesses_back()
    {
        // This orb is already right, so its guess stays spent; the refund covers just the orb laid
        // next.
        Change((_, progress) => progress.Row[1] = new(1, IsRight: true));
        Ask("TE", 0);
        Assert.Equal(5, Guesses());
        Time.Advance(Stand.Desk.Plan.End - Time.GetUtcNow());
        var next = Time.GetUtcNow();
        // Going back a day and forward again must pay neither the refund nor the welcome twice.
        foreach (var time in new[] { next, next.AddDays(-1), next })
        {
            Time.AdjustTime(time);
            Stand.LogIn();
            Assert.Equal(6 + Plan.Welcome, Guesses());
        }
    }

    private static void AssertRefused(string answer) => Assert.EndsWith("{3}", answer);

    private long Guesses() => Count(FormulaDesk.Guesses);

    private void Throw(int first, int second) => Stand.Play(new DiceThrown(Stand.Player, 1, Table, new(first, second)));
}
