namespace Kestrune.LocalServer.Features;

/// <summary>What a challenge asks for, numbered as on the wire.</summary>
public enum ChallengeTask
{
    Play = 1,
    Win = 2,
    WinInARow = 3,
    WinCoins = 4,
    WinGammons = 5,
    WinBackgammons = 6,
}

/// <summary>The missions that take turns, and whom they send where.</summary>
public sealed record MissionPlan(MissionPlan.MissionSketch[] Missions)
{
    public enum Place
    {
        /// <summary>The table that suits the player.</summary>
        Table,

        /// <summary>All tables of its room.</summary>
        Room,

        /// <summary>That table, and all that are played at for more.</summary>
        Higher,
    }

    public static MissionPlan Load() => EmbeddedFile.Read<MissionPlan>("missions/plan.json");

    /// <summary>The mission of a day, for a player with this level and so many coins.</summary>
    public Mission Draw(Plan day, Tables tables, int level, long coins)
    {
        var sketch = Missions[day.Id % Missions.Length];
        var table = tables.Suiting(level, coins);
        return new()
        {
            Id = day.Id,
            Name = sketch.Name,
            Start = day.Start,
            End = day.End,
            Prize = [Coins(sketch.Stakes), .. sketch.Prize],
            Challenges = [.. sketch.Challenges.Select(Draw)],
        };

        // Each prize pays at least a seat somewhere.
        Good Coins(double stakes) => new(Good.Coins, Math.Max(tables.Cheapest.Bet, (long)(stakes * table.Bet)));

        Challenge Draw(ChallengeSketch challenge, int index) =>
            new()
            {
                Id = index + 1,
                Task = challenge.Task,
                Total = challenge.Count * (challenge.Task == ChallengeTask.WinCoins ? table.Bet : 1),
                Tables = [.. Open(tables, table, challenge.Where).Select(table => table.Id)],
                Prize = [Coins(challenge.Stakes)],
            };
    }

    private static IEnumerable<Table> Open(Tables tables, Table suiting, Place where) =>
        where switch
        {
            Place.Table => [suiting],
            Place.Room => tables.Rooms.First(room => room.Tables.Contains(suiting)).Tables,
            _ => tables
                .Rooms.SelectMany(other => other.Tables)
                .Where(table => table.Bet >= suiting.Bet && !table.ComingSoon),
        };

    /// <param name="Stakes">Coins in the safe, in stakes of the table that suits the player.</param>
    /// <param name="Prize">What else is in it.</param>
    public sealed record MissionSketch(string Name, ChallengeSketch[] Challenges, double Stakes, Good[] Prize);

    public sealed record ChallengeSketch(ChallengeTask Task, int Count, Place Where, double Stakes);
}
