using System.Globalization;

namespace Kestrune.Client.Features.Bingo;

/// <summary>What a tile shows and does, on large or small cards.</summary>
public interface ITileViewData
{
    string GetTileNumber(BaseBingoController bingo, int tierIndex, int tileIndex);

    void OnClick(BaseBingoController bingo, int tierIndex, int tileIndex);

    QuillmarGoodsList? TryGetTileGoods(BaseBingoController bingo, int tierIndex, int tileIndex);
}

/// <summary>The tile of a large card, on which goods can lie and boosters be used.</summary>
public sealed class NormalTileData : ITileViewData
{
    public string GetTileNumber(BaseBingoController bingo, int tierIndex, int tileIndex) =>
        bingo.GetTileNumber(tierIndex, tileIndex).ToString(CultureInfo.InvariantCulture);

    public void OnClick(BaseBingoController bingo, int tierIndex, int tileIndex) =>
        bingo.OnTileClicked(tierIndex, tileIndex);

    public QuillmarGoodsList? TryGetTileGoods(BaseBingoController bingo, int tierIndex, int tileIndex) =>
        bingo.GetTileGoods(tierIndex, tileIndex);
}

/// <summary>The tile of a small card, which has only a number.</summary>
public sealed class MiniTierTileData : ITileViewData
{
    public string GetTileNumber(BaseBingoController bingo, int tierIndex, int tileIndex) =>
        bingo.GetBingoMiniTierModel(tierIndex) is { } card && card.numberedTiles.ContainsIndex(tileIndex)
            ? card.numberedTiles[tileIndex].ToString(CultureInfo.InvariantCulture)
            : "??";

    public void OnClick(BaseBingoController bingo, int tierIndex, int tileIndex) { }

    public QuillmarGoodsList? TryGetTileGoods(BaseBingoController bingo, int tierIndex, int tileIndex) => null;
}
