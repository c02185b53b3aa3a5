namespace Kestrune.Stage;

/// <summary>The keys that the stage knows. Letters are here for shortcuts; what the player types also arrives as text.</summary>
public enum Key
{
    None,
    Enter,
    Escape,
    Tab,
    Space,
    Backspace,
    Delete,
    Insert,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
}

/// <summary>
/// The modifier keys held together with a key, named by their purpose, since systems use different keys for the same purpose.
/// </summary>
[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,

    /// <summary>The modifier for shortcuts: Command on a Mac, Ctrl elsewhere.</summary>
    Command = 2,

    Alt = 4,

    /// <summary>The modifier with which the arrow keys move by words: Option on a Mac, Ctrl elsewhere.</summary>
    Word = 8,
}

/// <summary>A key that was pressed, or that repeats because it is held down.</summary>
public readonly record struct KeyStroke(Key Key, KeyModifiers Modifiers = KeyModifiers.None, bool IsRepeat = false)
{
    public bool Shift => Modifiers.HasFlag(KeyModifiers.Shift);

    public bool Command => Modifiers.HasFlag(KeyModifiers.Command);

    public bool Word => Modifiers.HasFlag(KeyModifiers.Word);
}
