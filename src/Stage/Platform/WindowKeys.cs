/*
 * Maps SDL's key codes, mouse buttons, modifier masks and cursor shapes with pure lookups that
 * keep no changing state. WindowInput calls them for the events it handles and for the cursors it
 * creates. Null from either Find means that the stage has no counterpart, and the caller then
 * skips the event.
 */
using SDL;

namespace Kestrune.Stage;

/// <summary>Translates the system's codes for keys, buttons and cursors to those of the stage.</summary>
internal static class WindowKeys
{
    /// <summary>
    /// Several codes may share one key, as both Enter keys do, so the table can't be read
    /// backwards.
    /// </summary>
    private static readonly Dictionary<SDL_Keycode, Key> Keys = new()
    {
        [SDL_Keycode.SDLK_RETURN] = Key.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_ESCAPE] = Key.Escape,
        [SDL_Keycode.SDLK_AC_BACK] = Key.Escape,
        [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_SPACE] = Key.Space,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete,
        [SDL_Keycode.SDLK_INSERT] = Key.Insert,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
    };

    /// <summary>
    /// Letters and F1 to F12 are found by their distance from the first: SDLK_C lies 2 after SDLK_A
    /// and gives Key.A + 2. This needs Key to list both runs without gaps and in the same order.
    /// </summary>
    public static Key? Find(SDL_Keycode code) =>
        code is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z ? Key.A + (int)(code - SDL_Keycode.SDLK_A)
        : code is >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 ? Key.F1 + (int)(code - SDL_Keycode.SDLK_F1)
        : Keys.TryGetValue(code, out var key) ? key
        : null;

    public static PointerButton? Find(SDLButton button) =>
        button switch
        {
            SDLButton.SDL_BUTTON_LEFT => PointerButton.Primary,
            SDLButton.SDL_BUTTON_RIGHT => PointerButton.Secondary,
            SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
            _ => null,
        };

    /// <summary>
    /// One held key can set two flags. Ctrl gives Command and Word outside macOS, but nothing on
    /// macOS, where Cmd gives Command and Option gives both Alt and Word. SDL's masks cover the
    /// left and right keys together, hence the tests against zero.
    /// </summary>
    public static KeyModifiers Modifiers(SDL_Keymod held)
    {
        var isMac = OperatingSystem.IsMacOS();
        var modifiers = KeyModifiers.None;
        if ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0)
            modifiers |= KeyModifiers.Shift;
        if ((held & (isMac ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL)) != 0)
            modifiers |= KeyModifiers.Command;
        if ((held & SDL_Keymod.SDL_KMOD_ALT) != 0)
            modifiers |= KeyModifiers.Alt;
        if ((held & (isMac ? SDL_Keymod.SDL_KMOD_ALT : SDL_Keymod.SDL_KMOD_CTRL)) != 0)
            modifiers |= KeyModifiers.Word;
        return modifiers;
    }

    /// <summary>
    /// A shape without its own case gets the system's default cursor, so a new CursorShape shows
    /// that until it is added here.
    /// </summary>
    public static SDL_SystemCursor Cursor(CursorShape shape) =>
        shape switch
        {
            CursorShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
            CursorShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
            CursorShape.Move => SDL_SystemCursor.SDL_SYSTEM_CURSOR_MOVE,
            CursorShape.Forbidden => SDL_SystemCursor.SDL_SYSTEM_CURSOR_NOT_ALLOWED,
            _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
        };
}
