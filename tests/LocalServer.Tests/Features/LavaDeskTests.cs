/*
 * Plays whole runs of the lava quest against a LavaDesk on a fake clock. A test joins with QF,
 * reports finished games through Play, and then asks for the state (QA), the last jump (QE) or the
 * prize (QG). Ask hands back the newest message in _heard, which collects both answers and what
 * the desk sends by itself. Own goes past the messages to read or set the player's goods.
 */
using System.Text;
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the lava quest, in which three games have to be won in a row.</summary>
public sealed class LavaDeskTests
{
    private const int Stages = 3;
    /// <summary>
    /// Table 201 serves as the stake that counts, the cheapest table as one that can be too low.
    /// </summary>
    private static readonly Table Counting = Tables.Load().Find(201)!;
    private static readonly Table Small = Tables.Load().Cheapest;

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];
    private readonly DeskStand<LavaDesk> _stand;
    private long _games;

    public LavaDeskTests() => _stand = new(host => new LavaDesk(host), _time, _heard.Add);

    private long Coins => Own(goods => goods.Count(Good.Coins));

    private string State => Ask("QA").GetString(3);

    [Fact]
    public void All_who_win_three_games_share_the_prize_and_get_it_once()
    {
        Assert.Equal("P", State);
        Assert.Equal(1, Ask("QE").GetInt(0));
        Assert.Equal(9, Ask("QF").GetComp(5).Count);
        // A second QF is refused while the run goes on.
        Assert.Equal(3, Ask("QF").GetInt(0));
        var left = 9;
        for (var stage = 1; stage <= Stages; stage++)
        {
            Play(hasWon: true);
            var seen = Ask("QE");
            // The first look after a win shows the jump from the stage before to the new one. That
            // look uses the jump up, so the second QE below already starts at the new stage.
            Assert.Equal((stage - 1, stage), (seen.GetInt(2), seen.GetInt(3)));
            // At each stage, at least one rival falls.
            Assert.InRange(seen.GetComp(9).Count, 1, left);
            // The subtraction runs before the comparison, so left holds the survivors for this
            // check and for the next stage.
            Assert.Equal(left -= seen.GetComp(9).Count, seen.GetComp(8).Count);
            Assert.Equal(stage, Ask("QE").GetInt(2));
        }
        Assert.Equal("C", State);
        Assert.InRange(left, 4, 6);
        // Coins is read before QG pays. The player shares with the rivals left, so 4 rivals make 5
        // shares. Integer division drops the rest before the measure is applied, so the order of
        // the factors matters.
        var (before, share) = (
            Coins,
            LavaPlan.Load().Prize[0].Quantity / (left + 1) * _stand.Account.PrizeMeasure / 100
        );
        Assert.Equal($"QG{{0,{before + share},{{{{C,{share},0}}}}}}", Text(Ask("QG")));
        Assert.Equal("QG{1}", Text(Ask("QG")));
        Assert.Equal(before + share, Coins);
        Assert.Equal("A", State);
    }

    [Fact]
    public void Gems_buy_a_player_back_once_until_something_else_begins()
    {
        Assert.Equal("QH{1}", Text(Ask("QH")));
        Ask("QF");
        Play(hasWon: true);
        Play(hasWon: false);
        Own(goods => goods.Set(Good.Gems, 4));
        Assert.Equal("QH{3}", Text(Ask("QH")));
        Own(goods => goods.Set(Good.Gems, 12));
        // Buying back takes 5 of the 12 gems. The repeated request also answers 7, so it isn't
        // charged again.
        Assert.Equal("QH{0,7}", Text(Ask("QH")));
        // A client that has missed the answer may ask again.
        Assert.Equal("QH{0,7}", Text(Ask("QH")));

        Play(hasWon: false);
        // A player who logs in again may have missed the end of the game, so the message names no game.
        _stand.LogIn();
        Assert.Equal("QJ{0,0,5,1,3}", Text(_heard[^1]));
        // Another game ends the chance to buy back: the desk reports the fall by itself, and QH is
        // refused from here on.
        _stand.Play(new GameJoined(_stand.Player, ++_games, Counting));
        Assert.Equal(("QA", "F"), (_heard[^1].Code, _heard[^1].GetString(3)));
        Assert.Equal("QH{1}", Text(Ask("QH")));
        Assert.Equal("F", State);
    }

    [Fact]
    public void Who_falls_sees_it_until_its_end_and_may_set_out_again()
    {
        Ask("QF");
        Play(hasWon: true);
        Play(hasWon: false);
        // Unlike a won jump, a fall looks the same the second time, until QI closes it.
        for (var look = 0; look < 2; look++)
        {
            var seen = Ask("QE");
            Assert.Equal(("F", 1, 1), (seen.GetString(1), seen.GetInt(2), seen.GetInt(3)));
            Assert.NotEmpty(seen.GetComp(9));
        }
        Ask("QI");
        Assert.Equal("P", State);
        Assert.Equal("I", Ask("QF").GetString(1));
        Assert.Equal(0, Ask("QE").GetInt(3));
    }

    [Fact]
    public void Only_games_for_enough_count_and_say_so_when_they_begin()
    {
        // A game at the smallest table counts for nothing when the player can afford far higher stakes.
        _stand.Change(account => (account.Coins, account.Games.HighestBet) = (1_000_000, Counting.Bet));
        Ask("QF");
        Play(hasWon: true);
        // Emptied so that the next check sees just what joining the small table causes.
        _heard.Clear();
        _stand.Play(new GameJoined(_stand.Player, 7, Small));
        Assert.Empty(_heard);
        _stand.Play(new GameJoined(_stand.Player, 7, Counting));
        Assert.Equal("QJ{0,7,5,1,3}", Text(_heard[^1]));
        // A loss at the small table doesn't make the player fall: the run is still on.
        Play(hasWon: false, Small);
        Assert.Equal("I", Ask("QE").GetString(1));
    }

    [Fact]
    public void Before_the_first_jump_a_lost_game_costs_nothing()
    {
        Ask("QF");
        Play(hasWon: false);
        _heard.Clear();
        _stand.LogIn();
        // QJ comes when there is a stage to lose, and at stage 0 there is none.
        Assert.DoesNotContain(_heard, message => message.Code == "QJ");
        Assert.Equal("I", State);
    }

    /// <summary>A won prize can still be collected when its plan has ended. Then the player can join the next plan.</summary>
    [Theory]
    [InlineData(Stages, "C", "P")]
    [InlineData(Stages - 1, "P", "P")]
    public void Only_a_prize_outlives_its_plan(int wins, string state, string afterwards)
    {
        Ask("QF");
        for (var game = 0; game < wins; game++)
            Play(hasWon: true);
        _time.Advance(TimeSpan.FromDays(2));
        // With three wins the prize still waits after two days; with two the run is gone, and QG
        // changes nothing.
        Assert.Equal(state, State);
        Ask("QG");
        Assert.Equal(afterwards, State);
    }

    private void Play(bool hasWon, Table? table = null) =>
        _stand.Play(
            new GameFinished(
                _stand.Player,
                ++_games,
                table ?? Counting,
                hasWon,
                0,
                new(hasWon ? Side.White : Side.Black, Win.Regular, Ending.PlayedOut, 1)
            )
        );

    private MMessage Ask(string code)
    {
        _stand.Ask(code);
        return _heard[^1];
    }

    private T Own<T>(Func<Belongings, T> work) => _stand.Desk.Do(_stand.Player, (goods, _) => work(goods));

    /// <summary>
    /// Wraps the action in a function, because the other overload needs a result; the true is
    /// thrown away.
    /// </summary>
    private void Own(Action<Belongings> work) =>
        Own(goods =>
        {
            work(goods);
            return true;
        });

    /// <summary>
    /// Encodes the message as it goes over the wire, so that a whole answer can be compared as one
    /// string.
    /// </summary>
    private static string Text(MMessage message) => Encoding.UTF8.GetString(new Wire.Encoder().Encode(message));
}
