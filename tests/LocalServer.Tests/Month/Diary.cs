using System.Globalization;

namespace Kestrune.LocalServer.Month.Tests;

/// <summary>Records how a player's coins develop, counted in stakes of the table that suits the player at the end of each day.</summary>
internal sealed class Diary
{
    private const int FirstWeek = 7;
    private const int Beginning = 10;

    private readonly List<Day> _days = [];
    private IReadOnlyDictionary<string, (long Gems, long Hammers)> _things = new Dictionary<string, (long, long)>();

    /// <summary>
    /// The stakes that games have brought per day, or cost if negative. The first ten days count only if there are no
    /// others.
    /// </summary>
    public double GamesADay => Later(Beginning).Average(day => day.Games);

    /// <summary>
    /// The stakes that everything but games and purchases has brought per day. The first ten days count only if there are no
    /// others.
    /// </summary>
    public double PrizesADay => Later(Beginning).Average(day => day.Prizes);

    /// <summary>
    /// The same in the player's measure for prizes, which tells whether there are too many of them. The first ten days count only
    /// if there are no others.
    /// </summary>
    public double MeasuresADay => Later(Beginning).Average(day => day.Measures);

    public double GemsADay => _things.Sum(source => (double)source.Value.Gems) / _days.Count;

    public double LeastPurse => Later(FirstWeek).Min(day => day.Purse);

    public double FullestPurse => Later(FirstWeek).Max(day => day.Purse);

    /// <summary>The stake of the player's table on the last day.</summary>
    public long Stake => _days[^1].Stake;

    public void Add(Visitor player)
    {
        double stake = player.Table.Bet;
        _things = player.Things;
        var games = player.Sources.GetValueOrDefault(Visitor.Games);
        var bought = player.Sources.GetValueOrDefault(Visitor.Purchases);
        double prizes = player.Sources.Sum(source => source.Value) - games - bought;
        _days.Add(
            new(
                player.Table.Bet,
                games / stake,
                prizes / stake,
                prizes / player.Account.PrizeMeasure,
                player.Account.Coins / stake
            )
        );
    }

    public override string ToString() =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"table {Stake:N0}, prizes a day {PrizesADay:N1} ({MeasuresADay:N1} measures), games {GamesADay:N1}, purse {LeastPurse:N0} to {FullestPurse:N0}, "
                + $"gems a day {ADay(things => things.Gems)}, hammers {ADay(things => things.Hammers)}"
        );

    private string ADay(Func<(long Gems, long Hammers), long> count)
    {
        var sources = _things
            .Select(source => (source.Key, Number: (double)count(source.Value) / _days.Count))
            .Where(source => source.Number >= 0.1)
            .OrderByDescending(source => source.Number)
            .ToList();
        return string.Create(CultureInfo.InvariantCulture, $"{sources.Sum(source => source.Number):N0} (")
            + string.Join(", ", sources.Select(source => $"{source.Key} {source.Number:N1}"))
            + ")";
    }

    private IEnumerable<Day> Later(int days) => _days.Count > days ? _days.Skip(days) : _days;

    private sealed record Day(long Stake, double Games, double Prizes, double Measures, double Purse);
}
