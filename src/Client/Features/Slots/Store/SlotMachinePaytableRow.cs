using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>
/// A row in the pay table of the store's slot machine: three symbols and what they pay. It slides out from behind the machine.
/// </summary>
public sealed class SlotMachinePaytableRow : Component
{
    private const int Pulses = 8;

    [FromView]
    private readonly Picture[] _symbolContainer = null!;

    [FromView]
    private readonly Node _won = null!;

    [FromView]
    private readonly TextField _payoutTxt = null!;

    private SKPoint? _visibleStatePosition;

    /// <summary>The pictures of the symbols; the first one belongs to symbol 1.</summary>
    public IReadOnlyList<Sprite> Pictures { get; set; } = [];

    /// <summary>The picture that stands for any symbol.</summary>
    public Sprite? Any { get; set; }

    public void SetSymbols(IEnumerable<int> ids)
    {
        foreach (var (picture, id) in _symbolContainer.Zip(ids))
            picture.Sprite = Pictures.ElementAtOrDefault(id - 1) ?? Any;
    }

    public void SetQuantity(double value) => _payoutTxt.text = Currency.Short(value);

    public void SetWinState(bool win)
    {
        var text = _payoutTxt.Node;
        text.Tween().Kill();
        text.Scale = new SKPoint(1, 1);
        _won.Active = win;
        if (!win)
            return;
        Bg.C.sound.PlaySfx("SLOT_WIN_INDICATOR");
        text.Tween().Scale(1.2, 0.4, Ease.InOutSine).Loop(Pulses, yoyo: true);
    }

    /// <param name="duration">The seconds for which the row slides; with 0, it appears or disappears at once.</param>
    public void SetState(bool shown, double duration, double delay, Ease ease, Action? done = null)
    {
        Node.Tween().Kill();
        SetWinState(false);
        var visible = _visibleStatePosition ??= Node.LocalPosition;
        var hidden = new SKPoint(Node.Parent!.Width / 2, visible.Y);
        var (from, to) = shown ? (hidden, visible) : (visible, hidden);
        if (duration <= 0)
        {
            Node.LocalPosition = to;
            Node.Active = shown;
            done?.Invoke();
            return;
        }
        Node.LocalPosition = from;
        Node.Active = true;
        Node.Tween()
            .MoveLocal(to, duration, ease, from)
            .After(delay)
            .OnDone(() =>
            {
                Node.Active = shown;
                done?.Invoke();
            });
    }
}
