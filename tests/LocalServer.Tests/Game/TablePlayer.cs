using Kestrune.LocalServer.Tests;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Plays games over the wire as the client does, with random moves, a few of which break the rules.</summary>
internal sealed class TablePlayer(int port, string device, int table, int seed) : IDisposable
{
    private const int Bar = 24;

    private readonly Random _random = new(seed);
    private int _port = port;
    private Player _wire = Connect(port);
    private WireGame _game = null!;
    private long _id;
    private int _bet;
    private int _maxCube;
    private int[] _start = [];
    private bool _mayBeRefused;
    private int[]? _expected;

    /// <summary>How often in a thousand steps this player tries something illegal.</summary>
    public int Cheats { get; init; } = 30;

    /// <summary>How often in a thousand turns this player loses the connection.</summary>
    public int Drops { get; init; }

    /// <summary>How long this player looks at a position before throwing the dice.</summary>
    public TimeSpan Thinks { get; init; }

    /// <summary>The game that is played, or was played last.</summary>
    public WireGame Game => _game;

    public long Coins { get; private set; }

    public double Experience { get; private set; }

    /// <summary>The coins that didn't come from another player: the first purse, new coins for lost ones, and bonuses for levels.</summary>
    public long Gifts { get; private set; }

    /// <summary>The points for which the winners of this player's games have got coins.</summary>
    public int PaidPoints { get; private set; }
    public int Refusals { get; private set; }
    public int Turns { get; private set; }

    public void Dispose() => _wire.Dispose();

    public async Task LogIn()
    {
        var login = await _wire.Ask("L1", device, 2);
        _id = login.GetLong(0);
        Gifts += login.GetLong(3) - Coins;
        Coins = login.GetLong(3);
        Experience = login.GetDouble(4);
        var own = (CompositeParam)(await _wire.Ask("LZ", new[] { table })).GetComp(0)[0];
        (_bet, _maxCube, _start) = (own.GetInt(2), own.GetInt(4), [.. own.GetComp(14).ToIntList()]);
    }

    /// <summary>Looks for a game and plays it to its end.</summary>
    public async Task Play()
    {
        var answer = await _wire.Ask("L2", table);
        if (answer.GetInt(0) != 0)
        {
            await LogIn();
            answer = await _wire.Ask("L2", table);
        }
        Assert.Equal(0, answer.GetInt(0));
        Start(await _wire.Receive("G2"));
        await PlayToTheEnd();
    }

    /// <summary>
    /// Logs in after the server was killed and started again. The last game has to be running as before or to have been
    /// paid out, never half or twice.
    /// </summary>
    public async Task Return(int port)
    {
        _port = port;
        _wire.Dispose();
        _wire = Connect(_port);
        var login = await _wire.Ask("L1", device, 2);
        var (coins, running) = (login.GetLong(3), login.GetLong(7));
        // The opponent may end the game before this player asks for it.
        if (running != 0 && await _wire.Ask("G1", running) is var game && game.GetInt(1) == 0)
        {
            Assert.Equal(Coins, coins);
            // The game may have begun in the server's last moment, so that this player never heard of it.
            if (_game?.Id != running)
                _game = new()
                {
                    Id = running,
                    Colour = game.GetInt(3),
                    MaxLoss = game.GetLong(21),
                    Bet = _bet,
                    MaxCube = _maxCube,
                    Board = [.. _start],
                };
            _wire.Send("G6", 0, "C");
            End(await _wire.Receive("G5"));
        }
        else if (_game != null)
        {
            coins = (await _wire.Ask("L1", device, 2)).GetLong(3);
            Assert.InRange(Math.Abs(coins - Coins), 0, _game.MaxLoss);
            Coins = coins;
        }
        await LogIn();
    }

    private async Task PlayToTheEnd()
    {
        for (var turns = 0; ; )
        {
            var message = await _wire.Receive() ?? throw new EndOfStreamException();
            switch (message.Code)
            {
                case "G3":
                    _game.StartTurn(message, isFirst: turns++ == 0);
                    Turns++;
                    if (_game.IsOnTurn)
                        await StartTurn(canMove: !message.GetBool(5));
                    break;
                case "G4":
                    Follow(message);
                    break;
                case "LB":
                    Gifts += message.GetInt(1);
                    Coins += message.GetInt(1);
                    break;
                case "G5":
                    End(message);
                    return;
            }
        }
    }

    private static Player Connect(int port) => new(port);

    private void Start(MMessage start)
    {
        var colour = start.GetLong(1, 0) == _id ? 0 : 1;
        Assert.Equal((34, 34), (start.GetComp(1).Count, start.GetComp(2).Count));
        Assert.Equal(Coins, start.GetLong(colour + 1, 4));
        _game = new()
        {
            Id = start.GetLong(0),
            Colour = colour,
            Opponent = start.GetLong(2 - colour, 0),
            MaxLoss = start.GetLong(9),
            Bet = _bet,
            MaxCube = _maxCube,
            Board = [.. _start],
        };
    }

    private async Task StartTurn(bool canMove)
    {
        _mayBeRefused = false;
        if (Thinks > TimeSpan.Zero)
            await Task.Delay(Thinks);
        if (_random.Next(1000) < Drops)
            await Reconnect();
        else if (!canMove)
            Say(PlayCode.Done, "");
        else if (_game.MayDouble && _random.Next(20) == 0)
            Say(PlayCode.Double, 0);
        else
            Say(PlayCode.Roll, 0);
    }

