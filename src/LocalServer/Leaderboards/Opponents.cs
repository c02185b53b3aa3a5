using Kestrune.LocalServer.Play;

namespace Kestrune.LocalServer;

/// <summary>
/// What the server's own opponents have earned: in games with people, and in those that they play among themselves, of
/// which only the results are drawn.
/// </summary>
public sealed class Opponents
{
    private const string Kind = "opponents";

    /// <summary>Who was away for longer finds no more results than these.</summary>
    private const int MostGames = 1000;

    private static readonly TimeSpan BetweenGames = TimeSpan.FromMinutes(20);

    private static readonly GameResult PlainGame = new(Side.White, Win.Regular, Ending.PlayedOut, Cube: 1);

    public Dictionary<int, double> Experience { get; init; } = [];

    /// <summary>When they last sat down with each other.</summary>
    public DateTimeOffset LastGame { get; set; }

    /// <summary>Adds what a game with a person brought, within the work that settles it.</summary>
    public static void Learn(Transaction work, long persona, double experience, DateTimeOffset now)
    {
        var all = Read(work, now);
        all.Experience[(int)persona] = all.Experience.GetValueOrDefault((int)persona) + experience;
        work.Write(Kind, 0, all);
    }

    /// <summary>Everybody's experience by now.</summary>
    public static IReadOnlyDictionary<int, double> Find(Transaction work, Table table, DateTimeOffset now)
    {
        var all = Read(work, now);
        var games = Math.Clamp((long)((now - all.LastGame) / BetweenGames), 0, MostGames);
        if (games == 0)
            return all.Experience;
        for (var i = 0; i < games; i++)
            all.Play(table);
        all.LastGame = now;
        work.Write(Kind, 0, all);
        return all.Experience;
    }

    private static Opponents Read(Transaction work, DateTimeOffset now)
    {
        var kept = work.Read<Opponents>(Kind, 0);
        var all = kept ?? new Opponents { LastGame = now };
        foreach (var persona in Persona.All)
            all.Experience.TryAdd(persona.Id, Start(persona));
        if (kept is null)
            work.Write(Kind, 0, all);
        return all;
    }

    /// <summary>They know the tables at which they are met, and no two have come equally far.</summary>
    private static double Start(Persona persona) => Levels.Start(persona.FromLevel + 1) + persona.Id * 7;

    private void Play(Table table)
    {
        var pair = Random.Shared.GetItems(Persona.All.ToArray(), 2);
        if (pair[0] == pair[1])
            return;
        Experience[pair[0].Id] += Earnings.Of(table, PlainGame, won: true).Total;
        Experience[pair[1].Id] += Earnings.Of(table, PlainGame, won: false).Total;
    }
}
