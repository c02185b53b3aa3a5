namespace Kestrune.LocalServer;

/// <summary>A way to play a roll, and what the game is worth afterwards, in stakes.</summary>
public readonly record struct Candidate(Move Move, float Worth);

/// <summary>Finds good moves: judges where each leads to and, for the best of them, what the other side makes of it.</summary>
public sealed class Brain(Judgement judgement)
{
    // A move that looks worse than the best by more than this never turned out to be better.
    private const float Doubtful = 0.15f;
    private const int MostLookedAt = 8;

    private readonly LegalMoves _moves = new();
    private readonly LegalMoves _answers = new();

    /// <summary>The moves of a roll that are worth a thought, the best first.</summary>
    public List<Candidate> Rank(in Board board, Roll roll, bool looksAhead)
    {
        var found = new List<Candidate>();
        foreach (var move in _moves.Find(board, roll))
            found.Add(new(move, judgement.Judge(move.After).Worth));
        found.Sort(static (a, b) => b.Worth.CompareTo(a.Worth));
        if (!looksAhead || found.Count < 2)
            return found;

        var best = found[0].Worth;
        var count = found.FindIndex(candidate => candidate.Worth < best - Doubtful);
        count = Math.Min(count < 0 ? found.Count : count, MostLookedAt);
        found.RemoveRange(count, found.Count - count);
        for (var i = 0; i < count; i++)
            found[i] = found[i] with { Worth = LookAhead(found[i].Move.After) };
        found.Sort(static (a, b) => b.Worth.CompareTo(a.Worth));
        return found;
    }

    /// <summary>The chances of the side that is about to roll, over all rolls.</summary>
    public Chances Expect(in Board board)
    {
        var sum = new Chances();
        foreach (var roll in Roll.All)
            sum += BestAnswer(board, roll) * (roll.Ways / 36f);
        return sum;
    }

    private float LookAhead(in Board after) =>
        after.IsWon ? judgement.Judge(after).Worth : -Expect(after.Turned()).Worth;

    private Chances BestAnswer(in Board board, Roll roll)
    {
        var moves = _answers.Find(board, roll);
        if (moves.Count == 0)
            return judgement.Judge(board);
        var best = judgement.Judge(moves[0].After);
        for (var i = 1; i < moves.Count; i++)
        {
            var chances = judgement.Judge(moves[i].After);
            if (chances.Worth > best.Worth)
                best = chances;
        }
        return best;
    }
}
