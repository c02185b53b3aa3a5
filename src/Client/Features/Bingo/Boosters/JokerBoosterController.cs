/*
 * Marks a tile of the player's choice. A click highlights the tile and sends the request, and the
 * answer runs OnBoosterUse, which takes the card's changes from tierUpdateData. Only marked tiles
 * are ruled out, so a blocked one can be chosen too.
 */
using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The booster that marks any tile.</summary>
public sealed class JokerBoosterController(BaseBingoController bingo) : BoosterControllerBase(bingo)
{
    public override string type => GoodBingoBooster.NAME_BOOSTER_JOKER;

    protected override IBoosterView? boosterView => bingo.GetSubView<IJokerBoosterView>();

    public override bool IsTileValid(int tierIndex, int tileIndex) => !bingo.IsTileMarked(tierIndex, tileIndex);

    public override void OnTileClick(int tierIndex, int tileIndex)
    {
        cards?.HighlightTile(tierIndex, tileIndex);
        bingo.Hold("a booster", bingo.comms.SendUseJokerCommand(tierIndex, tileIndex));
    }

    public IEnumerator OnBoosterUse(BingoUseJokerBoosterModel used)
    {
        var update = used.tierUpdateData;
        bingo.HitCrates(update);
        if (cards is { } group && boosterView is { } view)
            yield return view.OnBoosterUse([group.GetTileWorldPosition(update.tierIndex, used.tileIndex)]);
        // Comes before ShowJoker, so the selection is gone and the new count is set before the
        // card's changes are shown.
        End(used.balance);
        yield return bingo.ShowJoker(update);
    }
}
