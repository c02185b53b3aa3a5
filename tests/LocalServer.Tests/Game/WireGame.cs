using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>A game as a client knows it from messages, checked against the positions that the server sends.</summary>
internal sealed class WireGame
{
    private const int NoOwner = 2;

    private int _number;
    private int _cube = 1;
    private int _cubeOwner = NoOwner;
    private bool _mustRoll;

    public required long Id { get; init; }
    public required int Colour { get; init; }
    public required long MaxLoss { get; init; }
    public required int Bet { get; init; }
    public required int MaxCube { get; init; }

    /// <summary>The id of the other player; 0 if the client never heard of the game's beginning.</summary>
    public long Opponent { get; init; }

    public int Mover { get; private set; }
    public required int[] Board { get; set; }

    /// <summary>The dice that the client can still play in its own turn.</summary>
    public List<int> Dice { get; private set; } = [];

    /// <summary>The dice that the client has played in its own turn, in order.</summary>
    public List<int> Used { get; private set; } = [];

    /// <summary>The number of turns that followed another one of the same side.</summary>
    public int BonusTurns { get; private set; }

    /// <summary>The number on the cube; the offered number while a double waits for its answer, and after it was declined.</summary>
    public int Cube => _cube;

    /// <summary>The rolls of both sides that the client has heard of, in order.</summary>
    public List<string> Rolls { get; } = [];

    public bool IsOnTurn => Mover == Colour;

    public bool IsWon => NaiveMoves.IsWon(Board, Sign(Mover));

    public bool MayDouble => !_mustRoll && (_cubeOwner == NoOwner || _cubeOwner == Colour) && CanRaise(_cube);

    public static int Sign(int colour) => colour == 0 ? 1 : -1;

    public bool CanRaise(int cube) => cube < MaxCube && MaxLoss > (long)cube * Bet;

    public void Resume(MMessage game)
    {
        Assert.Equal((0, Colour), (game.GetInt(1), game.GetInt(3)));
        Board = [.. game.GetComp(6).ToIntList()];
        Mover = game.GetInt(7);
        Dice = game.GetComp(18).AsIntList();
        Used = [];
        (_cube, _cubeOwner) = (game.GetInt(10), game.GetInt(12));
        _number = 0;
    }

    public void StartTurn(MMessage turn, bool isFirst)
    {
        Assert.Equal(Board, turn.GetComp(2).ToIntList());
        Assert.Equal(_cubeOwner, turn.GetInt(4));
        var isBonus = !isFirst && Mover == turn.GetInt(1);
        BonusTurns += isBonus ? 1 : 0;
        _mustRoll = isFirst || isBonus;
        Mover = turn.GetInt(1);
        _number = 0;
    }

    public void CheckNumber(MMessage step)
    {
        if (!step.IsEmpty(7))
            Assert.Equal(_number++, step.GetInt(7));
    }

    public void Roll(MMessage roll)
    {
        var thrown = roll.GetComp(4).ToIntList();
        Rolls.Add($"{thrown[0]}{thrown[1]}");
        var (boards, dice) = NaiveMoves.Find(Board, Sign(Mover), thrown[0], thrown[1]);
        (Dice, Used) = (roll.GetComp(5).AsIntList(), []);
        Assert.Equal(dice, Dice);
        Assert.Equal(boards.Count == 1 ? dice.Count : 0, roll.GetComp(6).Params.NoneEmpty().Count());
    }

    public void Use(int die)
    {
        Dice.Remove(die);
        Used.Add(die);
    }

    public void Undo(CompositeParam board)
    {
        Board = [.. board.ToIntList()];
        if (!IsOnTurn)
            return;
        Dice.Add(Used[^1]);
        Used.RemoveAt(Used.Count - 1);
    }

    public void Double(CompositeParam result)
    {
        const int declined = 3;
        _cubeOwner = result.GetInt(3);
        if (result.GetInt(0) != declined)
            _cube = result.GetInt(2);
    }

    /// <summary>Moves a checker. The places of the board count from 0; behind the points come both bars and both trays.</summary>
    public void Move(PlayCode type, CompositeParam result)
    {
        var (from, to, isHit) = type switch
        {
            PlayCode.Move => (result.GetInt(0), result.GetInt(1), result.GetBool(2)),
            PlayCode.Enter => (24 + Mover, result.GetInt(0) - 1, result.GetBool(1)),
            _ => (result.GetInt(0) - 1, 26 + Mover, false),
        };
        var sign = Sign(Mover);
        if (isHit)
        {
            Board[to] = 0;
            Board[25 - Mover] -= sign;
        }
        Board[from] -= sign;
        Board[to] += sign;
    }
}
