namespace Kestrune.LocalServer.Tests;

/// <summary>
/// The rules of moving written once more, as slowly and literally as possible: signed counts, every order of the dice,
/// every checker.
/// </summary>
internal static class NaiveMoves
{
    /// <summary>Every position that a roll may lead to, and the dice it takes.</summary>
    public static (HashSet<string> Boards, List<int> Dice) Find(int[] board, int sign, int first, int second)
    {
        var orders =
            first == second
                ? new List<int[]> { new[] { first, first, first, first } }
                :
                [
                    [first, second],
                    [second, first],
                ];
        var lines = orders.SelectMany(order => Lines(board, sign, order)).ToList();

        // A side that bears off its last checker has nothing left to play.
        var longest = lines.Max(line => line.Dice.Length);
        if (lines.Any(line => line.Dice.Length == 1 && IsWon(line.Board, sign)))
            longest = 1;
        lines.RemoveAll(line => line.Dice.Length != longest);
        if (longest == 1)
        {
            var largest = lines.Max(line => line.Dice[0]);
            lines.RemoveAll(line => line.Dice[0] != largest);
        }
        return (
            [.. lines.Where(line => line.Dice.Length > 0).Select(line => string.Join(',', line.Board))],
            [.. lines[0].Dice.OrderDescending()]
        );
    }

    /// <summary>
    /// Whether all of the given dice can be played, or fewer of them win the game. Several dice must be equal, since no other order
    /// is tried.
    /// </summary>
    public static bool CanPlayAll(int[] board, int sign, int[] dice) =>
        IsWon(board, sign)
        || dice.Length == 0
        || Lines(board, sign, dice).Any(line => line.Dice.Length == dice.Length || IsWon(line.Board, sign));

    /// <summary>Plays the dice in the given order, each with every checker, until no checker can follow.</summary>
    private static IEnumerable<(int[] Board, int[] Dice)> Lines(int[] start, int sign, int[] dice)
    {
        List<int[]> boards = [start];
        for (var used = 0; boards.Count > 0; used++)
        {
            var next = new Dictionary<string, int[]>();
            foreach (var board in boards)
            {
                var isOver = used == dice.Length || IsWon(board, sign);
                var steps = isOver ? [] : Enumerable.Range(0, 25).Select(from => Step(board, sign, from, dice[used]));
                var hasStep = false;
                foreach (var after in steps.OfType<int[]>())
                {
                    hasStep = true;
                    next[string.Join(',', after)] = after;
                }
                if (!hasStep)
                    yield return (board, dice[..used]);
            }
            boards = [.. next.Values];
        }
    }

    /// <summary>
    /// The board after one checker was moved by one die; null if that isn't allowed. Place 24 stands for the mover's
    /// bar.
    /// </summary>
    public static int[]? Step(int[] board, int sign, int place, int die)
    {
        var bar = sign > 0 ? 24 : 25;
        var from = place == 24 ? bar : place;
        if (board[from] * sign <= 0 || from != bar && board[bar] != 0)
            return null;
        var start =
            from != bar ? from
            : sign > 0 ? 24
            : -1;
        var to = start - sign * die;
        var after = (int[])board.Clone();
        after[from] -= sign;
        if (to is < 0 or > 23)
        {
            var home = sign > 0 ? Enumerable.Range(0, 6) : Enumerable.Range(18, 6);
            if (Enumerable.Range(0, 26).Except(home).Any(p => board[p] * sign > 0))
                return null;
            var isExact = to is -1 or 24;
            if (!isExact && home.Any(p => board[p] * sign > 0 && (p - from) * sign > 0))
                return null;
            after[sign > 0 ? 26 : 27] += sign;
            return after;
        }
        if (board[to] * sign < -1)
            return null;
        if (board[to] * sign == -1)
        {
            after[to] = 0;
            after[sign > 0 ? 25 : 24] -= sign;
        }
        after[to] += sign;
        return after;
    }

    /// <summary>Whether a side has nothing left on the points and on the bars.</summary>
    public static bool IsWon(int[] board, int sign) => Array.FindIndex(board, 0, 26, count => count * sign > 0) < 0;
}
