namespace Kestrune.LocalServer.Tests;

/// <summary>Boards for tests, written as "own checkers / their checkers", each place:count in that side's direction.</summary>
internal static class Positions
{
    public static Board Parse(string text)
    {
        var sides = text.Split('/');
        return new() { Own = Side(sides[0]), Their = Side(sides[1]) };

        static Checkers Side(string text)
        {
            var checkers = new Checkers();
            var off = Checkers.Most;
            foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                var count = part.Contains(':') ? int.Parse(part[(part.IndexOf(':') + 1)..]) : 1;
                checkers[int.Parse(part.Split(':')[0])] = (sbyte)count;
                off -= count;
            }
            checkers[Checkers.Off] = (sbyte)off;
            return checkers;
        }
    }

    public static string Text(Board board)
    {
        return $"{Side(board.Own)} / {Side(board.Their)}";

        static string Side(Checkers checkers) =>
            string.Join(
                ' ',
                from place in Enumerable.Range(1, Checkers.Bar).Reverse()
                where checkers[place] > 0
                select checkers[place] == 1 ? $"{place}" : $"{place}:{checkers[place]}"
            );
    }

    /// <summary>Creates a random legal position, crowded or bare, with checkers on the bar and off as it comes.</summary>
    public static Board Random(Random random)
    {
        var board = new Board();
        // Half of the positions lie close to the end, where bearing off makes the rules intricate.
        var (farthest, gone) = random.Next(2) == 0 ? (Checkers.Bar, 4) : (Checkers.Home + 2, 13);
        board.Own = Side(random.Next(gone), _ => true);
        var own = board.Own;
        board.Their = Side(random.Next(gone), place => place == Checkers.Bar || own[25 - place] == 0);
        return board;

        Checkers Side(int off, Func<int, bool> isFree)
        {
            var checkers = new Checkers();
            checkers[Checkers.Off] = (sbyte)off;
            for (var left = Checkers.Most - off; left > 0; )
            {
                var place = random.Next(1, farthest + 1);
                if (place == Checkers.Bar && random.Next(3) > 0 || !isFree(place))
                    continue;
                var count = Math.Min(random.Next(1, 4), left);
                checkers[place] += (sbyte)count;
                left -= count;
            }
            return checkers;
        }
    }
}
