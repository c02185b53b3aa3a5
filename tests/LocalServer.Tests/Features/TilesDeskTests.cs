/*
 * Plays tile matching through the desk's text messages and compares the answers with expected
 * text. A test first sets the player's state, with Change for the progress and Own for the
 * belongings. It then sends codes with Ask or plays a game on Stand, and checks the answer or the
 * last message in Heard. Tiles and Bar turn short notation such as "C2 C1" into a list for the
 * progress and into message text. In these answers a lone 3 stands for a refused request.
 */
using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests tile matching as players meet it: draws, boosters, and the prizes of its tiers.</summary>
public sealed class TilesDeskTests() : DeskTests<TilesDesk, TilesProgress>(host => new TilesDesk(host))
{
    private const string Free = "{E,0,0}";

    [Fact]
    public void Everybody_begins_with_some_draws_and_boosters()
    {
        Stand.LogIn();
        Assert.Matches("^HA{0,\\d+,I,\\d+,15,5,{1,2,3,5},{{tiles,tiles},{tiles-icon,tiles-button}}}$", Heard[^1]);
        Assert.Equal(
            $"HC{{0,I,I,0,15,{{{{TB,1}},{{TW,1}},{{TX,1}}}},1,5,10,{{0,20}},6,{{0,0,{Bar()},{{}},0,0,0}},"
                + "{0,10,{{TB,1,0}}},{{G,1,0},{TF,5,0}},{{C,3000,0}},{C,4,1}}",
            Ask("HC")
        );
    }

    /// <summary>A client that is told of no time left wouldn't wait for the end of the plan.</summary>
    [Fact]
    public void A_plan_has_a_second_left_until_it_ends()
    {
        var left = int.Parse(Ask("HA").Split(',')[3]);
        // Leaves 0.4 seconds, which would become 0 if rounded down or to the nearest second. Only
        // rounding up answers 1.
        Time.Advance(TimeSpan.FromSeconds(left - 0.4));
        Assert.Equal("1", Ask("HA").Split(',')[3]);
    }

    [Fact]
    public void A_third_one_alike_turns_into_stars()
    {
        Stand.LogIn();
        // The tile is drawn from the end of the pile: C1 comes, and C3 is named at the end of the
        // answer as the one that remains. Fruit counts as explained already, since a first match
        // would otherwise add reading time to the 30 seconds of momentum.
        Change(progress =>
            (progress.Bar, progress.Pile, progress.Explained) = (Tiles("C2 C1 C1"), Tiles("C3 C1"), [Tile.Fruit])
        );
        // The bar between landing and matching. The three C1 then leave for 3 stars, and C2 stays.
        var placed = Bar("C2 C1 C1 C1");
        Assert.Equal(
            $"HD{{0,I,14,{{C,1,1}},{{1,{Time.GetUtcNow().ToUnixTimeSeconds() + 30},{Bar("C2")},{{{placed}}},3,0,0}},"
                + "{3,20},{0,10,{{TB,1,0}}},{},{},{C,3,1}}",
            Ask("HD")
        );
        Own(goods => goods.Set(TilesDesk.Draws, 0));
        Assert.Equal("HD{3}", Ask("HD"));
    }

    [Theory]
    // A bar, the request for a booster, and how the answer begins. A second request finds the booster used up.
    [InlineData("C1 C2", "HG", "HG{0,0,{C,2,1},")]
    [InlineData("C1 C1", "HH", "HH{0,I,{3,20},0,{W,0,1},")]
    [InlineData("C1", "HI", "HI{0,0}")]
    [InlineData("", "HG", "HG{3}")]
    [InlineData("", "HH", "HH{3}")]
    public void Each_booster_is_used_up(string bar, string code, string answer)
    {
        Change(progress => progress.Bar = Tiles(bar));
        Assert.StartsWith(answer, Ask(code, 1));
        Assert.Equal($"{code}{{3}}", Ask(code, 0));
    }

    [Fact]
    public void A_full_bar_stops_everything_until_it_was_answered()
    {
        // Seven tiles without three alike fill the bar, so a draw, a twin and a wider bar are all
        // refused.
        Change(progress => progress.Bar = Tiles("C1 C1 C2 C2 C3 C3 C4"));
        foreach (var code in (string[])["HD", "HH", "HI"])
            Assert.Equal($"{code}{{3}}", Ask(code, 0));
        Assert.Equal("HF{3}", Ask("HF", 1));
        // Twelve gems pay the price of 10 and leave 2. The seven tiles become 7 of 20 stars, and a
        // second request finds neither a full bar nor enough gems.
        Own(goods => goods.Set(Good.Gems, 12));
        Assert.Equal($"HF{{0,1,2,I,{{7,20}},{{0,0,{Bar()},{{}},0,0,0}}}}", Ask("HF", 1));
        Assert.Equal("HF{3}", Ask("HF", 1));
    }

