namespace Kestrune.Client.Features.Formula;

/// <summary>What the formula asks, whoever answers: the game's server, or nobody but the client itself. The answers go to the controller.</summary>
public interface IFormulaCommunications
{
    void SendGetFormulaPlanCommand();

    void SendGetTableConfigCommand();

    IPromise SendGetFormulaPlanProgressCommand();

    /// <param name="ballBoardIndex">The place in the bank.</param>
    IPromise SendGuessBallCommand(int ballBoardIndex);

    /// <param name="ballBoardIndex">The place in the row.</param>
    IPromise SendUndoBallCommand(int ballBoardIndex);

    IPromise SendExchangeStorePrizeCommand(int goodIndex);

    // What developers can change.

    void PurgePlan();

    void SetTierOrderId(int stage);

    void SetMainCurrency(int amount);

    void SetMissesBoosterBalance(int balance);

    void AlmostCompleteTier();

    void SetStoreItemsBalance(int balance);

    /// <summary>Asks for the hidden code.</summary>
    void GetTierSolution();
}
