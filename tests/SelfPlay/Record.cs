using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>Writes down a whole game between two of the server's opponents, with the clearly better moves that they didn't see.</summary>
internal sealed class Record
{
    private const float Error = 0.05f;

    private readonly Game _game;
    private readonly Persona[] _players;
    private readonly Brain _brain;
    private readonly List<string> _lines = [];
    private readonly double[] _given = new double[2];

    private Record(Persona white, Persona black, Board start, int seed)
    {
        _players = [white, black];
        var rules = new GameRules
        {
            MaxCube = 8,
            MaxLoss = 24,
            Start = start,
        };
        _brain = new(Judgement.For(rules));
        _game = new(rules, Dice.Seeded(seed), TimeProvider.System) { IsUntimed = true };
        _game.Happened += Write;
        var random = new Random(seed);
        var computers = Enum.GetValues<Side>()
            .Select(side => new Computer(_game, side, _players[(int)side], Pace.Instant, random))
            .ToArray();
        _game.Begin(TimeSpan.Zero);
        while (_game.Phase != Phase.Over)
            computers[(int)_game.Awaited].Next()!.Value.Act();
        _lines.Add(
            $"given away: {string.Join(", ", _players.Zip(_given, (who, stakes) => $"{who.Name} {stakes:0.00}"))}"
        );
    }

    public static IEnumerable<string> Of(string white, string black, Board start, int seed) =>
        new Record(Persona.Find(white), Persona.Find(black), start, seed)._lines;

    private void Write(GameEvent happened)
    {
        var name = _players[(int)happened.Side].Name;
        switch (happened)
        {
            case DoubleOffered offer:
                _lines.Add($"     {name} doubles to {offer.Value}");
                break;
            case DoubleAnswered answer:
                _lines.Add($"     {name}: {answer.Answer}");
                break;
            case TurnEnded:
                WriteMove(name);
                break;
            case GameEnded { Result: var result }:
                if (result.Ending == Ending.PlayedOut)
                    WriteMove(name);
                _lines.Add($"     {name} wins, {result.Win}, cube {result.Cube}, {result.Ending}");
                break;
        }
    }

    private void WriteMove(string name)
    {
        var (before, after) = (_game.Turn.Start.Board, _game.Turn.Board);
        var line = $"{_game.Turns, 3}  {name, -10} {_game.Roll?.First}{_game.Roll?.Second}  ";
        if (_game.Roll is not { } roll || _game.Turn.Steps.Count == 0)
        {
            _lines.Add(line + "can't move");
            return;
        }
        line += string.Join(' ', _game.Turn.Steps.Select(step => Name(step[0], step[1])));
        var ranked = _brain.Rank(before, roll, looksAhead: false);
        var lost = ranked[0].Worth - ranked.First(candidate => candidate.Move.After.Equals(after)).Worth;
        _given[(int)_game.Mover] += lost;
        if (lost > Error)
        {
            var better = string.Join(' ', ranked[0].Move.Steps.ToArray().Select(step => Name(step.From, step.To)));
            line = $"{line, -42} {lost:0.00} less than {better}";
        }
        _lines.Add(line);
    }

    private static string Name(int from, int to) =>
        $"{(from == Checkers.Bar ? "bar" : from)}/{(to == Checkers.Off ? "off" : to)}";
}
