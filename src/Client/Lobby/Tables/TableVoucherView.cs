namespace Kestrune.Client.Lobby;

/// <summary>
/// Shows on a table that a voucher pays the stake of the next game there, and how much that game can cost all the same.
/// </summary>
public sealed class TableVoucherView : BgViewBehaviour, IModelReceiver<TableModel>
{
    private const int Minute = 60;

    [FromView]
    private readonly Node _vouchersContainer = null!;

    [FromView]
    private readonly TextField _vouchersBetTxt = null!;

    [FromView]
    private readonly TextField _riskTxt = null!;

    /// <summary>For how long the voucher can still be used.</summary>
    [FromView]
    private readonly TextField _expiryTxt = null!;

    [FromView]
    private readonly ButtonIndicator _vouchersCounter = null!;

    /// <summary>The voucher on the button that spends it.</summary>
    [FromView]
    private readonly Node _payment = null!;

    /// <summary>What a game can bring or cost a player without vouchers. Tables that stand in rooms leave that to their rules.</summary>
    [FromView(Optional = true)]
    private readonly Node? _riskContainer = null;

    [FromView(Optional = true)]
    private readonly TextField? _riskWithoutTxt = null;

    /// <summary>Runs until the voucher's remaining minutes change, or the voucher expires.</summary>
    private Timer? _clock;

    private TableModel? _tableModel;

    /// <summary>Whether the view shows the stake that a voucher pays; otherwise it says that the stake is free.</summary>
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
        listeners.Add<long>(Bg.M.player, nameof(PlayerModel.onBalanceUpdate), _ => UpdateVouchers());
        UpdateVouchers();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _clock);
    }

    private void UpdateVouchers()
    {
        Timer.Dispose(ref _clock);
        if (_tableModel is not { } table)
            return;
        var vouchers = table.GetVouchers();
        _vouchersContainer.Active = vouchers.Count > 0;
        if (_riskContainer != null)
            _riskContainer.Active = vouchers.Count == 0;
        _riskTxt.text = Risk.Describe(table);
        if (_riskWithoutTxt != null)
            _riskWithoutTxt.text = _riskTxt.text;
        if (vouchers.Count == 0)
            return;
        if (isDisplayVoucherBet)
            _vouchersBetTxt.text = Currency.Short(table.bet);
        else
            _vouchersBetTxt.SetTextMapping("FREE GAME");
        var left = vouchers.Min(voucher => voucher.expirationDate) - Now.Seconds;
        // Rounded up, since a voucher still pays in its last minute.
        _expiryTxt.text = GoodsDuration.FormatShort((left + Minute - 1) / Minute);
        _clock = new Timer((left - 1) % Minute + 1, 1, UpdateVouchers).Start();
        var count = table.GetVoucherCount();
        _vouchersCounter.UpdateIndicator($"{count}", count > 1);
        _payment.Active = table.IsTableActive();
    }
}
