/*
 * Checks the bingo rules without a desk, by calling BingoRules on a progress that each test
 * prepares. Lay deals the cards, empties them and puts one thing on the middle tile of the first
 * card, so that luck in dealing cannot disturb a result. Draws then name the number of a chosen
 * tile and return the changes on each card. The last test instead plays 10,000 whole plans with
 * random numbers and checks their cost and pay.
 */
namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests how the cards, balls and boosters of the bingo work, and what whole plans pay.</summary>
public sealed class BingoRulesTests
{
    /// <summary>
    /// The middle of a card of five by five tiles, which are numbered row by row from 0 to 24.
    /// </summary>
    private const int Tile = 12;
    private const int Partner = 3;

    private static readonly BingoPlan Plan = BingoPlan.Load();
    private static readonly DateTimeOffset Now = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// The fixed seed gives each test case the same luck on each run.
    /// </summary>
    private readonly BingoRules _rules = new(Plan, new Random(7));

    [Theory]
    // What is on the tile, and whether the block breaker, the magnet and the joker can be used there.
    [InlineData("nothing", false, true, true)]
    [InlineData("star", false, true, true)]
    [InlineData("crate", false, true, true)]
    [InlineData("bomb", false, true, true)]
    [InlineData("ice", true, false, true)]
    [InlineData("magnet", false, false, true)]
    [InlineData("mark", false, false, false)]
    public void Boosters_work_on_their_own_fields_and_on_no_others(
        string field,
        bool blockBreaker,
        bool magnet,
        bool joker
    )
    {
        // Each booster gets a newly laid card, because one that works changes the card. Tile 24 is
        // empty, so only the field on Tile decides, from whichever end the magnet is laid.
        Assert.Equal(blockBreaker, _rules.BreakBlock(Lay(field), 0, Tile));
        Assert.Equal(magnet, _rules.Link(Lay(field), 0, Tile, 24));
        Assert.Equal(magnet, _rules.Link(Lay(field), 0, 24, Tile));
        var progress = Lay(field);
        Assert.Equal(joker, _rules.UseJoker(progress, 0, Tile, Now) != null);
        // Holds in all cases: either the joker has just marked the tile, or the mark lay there
        // before and was the reason for the refusal.
        Assert.Contains(Tile, progress.Cards[0].Marked);
    }

    [Fact]
    public void Nothing_works_beside_the_cards()
    {
        var progress = Lay("ice");
        // The progress has the cards 0 and 1 with the tiles 0 to 24, so each pair is just outside
        // on one side.
        foreach (var (card, tile) in new[] { (-1, Tile), (2, Tile), (0, -1), (0, 25) })
        {
            Assert.False(_rules.BreakBlock(progress, card, tile));
            Assert.False(_rules.Link(progress, card, tile, 24));
            Assert.Null(_rules.UseJoker(progress, card, tile, Now));
        }
        // A tile cannot be linked to itself.
        Assert.False(_rules.Link(progress, 0, 24, 24));
    }

    [Theory]
    // What is on the tile that the ball hits, which tiles are marked, and which lose their ice.
    [InlineData("nothing", new[] { Tile }, new int[0])]
    [InlineData("ice", new int[0], new[] { Tile })]
    [InlineData("magnet", new[] { Tile, Partner }, new int[0])]
    [InlineData("bomb", new[] { Tile, 7, 11, 13, 17 }, new int[0])]
    public void A_ball_reaches_whatever_hangs_together(string field, int[] marked, int[] melted)
    {
        var progress = Lay(field);
        var drawn = _rules.Draw(progress, [progress.Cards[0].Numbers[Tile]], Now);
        Assert.Equal(marked, drawn.Cards[0].Marked);
        Assert.Equal(melted, drawn.Cards[0].Melted);
        // Puts the tile that was hit first and the rest in rising order, as in the expected lists.
        // A set has no order of its own, and OrderBy keeps that of Order among equals.
        Assert.Equal(marked, progress.Cards[0].Marked.Order().OrderBy(tile => tile != Tile));
    }

    [Fact]
    public void A_bomb_is_harmless_after_its_time()
    {
        var progress = Lay("bomb");
        // Exactly Plan.Bomb.Seconds after it was laid the bomb is already over, so the limit
        // itself no longer counts.
        var drawn = _rules.Draw(progress, [progress.Cards[0].Numbers[Tile]], Now.AddSeconds(Plan.Bomb.Seconds));
        Assert.Equal([Tile], drawn.Cards[0].Marked);
        Assert.Empty(drawn.Cards[0].Exploded);
    }

