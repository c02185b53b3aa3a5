namespace Kestrune.Client.Lobby;

/// <summary>A row with a rank in a contest or a race, or a range of ranks, and the prize for it.</summary>
public sealed class DataTableDisplayRow : BgViewBehaviour
{
    private const int Medals = 3;

    [FromView]
    private readonly Node _topBg = null!,
        _rowBg = null!;

    [FromView]
    private readonly TextField _rankTxt = null!,
        _dataTxt = null!;

    /// <summary>The lists that show ranks and what they win.</summary>
    public enum PaytableType
    {
        ContestLobby = 1,
        ContestGame = 2,
        RacePointsInfo = 3,
        RaceLobby = 4,
    }

    public void SetModel(DataTableDisplayModel row, PaytableType type)
    {
        var isTop = row.minRank is >= 1 and <= Medals;
        var isPoints = type == PaytableType.RacePointsInfo;
        (_topBg.Active, _rowBg.Active) = (isTop, !isTop);
        var ranks = isTop || row.minRank == row.maxRank ? $"{row.minRank}" : $"{row.minRank}-{row.maxRank}";
        _rankTxt.text = isPoints ? $"#{ranks}" : ranks;
        _rankTxt.fontColor = ContestColors.OfRank(row.minRank, ContestColors.Other);
        _dataTxt.text = Currency.Short(row.coins) + (isPoints ? " Pts." : "");
    }
}
