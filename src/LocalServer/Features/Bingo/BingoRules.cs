namespace Kestrune.LocalServer.Features;

/// <summary>The rules by which balls, boosters, magnets and bombs mark cards.</summary>
public sealed class BingoRules(BingoPlan plan, Random chance)
{
    public const int Highest = 75;

    /// <summary>The id of the booster that breaks the ice on a tile.</summary>
    public const int BlockBreaker = 1;

    /// <summary>The id of the booster that links two tiles.</summary>
    public const int Magnet = 2;

    /// <summary>The id of the booster that marks any tile.</summary>
    public const int Joker = 3;

    /// <summary>The id of the marker for a random tile that the full bar marks. Other markers stand for a crate.</summary>
    private const int RandomMark = 108;

    private const int BombKinds = 3;
    private const int Thousand = 1000;

    /// <summary>What the bar pays when it is full: a booster, or a marker for a crate or a random tile.</summary>
    /// <param name="later">How many other payments of the bar come first: 0 for the next one.</param>
    public Good BarBooster(BingoProgress progress, int later = 0) =>
        plan.Bar.Boosters[(progress.BarTurns + later) % plan.Bar.Boosters.Length];

    /// <summary>Lays out new cards where any are missing.</summary>
    public void Lay(BingoProgress progress)
    {
        while (progress.Cards.Count < plan.Offered)
            progress.Cards.Add(LayCard(progress.Laid++));
        while (progress.Minis.Count < plan.Minis.Length)
            progress.Minis.Add(LayMini(progress.Minis.Count));
    }

    /// <summary>Whether a card has as many full lines as it needs, so that it can be collected.</summary>
    public bool IsComplete(BingoCard card) => card.Bingos >= plan.CardAt(card.Kind).Bingos;

    public int[] DrawNumbers(int count)
    {
        var numbers = Enumerable.Range(1, Highest).ToArray();
        chance.Shuffle(numbers);
        return numbers[..count];
    }

    /// <summary>Draws balls: marks their numbers on all cards that aren't completed, fills the bar, and may lay a bomb.</summary>
    public BallsDrawn Draw(BingoProgress progress, int[] balls, DateTimeOffset now)
    {
        var drawn = new BallsDrawn(balls, [.. progress.Cards.Select(_ => new CardChange())]);
        foreach (var (card, change) in progress.Cards.Zip(drawn.Cards))
        {
            if (IsComplete(card))
                continue;
            foreach (var tile in balls.Select(ball => Array.IndexOf(card.Numbers, ball)).Where(tile => tile >= 0))
                if (card.Marked.Contains(tile))
                    drawn.Points++;
                else
                    Hit(card, tile, change, now);
        }
        DrawMinis(progress, drawn);
        FillBar(progress, drawn, now);
        if (chance.Next(Thousand) < plan.Bomb.Chance * balls.Length)
            LayBomb(progress, drawn, now);
        return drawn;
    }

    /// <summary>Marks a tile with a joker, whatever lies on it.</summary>
    /// <returns>Null when the tile is marked already, or there is no such tile.</returns>
    public CardChange? UseJoker(BingoProgress progress, int card, int tile, DateTimeOffset now)
    {
        if (Find(progress, card, tile) is not { } found || found.Marked.Contains(tile))
            return null;
        var change = new CardChange();
        Mark(found, tile, change, now);
        return change;
    }

    /// <summary>Breaks the ice on a tile.</summary>
    /// <returns>False when there is no ice.</returns>
    public bool BreakBlock(BingoProgress progress, int card, int tile) =>
        Find(progress, card, tile)?.Ice.Remove(tile) == true;

    /// <summary>Links two tiles with a magnet: from then on they are marked together.</summary>
    /// <returns>False when one of the tiles is marked, under ice or linked already, or both are the same.</returns>
    public bool Link(BingoProgress progress, int card, int tile, int other)
    {
        if (tile == other || !CanLink(tile) || !CanLink(other))
            return false;
        var magnets = progress.Cards[card].Magnets;
        (magnets[tile], magnets[other]) = (other, tile);
        return true;

        bool CanLink(int place) =>
            Find(progress, card, place) is { } found
            && !found.Marked.Contains(place)
            && !found.Ice.Contains(place)
            && !found.Magnets.ContainsKey(place);
    }

