namespace Kestrune.Client.Lobby;

/// <summary>The list of prizes beside the list of a contest's or a race's players.</summary>
public sealed class ContestPaytableView : BgViewBehaviour
{
    [FromView]
    private readonly RecyclingList _paytableList = null!;

    [FromView]
    private readonly TextField _payTableTitleTxt = null!;

    private List<DataTableDisplayModel> _paytable = [];
    private DataTableDisplayRow.PaytableType _paytableType = DataTableDisplayRow.PaytableType.ContestLobby;

    public void SetModel(List<DataTableDisplayModel> rows) =>
        SetPaytable(rows, DataTableDisplayRow.PaytableType.ContestLobby);

    /// <param name="prizeDistribution">The ranges of ranks: the first rank, the last one, and the coins that each of them wins.</param>
    public void SetModel(IEnumerable<(int, int, int)> prizeDistribution) =>
        SetPaytable(
            [.. prizeDistribution.Select(prize => new DataTableDisplayModel(prize.Item1, prize.Item2, prize.Item3))],
            DataTableDisplayRow.PaytableType.RaceLobby
        );

    public void SetPaytable(List<DataTableDisplayModel> rows, DataTableDisplayRow.PaytableType type)
    {
        (_paytable, _paytableType) = (rows, type);
        if (isDisplayed && isAddedToHierarchy)
            UpdateView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _paytableList.Bind = (row, index) => row.Get<DataTableDisplayRow>()!.SetModel(_paytable[index], _paytableType);
        UpdateView();
    }

    private void UpdateView()
    {
        _payTableTitleTxt.SetTextMapping("ContestLobbyPayTableTitle");
        _paytableList.Reset(_paytable.Count);
    }
}
