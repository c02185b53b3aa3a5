namespace Kestrune.Stage;

/// <summary>
/// The keys, and who gets them. The window (or a test) tells it what is pressed and typed; with the next frame it
/// reaches the component that has the focus, then those above it, and what nobody uses moves the focus or leads back.
/// </summary>
public sealed class Keyboard : SceneSystem
{
    private readonly Queue<Action> _waiting = new();

    public override Phase Phase => Phase.Input;

    public override double? NextWake => _waiting.Count > 0 ? 0 : null;

    /// <summary>The component that has the keyboard.</summary>
    public IFocusable? Focused { get; private set; }

    /// <summary>The field that is typed into; the window has text input on while there is one.</summary>
    public ITextTarget? TextTarget => Focused as ITextTarget;

    public Signal FocusChanged { get; } = new();

    public BackKey Back { get; } = new();

    /// <summary>Keys that meant nothing to anybody, for shortcuts.</summary>
    public Signal<KeyStroke> Unused { get; } = new();

    public void Down(Key key, KeyModifiers modifiers = KeyModifiers.None, bool isRepeat = false) =>
        _waiting.Enqueue(() => Press(new KeyStroke(key, modifiers, isRepeat)));

    /// <summary>Something was typed.</summary>
    public void Text(string text) => _waiting.Enqueue(() => TextTarget?.OnText(text));

    /// <summary>An input method is composing a text; see <see cref="ITextTarget.OnComposition"/>.</summary>
    public void Composition(string text, int start = -1, int length = -1) =>
        _waiting.Enqueue(() => TextTarget?.OnComposition(text, start, length));

    /// <summary>Gives the keyboard to a component, or to none.</summary>
    public void Focus(IFocusable? target)
    {
        if (target == Focused)
            return;
        var before = Focused;
        Focused = target;
        if (before != null)
            Scene.Guard(before.OnBlur, before);
        if (target != null && Focused == target)
            Scene.Guard(target.OnFocus, target);
        FocusChanged.Raise();
    }

    protected internal override void OnCreate() => Scene.System<Pointer>().Pressed.Add(FocusPressed);

    protected internal override void Step()
    {
        if (Focused is Component { IsLive: false } || Focused is { CanFocus: false })
            Focus(null);
        while (_waiting.TryDequeue(out var act))
            Scene.Guard(act, Focused);
    }

    /// <summary>A field is typed into where it was pressed; a press on anything else ends the typing.</summary>
    private void FocusPressed(PointerEvent e) => Focus(e.Hit?.FindAbove<ITextTarget>());

    private void Press(KeyStroke stroke)
    {
        if (AskTargets(stroke))
            return;
        if (stroke.Key == Key.Tab)
            Focus(FocusOrder.Next(Scene, Focused, backwards: stroke.Shift) ?? Focused);
        else if (stroke.Key != Key.Escape || stroke.IsRepeat || !Back.Press())
            Unused.Raise(stroke);
    }

    private bool AskTargets(KeyStroke stroke)
    {
        for (var node = (Focused as Component)?.Node; node != null; node = node.Parent)
            foreach (var component in node.Components.ToArray())
                if (component is IKeyTarget target && component.IsLive && target.OnKey(stroke))
                    return true;
        return false;
    }
}
