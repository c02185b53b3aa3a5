using System.Numerics;
using System.Runtime.InteropServices;
using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>
/// Lets a judgement play against itself, and corrects it by what has followed each position, or what could have.
/// </summary>
internal sealed class Teacher(Judgement judgement, Board start, int seed)
{
    private const int HalfWay = 12;

    private readonly Random _random = new(seed);
    private readonly LegalMoves _moves = new();
    private readonly Brain _brain = new(judgement);
    private readonly List<Board> _positions = [];

    /// <summary>The learning rate: how far a correction goes.</summary>
    public float Rate { get; set; } = 0.03f;

    /// <summary>The weight, from 0 to 1, of the game's real end against the judgement of the next position.</summary>
    public float Hindsight { get; set; } = 0.7f;

    public void PlayAndLearn()
    {
        Play(start);
        var truth = judgement.Judge(_positions[^1]);
        for (var i = _positions.Count - 2; i >= 0; i--)
        {
            truth = truth.Turned();
            var seen = Learn(_positions[i], truth);
            truth = truth * Hindsight + seen * (1 - Hindsight);
        }
    }

    /// <summary>
    /// Plays a game and learns from every roll that could have followed each position: slower than <see
    /// cref="PlayAndLearn"/>, but without the luck of the dice.
    /// </summary>
    public void PlayAndReflect()
    {
        Play(start);
        Reflect(_positions);
    }

    /// <summary>
    /// Learns like <see cref="PlayAndReflect"/>, but only from races: from the end of a usual game, or from a race in which checkers
    /// may be off while others are still far from home, as in lessons.
    /// </summary>
    public void RaceAndReflect()
    {
        Play(_random.Next(2) == 0 ? start : new() { Own = OnTheWay(), Their = OnTheWay() });
        Reflect(_positions.Where(position => !position.HasContact));
    }

    private void Reflect(IEnumerable<Board> positions)
    {
        foreach (var position in positions)
        {
            if (!position.IsWon)
                Learn(position, _brain.Expect(position.Turned()).Turned());
        }
    }

    /// <summary>A side whose checkers have all passed those of the other side.</summary>
    private Checkers OnTheWay()
    {
        var farthest = _random.Next(Checkers.Home, HalfWay + 1);
        var left = _random.Next(1, Checkers.Most + 1);
        var side = new Checkers();
        side[Checkers.Off] = (sbyte)(Checkers.Most - left);
        for (; left > 0; left--)
            side[_random.Next(1, farthest + 1)]++;
        return side;
    }

    private void Play(Board start)
    {
        _positions.Clear();
        var board = start;
        var roll = Throw();
        while (roll.IsDouble)
            roll = Throw();
        while (true)
        {
            var best = board;
            var worth = float.MinValue;
            foreach (var move in _moves.Find(board, roll))
            {
                var after = move.After;
                if (judgement.Judge(after).Worth is var found && found > worth)
                    (best, worth) = (after, found);
            }
            _positions.Add(best);
            if (best.IsWon)
                return;
            board = best.Turned();
            roll = Throw();
        }
    }

    private Roll Throw() => new(_random.Next(1, 7), _random.Next(1, 7));

    /// <summary>Moves the judgement of a position towards the truth, and returns the judgement from before.</summary>
    public Chances Learn(in Board board, Chances truth)
    {
        var network = judgement.NetworkFor(board);
        var hidden = network.Hidden;
        Span<int> indices = stackalloc int[PositionReader.MostActive];
        Span<float> values = stackalloc float[PositionReader.MostActive];
        Span<float> units = stackalloc float[hidden];
        Span<float> blame = stackalloc float[hidden];
        var active = PositionReader.Read(board, indices, values);
        network.Activate(indices[..active], values, units);
        var seen = network.Conclude(units);

        blame.Clear();
        Correct(0, truth.Win - seen.Win, units, blame);
        Correct(1, truth.WinGammon - seen.WinGammon, units, blame);
        Correct(2, truth.WinBackgammon - seen.WinBackgammon, units, blame);
        Correct(3, truth.LoseGammon - seen.LoseGammon, units, blame);
        Correct(4, truth.LoseBackgammon - seen.LoseBackgammon, units, blame);

        // The derivative of a unit follows from its value.
        for (var j = 0; j < hidden; j++)
            blame[j] *= (1 - Math.Abs(units[j])) * (1 - Math.Abs(units[j])) * Rate;
        var shares = MemoryMarshal.Cast<float, Vector<float>>(blame);
        for (var i = 0; i < active; i++)
            Add(network.First.AsSpan(indices[i] * hidden, hidden), shares, values[i]);
        Add(network.First.AsSpan(PositionReader.Inputs * hidden, hidden), shares, 1);
        return seen;

        void Correct(int output, float error, Span<float> units, Span<float> blame)
        {
            var weights = network.Second.AsSpan(output * (hidden + 1), hidden + 1);
            for (var j = 0; j < hidden; j++)
            {
                blame[j] += error * weights[j];
                weights[j] += Rate * error * units[j];
            }
            weights[hidden] += Rate * error;
        }
    }

    private static void Add(Span<float> weights, ReadOnlySpan<Vector<float>> shares, float value)
    {
        var vectors = MemoryMarshal.Cast<float, Vector<float>>(weights);
        var factor = new Vector<float>(value);
        for (var j = 0; j < vectors.Length; j++)
            vectors[j] += shares[j] * factor;
    }
}
