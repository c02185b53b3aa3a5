/*
 * Connects tile matching to the server in both directions. The constructor ties message codes to
 * parsers and handlers, and the methods send requests under the same codes: SendDrawTileCommand
 * sends HD, and an HD message is read by ParseTileDrawCommand and ends in
 * OnTileDrawnMessageReceived. A code must therefore stay the same in its registration and its
 * request. Requests that return a promise let the caller wait, and the controller passes such
 * promises to Hold. Cheats go out as commands built by TileMatchingDebugCommand and return nothing
 * to wait for.
 */
namespace Kestrune.Client.Features.Tiles;

/// <summary>Sends the requests of tile matching to the game's server.</summary>
public sealed class TileMatchingSocketComms : BaseSocketComms, ITileMatchingCommunications
{
    /// <summary>
    /// Sent as the argument of HF: 0 gives up the tiles of a full bar, 1 pays gems for them.
    /// </summary>
    private const int GiveUp = 0;
    private const int Pay = 1;

    public TileMatchingSocketComms(BaseTileMatchingController tiles)
        : base(tiles)
    {
        HasPlan("HA", TileMatchingParser.ParseGetTileMatchingPlanCommand, tiles.OnPlanMessageReceived);
        // No handler of the controller is given for the tables; its name goes to the parser
        // instead.
        HasTables("HB", message => BaseFeatureParser.ParseTableConfigs(message, tiles.name));
        On("HC", TileMatchingParser.ParseGetTileMatchingPlanProgressCommand, tiles.OnPlanProgressMessageReceived);
        On("HD", TileMatchingParser.ParseTileDrawCommand, tiles.OnTileDrawnMessageReceived);
        On("HE", TileMatchingParser.ParseSetInGameDieCommand, tiles.OnSetInGameLuckyDieMessageReceived);
        // One registration serves both SendReviveDeny and SendReviveAccept; the handler tells them
        // apart by usedRevive in the answer.
        On("HF", TileMatchingParser.ParseReviveCommand, tiles.OnReviveMessageReceived);
        On("HG", TileMatchingParser.ParseUseBreakerBoosterCommand, tiles.OnUseHammerBoosterMessageReceived);
        On("HH", TileMatchingParser.ParseUseTwinBoosterCommand, tiles.OnUseTileTwinBoosterMessageReceived);
        On("HI", TileMatchingParser.ParseUsePlusOneBoosterCommand, tiles.OnUsePlusOneBoosterMessageReceived);
        // HJ and HK share a parser since both bring a plan state and goods, but they need their
        // own handlers, because the last tier's prize is followed by the plan's.
        On("HJ", TileMatchingParser.ParseTileMatchingCollectionModel, tiles.OnCollectTierMessageReceived);
        On("HK", TileMatchingParser.ParseTileMatchingCollectionModel, tiles.OnCollectPlanMessageReceived);
        // HL and HM are listened for here, but no request method below names them.
        On("HL", TileMatchingParser.ParseTileMatchingAwardModelBG, tiles.OnAwardDataReceived);
        On("HM", BaseFeatureParser.ParseEndGameCurrencyAwardedCommand, tiles.OnAwardedMainCurrencyMessageReceived);
    }

    public void SendGetTileMatchingPlanCommand() => Send("HA");

    public void SendGetTableConfigCommand() => Send("HB");

    public IPromise SendGetTileMatchingPlanProgressCommand() => Send("HC");

    public IPromise SendCollectTierCommand() => Send("HJ");

    public IPromise SendCollectPlanCommand() => Send("HK");

    public IPromise SendDrawTileCommand() => Send("HD");

    /// <summary>
    /// Takes the number shown, 1 to 6, and not the index from 0 to 5 that the progress model holds.
    /// </summary>
    public void SendSetLuckyDieCommand(int dieValue) => Send("HE", dieValue);

    public IPromise SendUseHammerBoosterCommand(int tileIndex) => Send("HG", tileIndex);

    public IPromise SendUseTwinBoosterCommand() => Send("HH");

    public IPromise SendUsePlusOneBoosterCommand() => Send("HI");

    public IPromise SendReviveDeny() => Send("HF", GiveUp);

    public IPromise SendReviveAccept() => Send("HF", Pay);

    public void PurgePlan() => Send(TileMatchingDebugCommand.PurgePlan());

    public void SetMainCurrency(int currency) => Send(TileMatchingDebugCommand.SetMainCurrency(currency));

    public void SetBoosterBalanceHammer(int amount) => Send(TileMatchingDebugCommand.SetBoosterBalanceHammer(amount));

    public void SetBoosterBalanceTwin(int amount) => Send(TileMatchingDebugCommand.SetBoosterBalanceTwin(amount));

    public void SetBoosterBalancePlusOne(int amount) => Send(TileMatchingDebugCommand.SetBoosterBalancePlusOne(amount));

    public void SetInGameItems(int amount) => Send(TileMatchingDebugCommand.SetInGameItems(amount));

    public void SetBoosterBarPoints(int amount) => Send(TileMatchingDebugCommand.SetBoosterBarPoints(amount));

    public void SetBoosterBarGood(string boosterType) => Send(TileMatchingDebugCommand.SetBoosterBarGood(boosterType));

    public void SetTierBarItems(int amount) => Send(TileMatchingDebugCommand.SetTierBarItems(amount));

    public void SetTilesContainer(string tiles, bool extraSlotEnabled, int momentumMultiplierValue) =>
        Send(TileMatchingDebugCommand.SetTilesContainer(tiles, extraSlotEnabled, momentumMultiplierValue));

    public void SetMomentum(int momentumValue) => Send(TileMatchingDebugCommand.SetMomentum(momentumValue));

    public void SetTier(int tier) => Send(TileMatchingDebugCommand.SetTier(tier));

    public void FlipRiggedTile(string tile) => Send(TileMatchingDebugCommand.FlipRiggedTile(tile));

    public void SetAlmostCompleteTier() => Send(TileMatchingDebugCommand.AlmostCompleteTier());

    public void SetAlmostCompletePlan() => Send(TileMatchingDebugCommand.AlmostCompletePlan());
}
