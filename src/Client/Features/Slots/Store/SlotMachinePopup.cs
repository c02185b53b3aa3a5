using System.Collections;

namespace Kestrune.Client.Features.Slots;

/// <summary>
/// The popup with a pull at the store's slot machine, sold or given away by a message. The server decides what is won.
/// </summary>
public sealed class SlotMachinePopup : OwingPopup, IPurchasePopup, IPurchaseCancelled, IFeatureSkinReceiver
{
    private const double _spinDuration = 4;
    private const double _showSummaryDelay = 0.5;
    private const double _showPaytableDelay = 0.5;

    /// <summary>The index of the symbol that stands in the middle of a reel at rest.</summary>
    private const int ResultPlace = 1;

    [FromView("reels")]
    private readonly SlotMachineView _slotMachine = null!;

    private SlotMachineModel _model = new();
    private IMSInteractionZone _iZone = new();
    private QuillmarGoodsList? _won;

    public SlotMachinePopup() => transitionOut = SLIDE_OUT_DOWN;

    private string Price => IMSModelParser.ParseCashierItem(_iZone, 0).GetPriceText();

    /// <summary>
    /// Creates the popup. The promise is rejected when the message doesn't bring one prize for each row of the pay table.
    /// </summary>
    public static IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone)
    {
        var model = SlotMachineModel.FromIMSModel(
            ModelParser.ParsePODynamicContent(iZone.Content.FirstOrDefault() ?? [])
        );
        if (model.slotsMachinePayTable.Count != model.paytableRowsPatterns.Length)
            return Promises.Reject<BgPopupBase>($"the slot machine can't show what {iZone} pays");
        if (Bg.C.ims.IsBuyAction(iZone.ActionAt(0)?.Id ?? 0))
            model.Sell(IMSModelParser.ParseCashierItem(iZone, 0));
        return BgViewFactory
            .CreateAsync<SlotMachinePopup>(
                Bg.assets.templates.slotsMachine,
                iZone,
                popup => (popup._model, popup._iZone) = (model, iZone)
            )
            .Then(BgPopupBase (popup) => popup);
    }

    /// <summary>Shows the symbols with the pictures of the message's skin. Those that the skin lacks stay the same.</summary>
    public void SetSkin(FeatureSkin skin) => _slotMachine.SetSkin(skin);

    /// <summary>Starts the pull that the player has bought; false when this popup has already shown one.</summary>
    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        if (_won != null)
            return false;
        Spin(goods);
        return true;
    }

    public void OnPurchaseCancelled() => SetButtons(true);

    /// <summary>Shows the pay table and the reels, and on the button the price of a pull that is for sale.</summary>
    public void UpdateView(SlotMachineModel model)
    {
        _model = model;
        for (var row = 0; row < model.paytableRowsPatterns.Length; row++)
            _slotMachine.SetPaytableRow(
                row,
                model.paytableRowsPatterns[row],
                model.slotsMachinePayTable[row].GetGoodsCoinsValue()
            );
        for (var reel = 0; reel < _slotMachine.reelCount; reel++)
            _slotMachine.SetReelSymbols(reel, model.initalReels[reel], ResultPlace);
        var spin = Bg.M.text.GetText("slot machine spin button");
        _slotMachine.spinBtn.SetText(_model.isForSale ? $"{spin} {Price}" : spin);
        this.Tween().Wait(_showPaytableDelay).OnDone(() => _slotMachine.SetPaytableState(shown: true, animated: true));
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.SetModalAlpha(BgPopupManager.MODAL_BG_ALPHA_DARKER);
        listeners.Add(_slotMachine.spinBtn.OnClick, OnSpinClick);
        listeners.Add(_slotMachine.collectBtn.OnClick, () => Run(Collect()));
        if (!isFirstTimeAdded)
            return;
        TrackingImpressionsController.instance.FireImpressionTracking(_iZone);
        if (_model.slotsMachinePayTable.Count > 0)
            UpdateView(_model);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.C.ims.onBonusReceived = null;
    }

    private void OnSpinClick()
    {
        SetButtons(false);
        if (_model.isForSale)
        {
            Bg.C.ims.imsHandler.ExecuteAction(_iZone, 0);
            return;
        }
        Bg.C.ims.onBonusReceived = Spin;
        Bg.C.ims.SendClaimBonusData(_iZone, 0).Done(() => { }, ReactivateSpinButtons);
    }

    private void ReactivateSpinButtons(Exception error)
    {
        Bg.ReportError($"no pull at the slot machine: {error.Message}");
        Bg.C.ims.onBonusReceived = null;
        if (!IsDestroyed)
            SetButtons(true);
    }

    private void Spin(QuillmarGoodsList won)
    {
        _won = won;
        owed.Add(won);
        SetButtons(false);
        _model.slotMachineChipsAmount = won.GetGoodsCoinsValue();
        _model.slotMachineTotalChipsAmount = Bg.M.player.balance + _model.slotMachineChipsAmount;
        Bg.Report($"{_model}");
        var row = _model.FindRow(_model.slotMachineChipsAmount);
        if (row >= 0)
            Run(SpinSlot(row));
        else
        {
            Bg.ReportError(
                $"{_model.slotMachineChipsAmount} is not a valid amount. choose first value of a paytable row."
            );
            ShowSummary();
        }
    }

    private IEnumerator SpinSlot(int row)
    {
        _slotMachine.StartSpin();
        yield return Wait.Seconds(_spinDuration);
        var reels = _model.BuildResultReels(row, Random.Shared);
        for (var i = 0; i < reels.Length; i++)
            _slotMachine.SetReelSymbols(i, reels[i]);
        var stand = false;
        _slotMachine.StopSpin([.. reels.Select(_ => ResultPlace)], row, () => stand = true);
        yield return () => stand;
        yield return Wait.Seconds(_showSummaryDelay);
        ShowSummary();
    }

    private void ShowSummary()
    {
        _slotMachine.SetSummaryBonusAmount(_model.slotMachineChipsAmount);
        _slotMachine.SetSummaryState(shown: true, animated: true);
        closeButton?.button.Interactable = true;
    }

    private IEnumerator Collect()
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_COLLECT");
        _slotMachine.collectBtn.Interactable = false;
        closeButton?.button.Interactable = false;
        if (_won is { } goods && owed.HandOver(goods))
        {
            // A routine of the popup would end with it, and the coins might not arrive.
            var flight = FrameHooks.StartRoutine(Bg.C.goods.CollectRewards(goods, _slotMachine.summaryCoin));
            yield return () => flight.IsDone;
        }
        Close();
    }

    private void SetButtons(bool areUsable)
    {
        _slotMachine.spinBtn.Interactable = areUsable;
        closeButton?.button.Interactable = areUsable;
    }
}
