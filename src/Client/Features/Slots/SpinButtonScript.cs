namespace Kestrune.Client.Features.Slots;

/// <summary>The button that starts a spin. Holding it lets spins follow each other, and another press ends them.</summary>
public sealed class SpinButtonScript : Button
{
    [FromView]
    private readonly TextField _spinLabel = null!;

    private double HoldCheckFloat;
    private bool StartHoldCheck;

    /// <summary>Whether the button offers to stop the reels or the automatic spins.</summary>
    private bool _stops;

    public Painter? ActiveColour { get; set; }

    /// <summary>The look of the button while it offers neither to spin nor to stop.</summary>
    public Painter? InActiveColour { get; set; }

    /// <summary>The look of the button while it offers to stop the reels or the automatic spins.</summary>
    public Painter? AutoSpinColour { get; set; }

    /// <summary>The seconds after which a press counts as held.</summary>
    public float HoldButtonCheckFloat { get; set; } = 0.6f;

    protected override bool Idle => !StartHoldCheck;

    private SlotGameManager Game => Node.FindAbove<SlotGameManager>()!;

    /// <param name="active">Whether the button offers to start a spin.</param>
    /// <param name="auto">Whether each spin is followed by another one automatically.</param>
    /// <param name="canStop">Whether the button offers to stop the reels.</param>
    public void SetButtonActive(bool active, bool auto, bool canStop = false)
    {
        _stops = auto || canStop;
        Node.Get<Panel>()!.Painter =
            _stops ? AutoSpinColour
            : active ? ActiveColour
            : InActiveColour;
        _spinLabel.SetTextMapping(_stops ? "slots stop" : "slots spin");
        Refresh();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsUsable || !Game.CanRunSlots)
            return;
        HoldCheckFloat = 0;
        // A press that stops something never begins another spin, however long it lasts.
        StartHoldCheck = !_stops;
        if (_stops)
        {
            PlaySound();
            Game.StopQuickly();
        }
        else
            LetReelsPause();
        Game.EndAutoSpin();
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

    /// <summary>Does nothing, since pressing and releasing are handled already.</summary>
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

    /// <summary>Starts a spin, or ends the automatic spins, when the button is pressed with a key.</summary>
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

    /// <summary>
    /// Lets the reels stop one after the other in the next spin, even if the player has cut the last one short.
    /// </summary>
    private void LetReelsPause()
    {
        if (!Game.IsSpinning)
            Game.DefaultWaitTime = SlotGameManager.ReelPause;
    }
}
