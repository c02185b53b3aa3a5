using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A component that can have the keyboard focus.</summary>
public interface IFocusable
{
    /// <summary>Whether the component can have the focus now; false while it can't be used.</summary>
    bool CanFocus => true;

    void OnFocus() { }

    void OnBlur() { }
}

/// <summary>A component that handles keys while it, or something below it, has the focus.</summary>
public interface IKeyTarget
{
    /// <summary>Handles a key; false passes it on to the components above.</summary>
    bool OnKey(KeyStroke stroke);
}

/// <summary>A field that takes typed text while it has the focus. A press on the field gives it the focus.</summary>
public interface ITextTarget : IFocusable, IKeyTarget
{
    /// <summary>The caret's place in the scene, beside which an input method shows its suggestions.</summary>
    SKRect CaretArea { get; }

    /// <summary>Called with finished text that was typed or chosen in an input method.</summary>
    void OnText(string text);

    /// <summary>
    /// Called with the text that an input method is still composing. It replaces the previous such text and is empty when
    /// composing ends. Start and length mark the part that is being changed, in characters; -1 when unknown.
    /// </summary>
    void OnComposition(string text, int start, int length);
}
