using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>The store's slot machine: its reels, the pay table, and the win when the reels have stopped.</summary>
public sealed class SlotMachineView : BgViewBehaviour
{
    private const double _paytableRowAnimationDuration = 0.8;
    private const double _paytableRowAnimationDelay = 0.5;
    private const double _summaryAnimationDuration = 0.5;
    private const double PaytableSound = 0.5;
    private const double IntroTime = 5;

    [FromView]
    private readonly SlotMachine _slotMachine = null!;

    [FromView]
    private readonly SlotMachinePaytableRow[] _paytableRows = null!;

    [FromView]
    private readonly Button _spinBtn = null!,
        _collectBtn = null!;

    [FromView]
    private readonly Node _summaryContainer = null!,
        _summaryCoin = null!;

    [FromView]
    private readonly TextField _bonusTxt = null!;

    private SKPoint _summaryContainerVisiblePos;

    public IReadOnlyList<SlotMachinePaytableRow> paytableRows => _paytableRows;

    public Button spinBtn => _spinBtn;

    public Button collectBtn => _collectBtn;

    /// <summary>The node from which the collected coins fly to the balance.</summary>
    public Node summaryCoin => _summaryCoin;

    public int reelCount => _slotMachine.reelCount;

    /// <summary>Shows the symbols with the pictures of a skin. Those that the skin lacks stay the same.</summary>
    public void SetSkin(FeatureSkin skin)
    {
        foreach (var reel in Node.FindAll<SlotMachineReel>(includeInactive: true))
            reel.Pictures = ImageUtils.Dress(reel.Pictures, skin.sprites);
        foreach (var row in _paytableRows)
            row.Pictures = ImageUtils.Dress(row.Pictures, skin.sprites);
    }

    public void SetReelSymbols(int reelIndex, IEnumerable<int> ids, int? center = null) =>
        _slotMachine.SetReelSymbols(reelIndex, ids, center);

    public IEnumerable<int> GetReelSymbols(int reelIndex) => _slotMachine.GetReelSymbols(reelIndex);

    public void StartSpin()
    {
        Bg.C.sound.StopFXSound("SLOT_INTRO");
        Bg.C.sound.PlaySfx("SLOT_REEL_SPIN");
        _slotMachine.Spin();
    }

    /// <param name="results">For each reel the index of the symbol on which it stops.</param>
    /// <param name="winningRow">The index of the row in the pay table that has won.</param>
    /// <param name="stopped">Called when all reels have stopped.</param>
    public void StopSpin(IReadOnlyList<int> results, int winningRow, Action? stopped = null) =>
        _slotMachine.StopSpin(
            results,
            () =>
            {
                _paytableRows[winningRow].SetWinState(true);
                stopped?.Invoke();
            }
        );

    public void SetPaytableRow(int row, IEnumerable<int> ids, double quantity)
    {
        _paytableRows[row].SetSymbols(ids);
        _paytableRows[row].SetQuantity(quantity);
    }

    /// <summary>Shows or hides the pay table. If this is animated, its rows slide in pairs, one on each side.</summary>
    public void SetPaytableState(bool shown, bool animated, Action? done = null)
    {
        this.Tween().Wait(PaytableSound).OnDone(() => Bg.C.sound.PlaySfx("SLOT_PAYTABLE_SLIDERS"));
        var half = _paytableRows.Length / 2;
        for (var i = 0; i < half; i++)
        {
            var (duration, delay) = (animated ? _paytableRowAnimationDuration : 0, _paytableRowAnimationDelay * i);
            _paytableRows[i].SetState(shown, duration, delay, Ease.OutBack);
            _paytableRows[i + half].SetState(shown, duration, delay, Ease.OutBack, i == half - 1 ? done : null);
        }
    }

    public void SetSummaryBonusAmount(double value) => _bonusTxt.text = Currency.Long(value);

    public void SetSummaryState(bool shown, bool animated)
    {
        var visible = _summaryContainerVisiblePos;
        var hidden = new SKPoint(visible.X, visible.Y + _summaryContainer.Height);
        var (from, to) = shown ? (hidden, visible) : (visible, hidden);
        _summaryContainer.Tween().Kill();
        if (!animated)
        {
            _summaryContainer.LocalPosition = to;
            _summaryContainer.Active = shown;
            return;
        }
        _summaryContainer.Active = true;
        _summaryContainer
            .Tween()
            .MoveLocal(to, _summaryAnimationDuration, Ease.Linear, from)
            .OnDone(() => _summaryContainer.Active = shown);
    }

    protected override void Init()
    {
        base.Init();
        _summaryContainerVisiblePos = _summaryContainer.LocalPosition;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (isFirstTimeAdded)
        {
            foreach (var row in _paytableRows)
                row.SetState(false, 0, 0, Ease.InOutSine);
            SetSummaryState(false, animated: false);
        }
        Bg.C.sound.PlaySfx("SLOT_INTRO");
        this.Tween().Wait(IntroTime).OnDone(() => Bg.C.sound.PlaySfx("SLOT_INTRO_LOOP", int.MaxValue));
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        this.Tween().Kill();
        Bg.C.sound.StopFXSound("SLOT_INTRO");
        Bg.C.sound.StopFXSound("SLOT_INTRO_LOOP");
    }
}