    [Fact]
    public void A_hammer_makes_room_on_a_full_bar()
    {
        Change(progress => progress.Bar = Tiles("C1 C1 C2 C2 C3 C3 C4"));
        Own(goods => goods.Set("TB", 1));
        Own(goods => goods.Set("TF", 1));
        // Place 6 is the seventh tile, C4. Without it six are left, and a draw is possible again.
        Assert.StartsWith("HG{0,0,", Ask("HG", 6));
        Assert.StartsWith("HD{0,", Ask("HD"));
    }

    [Fact]
    public void Each_tier_pays_once_and_the_last_one_leads_to_the_great_prize()
    {
        var plan = TilesPlan.Load();
        // Coins start from zero, so that the count at the end holds nothing but prizes.
        Own(goods => goods.Set(Good.Coins, 0));
        foreach (var tier in plan.Tiers)
        {
            Change(progress => progress.Stars = tier.Stars);
            Assert.Equal("HD{3}", Ask("HD"));
            // Asks ten times for one prize. A second payment would show in the sum of coins at the
            // end.
            for (var i = 0; i < 10; i++)
                Ask("HJ");
        }
        Assert.StartsWith("HC{0,C,I,", Ask("HC"));
        for (var i = 0; i < 10; i++)
            Ask("HK");
        Assert.StartsWith("HC{0,R,I,", Ask("HC"));
        Assert.Equal(Stand.CoinsIn([.. plan.Tiers.SelectMany(tier => tier.Prize), .. plan.Prize]), Count(Good.Coins));
    }

    [Fact]
    public void The_lucky_die_brings_draws_at_the_end_of_the_game()
    {
        Assert.Equal("HE{3}", Ask("HE", 7));
        Assert.Equal("HE{0,4}", Ask("HE", 4));
        // Three items are missing from 24. With 4 as the lucky die, the throw 4-4 brings two, 5-2
        // none and 5-4 one, so two of at most 8 throws have counted.
        Change(progress => progress.Items = 21);
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        Assert.Equal("HL{0,1,0,21,24,5,0,8,4,0}", Heard[^1]);
        Stand.Play(new DiceThrown(Stand.Player, 1, Table, new(4, 4)));
        Stand.Play(new DiceThrown(Stand.Player, 1, Table, new(5, 2)));
        Stand.Play(new DiceThrown(Stand.Player, 1, Table, new(5, 4)));
        Assert.Equal("HL{0,1,1,24,24,5,2,8,4,3}", Heard[^1]);
        Stand.Finish(Table, hasWon: false);
        Assert.Equal("HM{0,5,1}", Heard[^1]);
        // The same game ends twice, but the second end is silent, and the draws have grown only
        // once, from 15 to 20.
        var heard = Heard.Count;
        Stand.Finish(Table, hasWon: false);
        Assert.Equal(heard, Heard.Count);
        Assert.StartsWith("HC{0,I,I,0,20,", Ask("HC"));
    }

    [Fact]
    public void A_game_brings_draws_though_the_plan_has_changed_meanwhile()
    {
        Stand.Play(new GameJoined(Stand.Player, 7, Table));
        Time.Advance(TimeSpan.FromDays(7));
        // Set after the clock has moved, so that it is the new plan's progress that lacks one
        // item.
        Change(progress => progress.Items = 23);
        Stand.Play(new DiceThrown(Stand.Player, 7, Table, new(6, 5)));
        Stand.Finish(Table, hasWon: false);
        Assert.Equal("HM{0,5,7}", Heard[^1]);
    }

    private static List<Tile> Tiles(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Tile.Parse)];

    /// <summary>The eight places of the bar as messages carry them.</summary>
    private static string Bar(string text = "")
    {
        // Eight free places are appended before the text is cut to eight, so any shorter bar is
        // padded: "C2" gives {C,2,1} and seven times {E,0,0}.
        var tiles = Tiles(text).Select(tile => $"{{{tile.Kind},{tile.Id},{tile.Quantity}}}");
        return $"{{{string.Join(',', tiles.Concat(Enumerable.Repeat(Free, 8)).Take(8))}}}";
    }

    private void Change<T>(Func<TilesProgress, T> change) => Change((_, p) => change(p));

    /// <summary>
    /// Marks the player as welcomed in the same step, so that the goods of the welcome don't come
    /// on top of the amounts set here.
    /// </summary>
    private void Own(Action<Belongings> change) =>
        Stand.Desk.Do(
            Stand.Player,
            (goods, progress) =>
            {
                progress.IsWelcomed = true;
                change(goods);
            }
        );
}
