/*
 * Plays one side of a board game with dice, a bar and a doubling cube, and asserts along the way
 * that its own records agree with the server's. LogIn has to come first, because it fetches the
 * id, the coins and the table's limits; Play then asks for a game and stays in Follow until the
 * game ends. Follow hands the messages to Start, StartTurn, Step and End, and the player's own
 * moves are sent from within these handlers, so what goes out is a reaction to what came in. Board
 * and cube change when the server reports it, but PlayOn books a die as used as soon as it sends
 * the step.
 */
using Kestrune.LocalServer.Tests;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Play.Tests;

/// <summary>
/// Plays games over the wire as the client does: keeps a board of its own, changes it by what the messages say, and
/// compares it with the server's at every turn. Its moves are legal by the literal rules, and random.
/// </summary>
internal sealed class TablePlayer(GameServer server, string device, int table, int seed) : IDisposable
{
    /// <summary>
    /// The colours are 0 and 1, so this value matches neither of them. Turn messages from the
    /// server are compared with it.
    /// </summary>
    private const int NoOwner = 2;

    private readonly Random _random = new(seed);
    private Player _wire = new(server.Port) { Patience = TimeSpan.FromSeconds(30) };
    private long _id;
    private long _game;
    private int _colour;
    private int _mover;
    /// <summary>
    /// Signed counts: positive for colour 0, negative for colour 1. Indexes 0 to 23 are the points,
    /// 24 and 25 the bars of colours 0 and 1, 26 and 27 their trays.
    /// </summary>
    private int[] _board = [];
    private List<int> _dice = [];
    private List<int> _used = [];
    /// <summary>
    /// Number of the last step in this turn; -1 means that the next numbered step must be 0.
    /// </summary>
    private int _received;
    private int _cube;
    private int _cubeOwner;
    private long _maxLoss;
    private int _bet;
    private int _maxCube;
    /// <summary>
    /// The board that the step just sent must lead to; null when no legal step is on its way.
    /// </summary>
    private int[]? _expected;
    /// <summary>
    /// True while the last message sent may be refused; a refusal at any other time fails the test.
    /// </summary>
    private bool _isCheating;
    private bool _isFirstTurn;

    /// <summary>How often, in a thousand chances, this player tries something that isn't allowed, or loses the line.</summary>
    public int Cheats { get; init; } = 30;
    public int Drops { get; init; }

    public long Coins { get; private set; }

    /// <summary>Coins that didn't come from another player: level bonuses, and a new purse for who lost everything.</summary>
    public long Gifts { get; private set; }
    public int Refusals { get; private set; }
    public int Turns { get; private set; }

    private int Sign => _colour == 0 ? 1 : -1;

    private bool IsOnTurn => _mover == _colour;

    public void Dispose() => _wire.Dispose();

    /// <summary>
    /// Books the difference from the known balance as a gift: with 150 known and 2000 reported,
    /// Gifts grows by 1850. Coins is 0 before the first login, so the starting coins count as gifts
    /// too, and Coins minus Gifts stays the sum of the game results.
    /// </summary>
    public async Task LogIn()
    {
        var login = await _wire.Ask("L1", device, 2);
        _id = login.GetLong(0);
        Gifts += login.GetLong(3) - Coins;
        Coins = login.GetLong(3);
        var rooms = (await _wire.Ask("L3", -1)).GetComp(0);
        var found = rooms.Select(room => room.GetComp(2)).SelectMany(tables => tables.Select(t => t));
        var description = found.Single(t => t.GetInt(0) == table);
        (_bet, _maxCube) = (description.GetInt(3), description.GetInt(5));
    }

    /// <summary>Looks for a game and plays it to its end; returns what it brought.</summary>
    public async Task<long> Play()
    {
        await Search();
        return await Follow();
    }

    private async Task Search()
    {
        var answer = await _wire.Ask("L2", table);
        if (answer.GetInt(0) == 1)
        {
            // Answer 1 is met with a new login, which can bring new coins; the second request has
            // to succeed.
            await LogIn();
            answer = await _wire.Ask("L2", table);
        }
        Assert.Equal(0, answer.GetInt(0));
    }

