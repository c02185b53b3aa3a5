using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The booster that links two tiles of a card, which are marked together from then on.</summary>
public sealed class MagnetBoosterController(BaseBingoController bingo) : BoosterControllerBase(bingo)
{
    /// <summary>The card and tile that were chosen as the first of a pair; null while none is chosen.</summary>
    private (int Tier, int Tile)? _first;

    public override string type => GoodBingoBooster.NAME_BOOSTER_MAGNET;

    protected override IBoosterView? boosterView => bingo.GetSubView<IMagnetBoosterView>();

    public override bool IsTileValid(int tierIndex, int tileIndex) =>
        !bingo.IsTileMarked(tierIndex, tileIndex)
        && !bingo.IsTileBlocked(tierIndex, tileIndex)
        && !bingo.IsTileMagnetized(tierIndex, tileIndex);

    public override void OnTileClick(int tierIndex, int tileIndex)
    {
        var first = _first;
        _first = null;
        if (first is { } last && (last == (tierIndex, tileIndex) || last.Tier != tierIndex))
            cards?.PlayTileReadyForSelectionAnimation(last.Tier, last.Tile);
        if (first == (tierIndex, tileIndex))
            return;
        cards?.HighlightTile(tierIndex, tileIndex);
        if (first?.Tier == tierIndex)
            bingo.Hold("a booster", bingo.comms.SendUseMagnetCommand(tierIndex, first.Value.Tile, tileIndex));
        else
            _first = (tierIndex, tileIndex);
    }

    public override void OnSelected()
    {
        // The lounge may have closed by itself after the first tile of a pair was chosen.
        _first = null;
        base.OnSelected();
    }

    public override void OnRefused() => _first = null;

    public IEnumerator OnBoosterUse(BingoUseMagnetBoosterModel used)
    {
        var (one, other) = (used.tileIndex_1, used.tileIndex_2);
        yield return cards?.MagnetizeTiles(used.tierIndex, one, other);
        if (bingo.GetMagnetTiles(used.tierIndex) is { } pairs)
            (pairs[one], pairs[other]) = (other, one);
        End(used.balance);
    }
}
