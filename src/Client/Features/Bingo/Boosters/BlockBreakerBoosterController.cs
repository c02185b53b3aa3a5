/*
 * Spends a booster on one blocked tile. A click only sends the request; the answer later runs
 * OnBoosterUse, which plays the effect, melts the tile and ends the selection. The model is left
 * alone at click time, so a failed request has nothing to undo.
 */
using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The booster that melts the ice on a tile.</summary>
public sealed class BlockBreakerBoosterController(BaseBingoController bingo) : BoosterControllerBase(bingo)
{
    public override string type => GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER;

    protected override IBoosterView? boosterView => bingo.GetSubView<IBlockBreakerBoosterView>();

    public override bool IsTileValid(int tierIndex, int tileIndex) => bingo.IsTileBlocked(tierIndex, tileIndex);

    public override bool HasValidTiles() => bingo.HasBlockedTiles();

    public override void OnTileClick(int tierIndex, int tileIndex) =>
        bingo.Hold("a booster", bingo.comms.SendUseBlockBreakerCommand(tierIndex, tileIndex));

    public IEnumerator OnBoosterUse(BingoUseBlockBreakerBoosterModel used)
    {
        if (cards is { } group)
        {
            if (boosterView is { } view)
                yield return view.OnBoosterUse([group.GetTileWorldPosition(used.tierIndex, used.tileIndex)]);
            yield return group.MeltTile(used.tierIndex, used.tileIndex);
        }
        // Cleared after the animations, but outside the check for a card view, so the model
        // follows the answer even when nothing can be shown.
        if (bingo.GetBlockedTiles(used.tierIndex) is { } ice)
            ice[used.tileIndex] = false;
        End(used.balance);
    }
}
