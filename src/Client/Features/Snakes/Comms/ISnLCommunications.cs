namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// What snakes and ladders asks, whoever answers: the game's server, or nobody but the client itself. The answers go to the
/// controller.
/// </summary>
public interface ISnLCommunications
{
    void SendGetPlanCommand();

    void SendGetTableConfigCommand();

    void SendGetPlanProgressCommand();

    void SendRollDiceCommand();

    void SendGetExclusiveStageDataCommand();

    void SendCloseExclusiveStageCommand();

    void SendCollectTierCommand();

    void SendCollectPlanCommand();

    void SendCollectExclusiveTierCommand();

    void SendRollExclusiveDiceCommand();

    /// <summary>The player has seen how it goes.</summary>
    void SendFinishFtueCommand();
}