    private async Task Reconnect()
    {
        _wire.Dispose();
        _wire = Connect(_port);
        Assert.Equal(_game.Id, (await _wire.Ask("L1", device, 2)).GetLong(7));
        var running = await _wire.Ask("G1", _game.Id);
        _game.Resume(running);
        Say(running.GetBool(20) ? PlayCode.Done : PlayCode.Roll, 0);
    }

    private void Follow(MMessage step)
    {
        var type = (PlayCode)step.GetInt(1);
        var result = step.GetComp(4);
        _game.CheckNumber(step);
        if (step.GetInt(3) != 0)
        {
            Refusals++;
            Assert.True(_mayBeRefused, $"{device} was refused: {step}");
            PlayOn();
            return;
        }
        switch (type)
        {
            case PlayCode.Done:
                return;
            case PlayCode.Double:
                _game.Double(result);
                TalkAboutDouble(result);
                return;
            case PlayCode.Roll:
                _game.Roll(step);
                break;
            case PlayCode.Undo:
                _game.Undo(result);
                break;
            default:
                _game.Move(type, result);
                if (_game.IsOnTurn)
                    Assert.Equal(_expected, _game.Board);
                break;
        }
        if (_game.IsOnTurn && !_game.IsWon)
            PlayOn();
    }

    private void TalkAboutDouble(CompositeParam result)
    {
        const int accept = 1;
        const int redouble = 2;
        const int decline = 3;
        var (action, isOwn, value) = (result.GetInt(0), result.GetInt(1) == _game.Colour, result.GetInt(2));
        if (action == accept && _game.IsOnTurn)
            Say(PlayCode.Roll, 0);
        if (isOwn || action is accept or decline)
            return;
        var mayRedouble = action != redouble && _game.CanRaise(value);
        var answer = _random.Next(4) switch
        {
            0 => decline,
            1 when mayRedouble => redouble,
            _ => accept,
        };
        Say(PlayCode.Double, answer);
    }

    /// <summary>Plays the next step of the own turn or ends it, and now and then tries something that mustn't be accepted.</summary>
    private void PlayOn()
    {
        var steps = Enumerable
            .Range(0, Bar + 1)
            .SelectMany(from => _game.Dice.Distinct().Select(die => Try(from, die)))
            .OfType<Attempt>()
            .ToLookup(step => step.IsLegal);
        _mayBeRefused = _random.Next(1000) < Cheats;
        if (_mayBeRefused && steps[false].FirstOrDefault() is { } wrong)
            Send(wrong);
        else if (_mayBeRefused)
            Say(PlayCode.Move, new[] { _random.Next(-1, 27), 0 });
        else if (_game.Used.Count > 0 && _random.Next(30) == 0)
            Say(PlayCode.Undo, "");
        else if (_game.Dice.Count == 0)
            Say(PlayCode.Done, "");
        else
        {
            var step = steps[true].ElementAt(_random.Next(steps[true].Count()));
            _expected = step.After;
            _game.Use(step.Die);
            Send(step);
        }
    }

    private Attempt? Try(int from, int die)
    {
        // Of several dice that bear a checker off, the client uses up the last one of its list.
        var distance = _game.Colour == 0 ? from + 1 : 24 - from;
        if (from != Bar && die >= distance && _game.Dice.Last(other => other >= distance) != die)
            return null;
        var sign = WireGame.Sign(_game.Colour);
        if (NaiveMoves.Step(_game.Board, sign, from, die) is not { } after)
            return null;
        var rest = _game.Dice.ToList();
        rest.Remove(die);
        return new(from, die, after, NaiveMoves.CanPlayAll(after, sign, [.. rest]));
    }

    private void Send(Attempt step)
    {
        var start = step.From != Bar ? step.From + 1 : Bar + 1 - 25 * _game.Colour;
        var end = start - WireGame.Sign(_game.Colour) * step.Die;
        if (step.From == Bar)
            Say(PlayCode.Enter, new[] { end });
        else if (end is < 1 or > 24)
            Say(PlayCode.BearOff, new[] { start });
        else
            Say(PlayCode.Move, new[] { start, end });
    }

    private void Say(PlayCode type, object value) => _wire.Send("G4", (int)type, value, 0);

    private void End(MMessage end)
    {
        var hasWon = end.GetInt(1, 0) == _game.Colour;
        var (own, other) = hasWon ? (end.GetComp(1), end.GetComp(2)) : (end.GetComp(2), end.GetComp(1));
        Assert.Equal((28, 28), (own.Count, other.Count));
        Assert.Equal(own.GetLong(11), -other.GetLong(11));
        Assert.Equal(hasWon, own.GetLong(11) > 0);
        var points = own.GetComp(23);
        if (points.Count > 1)
        {
            PaidPoints += points.GetInt(1);
            Assert.Equal(Math.Abs(points.GetLong(0)), points.GetInt(1) * points.GetInt(2));
        }
        Coins += own.GetLong(11);
        Assert.Equal(Coins, own.GetLong(1));
    }

    private sealed record Attempt(int From, int Die, int[] After, bool IsLegal);
}