    private async Task<long> Follow()
    {
        while (true)
        {
            var message = await _wire.Receive() ?? throw new EndOfStreamException();
            switch (message.Code)
            {
                case "G2":
                    Start(message);
                    break;
                case "G3":
                    StartTurn(message);
                    // StartTurn has already sent its message, so the line is lost without knowing
                    // whether the server has handled it.
                    if (IsOnTurn && _random.Next(1000) < Drops)
                        await Reconnect();
                    break;
                case "G4":
                    Step(message);
                    break;
                case "LB":
                    Gifts += message.GetInt(1);
                    Coins += message.GetInt(1);
                    break;
                case "G5":
                    _game = 0;
                    return End(message);
                case "G8" or "D2" or "O2" or "G6" or "L6":
                    break;
                default:
                    Assert.Fail($"{device} didn't expect {message}");
                    break;
            }
        }
    }

    /// <summary>
    /// Takes the whole state from the answer to G1, since steps may have passed unseen, and goes on
    /// from where the turn stands: end it, roll, or play the dice that are left. With _used empty,
    /// steps from before the loss are not taken back.
    /// </summary>
    private async Task Reconnect()
    {
        _wire.Dispose();
        _wire = new(server.Port) { Patience = TimeSpan.FromSeconds(30) };
        var login = await _wire.Ask("L1", device, 2);
        Assert.Equal(_game, login.GetLong(7));
        var game = await _wire.Ask("G1", _game);
        Assert.Equal((0, _colour), (game.GetInt(1), game.GetInt(3)));
        _board = [.. game.GetComp(6).ToIntList()];
        _mover = game.GetInt(7);
        _dice = game.GetComp(18).AsIntList();
        _used = [];
        _received = -1;
        _expected = null;
        (_cube, _cubeOwner) = (game.GetInt(10), game.GetInt(12));
        if (!IsOnTurn)
            return;
        if (game.GetBool(20))
            Say(4, "");
        else if (game.GetComp(9).IsEmpty())
        {
            // A double may be waiting for its answer; then this is refused, and the roll comes after the answer.
            _isCheating = true;
            Say(0, 0);
        }
        else
            PlayOn();
    }

    private void Start(MMessage start)
    {
        _game = start.GetLong(0);
        _colour = start.GetLong(1, 0) == _id ? 0 : 1;
        Assert.Equal((34, 34), (start.GetComp(1).Count, start.GetComp(2).Count));
        Assert.Equal(Coins, start.GetLong(_colour + 1, 4));
        _maxLoss = start.GetLong(9);
        _board = BoardCounts.Of(Board.Start, Side.White);
        (_cube, _cubeOwner) = (1, NoOwner);
        _isFirstTurn = true;
    }

    private void StartTurn(MMessage turn)
    {
        Turns++;
        // Read before the flag is cleared, because this player doesn't double in the first turn of
        // a game.
        var isFirst = _isFirstTurn;
        _isFirstTurn = _isCheating = false;
        Assert.Equal(_board, turn.GetComp(2).ToIntList());
        _mover = turn.GetInt(1);
        _received = -1;
        Assert.Equal(_cubeOwner, turn.GetInt(4));
        if (!IsOnTurn)
            return;
        if (turn.GetBool(5))
            Say(4, "");
        else if (!isFirst && CanDouble && _random.Next(20) == 0)
            Say(6, 0);
        else
            Say(0, 0);
    }

    /// <summary>
    /// The loss at the present cube must be below the limit: with a bet of 100 and a limit of 200,
    /// a cube of 1 may be doubled (200 &gt; 100), a cube of 2 may not (200 &gt; 200 is false). The
    /// cast keeps the product from overflowing an int.
    /// </summary>
    private bool CanDouble =>
        _cube < _maxCube && _maxLoss > (long)_cube * _bet && (_cubeOwner == NoOwner || _cubeOwner == _colour);

