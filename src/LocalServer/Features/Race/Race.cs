using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// A player's race against rivals. The rivals' games are drawn when the race begins, so that nothing has to run in the
/// background.
/// </summary>
public sealed class Race
{
    public required RaceCourse Course { get; init; }

    /// <summary>
    /// The stake that suited the player when the race began. In races for coins, the way to the finish is a multiple of it.
    /// </summary>
    public required long Stake { get; init; }

    /// <summary>The player's measure for prizes when the race began.</summary>
    public long Measure { get; init; }

    public required DateTimeOffset Start { get; set; }

    /// <summary>The moment at which the race ends if it isn't decided before.</summary>
    public required DateTimeOffset End { get; set; }

    /// <summary>All racers, the player first.</summary>
    public required List<Racer> Racers { get; init; }

    [JsonIgnore]
    public Racer Player => Racers[0];

    /// <summary>The number of items that lead to the finish.</summary>
    [JsonIgnore]
    public int Threshold => (int)(Course.Threshold * Course.Unit(Stake));

    /// <summary>
    /// The moment at which the race is over for the player: when the player reaches the finish, when rivals have taken all places
    /// with prizes, or at the end of the race's time.
    /// </summary>
    [JsonIgnore]
    public DateTimeOffset Decision =>
        new[]
        {
            End,
            FinishOf(Player),
            Racers
                .Skip(1)
                .Select(FinishOf)
                .Order()
                .Skip(Course.Prizes.Length - 1)
                .FirstOrDefault(DateTimeOffset.MaxValue),
        }.Min();

    public static Race Begin(
        RacePlan plan,
        RaceCourse course,
        (long Stake, long Measure) player,
        List<Rival> rivals,
        DateTimeOffset now,
        Random chance
    )
    {
        var race = new Race
        {
            Course = course,
            Stake = player.Stake,
            Measure = player.Measure,
            Start = now,
            End = now.AddHours(plan.Hours),
            Racers = [new()],
        };
        foreach (var (rival, minutes) in rivals.Zip(course.Rivals.OrderBy(_ => chance.Next())))
            race.Racers.Add(
                new() { Rival = rival, Games = race.Draw(now.AddMinutes(chance.Next(minutes[0], minutes[1])), chance) }
            );
        return race;
    }

    /// <summary>Moves the race back when the clock was set back, so that it goes on from the player's last game.</summary>
    public void FollowClock(DateTimeOffset now)
    {
        var back = (Player.Games.LastOrDefault()?.At ?? Start) - now;
        if (back <= TimeSpan.Zero)
            return;
        (Start, End) = (Start - back, End - back);
        foreach (var games in Racers.Select(racer => racer.Games))
            for (var i = 0; i < games.Count; i++)
                games[i] = games[i] with { At = games[i].At - back };
    }

    public bool IsOver(DateTimeOffset now) => now >= Decision;

    /// <summary>Counts a finished game of the player, unless the race is over.</summary>
    /// <returns>The items that the game has brought.</returns>
    public int Count(bool hasWon, long coins, DateTimeOffset now)
    {
        if (IsOver(now))
            return 0;
        var items =
            Course.IsForCoins ? (int)Math.Clamp(coins, 0, Threshold)
            : hasWon ? Course.Won
            : Course.Played;
        if (items > 0)
            Player.Games.Add(new(now, items));
        return items;
    }

    /// <summary>The place of each racer at a moment, in the order of the lanes; 1 is the first place.</summary>
    public int[] PlacesAt(DateTimeOffset moment)
    {
        var order = Enumerable
            .Range(0, Racers.Count)
            .OrderBy(lane =>
                FinishOf(Racers[lane]) is var finish && finish <= moment ? finish : DateTimeOffset.MaxValue
            )
            .ThenByDescending(lane => Racers[lane].ItemsAt(moment))
            .ThenBy(lane => Racers[lane].LastGameAt(moment))
            // Otherwise a player without any items would end as the first of those who have none.
            .ThenByDescending(lane => IsOver(moment) ? lane : 0)
            .ToList();
        return [.. Enumerable.Range(0, Racers.Count).Select(lane => order.IndexOf(lane) + 1)];
    }

    /// <summary>
    /// The prize for a racer's place; null for none. When the race is over, a racer without any items gets none.
    /// </summary>
    public Good[]? PrizeOf(Racer racer, int place, DateTimeOffset now) =>
        place <= Course.Prizes.Length && (!IsOver(now) || racer.ItemsAt(Decision) > 0)
            ? [.. PrizeOf(Course.Prizes[place - 1])]
            : null;

    /// <summary>The consolation for a player whose place has no prize.</summary>
    [JsonIgnore]
    public Good[] Consolation => [.. PrizeOf(Course.Consolation)];

    private IEnumerable<Good> PrizeOf(RacePrize prize) => prize.For(Measure);

    private DateTimeOffset FinishOf(Racer racer)
    {
        var items = 0L;
        foreach (var game in racer.Games)
            if ((items += game.Items) >= Threshold)
                return game.At;
        return DateTimeOffset.MaxValue;
    }

    /// <summary>Draws the games with which a rival reaches the finish at a given time. Some come after a longer rest.</summary>
    private List<RaceGame> Draw(DateTimeOffset finish, Random chance)
    {
        List<(double Until, int Items)> games = [];
        var (time, items) = (0.0, 0);
        while (items < Threshold)
        {
            var hasWon = chance.Next(2) == 0;
            var brought = (int)((hasWon ? Course.Won : Course.Played) * Course.Unit(Stake));
            if (Course.IsForCoins && chance.Next(4) == 0)
                brought *= 2;
            time += chance.Next(5) == 0 ? 3 + 5 * chance.NextDouble() : 1 + 0.6 * chance.NextDouble();
            items += brought;
            games.Add((time, brought));
        }
        return
        [
            .. games
                .Where(game => game.Items > 0)
                .Select(game => new RaceGame(Start + (finish - Start) * (game.Until / time), game.Items)),
        ];
    }
}

/// <summary>A racer in a lane: a rival, or the player, for whom <see cref="Rival"/> is null.</summary>
public sealed class Racer
{
    public Rival? Rival { get; init; }

    /// <summary>The racer's games in the order of time; those of rivals are known beforehand.</summary>
    public List<RaceGame> Games { get; init; } = [];

    /// <summary>The items that the racer had when the player last looked.</summary>
    public int Seen { get; set; }

    public int ItemsAt(DateTimeOffset moment) => Games.Where(game => game.At <= moment).Sum(game => game.Items);

    public DateTimeOffset LastGameAt(DateTimeOffset moment) =>
        Games.LastOrDefault(game => game.At <= moment)?.At ?? DateTimeOffset.MinValue;

    /// <summary>Sets the racer's items at this moment; later games of a rival still count.</summary>
    public void SetItems(int items, DateTimeOffset now)
    {
        Games.RemoveAll(game => game.At <= now);
        Games.Insert(0, new(now, items));
    }
}

/// <summary>A game that has brought a racer items.</summary>
public sealed record RaceGame(DateTimeOffset At, int Items);
