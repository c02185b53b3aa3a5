namespace Kestrune.Client.Lobby;

/// <summary>
/// The list of a contest's prizes beside a running game. It shows the rows that were set before it was opened.
/// </summary>
public sealed class PaytableView : BgViewBehaviour
{
    [FromView]
    private readonly Node _content = null!;

    [FromView]
    private readonly Template _paytableItemViewTemplate = null!;

    [FromView]
    private readonly TextField _titleTxt = null!;

    private List<DataTableDisplayModel> _paytable = [];

    public void SetModel(List<DataTableDisplayModel> rows) => _paytable = rows;

    protected override void OnAdded()
    {
        base.OnAdded();
        _titleTxt.SetTextMapping("ContestLobbyPayTableTitle");
        _content.DestroyChildren();
        foreach (var row in _paytable)
            _paytableItemViewTemplate
                .Create(_content)
                .Get<DataTableDisplayRow>()!
                .SetModel(row, DataTableDisplayRow.PaytableType.ContestLobby);
    }
}
