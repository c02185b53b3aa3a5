/*
 * Feeds mouse, touch, key and text events from the window's loop into one scene's pointer and
 * keyboard, and carries the scene's wishes back to the system: cursor shape, text input and caret
 * place. Events come in through Handle, while the way back runs through two subscriptions made in
 * the constructor and undone in Dispose. The window makes a new instance when it shows another
 * scene and disposes the previous one first. It lends its native handle, which must outlive this
 * object.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>Translates the system's pointer and key events to those of the scene.</summary>
internal sealed unsafe class WindowInput : IDisposable
{
    private readonly SDL_Window* _window;
    private readonly Scene _scene;
    private readonly Pointer _pointer;
    private readonly Keyboard _keyboard;
    /// <summary>
    /// The finger in slot i is reported as number i + 1, and a default entry marks a free slot.
    /// Entries are never removed, since that would renumber fingers still on the screen.
    /// </summary>
    private readonly List<SDL_FingerID> _fingers = [];
    /// <summary>
    /// One system cursor per shape, made on first use and owned here until Dispose. They are kept
    /// as IntPtr because C# allows no pointer type as a type argument.
    /// </summary>
    private readonly Dictionary<CursorShape, IntPtr> _cursors = [];

    public WindowInput(Scene scene, SDL_Window* window)
    {
        _window = window;
        _scene = scene;
        _pointer = scene.System<Pointer>();
        _keyboard = scene.System<Keyboard>();
        // Touches are handled as touches; otherwise the system would report them as mouse events too.
        SDL_SetHint("SDL_TOUCH_MOUSE_EVENTS"u8, "0"u8);
        _pointer.CursorChanged.Add(Show);
        _keyboard.FocusChanged.Add(SwitchTextInput);
    }

    /// <summary>
    /// Gets the events that the window's own Handle hasn't used up. A button or key for which
    /// WindowKeys finds nothing matches no case and is dropped.
    /// </summary>
    public void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                _pointer.Move(Place(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when WindowKeys.Find(e.button.Button) is { } button:
                _pointer.Press(Place(e.button.x, e.button.y), button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when WindowKeys.Find(e.button.Button) is { } button:
                _pointer.Release(Place(e.button.x, e.button.y), button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // SDL counts a turn away from the user as positive, so the sign of y is flipped
                // for the scene, while x stays.
                _pointer.Wheel(Place(e.wheel.mouse_x, e.wheel.mouse_y), new SKPoint(e.wheel.x, -e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                _pointer.Leave();
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Touch(e.tfinger, TouchPhase.Began);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Touch(e.tfinger, TouchPhase.Moved);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Touch(e.tfinger, TouchPhase.Ended);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Touch(e.tfinger, TouchPhase.Cancelled);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when WindowKeys.Find(e.key.key) is { } key:
                _keyboard.Down(key, WindowKeys.Modifiers(e.key.mod), e.key.repeat);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                _keyboard.Text(e.text.GetText() ?? "");
                // The text just entered may have moved the caret, so the system needs its new
                // place.
                PlaceInputMethod();
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                _keyboard.Composition(e.edit.GetText() ?? "", e.edit.start, e.edit.length);
                PlaceInputMethod();
                break;
        }
    }

    /// <summary>Ends all presses and drags, since the button may be released over another program, which nobody reports.</summary>
    public void LoseFocus() => _pointer.CancelAll();

    /// <summary>
    /// The previous scene lives on after a switch, so without the removals it could still change
    /// this window's cursor and text input.
    /// </summary>
    public void Dispose()
    {
        _pointer.CursorChanged.Remove(Show);
        _keyboard.FocusChanged.Remove(SwitchTextInput);
        foreach (var cursor in _cursors.Values)
            SDL_DestroyCursor((SDL_Cursor*)cursor);
    }

    private SKPoint Place(float x, float y)
    {
        // Mouse places come in window coordinates; the density turns them into pixels, which the
        // pointer converts further. At a density of 2, x = 100 becomes pixel 200.
        var density = SDL_GetWindowPixelDensity(_window);
        return _pointer.FromPixels(new SKPoint(x * density, y * density));
    }

    /// <summary>
    /// Reports a touch to the scene with small finger numbers and places in the scene's units. The system's finger numbers only
    /// grow, and its places are fractions of the window.
    /// </summary>
    private void Touch(SDL_TouchFingerEvent finger, TouchPhase phase)
    {
        var index = _fingers.IndexOf(finger.fingerID);
        if (index < 0 && phase == TouchPhase.Began)
        {
            // The first free slot is used again before the list grows. If fingers 7 and 8 are down
            // as numbers 1 and 2 and 7 lifts, a new finger 9 becomes number 1, while 8 stays 2.
            index = _fingers.IndexOf(default);
            if (index < 0)
            {
                index = _fingers.Count;
                _fingers.Add(default);
            }
            _fingers[index] = finger.fingerID;
        }
        // A move or an end of a finger whose start wasn't seen has no slot and is ignored.
        if (index < 0)
            return;
        _pointer.Touch(index + 1, phase, new SKPoint(finger.x * _scene.Size.Width, finger.y * _scene.Size.Height));
        if (phase is TouchPhase.Ended or TouchPhase.Cancelled)
            _fingers[index] = default;
    }

    private void Show(CursorShape shape)
    {
        if (!_cursors.TryGetValue(shape, out var cursor))
            _cursors[shape] = cursor = (IntPtr)SDL_CreateSystemCursor(WindowKeys.Cursor(shape));
        SDL_SetCursor((SDL_Cursor*)cursor);
    }

    private void SwitchTextInput()
    {
        // SDL sends text events only between start and stop, so they are switched on just while
        // something in the scene takes text.
        if (_keyboard.TextTarget == null)
        {
            SDL_StopTextInput(_window);
            return;
        }
        SDL_StartTextInput(_window);
        PlaceInputMethod();
    }

    /// <summary>Tells the system where the caret is, so that an input method shows its suggestions beside it.</summary>
    private void PlaceInputMethod()
    {
        if (_keyboard.TextTarget is not { } target)
            return;
        // From scene units to window coordinates, the reverse of the way in: with 3 pixels per
        // unit and a density of 2, the scale is 1.5, and a caret at 100 is reported at 150.
        var scale = _scene.PixelsPerUnit / SDL_GetWindowPixelDensity(_window);
        var caret = target.CaretArea;
        var area = new SDL_Rect
        {
            x = (int)(caret.Left * scale),
            y = (int)(caret.Top * scale),
            w = (int)(caret.Width * scale),
            h = (int)(caret.Height * scale),
        };
        SDL_SetTextInputArea(_window, &area, 0);
    }
}
