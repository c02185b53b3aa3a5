namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The requests of snakes and ladders. The server answers them, or the client itself for developers who play without a server.
/// The answers go to the controller. A request's promise is settled when its answer was handled, or when none has come.
/// </summary>
public interface ISnLCommunications
{
    void SendGetPlanCommand();

    void SendGetTableConfigCommand();

    IPromise SendGetPlanProgressCommand();

    IPromise SendRollDiceCommand();

    IPromise SendGetExclusiveStageDataCommand();

    IPromise SendCloseExclusiveStageCommand();

    IPromise SendCollectTierCommand();

    IPromise SendCollectPlanCommand();

    IPromise SendCollectExclusiveTierCommand();

    IPromise SendRollExclusiveDiceCommand();

    /// <summary>Tells the server that the introduction is over.</summary>
    void SendFinishFtueCommand();

    // The requests of cheats.

    void PurgeUserPlan();

    /// <summary>Rolls this number at once.</summary>
    void SetNextRollValue(int rollValue, bool isExclusive);

    void SetTier(int tier, bool isExclusive);

    void SetRollBalance(int rollsAmount);

    /// <summary>Rolls a dice mania with these numbers at once.</summary>
    void SetNextDiceMania(IReadOnlyList<int> nextRolls);

    void SetPlayerTileIndex(int tileIndex, bool isExclusive);

    void SetDiceManiaBalance(int balance);

    /// <summary>Sets how often the present tier can still open the exclusive stage.</summary>
    void SetExclusiveItemBalance(int balance);

    /// <summary>Sets how many of the present tier's boxes still hold something.</summary>
    void SetRandomGoodItemBalance(int balance);
}
