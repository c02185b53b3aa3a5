namespace Kestrune.LocalServer;

/// <summary>A legal move, and what the game is worth after it, in stakes.</summary>
public readonly record struct Candidate(Move Move, float Worth);

/// <summary>Finds good moves: judges the position after each and, when looking ahead, also the opponent's answers.</summary>
public sealed class Brain(Judgement judgement)
{
    // Moves that look worse than the best one by more than this hardly ever turn out to be better.
    private const float Doubtful = 0.15f;
    private const int MostLookedAt = 8;

    // So little that it only decides between moves that are worth the same, as in a race that is as good as won or lost.
    private const float OfAPip = 0.002f;

    private readonly LegalMoves _moves = new();
    private readonly LegalMoves _answers = new();

    /// <summary>
    /// The legal moves of a roll, the best first. When looking ahead, only the most promising ones are returned.
    /// </summary>
    public List<Candidate> Rank(in Board board, Roll roll, bool looksAhead) =>
        Rank(board, roll, looksAhead, Premiums.Full);

    /// <param name="premiums">How much gammons and backgammons count for the side that moves.</param>
    public List<Candidate> Rank(in Board board, Roll roll, bool looksAhead, in Premiums premiums)
    {
        var found = new List<Candidate>();
        foreach (var move in _moves.Find(board, roll))
            found.Add(new(move, Judge(move.After, premiums).WorthAt(premiums) + Headway(board, move.After)));
        found.Sort(static (a, b) => b.Worth.CompareTo(a.Worth));
        if (!looksAhead || found.Count < 2)
            return found;

        var best = found[0].Worth;
        var count = found.FindIndex(candidate => candidate.Worth < best - Doubtful);
        count = Math.Min(count < 0 ? found.Count : count, MostLookedAt);
        found.RemoveRange(count, found.Count - count);
        for (var i = 0; i < count; i++)
        {
            var after = found[i].Move.After;
            found[i] = found[i] with { Worth = LookAhead(after, premiums) + Headway(board, after) };
        }
        found.Sort(static (a, b) => b.Worth.CompareTo(a.Worth));
        return found;
    }

    /// <summary>The chances of the side about to roll, after each possible roll.</summary>
    public IReadOnlyList<Prospect> Foresee(in Board board, in Premiums premiums)
    {
        var prospects = new Prospect[Roll.All.Count];
        for (var i = 0; i < prospects.Length; i++)
            prospects[i] = new(Roll.All[i].Ways / 36f, BestAnswer(board, Roll.All[i], premiums));
        return prospects;
    }

    /// <summary>The average chances of the side about to roll.</summary>
    public Chances Expect(in Board board) => Expect(board, Premiums.Full);

    private Chances Expect(in Board board, in Premiums premiums)
    {
        var sum = new Chances();
        foreach (var roll in Roll.All)
            sum += BestAnswer(board, roll, premiums) * (roll.Ways / 36f);
        return sum;
    }

    /// <summary>Rates how far a move brings the side in a race, in stakes.</summary>
    private static float Headway(in Board before, in Board after) =>
        before.HasContact ? 0 : OfAPip * (WayLeft(before.Own) - WayLeft(after.Own));

    /// <summary>
    /// The pips that a side still needs in a race, and those that are wasted on checkers deep in its home: any die bears these off.
    /// </summary>
    private static int WayLeft(in Checkers side) => side.Pips + 3 * side[1] + 2 * side[2] + side[3];

    private Chances Judge(in Board board, in Premiums premiums)
    {
        var chances = judgement.Judge(board);
        return premiums.Pip == 0 ? chances : chances with { Lead = Judgement.LeadAtEnd(board, chances) };
    }

    private float LookAhead(in Board after, in Premiums premiums) =>
        after.IsWon
            ? Judge(after, premiums).WorthAt(premiums)
            : Expect(after.Turned(), premiums.Turned()).Turned().WorthAt(premiums);

    private Chances BestAnswer(in Board board, Roll roll, in Premiums premiums)
    {
        var moves = _answers.Find(board, roll);
        if (moves.Count == 0)
            return Judge(board, premiums);
        var (best, worth) = (new Chances(), float.MinValue);
        foreach (var move in moves)
        {
            var chances = Judge(move.After, premiums);
            if (chances.WorthAt(premiums) is var found && found > worth)
                (best, worth) = (chances, found);
        }
        return best;
    }
}