    /// <summary>Lays a bomb on a tile.</summary>
    /// <param name="kind">What the bomb reaches: 1 the tiles above, below and beside it, 2 its row, 3 its column.</param>
    public Bomb LayBomb(BingoProgress progress, int card, int kind, int tile, DateTimeOffset now)
    {
        var (row, column) = Math.DivRem(tile, BingoCard.Side);
        var pattern = Enumerable
            .Range(0, progress.Cards[card].Numbers.Length)
            .Where(other =>
            {
                var (down, right) = (Math.Abs(other / BingoCard.Side - row), Math.Abs(other % BingoCard.Side - column));
                return kind switch
                {
                    1 => down + right == 1,
                    2 => down == 0 && right > 0,
                    _ => right == 0 && down > 0,
                };
            });
        return progress.Cards[card].Bombs[tile] = new(kind, [.. pattern], now.AddSeconds(plan.Bomb.Seconds));
    }

    /// <summary>Collects a completed card and lays out another one in its place.</summary>
    /// <returns>The card's prize; null when it isn't completed yet.</returns>
    public Good[]? Collect(BingoProgress progress, int card)
    {
        if (card < 0 || card >= progress.Cards.Count || !IsComplete(progress.Cards[card]))
            return null;
        var prize = plan.CardAt(progress.Cards[card].Kind).Prize;
        progress.Collected++;
        progress.Cards[card] = LayCard(progress.Laid++);
        return prize;
    }

    /// <summary>Collects the plan's great prize; null when it isn't won, or was paid before.</summary>
    public Good[]? CollectPlan(BingoProgress progress)
    {
        if (progress.IsPaid || progress.Collected < plan.Required)
            return null;
        progress.IsPaid = true;
        return plan.Prize;
    }

    /// <summary>Marks a tile even if it is under ice.</summary>
    private static void Mark(BingoCard card, int tile, CardChange change, DateTimeOffset now)
    {
        if (card.Ice.Remove(tile))
            change.Melted.Add(tile);
        Hit(card, tile, change, now);
    }

    private static void Hit(BingoCard card, int tile, CardChange change, DateTimeOffset now)
    {
        if (card.Marked.Contains(tile))
            return;
        if (card.Ice.Remove(tile))
        {
            change.Melted.Add(tile);
            return;
        }
        card.Marked.Add(tile);
        change.Marked.Add(tile);
        if (card.Crates.Remove(tile, out var goods))
            change.Found.AddRange(goods);
        if (card.Magnets.Remove(tile, out var partner))
            Hit(card, partner, change, now);
        if (!card.Bombs.Remove(tile, out var bomb) || bomb.End <= now)
            return;
        change.Exploded.Add((tile, bomb));
        foreach (var reached in bomb.Pattern)
            Hit(card, reached, change, now);
    }

    private void DrawMinis(BingoProgress progress, BallsDrawn drawn)
    {
        foreach (var (index, card) in progress.Minis.ToArray().Index())
        {
            int[] tiles =
            [
                .. drawn
                    .Balls.Select(ball => Array.IndexOf(card.Numbers, ball))
                    .Where(tile => tile >= 0 && card.Marked.Add(tile)),
            ];
            drawn.Minis.Add(tiles);
            if (!card.IsComplete)
                continue;
            drawn.Boosters.Add(new(Good.BingoBooster, 1, card.Booster));
            drawn.NewMinis[index] = progress.Minis[index] = LayMini(index);
        }
    }

    /// <summary>Adds the draw's points to the bar, which pays at most once a draw and is never full afterwards.</summary>
    private void FillBar(BingoProgress progress, BallsDrawn drawn, DateTimeOffset now)
    {
        var (paid, nearlyFull) = (BarBooster(progress), plan.Bar.Threshold - 1);
        var open = progress.Cards.FindIndex(card =>
            !IsComplete(card) && card.Marked.Count + card.Crates.Count < card.Numbers.Length
        );
        // When the bar would pay something on a card but none has room, the bar waits just before the end.
        if (paid.Code == Good.Marker && open < 0)
            drawn.Points = Math.Min(drawn.Points, nearlyFull - progress.Points);
        progress.Points += drawn.Points;
        if (progress.Points <= nearlyFull)
            return;
        progress.Points = Math.Min(progress.Points - plan.Bar.Threshold, nearlyFull);
        progress.BarTurns++;
        if (paid.Code != Good.Marker)
        {
            drawn.Boosters.Add(paid);
            return;
        }
        var (card, change) = (progress.Cards[open], drawn.Cards[open]);
        var tile = FreeTiles(card).First(place => !card.Crates.ContainsKey(place));
        if (paid.Id == RandomMark)
        {
            Mark(card, tile, change, now);
            change.RandomlyMarked.Add(tile);
        }
        else
            change.Crates[tile] = card.Crates[tile] = Pick(plan.Crates);
    }

