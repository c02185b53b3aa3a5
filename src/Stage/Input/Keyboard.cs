namespace Kestrune.Stage;

/// <summary>
/// Passes keys and text to the component that has the focus. A key that the component doesn't handle goes to those above it. If
/// none handles the key, Tab moves the focus, Escape goes to <see cref="Back"/>, Enter and Space to the
/// <see cref="Button.IsDefault">default button</see>, and anything still unhandled is reported as <see cref="Unused"/>. What the
/// window or a test reports takes effect with the next frame.
/// </summary>
/// <remarks>
/// Only what the pointer could click has the focus. A component that is covered, disabled or hidden loses the focus, and gets it
/// back when it can be clicked again, unless the player has gone on somewhere else.
/// </remarks>
public sealed class Keyboard : SceneSystem
{
    /// <summary>The seconds between two checks of whether the focus can still be reached while things move.</summary>
    private const double LookInterval = 0.05;

    /// <summary>
    /// The seconds for which Enter and Space are ignored after the focus has come back, since they were meant for what has just
    /// closed.
    /// </summary>
    private const double ReturnPause = 0.3;

    private readonly Queue<Action> _waiting = new();

    /// <summary>The components to which the focus returns when they can be reached again, the latest last.</summary>
    private readonly List<Component> _left = [];

    private long _seen;
    private double _lookedAt = double.MinValue;
    private double _returnedAt = double.MinValue;

    public override Phase Phase => Phase.Input;

    public override double? NextWake =>
        _waiting.Count > 0 ? 0
        : (Focused != null || _left.Count > 0) && _seen != Scene.Changes ? _lookedAt + LookInterval
        : null;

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

    /// <summary>Moves the keyboard focus to a component.</summary>
    public void Focus(IFocusable target)
    {
        Look();
        // What is covered can still get the focus back.
        _left.RemoveAll(left => left == target || (left.IsLive && Scene.System<Pointer>().Reaches(left.Node)));
        Set(target);
    }

    /// <summary>Whether a node, or something below it, has the focus or will get it back.</summary>
    public bool Holds(Node node) => IsOn(node, Focused as Component) || _left.Exists(left => IsOn(node, left));

    /// <summary>Takes the focus from a node and everything below it, for good.</summary>
    public void Forget(Node node)
    {
        _left.RemoveAll(left => IsOn(node, left));
        if (IsOn(node, Focused as Component))
            Set(null);
    }

    protected internal override void OnCreate() => Scene.System<Pointer>().Pressed.Add(FocusPressed);

    protected internal override void Step()
    {
        var isLost = Focused is Component { IsLive: false } or { CanFocus: false };
        if (isLost || (_seen != Scene.Changes && Scene.Clock.RealTime >= _lookedAt + LookInterval))
            Look();
        while (_waiting.TryDequeue(out var act))
            Scene.Guard(act, Focused);
    }

    private static bool IsOn(Node node, Component? component) =>
        component != null && (component.Node == node || component.Node.IsBelow(node));

    private void Set(IFocusable? target)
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

    /// <summary>Gives the focus to a pressed text field; a press on anything else takes it away.</summary>
    private void FocusPressed(PointerEvent e)
    {
        if (e.Id == Pointer.ByKey)
            return;
        _left.Clear();
        Set(e.Hit?.FindAbove<ITextTarget>());
    }

    /// <summary>Takes the focus from a component that can't be reached any more, or gives it back to one that can.</summary>
    private void Look()
    {
        if (Focused == null && _left.Count == 0)
            return;
        (_seen, _lookedAt) = (Scene.Changes, Scene.Clock.RealTime);
        if (Focused is Component focused && !IsReachable(focused))
        {
            Set(null);
            _left.Add(focused);
        }
        _left.RemoveAll(left => left.IsDestroyed);
        if (Focused != null || _left.FindLast(IsReachable) is not { } back)
            return;
        _left.Remove(back);
        Set((IFocusable)back);
        _returnedAt = Scene.Clock.RealTime;
    }

    private bool IsReachable(Component component) =>
        component is IFocusable { CanFocus: true }
        && component.IsLive
        && Scene.System<Pointer>().Reaches(component.Node);

    private void Press(KeyStroke stroke)
    {
        Look();
        if (stroke.Key is Key.Enter or Key.Space && Scene.Clock.RealTime < _returnedAt + ReturnPause)
            return;
        if (AskTargets(stroke))
            return;
        var first = Focused == null ? FindDefault() : null;
        if (stroke.Key == Key.Tab)
        {
            var from = Focused ?? _left.LastOrDefault() as IFocusable;
            var next = stroke.Shift ? null : first as IFocusable;
            next ??= FocusOrder.Next(Scene, from, backwards: stroke.Shift);
            if (next != null)
                Focus(next);
        }
        else if (stroke.Key is Key.Enter or Key.Space && first != null)
        {
            // A click, unlike a call of the button, is kept from what has only just appeared.
            if (!stroke.IsRepeat)
                Scene.System<Pointer>().ClickByKey(first.Node.WorldCenter);
        }
        else if (stroke.Key != Key.Escape || stroke.IsRepeat || !Back.Press())
            Unused.Raise(stroke);
    }

    /// <summary>The button for Enter while nothing has the focus; null when there is none, or more than one.</summary>
    private Button? FindDefault() =>
        Scene.Root.FindAll<Button>().FindAll(button => button.IsDefault && IsReachable(button)) is [var only]
            ? only
            : null;

    private bool AskTargets(KeyStroke stroke)
    {
        // The keys would otherwise scroll a list only until the control with the focus is out of sight.
        var list = Focused == null ? _left.LastOrDefault()?.Node.FindAbove<ScrollView>() : null;
        var start =
            list != null && Scene.System<Pointer>().Reaches(list.Node) ? list.Node : (Focused as Component)?.Node;
        for (var node = start; node != null; node = node.Parent)
            foreach (var component in node.Components.ToArray())
                if (component is IKeyTarget target && component.IsLive && target.OnKey(stroke))
                    return true;
        return false;
    }
}
