namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// The requests of tile matching. A promise is settled when the controller has handled the answer, or none came.
/// </summary>
public interface ITileMatchingCommunications
{
    void SendGetTileMatchingPlanCommand();

    void SendGetTableConfigCommand();

    IPromise SendGetTileMatchingPlanProgressCommand();

    IPromise SendCollectTierCommand();

    IPromise SendCollectPlanCommand();

    IPromise SendDrawTileCommand();

    /// <param name="dieValue">The number that the lucky die shows, from 1 to 6.</param>
    void SendSetLuckyDieCommand(int dieValue);

    IPromise SendUseHammerBoosterCommand(int tileIndex);

    IPromise SendUseTwinBoosterCommand();

    IPromise SendUsePlusOneBoosterCommand();

    /// <summary>Gives up the tiles in the full bar.</summary>
    IPromise SendReviveDeny();

    /// <summary>Pays gems to turn the tiles in the full bar into stars.</summary>
    IPromise SendReviveAccept();

    // The requests of cheats.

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
