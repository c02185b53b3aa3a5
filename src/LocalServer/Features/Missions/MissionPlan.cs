namespace Kestrune.LocalServer.Features;

/// <summary>What a challenge asks for, numbered as clients know it.</summary>
public enum ChallengeTask
{
    Play = 1,
    Win = 2,
    WinInARow = 3,
    WinCoins = 4,
    WinGammons = 5,
    WinBackgammons = 6,
}

/// <summary>The missions, which take turns from day to day.</summary>
public sealed record MissionPlan(MissionPlan.MissionSketch[] Missions)
{
    /// <summary>At which tables games count for a challenge.</summary>
    public enum Place
    {
        /// <summary>Games count only at the table that suits the player.</summary>
        Table,

        /// <summary>Games count at all tables in the room of the table that suits the player.</summary>
        Room,

        /// <summary>Games count at all tables with at least the stake of the table that suits the player.</summary>
        Higher,
    }

    public static MissionPlan Load() => EmbeddedFile.Read<MissionPlan>("missions/plan.json");

    /// <summary>Creates a player's mission for a day.</summary>
    public Mission Draw(Plan day, Tables tables, Account player)
    {
        var sketch = Missions[day.Id % Missions.Length];
        var table = tables.Suiting(player.Level, player.Coins);
        return new()
        {
            Id = day.Id,
            Name = sketch.Name,
            Start = day.Start,
            End = day.End,
            Prize = [.. sketch.Prize.Select(good => good.For(player.PrizeMeasure))],
            Challenges = [.. sketch.Challenges.Select(Draw)],
        };

        Challenge Draw(ChallengeSketch challenge, int index) =>
            new()
            {
                Id = index + 1,
                Task = challenge.Task,
                Total = challenge.Count * (challenge.Task == ChallengeTask.WinCoins ? table.Bet : 1),
                Tables = [.. Open(tables, table, challenge.Where).Select(table => table.Id)],
                Prize = [.. challenge.Prize.Select(good => good.For(player.PrizeMeasure))],
            };
    }

    private static IEnumerable<Table> Open(Tables tables, Table suiting, Place where) =>
        where switch
        {
            Place.Table => [suiting],
            Place.Room => tables.Rooms.First(room => room.Tables.Contains(suiting)).Tables,
            _ => tables
                .Rooms.SelectMany(other => other.Tables)
                // Clients show the stake of the first table, and lead to it, so those outside the lobby's rooms come last.
                .Concat(tables.Special)
                .Where(table => table.Bet >= suiting.Bet && !table.ComingSoon),
        };

    /// <summary>A mission as the plan has it, from which each player gets a <see cref="Mission"/>.</summary>
    /// <param name="Prize">The goods in the safe.</param>
    public sealed record MissionSketch(string Name, ChallengeSketch[] Challenges, Good[] Prize);

    /// <summary>A challenge as the plan has it, from which each player gets a <see cref="Challenge"/>.</summary>
    /// <param name="Count">How often the task has to be done; for coins, how many stakes have to be won.</param>
    public sealed record ChallengeSketch(ChallengeTask Task, int Count, Place Where, Good[] Prize);
}
