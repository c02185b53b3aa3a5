namespace Kestrune.Client.Features.Leagues;

/// <summary>What the leagues ask, whoever answers: the game's server, or nobody but the client itself. The answers go to the controller.
/// A promise settles when that was done.</summary>
public interface ILeaguesCommunications
{
    void SendGetLeaguesPlanCommand();

    void SendGetTableConfigCommand();

    void SendGetLeaguesPlanProgressCommand();

    /// <summary>How the last cycle has ended.</summary>
    void SendEndCyclePopupCommand();

    /// <summary>Collects what a cycle has won.</summary>
    IPromise SendCollectLeagueJackpotCommand(int cycleId);

    /// <summary>Collects what a milestone has won.</summary>
    IPromise SendCollectProgressBarStageCommand(int stageId);

    // What developers can change.

    void PurgePlan();

    /// <summary>More people join the player's group, who have so many points.</summary>
    void SeedBucketWithOpponent(int numOpponents, int lpBalance);

    /// <summary>Somebody gets points, or loses some.</summary>
    void AddLpByPosition(int position, int lpDelta);
}
