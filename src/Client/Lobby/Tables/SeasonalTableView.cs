namespace Kestrune.Client.Lobby;

/// <summary>
/// A row for a table in the lounge of a feature: its stake and rules, a button that opens the table, and one that
/// explains it.
/// </summary>
public sealed class SeasonalTableView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _betText = null!,
        _betAmountText = null!,
        _doubleText = null!,
        _timeText = null!;

    [FromView]
    private readonly Button _infoBtn = null!,
        _playBtn = null!;

    private TableModel? _tableModel;

    private static LobbyModel Lobby => Bg.M.lobby;

    /// <param name="tableModel">The table; null disables the buttons.</param>
    public void Init(TableModel? tableModel)
    {
        _infoBtn.Interactable = _playBtn.Interactable = tableModel != null;
        if (tableModel == null)
            return;
        _tableModel = tableModel;
        _betText.SetTextMapping("lobby triangle bet");
        _betAmountText.text = Currency.Format(tableModel.bet, "", CurrencyFormat.SHORT);
        _doubleText.text = $"{tableModel.maxDoubleValue}";
        _timeText.SetTextMapping("table turn time", tableModel.turnTime);
    }

    protected override void Init()
    {
        base.Init();
        _playBtn.OnClick.Add(OnPlayClick);
        _infoBtn.OnClick.Add(ShowInfo);
    }

    private void ShowInfo() =>
        Bg.C.popups.ShowPopup(SpecialTableView.CreateInfo(_tableModel!), removeCurrent: false, fifo: false);

    private void OnPlayClick()
    {
        var table = _tableModel!;
        if (Bg.M.player.totalBalance < table.bet)
        {
            Bg.C.ims.HandleInsufficiantBalanceEvent(table.bet, false);
            Lobby.gameInProcces = false;
            return;
        }
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        Bg.C.tables.OnPlayClick(table, true, OpenTableRequestOrigin.Topical);
    }
}
