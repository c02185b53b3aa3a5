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
/// <param name="Purse">For how many games at the first table of a room a player must have coins, to be sent there.</param>
public sealed record MissionPlan(int Purse, MissionPlan.MissionSketch[] Missions)
{
    public enum Place
    {
        /// <summary>The first table of the room.</summary>
        Table,
        Room,

        /// <summary>The first table, and all that are played at for more.</summary>
        Higher,
    }

    public static MissionPlan Load() => EmbeddedFile.Read<MissionPlan>("missions/plan.json");

    /// <summary>The mission of a day, for a player with this level and so many coins.</summary>
    public Mission Draw(Plan day, Tables tables, int level, long coins)
    {
        var sketch = Missions[day.Id % Missions.Length];
        var room =
            tables.Rooms.LastOrDefault(room => room.Tables[0].Level <= level && room.Tables[0].Bet * Purse <= coins)
            ?? tables.Rooms[0];
        var stake = room.Tables[0].Bet;
        return new()
        {
            Id = day.Id,
            Name = sketch.Name,
            Start = day.Start,
            End = day.End,
            Prize = [Coins(sketch.Stakes), .. sketch.Prize],
            Challenges = [.. sketch.Challenges.Select(Draw)],
        };

        Good Coins(double stakes) => new(Good.Coins, (long)(stakes * stake));

        Challenge Draw(ChallengeSketch challenge, int index) =>
            new()
            {
                Id = index + 1,
                Task = challenge.Task,
                Total = challenge.Count * (challenge.Task == ChallengeTask.WinCoins ? stake : 1),
                Tables = [.. Open(tables, room, challenge.Where).Select(table => table.Id)],
                Prize = [Coins(challenge.Stakes)],
            };
    }

    private static IEnumerable<Table> Open(Tables tables, Room room, Place where) =>
        where switch
        {
            Place.Table => [room.Tables[0]],
            Place.Room => room.Tables,
            _ => tables
                .Rooms.SelectMany(other => other.Tables)
                .Where(table => table.Bet >= room.Tables[0].Bet && !table.ComingSoon),
        };

    /// <param name="Stakes">Coins in the safe, in stakes of the room's first table.</param>
    /// <param name="Prize">What else is in it.</param>
    public sealed record MissionSketch(string Name, ChallengeSketch[] Challenges, double Stakes, Good[] Prize);

    public sealed record ChallengeSketch(ChallengeTask Task, int Count, Place Where, double Stakes);
}
