namespace Kestrune.LocalServer.Features;

/// <summary>
/// The rules of the leagues. Nobody has to be online when a cycle ends: a player's result is worked out at the next visit, from
/// the standings at the cycle's end.
/// </summary>
public sealed class LeaguesRules(LeaguesPlan plan, TimeSpan day, Random chance)
{
    public LeagueSeason SeasonAt(DateTimeOffset now) => LeagueSeason.At(now, plan, day);

    /// <summary>
    /// The time that counts for a player. If the clock was set back by less than a cycle, the player's time stands still until
    /// the clock has caught up, so that the cycle isn't lost.
    /// </summary>
    public DateTimeOffset TimeOf(LeaguesProgress progress, DateTimeOffset now) =>
        progress.Latest > now && progress.Latest - now < day * plan.CycleDays ? progress.Latest : now;

    /// <summary>
    /// Ends the player's cycle and season if they are over. When another cycle runs, the player gets a new group for it.
    /// </summary>
    public LeagueSeason Advance(LeaguesProgress progress, DateTimeOffset now, Account player)
    {
        var season = SeasonAt(now);
        if (progress.Season != season.Id)
            Begin(progress, season, player);
        if (progress.Group is { } group && now >= season.EndOf(group.Cycle))
            End(progress, season);
        var cycle = season.CycleAt(now);
        if (!season.IsOverAt(now) && !season.IsPauseAt(now) && progress.Group?.Cycle != cycle)
        {
            progress.Group = new()
            {
                Cycle = cycle,
                Start = progress.Points,
                Measure = player.PrizeMeasure,
                Rivals =
                [
                    .. Rival
                        .Draw(plan.Rivals, player.Avatar, chance)
                        .Select(rival => new LeagueRival(rival, chance.Next())),
                ],
            };
            progress.Notices = LeagueNotices.None;
        }
        return season;
    }

    /// <summary>Adds the league points for a finished game.</summary>
    /// <returns>The league points that the game has brought; 0 after the season's end.</returns>
    public int Count(LeaguesProgress progress, bool hasWon, int factor, DateTimeOffset now)
    {
        if (SeasonAt(now).IsOverAt(now))
            return 0;
        var points = (hasWon ? plan.Won : plan.Played) * factor;
        Add(progress, points, now);
        return points;
    }

    public static void Add(LeaguesProgress progress, long points, DateTimeOffset now)
    {
        progress.Points = Math.Max(0, progress.Points + points);
        // Between two cycles points only count for the season.
        if (progress.Group is not { } group || IsEnded(progress, group.Cycle))
            return;
        group.Points += points;
        group.LastGame = now;
    }

    /// <summary>
    /// The standings in the player's group, the best first. Of two with the same points, the one who reached them earlier is
    /// first. A player without a group is alone in the list.
    /// </summary>
    public List<LeagueStanding> Rank(LeaguesProgress progress, LeagueSeason season, DateTimeOffset now)
    {
        if (progress.Group is not { } group)
            return [new(null, 0, now)];
        var league = LeagueOf(progress, group.Cycle);
        return
        [
            .. group
                .Rivals.Select(rival =>
                {
                    var games = rival.GamesUntil(now, season, group.Cycle, league);
                    var points = rival.Person.Points + games.Sum(game => game.Points);
                    return new LeagueStanding(rival, points, games.Count == 0 ? default : games[^1].End);
                })
                .Append(new(null, group.Points, group.Points == 0 ? DateTimeOffset.MaxValue : group.LastGame))
                .OrderByDescending(standing => standing.Points)
                .ThenBy(standing => standing.Since),
        ];
    }

    /// <summary>
    /// The league in which the player played a cycle of this season; the present one for a cycle without a result.
    /// </summary>
    public static int LeagueOf(LeaguesProgress progress, int cycle) =>
        progress.Results.Find(result => result.Cycle == cycle)?.League ?? progress.League;

