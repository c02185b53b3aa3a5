namespace Kestrune.Client.Lobby;

/// <summary>What the ranks win, beside a running game. The rows are set before the view is shown.</summary>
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
