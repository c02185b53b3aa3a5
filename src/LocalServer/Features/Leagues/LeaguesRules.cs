namespace Kestrune.LocalServer.Features;

/// <summary>
/// Leads players through their seasons. Nobody has to be there when a cycle ends: whoever asks later finds everything as it stood at
/// that moment.
/// </summary>
public sealed class LeaguesRules(LeaguesPlan plan, TimeSpan day, Random chance)
{
    public LeagueSeason SeasonAt(DateTimeOffset now) => LeagueSeason.At(now, plan, day);

    /// <summary>
    /// The time as it is for a player. A clock that was set back by less than a cycle doesn't take him out of the one in which he plays:
    /// he waits in it until the clock is there again.
    /// </summary>
    public DateTimeOffset TimeOf(LeaguesProgress progress, DateTimeOffset now) =>
        progress.Latest > now && progress.Latest - now < day * plan.CycleDays ? progress.Latest : now;

    /// <summary>Ends what has ended since the player was seen last, and lets him join what runs.</summary>
    public LeagueSeason Advance(LeaguesProgress progress, DateTimeOffset now, Account player)
    {
        var season = SeasonAt(now);
        if (progress.Season != season.Id)
            Begin(progress, season);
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
                    .. Rival.Draw(plan.Rivals, player.Avatar).Select(rival => new LeagueRival(rival, chance.Next())),
                ],
            };
            progress.Notices = LeagueNotices.None;
        }
        return season;
    }

    /// <summary>Counts a game that was won or lost.</summary>
    /// <returns>League points that it has brought.</returns>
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
        // Between two cycles only the season counts.
        if (progress.Group is not { } group || IsEnded(progress, group.Cycle))
            return;
        group.Points += points;
        group.LastGame = now;
    }

    /// <summary>
    /// The player's group in the order of its places. Of two with the same points the first is who had them earlier. Who has come
    /// between two cycles is alone.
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

    /// <summary>In which league a cycle was played.</summary>
    public static int LeagueOf(LeaguesProgress progress, int cycle) =>
        progress.Results.Find(result => result.Cycle == cycle)?.League ?? progress.League;

    public static int PlaceOf(List<LeagueStanding> standings) => standings.FindIndex(standing => standing.IsPlayer) + 1;

    public bool CanBePaid(LeaguesProgress progress, int milestone) =>
        milestone >= 0
        && milestone < plan.Milestones.Length
        && progress.Points >= plan.Milestones[milestone].Points
        && !progress.PaidMilestones.Contains(milestone);

    /// <summary>A prize waits for the player.</summary>
    public bool HasPrizes(LeaguesProgress progress) =>
        progress.Results.Exists(result => result.CanBePaid)
        || Enumerable.Range(0, plan.Milestones.Length).Any(milestone => CanBePaid(progress, milestone));

    /// <summary>Who ends a season before everybody else in the highest league wins more than the cycle's prize.</summary>
    public Good[] PrizeOf(LeaguesProgress progress, LeagueResult result) =>
        result.Cycle == plan.Cycles - 1 && result.Place == 1 && result.League == plan.Top
            ? [.. result.Prize, .. plan.JackpotOf(progress.Season)]
            : result.Prize;

    private static bool IsEnded(LeaguesProgress progress, int cycle) =>
        progress.Results.Exists(result => result.Cycle == cycle);

    private void Begin(LeaguesProgress progress, LeagueSeason season)
    {
        // A developer's days were so short that no calendar has room for it now, and it ends without a result.
        if (progress.Season >= SeasonAt(DateTimeOffset.MaxValue).Id)
            progress.Group = null;
        if (progress.Group != null)
        {
            End(progress, new(progress.Season, plan, day));
            var result = progress.Results[^1];
            progress.League = Math.Max(1, plan.After(result.League, result.Outcome) - plan.Drop);
        }
        if (progress.Group is { } last)
            progress.Owed.AddRange(Uncollected(progress).Select(good => good.For(last.Measure)));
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
        var outcome = plan.OutcomeOf(place, league);
        // Who hasn't played, and stays where he is, has nothing to hear.
        var isNews = progress.Group.Points > 0 || outcome != LeagueOutcome.Stay;
        var prize = plan.PrizeOf(place).Select(good => good.For(progress.Group.Measure));
        progress.Results.Add(new(cycle, league, place, outcome, [.. prize]) { IsNews = isNews });
        progress.IsToldResult = !isNews;
        // A season ends in the league in which its last cycle was played.
        if (cycle < plan.Cycles - 1)
            progress.League = plan.After(league, outcome);
    }
}

/// <summary>Somebody at his place: the player himself when there is no rival.</summary>
/// <param name="Points">Those of the cycle.</param>
/// <param name="Since">When he got the last of them.</param>
public readonly record struct LeagueStanding(LeagueRival? Rival, long Points, DateTimeOffset Since)
{
    public bool IsPlayer => Rival is null;
}
