using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A text on the screen, whichever component draws it.</summary>
public interface ITextField
{
    string text { get; set; }

    SKColor fontColor { get; set; }

    int fontSize { get; set; }

    /// <summary>The component that draws the text.</summary>
    Component impl { get; }
}
