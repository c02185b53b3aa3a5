namespace Kestrune.Stage;

/// <summary>
/// Passes keys and text to the component that has the focus. A key that the component doesn't handle goes to those above it. If
/// none handles the key, Tab moves the focus, Escape goes to <see cref="Back"/>, and anything still unhandled is reported as
/// <see cref="Unused"/>. What the window or a test reports takes effect with the next frame.
/// </summary>
public sealed class Keyboard : SceneSystem
{
    private readonly Queue<Action> _waiting = new();

    public override Phase Phase => Phase.Input;

    public override double? NextWake => _waiting.Count > 0 ? 0 : null;

    /// <summary>The component that has the keyboard focus; null when none has.</summary>
    public IFocusable? Focused { get; private set; }

    /// <summary>The text field that has the focus, if any. The window accepts text input only while there is one.</summary>
    public ITextTarget? TextTarget => Focused as ITextTarget;

    public Signal FocusChanged { get; } = new();

    public BackKey Back { get; } = new();

    /// <summary>Raised for a key that nothing else has handled, so that it can serve as a shortcut.</summary>
    public Signal<KeyStroke> Unused { get; } = new();

    public void Down(Key key, KeyModifiers modifiers = KeyModifiers.None, bool isRepeat = false) =>
        _waiting.Enqueue(() => Press(new KeyStroke(key, modifiers, isRepeat)));

    /// <summary>Passes typed text to the text field that has the focus, in the next frame.</summary>
    public void Text(string text) => _waiting.Enqueue(() => TextTarget?.OnText(text));

    /// <summary>Reports the text that an input method is composing; see <see cref="ITextTarget.OnComposition"/>.</summary>
    public void Composition(string text, int start = -1, int length = -1) =>
        _waiting.Enqueue(() => TextTarget?.OnComposition(text, start, length));

    /// <summary>Moves the keyboard focus to a component; null takes it away.</summary>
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

    /// <summary>Gives the focus to a pressed text field; a press on anything else takes it away.</summary>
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