    /// <summary>Lays a bomb on a random card, unless the card is completed or still has a bomb.</summary>
    private void LayBomb(BingoProgress progress, BallsDrawn drawn, DateTimeOffset now)
    {
        var index = chance.Next(progress.Cards.Count);
        var card = progress.Cards[index];
        if (IsComplete(card) || card.Bombs.Values.Any(bomb => bomb.End > now))
            return;
        card.Bombs.Clear();
        var tile = FreeTiles(card)[0];
        drawn.Cards[index].Bombs.Add((tile, LayBomb(progress, index, 1 + chance.Next(BombKinds), tile, now)));
    }

    private static BingoCard? Find(BingoProgress progress, int card, int tile) =>
        progress.Cards.ElementAtOrDefault(card) is { } found && tile >= 0 && tile < found.Numbers.Length ? found : null;

    /// <summary>
    /// Lays out a card. Each of the five columns has its own range of fifteen numbers, and shows five of them in rising order.
    /// </summary>
    private BingoCard LayCard(int index)
    {
        var kind = plan.CardAt(index);
        var card = new BingoCard { Kind = index, Numbers = Number(BingoCard.Side) };
        var free = new Queue<int>(FreeTiles(card));
        for (var i = 0; i < kind.Stars; i++)
            card.Stars.Add(free.Dequeue());
        for (var i = 0; i < kind.Ice; i++)
            card.Ice.Add(free.Dequeue());
        for (var i = 0; i < kind.Crates; i++)
            card.Crates[free.Dequeue()] = Pick(plan.Crates);
        for (var i = 0; i < kind.Magnets; i++)
        {
            var (one, other) = (free.Dequeue(), free.Dequeue());
            (card.Magnets[one], card.Magnets[other]) = (other, one);
        }
        return card;
    }

    private MiniCard LayMini(int index) => new() { Booster = plan.Minis[index], Numbers = Number(MiniCard.Side) };

    private int[] Number(int side)
    {
        var range = Highest / side;
        var columns = Enumerable
            .Range(0, side)
            .Select(column =>
            {
                var numbers = Enumerable.Range(column * range + 1, range).ToArray();
                chance.Shuffle(numbers);
                Array.Sort(numbers, 0, side);
                return numbers;
            })
            .ToArray();
        return [.. Enumerable.Range(0, side * side).Select(tile => columns[tile % side][tile / side])];
    }

    /// <summary>The tiles that aren't marked yet, those with nothing on them first.</summary>
    private int[] FreeTiles(BingoCard card)
    {
        var tiles = Enumerable.Range(0, card.Numbers.Length).Where(tile => !card.Marked.Contains(tile)).ToArray();
        chance.Shuffle(tiles);
        return [.. tiles.OrderBy(tile => IsTaken(card, tile))];
    }

    private static bool IsTaken(BingoCard card, int tile) =>
        card.Stars.Contains(tile)
        || card.Ice.Contains(tile)
        || card.Magnets.ContainsKey(tile)
        || card.Bombs.ContainsKey(tile)
        || card.Crates.ContainsKey(tile);

    private T Pick<T>(T[] list) => list[chance.Next(list.Length)];
}

/// <summary>What a draw or a booster has changed on a card.</summary>
public sealed record CardChange
{
    public List<int> Marked { get; } = [];

    /// <summary>The tiles that the full bar has marked. They are among <see cref="Marked"/>, too.</summary>
    public List<int> RandomlyMarked { get; } = [];

    public List<int> Melted { get; } = [];

    /// <summary>The bombs that were laid, by their tiles.</summary>
    public List<(int Tile, Bomb Bomb)> Bombs { get; } = [];

    public List<(int Tile, Bomb Bomb)> Exploded { get; } = [];

    /// <summary>The crates that were laid, by their tiles.</summary>
    public Dictionary<int, Good[]> Crates { get; } = [];

    /// <summary>The goods from crates that were opened.</summary>
    public List<Good> Found { get; } = [];
}

/// <summary>What a draw of bingo balls has changed.</summary>
/// <param name="Cards">The changes on each bingo card.</param>
public sealed record BallsDrawn(int[] Balls, CardChange[] Cards)
{
    /// <summary>The points that the draw brings for the bar, from balls whose numbers had already been marked.</summary>
    public int Points { get; set; }

    /// <summary>The tiles that were marked on each small card.</summary>
    public List<int[]> Minis { get; } = [];

    /// <summary>The small cards that have replaced completed ones, by the index of their place.</summary>
    public Dictionary<int, MiniCard> NewMinis { get; } = [];

    /// <summary>The boosters that small cards and the bar have paid.</summary>
    public List<Good> Boosters { get; } = [];
}