    private void Step(MMessage step)
    {
        var type = step.GetInt(1);
        if (!step.IsEmpty(7))
            Assert.Equal(++_received, step.GetInt(7));
        if (step.GetInt(3) != 0)
        {
            Refusals++;
            Assert.True(_isCheating, $"{device} was refused: {step}");
            // A refused step has changed neither board nor dice, so the turn goes on with another.
            // A refused roll is sent again by Double, once the double is accepted.
            if (type != 0)
                PlayOn();
            return;
        }
        var result = step[4] as CompositeParam;
        switch (type)
        {
            case 0:
                Roll(step);
                return;
            case 4:
                return;
            case 5:
                _board = [.. result!.ToIntList()];
                if (IsOnTurn)
                {
                    // The die used last is free again; the board itself comes complete from the
                    // server.
                    _dice.Add(_used[^1]);
                    _used.RemoveAt(_used.Count - 1);
                }
                break;
            case 6:
                Double(result!);
                return;
            default:
                Move(type, result!);
                break;
        }
        if (IsOnTurn && !NaiveMoves.IsWon(_board, Sign))
            PlayOn();
    }

    private void Roll(MMessage roll)
    {
        var thrown = roll.GetComp(4).ToIntList();
        // Uses the mover's sign instead of the player's own, as the opponent's rolls are checked
        // too.
        var (boards, dice) = NaiveMoves.Find(_board, _mover == 0 ? 1 : -1, thrown[0], thrown[1]);
        _dice = roll.GetComp(5).AsIntList();
        _used = [];
        Assert.Equal(dice, _dice);
        var forced = ((CompositeParam)roll[6]).Params.NoneEmpty().Count();
        // With a single possible final board, the server must list one forced step per playable
        // die, and otherwise none.
        Assert.Equal(boards.Count == 1 ? dice.Count : 0, forced);
        if (IsOnTurn)
            PlayOn();
    }

    /// <summary>The next step of the own turn, or its end; now and then something that mustn't be accepted.</summary>
    private void PlayOn()
    {
        _expected = null;
        _isCheating = false;
        // Index 24 stands for the bar. ToLookup runs the query at once, so later changes to _dice
        // don't affect it, and a missing key gives an empty sequence.
        var steps = Enumerable
            .Range(0, 25)
            .SelectMany(from => _dice.Distinct().Select(die => Try(from, die)))
            .OfType<(int From, int Die, int[] After, bool IsLegal)>()
            .ToLookup(step => step.IsLegal);
        // A default tuple has a null After, which tells "no wrong step exists" from a real one.
        if (_random.Next(1000) < Cheats && steps[false].FirstOrDefault() is { After: not null } wrong)
        {
            _isCheating = true;
            Send(wrong.From, wrong.Die);
        }
        else if (_random.Next(1000) < Cheats)
        {
            _isCheating = true;
            _wire.Send("G4", 1, new[] { _random.Next(-1, 27), 0 }, 0);
        }
        else if (_used.Count > 0 && _random.Next(30) == 0)
            Say(5, "");
        else if (_dice.Count == 0)
            Say(4, "");
        else
        {
            // A legal step exists here: Roll has compared _dice with the playable dice, and steps
            // are legal only if the remaining dice can still be played.
            var step = steps[true].ElementAt(_random.Next(steps[true].Count()));
            _expected = step.After;
            _dice.Remove(step.Die);
            _used.Add(step.Die);
            Send(step.From, step.Die);
        }
    }

    /// <summary>
    /// Gives null for a step that the board doesn't allow. IsLegal is false when the dice left over
    /// couldn't all be played afterwards.
    /// </summary>
    private (int, int, int[], bool)? Try(int from, int die)
    {
        // With several dice that bear a checker off, the client uses up the last one of its list.
        var exact =
            from == 24 ? 25
            : _colour == 0 ? from + 1
            : 24 - from;
        // For colour 0 at index 2, exact is 3; with the dice 6 and 5 both bear off, so 5, the last
        // in the list, is kept and 6 is dropped.
        if (from != 24 && die >= exact && _dice.Last(other => other >= exact) != die)
            return null;
        if (NaiveMoves.Step(_board, Sign, from, die) is not { } after)
            return null;
        var rest = _dice.ToList();
        rest.Remove(die);
        return (from, die, after, NaiveMoves.CanPlayAll(after, Sign, [.. rest]));
    }