    public static int PlaceOf(List<LeagueStanding> standings) => standings.FindIndex(standing => standing.IsPlayer) + 1;

    public bool CanBePaid(LeaguesProgress progress, int milestone) =>
        milestone >= 0
        && milestone < plan.Milestones.Length
        && progress.Points >= plan.Milestones[milestone].Points
        && !progress.PaidMilestones.Contains(milestone);

    /// <summary>Whether the player can collect a league prize of this season.</summary>
    public bool HasPrizes(LeaguesProgress progress) =>
        progress.Results.Exists(result => result.CanBePaid)
        || Enumerable.Range(0, plan.Milestones.Length).Any(milestone => CanBePaid(progress, milestone));

    /// <summary>
    /// The prize for the player's place at the end of a cycle. The winner of the highest league in the last cycle of a season
    /// also gets the jackpot.
    /// </summary>
    public Good[] PrizeOf(LeaguesProgress progress, LeagueResult result) =>
        result.Cycle == plan.Cycles - 1 && result.Place == 1 && result.League == plan.Top
            ? [.. result.Prize, .. plan.JackpotOf(progress)]
            : result.Prize;

    private static bool IsEnded(LeaguesProgress progress, int cycle) =>
        progress.Results.Exists(result => result.Cycle == cycle);

    private void Begin(LeaguesProgress progress, LeagueSeason season, Account player)
    {
        // A season from a time with shortened days can have a number so high that its dates are out of range with full days. It
        // then ends without a result.
        if (progress.Season >= SeasonAt(DateTimeOffset.MaxValue).Id)
            progress.Group = null;
        if (progress.Group != null)
        {
            End(progress, new(progress.Season, plan, day));
            var result = progress.Results[^1];
            progress.League = Math.Max(1, plan.After(result.League, result.Outcome) - plan.Drop);
        }
        // Games in the pauses reach milestones even without a group.
        var measure = progress.Group?.Measure ?? player.PrizeMeasure;
        progress.Owed.AddRange(Uncollected(progress).Select(good => good.For(measure)));
        progress.Season = season.Id;
        (progress.Points, progress.Seen, progress.Group) = (0, 0, null);
        (progress.IsToldResult, progress.Notices) = (true, LeagueNotices.None);
        progress.Results.Clear();
        progress.PaidMilestones.Clear();
    }

    private IEnumerable<Good> Uncollected(LeaguesProgress progress) =>
        [
            .. progress.Results.Where(result => result.CanBePaid).SelectMany(result => PrizeOf(progress, result)),
            .. plan.Milestones.Where((_, index) => CanBePaid(progress, index)).SelectMany(milestone => milestone.Goods),
        ];

    private void End(LeaguesProgress progress, LeagueSeason season)
    {
        var cycle = progress.Group!.Cycle;
        if (IsEnded(progress, cycle))
            return;
        var (league, place) = (progress.League, PlaceOf(Rank(progress, season, season.EndOf(cycle))));
        var outcome = plan.OutcomeOf(place, league, cycle);
        // A player who hasn't played, and stays in the league, needs no news of it.
        var isNews = progress.Group.Points > 0 || outcome != LeagueOutcome.Stay;
        var prize = plan.PrizeOf(place).Select(good => good.For(progress.Group.Measure));
        progress.Results.Add(new(cycle, league, place, outcome, [.. prize]) { IsNews = isNews });
        progress.IsToldResult = !isNews;
        // After the last cycle the league stays as it is until the next season begins.
        if (cycle < plan.Cycles - 1)
            progress.League = plan.After(league, outcome);
    }
}

/// <summary>How the player or a rival stands in a group of the league.</summary>
/// <param name="Rival">The rival at this place; null for the player.</param>
/// <param name="Points">The points won in the cycle.</param>
/// <param name="Since">The moment by which equal points are ordered: that of the last game, if there was one.</param>
public readonly record struct LeagueStanding(LeagueRival? Rival, long Points, DateTimeOffset Since)
{
    public bool IsPlayer => Rival is null;
}
