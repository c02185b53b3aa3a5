namespace Kestrune.LocalServer;

/// <summary>The rules that a table sets for its games: the stake, the cube and the clocks.</summary>
public sealed record GameRules
{
    public Variant Variant { get; init; }

    /// <summary>The position in which a game begins, as white sees it.</summary>
    public Board Start { get; init; } = Board.Start;

    public long Bet { get; init; } = 1;

    /// <summary>The coins that the loser pays, on top of the stake, for each point (pip) by which they are behind.</summary>
    public int CoinsForPoint { get; init; }

    /// <summary>The share of the stake that the loser pays for each point by which they are behind.</summary>
    public double StakeForPoint => Bet == 0 ? 0 : (double)CoinsForPoint / Bet;

    /// <summary>The most coins that a player can lose, whatever the cube shows.</summary>
    public long MaxLoss { get; init; } = long.MaxValue;

    /// <summary>The highest value of the cube; 1 for a game without doubling.</summary>
    public int MaxCube { get; init; } = 64;

    public TimeSpan TurnTime { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>
    /// The extra time that each side has for the whole game, used up by turns that take longer than their own time.
    /// </summary>
    public TimeSpan ReserveTime { get; init; } = TimeSpan.FromSeconds(120);

    public TimeSpan AnswerTime { get; init; } = TimeSpan.FromSeconds(30);

    public int FirstDouble =>
        Variant switch
        {
            Variant.Wild => 4,
            Variant.Wilder => 8,
            _ => 2,
        };

    /// <summary>The rules of a table's games, without their clocks.</summary>
    public static GameRules Of(Table table) =>
        new()
        {
            Variant = table.Variant switch
            {
                "W" => Variant.Wild,
                "L" => Variant.Wilder,
                "X" => Variant.LuckySeven,
                _ => Variant.Plain,
            },
            Start = table.Start,
            Bet = table.Bet,
            CoinsForPoint = table.CoinsForPoint,
            MaxCube = table.MaxDouble,
        };

    /// <summary>Whether a double would still raise the stake when the cube shows this value.</summary>
    public bool CanRaise(int cube) => cube < MaxCube && cube * Bet < MaxLoss;

    public int Raised(int cube) => Math.Min(cube == 1 ? FirstDouble : cube * 2, MaxCube);

    /// <summary>The coins that the loser pays the winner; in a match, the points that the winner gets.</summary>
    public long Coins(GameResult result) => Stake(result) + CoinsForPoint * PaidPoints(result);

    /// <summary>The number of points for which the loser pays: all, or as many as the limit allows.</summary>
    public long PaidPoints(GameResult result) =>
        CoinsForPoint == 0 ? 0 : Math.Min(result.Points, (MaxLoss - Stake(result)) / CoinsForPoint);

    private long Stake(GameResult result) => Math.Min(Bet * result.Cube * (int)result.Win, MaxLoss);
}
