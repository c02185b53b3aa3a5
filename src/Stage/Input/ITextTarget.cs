using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A component that the keyboard can be given to: by Tab, or by a press when it is typed into.</summary>
public interface IFocusable
{
    /// <summary>False passes it over while it can't be used.</summary>
    bool CanFocus => true;

    void OnFocus() { }

    void OnBlur() { }
}

/// <summary>A component that uses keys while it or something below it has the focus.</summary>
public interface IKeyTarget
{
    /// <summary>True when the key was used; otherwise those above are asked.</summary>
    bool OnKey(KeyStroke stroke);
}

/// <summary>A field that is typed into while it has the focus. A press on it gives it the focus.</summary>
public interface ITextTarget : IFocusable, IKeyTarget
{
    /// <summary>Where the caret stands in the scene, so that an input method can show its choices beside it.</summary>
    SKRect CaretArea { get; }

    /// <summary>Finished text: typed, or chosen in an input method.</summary>
    void OnText(string text);

    /// <summary>
    /// Text that an input method is still composing; it replaces the last such text and is empty when that is over.
    /// Start and length mark the part being worked on, in characters; -1 when not known.
    /// </summary>
    void OnComposition(string text, int start, int length);
}
