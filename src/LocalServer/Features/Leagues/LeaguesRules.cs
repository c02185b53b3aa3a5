namespace Kestrune.LocalServer.Features;

/// <summary>
/// The rules of the leagues. Nobody has to be online when a cycle ends: a player's result is worked out at the next visit, from
/// the standings at the cycle's end.
/// </summary>
public sealed class LeaguesRules(LeaguesPlan plan, TimeSpan day, Random chance)
{
    /// <summary>How many other seasons of a player are kept, in case a changed clock leads back to one.</summary>
    private const int MostPast = 3;

    /// <summary>How many groups are kept of such a season: the last ones, since a wrong clock is soon put right.</summary>
    private const int MostPastGroups = 2;

    public LeagueSeason SeasonAt(DateTimeOffset now) => LeagueSeason.At(now, plan, day);

    /// <summary>
    /// Leads the player to the season and cycle that run at this moment. All results follow from the groups and the clock: if a
    /// changed clock leads back, the player goes on in the season and group of that time.
    /// </summary>
    public (LeaguesProgress Progress, LeagueSeason Season) Advance(
        LeaguesProgress progress,
        DateTimeOffset now,
        Account player
    )
    {
        var season = SeasonAt(now);
        if (progress.Season != season.Id)
            progress = Change(progress, season, now, player);
        else
            Judge(progress, season, now);
        var cycle = season.CycleAt(now);
        if (!season.IsOverAt(now) && !season.IsPauseAt(now) && progress.Group?.Cycle != cycle)
            Enter(progress, progress.Groups.Find(group => group.Cycle == cycle) ?? Draw(progress, cycle, player));
        return (progress, season);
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

    /// <summary>
    /// Puts the player's season away, and begins another one, or goes on with one that was put away. What the player hasn't
    /// collected is owed.
    /// </summary>
    private LeaguesProgress Change(LeaguesProgress last, LeagueSeason season, DateTimeOffset now, Account player)
    {
        // After the clock was set back, the last season lies ahead and goes on later.
        if (last.Season < season.Id)
            Judge(last, new(last.Season, plan, day), now);
        // Games in the pauses reach milestones even without a group.
        var measure = last.Group?.Measure ?? player.PrizeMeasure;
        var owed = Settle(last).Select(good => good.For(measure));
        var away = last with { Groups = [.. last.Groups.TakeLast(MostPastGroups)] };
        var own = last.Past.Find(past => past.Season == season.Id);
        var next = new LeaguesProgress(own ?? new() { Season = season.Id })
        {
            Past = [.. last.Past.Where(past => past != own).Append(away).TakeLast(MostPast)],
            IsKnown = last.IsKnown,
            IsAskedByLobby = last.IsAskedByLobby,
            Owed = [.. last.Owed, .. owed],
            OwnDice = last.OwnDice,
            Ahead = last.Ahead,
        };
        Judge(next, season, now);
        next.League = Math.Max(next.League, LeagueAfter(last));
        return next;
    }

    /// <summary>The league in which the player begins the season after this one.</summary>
    private int LeagueAfter(PlayedSeason season)
    {
        var league = season.Results.LastOrDefault() is { } last ? plan.After(last.League, last.Outcome) : season.League;
        return season.Group == null ? league : Math.Max(1, league - plan.Drop);
    }

    /// <summary>Returns the season's prizes that the player hasn't collected, and counts them as paid.</summary>
    private List<Good> Settle(LeaguesProgress progress)
    {
        var results = progress.Results.FindAll(result => result.CanBePaid);
        results.ForEach(result => result.IsPaid = true);
        int[] milestones = [.. Enumerable.Range(0, plan.Milestones.Length).Where(index => CanBePaid(progress, index))];
        progress.PaidMilestones.AddRange(milestones);
        return
        [
            .. results.SelectMany(result => PrizeOf(progress, result)),
            .. milestones.SelectMany(index => plan.Milestones[index].Goods),
        ];
    }

    /// <summary>
    /// Works out the player's results in the cycles that are over. Results of cycles that a changed clock lets run again are taken
    /// back.
    /// </summary>
    private void Judge(LeaguesProgress progress, LeagueSeason season, DateTimeOffset now)
    {
        foreach (var group in progress.Groups.OrderByDescending(group => group.Cycle))
            if (
                now < season.EndOf(group.Cycle)
                && progress.Results.Find(result => result.Cycle == group.Cycle) is { } result
            )
            {
                progress.Results.Remove(result);
                (progress.League, progress.IsToldResult, group.IsPaid) = (result.League, true, result.IsPaid);
            }
        // A group that only a wrong clock has shown to the player has no result.
        var groups = progress.Groups.Where(group => group.Points > 0 || group == progress.Group);
        foreach (var group in groups.OrderBy(group => group.Cycle).ToList())
            if (now >= season.EndOf(group.Cycle) && !IsEnded(progress, group.Cycle))
            {
                Enter(progress, group);
                End(progress, season);
            }
    }

    private LeagueGroup Draw(LeaguesProgress progress, int cycle, Account player) =>
        new()
        {
            Cycle = cycle,
            League = progress.League,
            Start = progress.Points,
            Measure = player.PrizeMeasure,
            Rivals =
            [
                .. Rival
                    .Draw(plan.Rivals, player.Avatar, chance)
                    .Select(rival => new LeagueRival(rival, chance.Next())),
            ],
        };

    /// <summary>
    /// Makes a group the player's present one. If the player was in this group before, the league is at least as high as then.
    /// </summary>
    private static void Enter(LeaguesProgress progress, LeagueGroup group)
    {
        if (group == progress.Group)
            return;
        progress.Groups.Remove(group);
        progress.Groups.Add(group);
        progress.League = Math.Max(progress.League, group.League);
        progress.Notices = LeagueNotices.None;
        group.Start = progress.Points - group.Points;
    }

    /// <summary>Works out the player's result in the present group.</summary>
    private void End(LeaguesProgress progress, LeagueSeason season)
    {
        var group = progress.Group!;
        var cycle = group.Cycle;
        var (league, place) = (progress.League, PlaceOf(Rank(progress, season, season.EndOf(cycle))));
        var outcome = plan.OutcomeOf(place, league, cycle);
        // A player who hasn't played, and stays in the league, needs no news of it.
        var isNews = group.Points > 0 || outcome != LeagueOutcome.Stay;
        var prize = plan.PrizeOf(place).Select(good => good.For(group.Measure));
        progress.Results.Add(new(cycle, league, place, outcome, [.. prize]) { IsNews = isNews, IsPaid = group.IsPaid });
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
