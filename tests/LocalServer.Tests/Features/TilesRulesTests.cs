namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests where tiles land, what they turn into, and how many games a plan takes.</summary>
public sealed class TilesRulesTests
{
    private const int Plans = 1000;

    private static readonly TilesPlan Plan = TilesPlan.Load();
    private static readonly DateTimeOffset Now = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly TilesRules _rules = new(Plan, new Random(7));

    [Theory]
    // The bar before, the tile that comes, where it lands, the bar afterwards, and the stars that it brings.
    [InlineData("", "C1", 0, "C1", 0)]
    [InlineData("C1 C2", "C1", 1, "C1 C1 C2", 0)]
    [InlineData("C3 C1 C1 C2", "C1", 3, "C3 C2", 3)]
    [InlineData("C1 C2 C2 C3", "W", 3, "C1 C3", 3)]
    [InlineData("C1 C2", "W", 1, "C1 C1 C2", 0)]
    [InlineData("C1 C2", "I5", 2, "C1 C2", 5)]
    [InlineData("C1 C2", "B2", 2, "C1 C2", 0)]
    [InlineData("C1 C2", "G", 2, "C1 C2", 0)]
    public void A_tile_lands_behind_its_likes_and_three_of_them_turn_into_stars(
        string before,
        string drawn,
        int place,
        string after,
        int stars
    )
    {
        var progress = new TilesProgress { Bar = Tiles(before), Pile = [Tile.Parse(drawn)] };
        var move = _rules.Draw(progress, Now);
        Assert.Equal((place, stars), (move.Place, progress.Stars));
        Assert.Equal(Tiles(after), progress.Bar);
        // Clients show the bar with the new tile and, for a twin, also the bar with the fruit that it has become.
        Assert.All(move.Steps, step => Assert.Equal(Tiles(before).Count + 1, step.Length));
        Assert.Equal(Tile.Parse(drawn), move.Steps[0][place]);
        Assert.Equal(drawn == "W" ? 2 : 1, move.Steps.Length);
    }

    [Fact]
    public void Matches_that_follow_one_another_quickly_count_more_and_more()
    {
        var progress = new TilesProgress();
        int[] won = [.. Enumerable.Range(0, 5).Select(match => Match(Now.AddSeconds(match)))];
        Assert.Equal([3, 6, 9, 15, 15], won);
        Assert.Equal(3, Match(Now.AddSeconds(4 + Plan.Momentum.Seconds)));

        int Match(DateTimeOffset now)
        {
            (progress.Stars, progress.Bar, progress.Pile) = (0, Tiles("C1 C1"), Tiles("C1"));
            _rules.Settle(progress, now);
            _rules.Draw(progress, now);
            return progress.Stars;
        }
    }

    /// <summary>Clients explain the first match and the first tile of each special kind, which the player has to read.</summary>
    [Theory]
    [InlineData("C1 C1", "C1", 0, 1)]
    [InlineData("C1", "W", 8, 1)]
    [InlineData("C1 C1", "W", 0, 2)]
    [InlineData("C1", "B3", 8, 1)]
    [InlineData("C1", "I5", 0, 1)]
    public void A_momentum_lasts_longer_for_each_explanation_but_only_once(
        string bar,
        string drawn,
        int elapsed,
        int explained
    )
    {
        var progress = new TilesProgress { Momentum = 1 };
        Assert.Equal([explained * Plan.Momentum.Reading, 0], Enumerable.Range(0, 2).Select(_ => Draw()));

        long Draw()
        {
            var end = Now.AddSeconds(Plan.Momentum.Seconds - elapsed).ToUnixTimeSeconds();
            progress.MomentumEnd = end;
            (progress.Stars, progress.Bar, progress.Pile) = (0, Tiles(bar), Tiles(drawn));
            _rules.Draw(progress, Now);
            return progress.MomentumEnd - end;
        }
    }

    [Theory]
    // The tiles in the bar, whether its last place is open, and whether it still is on the next tier.
    [InlineData("C1 C1 C2", true, false)]
    [InlineData("C1 C1 C2 C2 C3 C3", true, false)]
    [InlineData("C1 C1 C2 C2 C3 C3 C4", true, true)]
    [InlineData("C1 C1 C2 C2 C3 C3", false, false)]
    public void Tiles_stay_on_the_next_tier_and_never_fill_it_at_once(string bar, bool isWide, bool staysWide)
    {
        var progress = new TilesProgress
        {
            Stars = Plan.TierAt(0).Stars,
            Bar = Tiles(bar),
            IsWide = isWide,
        };
        _rules.CollectTier(progress, Now);
        Assert.Equal((staysWide, false), (progress.IsWide, _rules.IsFull(progress)));
        Assert.Equal(Tiles(bar), progress.Bar);
    }

    /// <summary>Nothing can be matched before the player has taken the prize.</summary>
    [Fact]
    public void A_momentum_waits_while_a_prize_does()
    {
        var progress = new TilesProgress
        {
            Stars = Plan.TierAt(0).Stars,
            Momentum = 2,
            MomentumEnd = Now.AddSeconds(1).ToUnixTimeSeconds(),
        };
        var later = Now.AddMinutes(5);
        _rules.Settle(progress, later);
        Assert.NotNull(_rules.CollectTier(progress, later));
        _rules.Settle(progress, later.AddSeconds(Plan.Momentum.Seconds - 1));
        Assert.Equal(2, progress.Momentum);
        _rules.Settle(progress, later.AddSeconds(Plan.Momentum.Seconds));
        Assert.Equal(0, progress.Momentum);
    }