    [Theory]
    [InlineData(107, false)] // a crate
    [InlineData(108, true)] // a random mark
    public void What_the_bar_pays_on_a_card_comes_to_a_tile_without_a_crate(int marker, bool isMarked)
    {
        var progress = Lay("star");
        var card = progress.Cards[0];
        card.Marked.Add(0);
        // With tile 0 marked and crates on all others, Tile is the only place left for a crate or
        // a random mark, which makes the outcome certain.
        foreach (var tile in Enumerable.Range(1, 24).Where(tile => tile != Tile))
            card.Crates[tile] = [new Good(Good.Gems, tile)];
        // Sets the bar to the turn that pays the wanted marker, one point before it is full. The
        // ball then hits tile 0, which is marked already, so any change on the card comes from the
        // bar.
        progress.BarTurns = Array.FindIndex(Plan.Bar.Boosters, booster => booster == new Good(Good.Marker, 1, marker));
        progress.Points = Plan.Bar.Threshold - 1;
        var drawn = _rules.Draw(progress, [card.Numbers[0]], Now);
        var change = drawn.Cards[0];
        Assert.Equal(isMarked ? [] : [Tile], change.Crates.Keys);
        Assert.Equal(isMarked ? [Tile] : [], change.Marked);
        Assert.Equal(change.Marked, change.RandomlyMarked);
    }

    [Theory]
    [InlineData(new[] { 0, 1, 2, 3 }, 0)]
    [InlineData(new[] { 0, 1, 2, 3, 4 }, 1)]
    [InlineData(new[] { 2, 7, 12, 17, 22 }, 2)] // with a star in it
    [InlineData(new[] { 0, 6, 12, 18, 24, 4, 8, 16, 20 }, 3)] // two lines through the star
    public void Lines_count_and_stars_in_them_once(int[] marked, int bingos)
    {
        var card = Lay("star").Cards[0] with { Marked = [.. marked] };
        Assert.Equal(bingos, card.Bingos);
    }

    /// <summary>The player only draws balls, and puts each joker that they bring on the first tile that isn't marked.</summary>
    [Fact]
    public void Every_plan_can_be_finished_and_none_pays_more_than_it_says()
    {
        // The most that a plan may pay: the prizes of the first Plan.Required + 1 cards and that
        // of the plan itself.
        var worth = Plan.Cards.Take(Plan.Required + 1).Sum(card => CoinsIn(card.Prize)) + CoinsIn(Plan.Prize);
        var most = 0;
        for (var plan = 0; plan < 10_000; plan++)
        {
            var progress = new BingoProgress();
            _rules.Lay(progress);
            var (balls, paid) = (0, 0L);
            Good[]? prize;
            while ((prize = _rules.CollectPlan(progress)) == null)
            {
                balls += Plan.Many;
                var drawn = _rules.Draw(progress, _rules.DrawNumbers(Plan.Many), Now);
                foreach (var _ in drawn.Boosters.Where(booster => booster.Id == BingoRules.Joker))
                    UseJoker(progress);
                // Stops as soon as enough cards are collected, so that no further card is paid.
                // Collect gives null for a card that isn't complete, which counts as nothing.
                for (var card = 0; card < Plan.Offered && progress.Collected < Plan.Required; card++)
                    paid += CoinsIn(_rules.Collect(progress, card) ?? []);
            }
            most = Math.Max(most, balls);
            Assert.InRange(paid + CoinsIn(prize), CoinsIn(Plan.Prize) + 1, worth);
            Assert.Null(_rules.CollectPlan(progress));
        }
        Assert.InRange(most, 100, 500);
    }

    private void UseJoker(BingoProgress progress)
    {
        // FindIndex gives -1 when all cards are complete but not yet collected, and the joker is
        // then dropped.
        if (progress.Cards.FindIndex(card => !_rules.IsComplete(card)) is >= 0 and var open)
            _rules.UseJoker(
                progress,
                open,
                Enumerable.Range(0, 25).First(tile => !progress.Cards[open].Marked.Contains(tile)),
                Now
            );
    }

    /// <summary>
    /// Adds up only goods in Good.Measures, so the sums are in measures and do not depend on a
    /// player's level.
    /// </summary>
    private static long CoinsIn(Good[] goods) =>
        goods.Where(good => good.Code == Good.Measures).Sum(good => good.Quantity);

    /// <summary>Lays empty cards, the first of which has the given field in its middle.</summary>
    private BingoProgress Lay(string field)
    {
        var progress = new BingoProgress();
        _rules.Lay(progress);
        // Keeps only the numbers that were dealt. A field without a case below, such as "nothing",
        // leaves the card empty.
        for (var index = 0; index < progress.Cards.Count; index++)
            progress.Cards[index] = new() { Kind = 1, Numbers = progress.Cards[index].Numbers };
        var card = progress.Cards[0];
        switch (field)
        {
            case "star":
                card.Stars.Add(Tile);
                break;
            case "crate":
                card.Crates[Tile] = Plan.Crates[0];
                break;
            case "bomb":
                _rules.LayBomb(progress, 0, 1, Tile, Now);
                break;
            case "ice":
                card.Ice.Add(Tile);
                break;
            case "magnet":
                (card.Magnets[Tile], card.Magnets[Partner]) = (Partner, Tile);
                break;
            case "mark":
                card.Marked.Add(Tile);
                break;
        }
        return progress;
    }
}
