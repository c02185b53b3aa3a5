namespace Kestrune.LocalServer.Features;

/// <summary>The pictures, pieces and prizes of the picture puzzle.</summary>
/// <param name="Days">The length of a plan.</param>
/// <param name="Welcome">The pieces that everybody gets at the beginning of a plan.</param>
/// <param name="Pictures">The pictures, one after the other; after the last one the first follows again.</param>
/// <param name="Prize">The prize for all pictures, paid once a plan.</param>
/// <param name="Again">The prize of each picture once the plan's prize is paid.</param>
/// <param name="Marks">The checkers that carry pieces when a game begins.</param>
/// <param name="MarksOfShortGames">The checkers that carry pieces when a game with three checkers begins.</param>
/// <param name="Rewards">How many pieces each of the marked checkers carries.</param>
public sealed record PuzzlePlan(
    int Days,
    int Welcome,
    PuzzlePlan.Picture[] Pictures,
    Good[] Prize,
    Good[] Again,
    PuzzlePlan.Mark[] Marks,
    PuzzlePlan.Mark[] MarksOfShortGames,
    TableRewards Rewards
)
{
    public static PuzzlePlan Load() => EmbeddedFile.Read<PuzzlePlan>("puzzle/plan.json");

    /// <param name="tier">The number of pictures that the player finishes before this one.</param>
    public Picture At(int tier) => Pictures[tier % Pictures.Length];

    /// <summary>The prize for uncovering a picture.</summary>
    /// <inheritdoc cref="At"/>
    public Good[] PrizeAt(int tier) => tier < Pictures.Length ? At(tier).Prize : Again;

    /// <summary>A picture, with its pieces and its prize.</summary>
    /// <param name="Costs">How many of the player's pieces it takes to uncover each part of the picture, row by row.</param>
    public sealed record Picture(int[] Costs, Good[] Prize);

    /// <summary>A checker that carries pieces.</summary>
    /// <param name="Point">
    /// The point on which the checker stands. The plan counts from the player's side, so that 1 is the last point before
    /// bearing off; a game counts from white's side.
    /// </param>
    /// <param name="Checker">The checker on that point; the lowest one is 0.</param>
    public sealed record Mark(int Point, int Checker);
}
