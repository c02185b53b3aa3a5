namespace Kestrune.Client.Features.Formula;

/// <summary>The formula's requests, whose answers go to the controller.</summary>
public interface IFormulaCommunications
{
    void SendGetFormulaPlanCommand();

    void SendGetTableConfigCommand();

    IPromise SendGetFormulaPlanProgressCommand();

    /// <param name="ballBoardIndex">The orb's place in the bank, from 0.</param>
    IPromise SendGuessBallCommand(int ballBoardIndex);

    /// <param name="ballBoardIndex">The orb's place in the row of the present guess, from 0.</param>
    IPromise SendUndoBallCommand(int ballBoardIndex);

    IPromise SendExchangeStorePrizeCommand(int goodIndex);

    // Requests that only cheats send.

    void PurgePlan();

    void SetTierOrderId(int stage);

    void SetMainCurrency(int amount);

    void SetMissesBoosterBalance(int balance);

    void AlmostCompleteTier();

    void SetStoreItemsBalance(int balance);

    /// <summary>Asks for the hidden code of the player's present tier.</summary>
    void GetTierSolution();
}
