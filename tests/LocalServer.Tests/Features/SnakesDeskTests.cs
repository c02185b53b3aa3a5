/*
 * Plays snakes and ladders through SnakesDesk by sending coded requests and comparing the text of
 * the answers. Change puts the player's goods and progress into the state a test needs, Ask
 * returns the answer to a request, and Heard collects what the desk sends, including messages that
 * nobody asked for. Fixed dice and token positions keep the outcomes independent of chance.
 */
using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests snakes and ladders as players meet them: rolls, prizes and the exclusive stage.</summary>
public sealed class SnakesDeskTests() : DeskTests<SnakesDesk, SnakesProgress>(host => new SnakesDesk(host))
{
    [Fact]
    public void The_guide_is_due_until_it_was_seen()
    {
        Stand.LogIn();
        // The third of these numbers says whether the player has seen the introduction.
        Assert.Contains(",10,0,0,10,3,", Heard[^1], StringComparison.Ordinal);
        Stand.Ask("ZA");
        Assert.Equal("ZA{0}", Heard[^1]);
        Stand.LogIn();
        Assert.Contains(",10,0,1,10,3,", Heard[^1], StringComparison.Ordinal);
    }

    [Fact]
    public void Without_rolls_only_a_full_meter_moves_the_token()
    {
        Stand.LogIn();
        Change((goods, _) => goods.Set(SnakesDesk.Roll, 0));
        Assert.Equal("Z5{3}", Ask("Z5"));
        // Ten fills the meter, which lets the token move although no rolls are left.
        Change((_, progress) => progress.Mania = 10);
        Assert.StartsWith("Z5{0,", Ask("Z5"));
        // The roll may have brought further rolls, and filled the meter again.
        Change(
            (goods, progress) =>
            {
                goods.Set(SnakesDesk.Roll, 0);
                progress.Mania = 0;
            }
        );
        Assert.Equal("Z5{3}", Ask("Z5"));
    }

    [Fact]
    public void Each_tier_pays_once_and_leads_to_the_next_one_and_the_last_one_to_the_great_prize()
    {
        var plan = SnakesPlan.Load();
        Change((goods, _) => goods.Set(Good.Coins, 0));
        for (var tier = 0; tier < plan.Tiers.Length; tier++)
        {
            // Putting the token on the last tile stands in for playing the tier. Z5 is then
            // refused until the prize is collected, and as the next round looks up the following
            // board, each collection must have led on to it.
            Change((_, progress) => progress.Tile = plan.BoardAt(tier).Last);
            Assert.Equal("Z5{3}", Ask("Z5"));
            // Asking ten times shows that repeats pay nothing, since the coins are compared with a
            // single payment of each prize at the end.
            for (var i = 0; i < 10; i++)
                Stand.Ask("Z8", 0);
        }
        Assert.StartsWith("Z4{0,C,I,18,66,5,", Ask("Z4"));
        for (var i = 0; i < 10; i++)
            Stand.Ask("Z8", 1);
        Assert.Equal(Stand.CoinsIn([.. plan.Tiers.SelectMany(tier => tier.Prize), .. plan.Prize]), Count(Good.Coins));
        Assert.StartsWith("Z4{0,R,I,18,0,6,", Ask("Z4"));
    }

    [Fact]
    public void The_exclusive_stage_costs_gems_from_its_second_roll_on_and_ends_with_its_prize()
    {
        // Outside the exclusive stage, its requests Z6 and Z9 are refused; inside it, the ordinary
        // roll Z5 is.
        Assert.Equal("Z6{3}", Ask("Z6"));
        Assert.Equal("Z9{3}", Ask("Z9"));
        Change(
            (goods, progress) =>
            {
                SnakesRules.Enter(progress);
                progress.NextDice = [1, 1, 6];
                goods.Set(Good.Gems, 8);
            }
        );
        Assert.Equal("Z5{3}", Ask("Z5"));
        // The last numbers follow the gems and the price of the next roll: 8 gems and a first roll
        // for nothing, then 8 and 4, then 8 - 4 + 2 = 6 and 6, then 6 - 6 = 0 and 8. With no gems
        // left for a price of 8, the fourth roll is refused.
        Assert.EndsWith(",I,0,8,0,1}", Ask("Z6"));
        Assert.EndsWith(",8,4}", Ask("Z9"));
        // Two gems lie on the tile that is reached.
        Assert.EndsWith(",6,6}", Ask("Z9"));
        Assert.EndsWith(",0,8}", Ask("Z9"));
        Assert.Equal("Z9{3}", Ask("Z9"));
        // On the stage's last tile, Z7 stays refused while the prize waits. Z8 pays it once, and
        // only then does Z7 succeed.
        Change((_, progress) => progress.StageTile = 9);
        Assert.Equal("Z7{3}", Ask("Z7"));
        Assert.StartsWith("Z8{0,2,", Ask("Z8", 2));
        Assert.Equal("Z8{3}", Ask("Z8", 2));
        Assert.Equal("Z7{0}", Ask("Z7"));
    }

    [Fact]
    public void Marked_points_bring_items_once_a_game_and_a_full_bar_brings_rolls()
    {
        Change((_, progress) => (progress.Items, progress.IsWelcomed) = (31, true));
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        Assert.EndsWith(",0,0,32,31,0,1,0,{4,10,15,20},0}", Heard[^1]);
        // Only 10 is a marked point here. It brings 8 items, and 31 + 8 stops at the bar's 32; the
        // point then leaves the list for this game.
        Move(10, 5);
        Assert.EndsWith(",8,1,32,32,0,1,1,{4,15,20},1}", Assert.Single(Heard));
        Assert.Equal(3, Count(SnakesDesk.Roll));
        // 10 is already used up in this game and 3 was never marked, so the desk sends nothing. A
        // new game marks all four points again but keeps the items.
        Move(10, 3);
        Assert.Empty(Heard);
        Stand.Play(new GameJoined(Stand.Player, 2, Table));
        Assert.EndsWith(",0,0,32,32,0,2,0,{4,10,15,20},0}", Heard[^1]);
    }

    private void Move(params int[] targets)
    {
        // Clearing first leaves only the messages of this turn, which Assert.Single and
        // Assert.Empty rely on.
        Heard.Clear();
        Stand.Play(
            new TurnPlayed(
                Stand.Player,
                1,
                Table,
                [.. targets.Select(to => new PlayedStep(to + 1, to, Hit: false, Left: 1))]
            )
        );
    }
}
