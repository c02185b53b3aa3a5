namespace Kestrune.Client.Features.Tiles;

/// <summary>What the tile matching asks; the answers go to the controller, and a promise settles when that was done.</summary>
public interface ITileMatchingCommunications
{
    void SendGetTileMatchingPlanCommand();

    void SendGetTableConfigCommand();

    IPromise SendGetTileMatchingPlanProgressCommand();

    IPromise SendCollectTierCommand();

    IPromise SendCollectPlanCommand();

    IPromise SendDrawTileCommand();

    /// <param name="dieValue">From 1 to 6.</param>
    void SendSetLuckyDieCommand(int dieValue);

    IPromise SendUseHammerBoosterCommand(int tileIndex);

    IPromise SendUseTwinBoosterCommand();

    IPromise SendUsePlusOneBoosterCommand();

    /// <summary>Gives up what lies in the full bar.</summary>
    IPromise SendReviveDeny();

    /// <summary>Pays for it.</summary>
    IPromise SendReviveAccept();

    // What developers can change.

    void PurgePlan();

    void SetMainCurrency(int currency);

    void SetBoosterBalanceHammer(int amount);

    void SetBoosterBalanceTwin(int amount);

    void SetBoosterBalancePlusOne(int amount);

    void SetInGameItems(int amount);

    void SetBoosterBarPoints(int amount);

    void SetBoosterBarGood(string boosterType);

    void SetTierBarItems(int amount);

    void SetTilesContainer(string tiles, bool extraSlotEnabled, int momentumMultiplierValue);

    void SetMomentum(int momentumValue);

    void SetTier(int tier);

    void FlipRiggedTile(string tile);

    void SetAlmostCompleteTier();

    void SetAlmostCompletePlan();
}