    /// <summary>
    /// Points count from 1 on the wire. Colour 0 enters from 25, so a 3 leads to 22; colour 1
    /// enters from 0 and reaches 3. From point 3, colour 0 with a 5 gets -2, which is off the board
    /// and sent as type 3.
    /// </summary>
    private void Send(int from, int die)
    {
        var start = from == 24 ? (_colour == 0 ? 25 : 0) : from + 1;
        var to = start - Sign * die;
        if (from == 24)
            _wire.Send("G4", 2, new[] { to }, 0);
        else if (to is < 1 or > 24)
            _wire.Send("G4", 3, new[] { start }, 0);
        else
            _wire.Send("G4", 1, new[] { start, to }, 0);
    }

    private void Say(int type, object value) => _wire.Send("G4", type, value, 0);

    private void Move(int type, CompositeParam result)
    {
        var sign = _mover == 0 ? 1 : -1;
        var (bar, tray) = (_mover == 0 ? 24 : 25, _mover == 0 ? 26 : 27);
        // Results of type 1 hold indexes from 0, while types 2 and 3 name a point from 1.
        var from = type switch
        {
            1 => result.GetInt(0),
            2 => bar,
            _ => result.GetInt(0) - 1,
        };
        var to = type switch
        {
            1 => result.GetInt(1),
            2 => result.GetInt(0) - 1,
            _ => tray,
        };
        // On a hit, the single opposing checker leaves the point for its own bar. When colour 0
        // hits, -1 on the point becomes 0 and index 25 goes down by one; then the mover's checker
        // is added.
        if (type != 3 && result.GetBool(type == 1 ? 2 : 1))
        {
            _board[to] = 0;
            _board[_mover == 0 ? 25 : 24] -= sign;
        }
        _board[from] -= sign;
        _board[to] += sign;
        if (IsOnTurn)
        {
            // A forbidden step that the server accepted fails here too, because PlayOn left
            // _expected null for it.
            Assert.Equal(_expected, _board);
            _expected = null;
        }
    }

    /// <summary>
    /// Action 3 leaves the cube's value as it was. An opponent's 0 or 2 needs an answer: one time
    /// in four 3, one in four 2 if the limits allow it, otherwise 1. Once a double is accepted, the
    /// player on turn still has to roll.
    /// </summary>
    private void Double(CompositeParam result)
    {
        var (action, isOwn, value) = (result.GetInt(0), result.GetInt(1) == _colour, result.GetInt(2));
        _cubeOwner = result.GetInt(3);
        if (action != 3)
            _cube = value;
        if (action is 0 or 2 && !isOwn)
        {
            var canRedouble = action == 0 && value < _maxCube && _maxLoss > (long)value * _bet;
            Say(
                6,
                _random.Next(4) switch
                {
                    0 => 3,
                    1 when canRedouble => 2,
                    _ => 1,
                }
            );
        }
        else if (action == 1 && IsOnTurn)
            Say(0, 0);
    }

    private long End(MMessage end)
    {
        var hasWon = end.GetInt(1, 0) == _colour;
        var own = end.GetComp(hasWon ? 1 : 2);
        var other = end.GetComp(hasWon ? 2 : 1);
        Assert.Equal((28, 28), (own.Count, other.Count));
        // What one player wins the other loses; level bonuses came separately with LB.
        Assert.Equal(own.GetLong(11), -other.GetLong(11));
        Coins += own.GetLong(11);
        Assert.Equal(Coins, own.GetLong(1));
        return own.GetLong(11);
    }
}
