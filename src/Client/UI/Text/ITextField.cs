using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A text on the screen, whatever draws it.</summary>
public interface ITextField
{
    string text { get; set; }

    SKColor fontColor { get; set; }

    int fontSize { get; set; }

    /// <summary>What draws it.</summary>
    Component impl { get; }
}
