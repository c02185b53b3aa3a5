namespace Kestrune.LocalServer.Features;

/// <summary>What plans of the picture puzzle are made of.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">Pieces with which everybody begins a plan.</param>
/// <param name="Pictures">One after the other; after the last one they begin anew.</param>
/// <param name="Prize">For all pictures, once a plan.</param>
/// <param name="Again">What each picture brings when that was paid.</param>
/// <param name="Marks">Checkers that carry pieces when a game begins.</param>
/// <param name="Rewards">Pieces that each of them carries.</param>
public sealed record PuzzlePlan(
    int Days,
    int Welcome,
    PuzzlePlan.Picture[] Pictures,
    Good[] Prize,
    Good[] Again,
    PuzzlePlan.Mark[] Marks,
    TableRewards Rewards
)
{
    public static PuzzlePlan Load(Edition edition = Edition.Present) => edition.Read<PuzzlePlan>("puzzle");

    /// <param name="tier">Counted from 0, and on without end.</param>
    public Picture At(int tier) => Pictures[tier % Pictures.Length];

    /// <inheritdoc cref="At"/>
    public Good[] PrizeAt(int tier) => tier < Pictures.Length ? At(tier).Prize : Again;

    /// <param name="Costs">What each piece costs, row by row.</param>
    public sealed record Picture(int[] Costs, Good[] Prize);

    /// <param name="Point">As the player counts, who bears off from 1.</param>
    /// <param name="Checker">On that point, the lowest one being 0.</param>
    public sealed record Mark(int Point, int Checker);
}
