namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// What snakes and ladders asks, whoever answers: the game's server, or nobody but the client itself. The answers go to the
/// controller; a promise settles when that was done.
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

    /// <summary>The player has seen how it goes.</summary>
    void SendFinishFtueCommand();

    // What developers can change.

    void PurgeUserPlan();

    /// <summary>Rolls this number at once.</summary>
    void SetNextRollValue(int rollValue, bool isExclusive);

    void SetTier(int tier, bool isExclusive);

    void SetRollBalance(int rollsAmount);

    /// <summary>Rolls many dice at once.</summary>
    void SetNextDiceMania(IReadOnlyList<int> nextRolls);

    void SetPlayerTileIndex(int tileIndex, bool isExclusive);

    void SetDiceManiaBalance(int balance);

    /// <summary>How many times the tier still opens the exclusive stage.</summary>
    void SetExclusiveItemBalance(int balance);

    /// <summary>In how many of the tier's boxes there is still something.</summary>
    void SetRandomGoodItemBalance(int balance);
}
