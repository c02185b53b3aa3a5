namespace Kestrune.LocalServer.Features;

/// <summary>How races go.</summary>
/// <param name="Hours">Length of a race, from the moment in which the player joins it.</param>
/// <param name="RestMinutes">From a collected prize to the next race.</param>
/// <param name="InvitationHours">How long a first one may wait until he joins the race of the winners.</param>
/// <param name="Stakes">What players play for. Prizes, and races for coins, are counted in the stake that suits the player.</param>
/// <param name="StakesInPurse">How often a player can pay the stake that suits him.</param>
/// <param name="Courses">Kinds of races, one after the other.</param>
/// <param name="Winners">The one to which those are invited who came first in another.</param>
public sealed record RacePlan(
    double Hours,
    double RestMinutes,
    double InvitationHours,
    long[] Stakes,
    int StakesInPurse,
    RaceCourse[] Courses,
    RaceCourse Winners
)
{
    public static RacePlan Load() => EmbeddedFile.Read<RacePlan>("race/plan.json");

    public long StakeFor(long coins) => Stakes.LastOrDefault(stake => stake * StakesInPurse <= coins, Stakes[0]);
}

/// <summary>What is collected, how much of it leads to the finish, and against whom.</summary>
/// <param name="Event">One of <see cref="GameEvents"/>: won games, or earned coins.</param>
/// <param name="Threshold">Items from start to finish; stakes where coins are earned.</param>
/// <param name="Played">Items for a game that wasn't won.</param>
/// <param name="Won">Items for a won one; stakes where coins are earned.</param>
/// <param name="Rivals">For each the minutes, from and to, in which he reaches the finish.</param>
/// <param name="Prizes">By places, the first one first.</param>
/// <param name="Consolation">For everybody else.</param>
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

    /// <summary>How many items an item of the plan is.</summary>
    public long Unit(long stake) => IsForCoins ? stake : 1;
}

/// <param name="Stakes">Coins, counted in stakes.</param>
/// <param name="Goods">What comes with them.</param>
public sealed record RacePrize(double Stakes, Good[] Goods)
{
    public IEnumerable<Good> For(long stake) =>
        Stakes > 0 ? [new(Good.Coins, (long)(Stakes * stake)), .. Goods] : Goods;
}
