namespace Kestrune.Client.Features.Slots;

/// <summary>One press spins once. Held, it spins until it is pressed again.</summary>
public sealed class SpinButtonScript : Button
{
    [FromView]
    private readonly TextField _spinLabel = null!;

    private double HoldCheckFloat;
    private bool StartHoldCheck;

    public Painter? ActiveColour { get; set; }

    /// <summary>While it is busy.</summary>
    public Painter? InActiveColour { get; set; }

    /// <summary>While a press would stop something.</summary>
    public Painter? AutoSpinColour { get; set; }

    /// <summary>Seconds after which a press counts as held.</summary>
    public float HoldButtonCheckFloat { get; set; } = 0.6f;

    protected override bool Idle => !StartHoldCheck;

    private SlotGameManager Game => Node.FindAbove<SlotGameManager>()!;

    /// <param name="active">A press would spin.</param>
    /// <param name="auto">It spins by itself.</param>
    /// <param name="canStop">A press would stop the reels.</param>
    public void SetButtonActive(bool active, bool auto, bool canStop = false)
    {
        var stops = auto || canStop;
        Node.Get<Panel>()!.Painter =
            stops ? AutoSpinColour
            : active ? ActiveColour
            : InActiveColour;
        _spinLabel.SetTextMapping(stops ? "slots stop" : "slots spin");
        Refresh();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Primary || !IsUsable || !Game.CanRunSlots)
            return;
        var wasAuto = Game.AutoSpin;
        if (wasAuto)
            Game.StopQuickly();
        else
            LetReelsPause();
        Game.EndAutoSpin();
        HoldCheckFloat = 0;
        // The press that ends many spins doesn't begin another one.
        StartHoldCheck = !wasAuto;
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        if (StartHoldCheck && Game.CanRunSlots)
        {
            PlaySound();
            Game.StartSlots(false);
        }
        StartHoldCheck = false;
    }

    /// <summary>Press and release have said it all.</summary>
    public override void OnPointerClick(PointerEvent e) { }

    protected override void OnEnable()
    {
        base.OnEnable();
        OnClick.Add(Spin);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OnClick.Remove(Spin);
        StartHoldCheck = false;
    }

    protected override void OnUpdate()
    {
        if (!StartHoldCheck)
            return;
        HoldCheckFloat += Scene.Clock.Delta;
        if (HoldCheckFloat < HoldButtonCheckFloat)
            return;
        StartHoldCheck = false;
        Game.StartSlots(true);
    }

    /// <summary>By key.</summary>
    private void Spin()
    {
        if (!Game.CanRunSlots)
            return;
        if (Game.AutoSpin)
        {
            Game.EndAutoSpin();
            return;
        }
        LetReelsPause();
        Game.StartSlots(false);
    }

    /// <summary>A quick stop holds until a press begins the next spin.</summary>
    private void LetReelsPause()
    {
        if (!Game.IsSpinning)
            Game.DefaultWaitTime = SlotGameManager.ReelPause;
    }
}