    [Fact]
    public void The_booster_bar_brings_each_booster_in_turn()
    {
        var progress = new TilesProgress();
        List<string> brought = [];
        while (brought.Count < 4)
        {
            progress.Pile = Tiles("B3");
            if (_rules.Draw(progress, Now).Booster is { } booster)
                brought.Add(booster.Code);
        }
        Assert.Equal([TilesDesk.Hammer, TilesDesk.Twin, TilesDesk.PlusOne, TilesDesk.Hammer], brought);
    }

    [Fact]
    public void A_full_bar_is_paid_for_or_lost()
    {
        var progress = new TilesProgress
        {
            Bar = Tiles("C1 C1 C2 C2 C3 C3"),
            Pile = Tiles("C4"),
            Momentum = 1,
            MomentumEnd = long.MaxValue,
        };
        _rules.Draw(progress, Now);
        Assert.True(_rules.IsFull(progress));
        var lost = progress with { Bar = [.. progress.Bar] };
        TilesRules.GiveUp(lost);
        Assert.Equal((0, 0, 0), (lost.Bar.Count, lost.Stars, lost.Momentum));
        _rules.Revive(progress);
        Assert.Equal((0, 14, 1), (progress.Bar.Count, progress.Stars, progress.Momentum));
    }

    /// <summary>Ten games a day, of twenty throws each, are enough to win a plan without spending gems.</summary>
    [Fact]
    public void A_thousand_plans_are_all_won_with_what_games_bring()
    {
        var games = Enumerable.Range(0, Plans).Select(seed => new SensiblePlayer(seed).PlayPlan()).ToArray();
        Assert.All(games, count => Assert.InRange(count, 1, Plan.Days * 10));
        // A plan that is won too soon would leave nothing to do for the rest of its days.
        Assert.InRange(games.Average(), 25, 45);
    }

    private static List<Tile> Tiles(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Tile.Parse)];

    /// <summary>A player who draws as long as possible, and uses boosters when only one place is left.</summary>
    private sealed class SensiblePlayer(int seed)
    {
        private const int Throws = 20;
        private const int SecondsADraw = 4;

        private readonly Random _chance = new(seed);
        private readonly TilesProgress _progress = new();
        private readonly Dictionary<string, long> _owned = Plan.Welcome.ToDictionary(
            good => good.Code,
            good => good.Quantity
        );
        private DateTimeOffset _now = Now;

        private List<Tile> Bar => _progress.Bar;

        /// <returns>The number of games until the great prize.</returns>
        public int PlayPlan()
        {
            var rules = new TilesRules(Plan, _chance);
            for (var games = 0; ; games++)
            {
                while (_owned[TilesDesk.Draws] > 0)
                {
                    PlayTile(rules);
                    if (rules.IsFull(_progress))
                        TilesRules.GiveUp(_progress);
                    while (rules.CollectTier(_progress, _now) is { } prize)
                        Take(prize);
                    if (_progress.IsWon)
                        return games;
                }
                _now = _now.AddHours(1);
                _owned[TilesDesk.Draws] += _progress.Fill(PlayGame(), Plan.Games.Items) * Plan.Games.Draws;
            }
        }

        /// <summary>Plays a game at a table that gives the most items, and returns how many items its throws bring.</summary>
        private int PlayGame() =>
            Enumerable
                .Range(0, Throws)
                .Select(_ => new[] { _chance.Next(6), _chance.Next(6) }.Count(die => die == 0))
                .Where(dice => dice > 0)
                .Take(Plan.Games.Most)
                .Sum() * 4;

        private void PlayTile(TilesRules rules)
        {
            _now = _now.AddSeconds(SecondsADraw);
            rules.Settle(_progress, _now);
            var isTight = rules.PlacesOf(_progress) - Bar.Count == 1;
            var single = Bar.FindIndex(tile => Bar.Count(tile.IsLike) == 1);
            if (isTight && Bar.Any(tile => Bar.Count(tile.IsLike) == 2) && Use(TilesDesk.Twin))
                rules.AddTwin(_progress, _now);
            else if (isTight && !_progress.IsWide && Use(TilesDesk.PlusOne))
                _progress.IsWide = true;
            else if (isTight && single >= 0 && Use(TilesDesk.Hammer))
                Bar.RemoveAt(single);
            else if (Use(TilesDesk.Draws))
            {
                var move = rules.Draw(_progress, _now);
                Take(move.Goods);
                Take(move.Booster is { } booster ? [booster] : []);
            }
        }

        private bool Use(string code)
        {
            if (_owned.GetValueOrDefault(code) < 1)
                return false;
            _owned[code]--;
            return true;
        }

        private void Take(Good[] goods) =>
            Array.ForEach(goods, good => _owned[good.Code] = _owned.GetValueOrDefault(good.Code) + good.Quantity);
    }
}
