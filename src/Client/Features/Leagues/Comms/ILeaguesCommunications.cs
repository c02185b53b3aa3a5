namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// The leagues' requests, which are answered by the game's server or by the client itself. The answers go to the controller. A
/// promise is settled when the answer was handled, or when none came.
/// </summary>
public interface ILeaguesCommunications
{
    void SendGetLeaguesPlanCommand();

    void SendGetTableConfigCommand();

    void SendGetLeaguesPlanProgressCommand();

    /// <summary>Asks how the last cycle has ended.</summary>
    void SendEndCyclePopupCommand();

    /// <summary>Collects the prize of a cycle.</summary>
    IPromise SendCollectLeagueJackpotCommand(int cycleId);

    /// <summary>Collects the prize of a milestone.</summary>
    IPromise SendCollectProgressBarStageCommand(int stageId);

    // The requests of cheats.

    void PurgePlan();

    /// <summary>Adds competitors to the player's group, each with this number of points.</summary>
    void SeedBucketWithOpponent(int numOpponents, int lpBalance);

    /// <summary>
    /// Gives league points to the competitor at a place; place 0 stands for the player. A negative number takes points away.
    /// </summary>
    void AddLpByPosition(int position, int lpDelta);
}
