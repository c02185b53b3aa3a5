using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Month.Tests;

/// <summary>A recorded game between two of the server's opponents. Players of a test take the part of either side, at any table.</summary>
internal sealed class RecordedGame
{
    private const int Count = 24;

    private static readonly Persona Player = new()
    {
        Id = 1,
        Name = "",
        Country = "",
        Avatar = "",
        Carelessness = 0.1,
    };

    private static readonly IReadOnlyList<RecordedGame> Full = Record(Board.Start);
    private static readonly IReadOnlyList<RecordedGame> Short = Record(Board.ShortStart);

    private readonly List<GameEvent> _events = [];

    private RecordedGame(int seed, in Board start)
    {
        var game = new Game(new() { MaxCube = 8, Start = start }, Dice.Seeded(seed), TimeProvider.System);
        var players = Enum.GetValues<Side>()
            .ToDictionary(side => side, side => new Computer(game, side, Player, Pace.Instant, new(seed)));
        game.Happened += _events.Add;
        game.Begin(TimeSpan.Zero);
        while (game.Phase != Phase.Over)
            players[game.Awaited].Next()!.Value.Act();
        Result = game.Result!;
    }

    public GameResult Result { get; }

    /// <summary>One of the games that begin with as many checkers as those of the table.</summary>
    public static RecordedGame At(Table table, Random chance) => (table.IsShort ? Short : Full)[chance.Next(Count)];

    public Side SideOf(bool wins) => wins ? Result.Winner : Result.Winner.Other();

    /// <summary>The news that features get of the game when a player takes one of its sides, without the news of the result.</summary>
    public IEnumerable<GameNews> News(long player, long game, Table table, Side side)
    {
        yield return new GameJoined(player, game, table) { Side = side };
        var steps = new List<PlayedStep>();
        foreach (var happened in _events.Where(happened => happened.Side == side))
        {
            if (happened is DiceRolled rolled)
                yield return new DiceThrown(player, game, table, rolled.Roll);
            else if (happened is CheckerMoved moved)
                steps.Add(new(PointOf(side, moved.From), PointOf(side, moved.To), moved.Hit, moved.Left));
            else if (happened is TurnEnded or GameEnded && steps.Count > 0)
            {
                yield return new TurnPlayed(player, game, table, [.. steps]);
                steps.Clear();
            }
        }
    }

    private static RecordedGame[] Record(Board start) =>
        [.. Enumerable.Range(0, Count).Select(seed => new RecordedGame(seed, start))];

    private static int? PointOf(Side side, int place) =>
        place is Checkers.Off or Checkers.Bar ? null : side.Point(place);
}
