/*
 * Plays the dice board through the messages of a single player. Tests put the progress or the
 * goods into a state with Change, send a request through Stand, and then compare the text in Heard
 * or read the state back. The die is fixed by NextDie where a roll has to lead to a certain tile.
 * Heard grows until Move or Codes clears it, so the order of those calls decides which messages a
 * check sees.
 */
using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the dice board as players meet it: its rolls, bosses, chests and prison.</summary>
public sealed class DiceBoardDeskTests() : DeskTests<DiceBoardDesk, DiceBoardProgress>(host => new DiceBoardDesk(host))
{
    [Fact]
    public void The_guide_is_due_until_it_was_seen()
    {
        // The log-in brings Q9 until the player has sent Q9 himself; after that, Q1 comes alone.
        Stand.LogIn();
        Assert.Equal(["Q1", "Q9"], Codes());
        Stand.Ask("Q9");
        Stand.LogIn();
        Assert.Equal(["Q1"], Codes());
    }

    [Fact]
    public void Without_rolls_nothing_moves()
    {
        Stand.LogIn();
        Change((goods, _) => goods.Set(DiceBoardDesk.Roll, 1));
        Assert.NotEqual("Q5{3}", Ask("Q5"));
        // The roll may have brought further rolls.
        Change((goods, _) => goods.Set(DiceBoardDesk.Roll, 0));
        Assert.Equal("Q5{3}", Ask("Q5"));
    }

    [Fact]
    public void Each_boss_pays_once_and_leads_to_the_next_one_and_the_last_one_to_the_great_prize()
    {
        var plan = DiceBoardPlan.Load();
        // Starting from no coins lets the final count be compared with the sum of the prizes.
        Change((goods, _) => goods.Set(Good.Coins, 0));
        foreach (var tier in plan.Tiers)
        {
            // Once the damage equals the boss's value, a roll is refused with 3. The ten requests
            // that follow must pay the tier just once.
            Change((_, progress) => progress.Damage = tier.Boss);
            Stand.Ask("Q5");
            Assert.Equal("Q5{3}", Heard[^1]);
            for (var i = 0; i < 10; i++)
                Stand.Ask("Q6", 0);
        }
        // After the status, the message has the state of the plan, that of the tier, and the number that opens the prison.
        Stand.Ask("Q4");
        // The plan's state is C while its great prize waits to be collected, and R once the
        // requests below have taken it.
        Assert.StartsWith($"Q4{{0,C,I,{plan.Prison.Number},", Heard[^1]);
        for (var i = 0; i < 10; i++)
            Stand.Ask("Q6", 1);
        Assert.Equal(Stand.CoinsIn([.. plan.Tiers.SelectMany(tier => tier.Prize), .. plan.Prize]), Count(Good.Coins));
        Stand.Ask("Q4");
        Assert.StartsWith("Q4{0,R,I,", Heard[^1]);
    }

    [Fact]
    public void A_full_bar_becomes_one_chest()
    {
        Stand.Ask("Q7");
        Assert.Equal("Q7{3}", Heard[^1]);
        // A chest takes 100 points, so 130 leave 30, which is too few for a second one.
        Change((_, progress) => progress.Points = 130);
        Stand.Ask("Q7");
        Assert.EndsWith(",30}", Heard[^1]);
        Stand.Ask("Q7");
        Assert.Equal("Q7{3}", Heard[^1]);
    }

    [Theory]
    [InlineData(12, "Q8{0,2}")]
    [InlineData(9, "Q8{3}")]
    public void Gems_open_the_prison(int gems, string answer)
    {
        Change((goods, _) => goods.Set(Good.Gems, gems));
        // A 1 rolled on tile 20 leads to the prison on tile 21. Leaving at once costs 10 gems: 12
        // leave 2, and 9 are refused.
        Change((_, progress) => (progress.Tile, progress.NextDie) = (20, 1));
        Stand.Ask("Q5");
        Stand.Ask("Q8");
        Assert.Equal(answer, Heard[^1]);
        Assert.Equal(gems < 10, Change((_, progress) => progress.PrisonEnd > 0));
    }

    [Fact]
    public void A_key_opens_one_prison_for_nothing()
    {
        Change((goods, _) => goods.Set(Good.Gems, 0));
        Imprison();
        // The key is used up by the first opening. In the second prison there is neither a key nor
        // a gem, so Q8 is refused.
        Change((goods, _) => goods.Give(new Good(DiceBoardDesk.PrisonKey, 1)));
        Stand.Ask("Q4");
        Assert.Equal(0, Change((_, progress) => progress.PrisonEnd));
        Imprison();
        Stand.Ask("Q8");
        Assert.Equal("Q8{3}", Heard[^1]);

        void Imprison()
        {
            Change((_, progress) => (progress.Tile, progress.NextDie) = (20, 1));
            Stand.Ask("Q5");
            Assert.NotEqual(0, Change((_, progress) => progress.PrisonEnd));
        }
    }

    [Fact]
    public void Marked_points_bring_items_once_a_game_and_a_full_bar_brings_rolls()
    {
        Change((_, progress) => progress.Items = 25);
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        Assert.EndsWith(",0,0,27,25,0,1,0,{5,8,11,14,17,20}}", Heard[^1]);
        // Points 8 and 5 are both marked, so the items go from 25 to 27, which fills the bar and
        // adds QB. In the next turn 8 is used up and 3 isn't marked, so nothing is sent.
        Move(8, 5);
        Assert.Equal(["Q2", "QB"], Codes());
        Move(8, 3);
        Assert.Equal([], Codes());
        // The player comes back to the game after a moment.
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        // A new game marks all six points again and starts its own count at 0, while the 27 items
        // stay.
        Stand.Play(new GameJoined(Stand.Player, 2, Table));
        Assert.EndsWith(",0,0,27,27,0,1,2,{11,14,17,20}}", Heard[0]);
        Assert.EndsWith(",0,0,27,27,0,2,0,{5,8,11,14,17,20}}", Heard[1]);
    }

    private void Move(params int[] targets)
    {
        // Clearing first means that Codes reports this turn alone. Each step comes from the point
        // just above its target.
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

    private List<string> Codes()
    {
        List<string> codes = [.. Heard.Select(text => text[..2])];
        Heard.Clear();
        return codes;
    }
}
