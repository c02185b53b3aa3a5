namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's leagues.</summary>
public sealed partial class LeaguesDesk
{
    private const string Cheat = "IX";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Store.Do(work => work.Delete(Kind, player));

    /// <summary>Adds rivals to the player's group. They have the given number of league points, and never play.</summary>
    [Cheat(Cheat, 1)]
    private void SeedBucketWithOpponent(long player, int opponents, int points) =>
        Do(
            player,
            (goods, at) =>
            {
                if (at.Progress.Group is { } group)
                    group.Rivals.AddRange(
                        Rival
                            .Draw(opponents, goods.Avatar, Chance)
                            .Select(rival => new LeagueRival(rival with { Points = points - group.Start }, 0))
                    );
                return true;
            }
        );

    /// <param name="position">The place, counted from 1, whose rival gets the points; 0 gives them to the player.</param>
    [Cheat(Cheat, 2)]
    private void AddPointsByPosition(long player, int position, int points) =>
        Do(
            player,
            (_, at) =>
            {
                var standings = _rules.Rank(at.Progress, at.Season, at.Now);
                if (position < 0 || position > standings.Count)
                    return false;
                if (standings.ElementAtOrDefault(position - 1).Rival is { } rival)
                    at.Progress.Group!.Rivals[at.Progress.Group.Rivals.IndexOf(rival)] = rival with
                    {
                        Person = rival.Person with { Points = rival.Person.Points + points },
                    };
                else
                    LeaguesRules.Add(at.Progress, points, at.Now);
                return true;
            }
        );

    /// <summary>
    /// Changes the player's time so that the present cycle, the pause, or the time after the season has only these seconds left.
    /// </summary>
    [Cheat(Cheat, 3)]
    private void SkipToEnd(long player, int seconds) =>
        Do(
            player,
            (_, at) =>
            {
                var cycle = at.Season.CycleAt(at.Now);
                var end =
                    at.Season.IsOverAt(at.Now) ? at.Season.GraceEnd
                    : at.Season.IsPauseAt(at.Now) ? at.Season.StartOf(cycle)
                    : at.Season.EndOf(cycle);
                at.Progress.Ahead += end - TimeSpan.FromSeconds(seconds) - at.Now;
                return true;
            }
        );

    [Cheat(Cheat, 4)]
    private void SetLeague(long player, int league) =>
        Do(player, (_, at) => at.Progress.League = Math.Clamp(league, 1, plan.Top));
}
