namespace Kestrune.LocalServer.Features;

/// <summary>The length, the stakes and the kinds of races.</summary>
/// <param name="Hours">The most hours that a race lasts, from the moment in which the player joins it.</param>
/// <param name="RestMinutes">The minutes from a collected prize to the next race.</param>
/// <param name="InvitationHours">The hours for which the winner of a usual race can join the winners' race.</param>
/// <param name="Courses">The kinds of races, which take turns.</param>
/// <param name="Winners">The race that players can join after coming first in another one.</param>
public sealed record RacePlan(
    double Hours,
    double RestMinutes,
    double InvitationHours,
    RaceCourse[] Courses,
    RaceCourse Winners
)
{
    public static RacePlan Load() => EmbeddedFile.Read<RacePlan>("race/plan.json");
}

/// <summary>A kind of race: what counts in it, how much of that leads to the finish, and against whom.</summary>
/// <param name="Event">The event that counts, one of <see cref="GameEvents"/>: won games, or earned coins.</param>
/// <param name="Threshold">The items that lead to the finish; in races for coins, the number of stakes.</param>
/// <param name="Played">The items that a game can bring if it isn't won.</param>
/// <param name="Won">The items for a won game; in races for coins, the stakes that a rival usually wins.</param>
/// <param name="Rivals">For each rival the earliest and the latest minute at which they reach the finish.</param>
/// <param name="Prizes">The prizes by place, the first one first.</param>
/// <param name="Consolation">The prize for players whose place has none.</param>
public sealed record RaceCourse(
    int Event,
    int Threshold,
    int Played,
    int Won,
    int[][] Rivals,
    RacePrize[] Prizes,
    RacePrize Consolation
)
{
    public bool IsForCoins => Event == GameEvents.EarnCoins;

    /// <summary>How much an item in the plan counts: the stake in races for coins, otherwise 1.</summary>
    public long Unit(long stake) => IsForCoins ? stake : 1;
}

/// <summary>A prize for a place in a race.</summary>
/// <param name="Stakes">The coins, as a multiple of the player's measure for prizes.</param>
/// <param name="Goods">The goods beside the coins.</param>
public sealed record RacePrize(double Stakes, Good[] Goods)
{
    public IEnumerable<Good> For(long measure) =>
        Stakes > 0 ? [new(Good.Coins, (long)(Stakes * measure)), .. Goods] : Goods;
}
