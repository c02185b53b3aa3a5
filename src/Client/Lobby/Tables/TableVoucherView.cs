namespace Kestrune.Client.Lobby;

/// <summary>Shows on a table how many games there the player's vouchers pay for; hidden without any.</summary>
public sealed class TableVoucherView : BgViewBehaviour, IModelReceiver<TableModel>
{
    [FromView]
    private readonly Node _vouchersContainer = null!;

    [FromView]
    private readonly TextField _vouchersBetTxt = null!;

    [FromView]
    private readonly ButtonIndicator _vouchersCounter = null!;

    private TableModel? _tableModel;

    /// <summary>Whether the view shows the stake that a voucher pays; otherwise it says that the game is free.</summary>
    public bool isDisplayVoucherBet { get; set; } = true;

    public void SetModel(TableModel model)
    {
        _tableModel = model;
        if (isAddedToHierarchy)
            UpdateVouchers();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.voucherGroup, nameof(VoucherGroupModel.onVouchersChange), UpdateVouchers);
        UpdateVouchers();
    }

    private void UpdateVouchers()
    {
        var count = _tableModel.GetVoucherCount();
        _vouchersContainer.Active = count > 0;
        if (count < 1)
            return;
        if (isDisplayVoucherBet)
            _vouchersBetTxt.text = Currency.Short(_tableModel!.bet);
        else
            _vouchersBetTxt.SetTextMapping("FREE");
        _vouchersCounter.UpdateIndicator($"{count}", count > 1);
    }
}
