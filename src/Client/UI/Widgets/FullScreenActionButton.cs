namespace Kestrune.Client.UI;

/// <summary>A button that a view marks with what it means for the full screen.</summary>
public sealed class FullScreenActionButton : Button
{
    public enum FullScreenAction
    {
        None = 0,
        On = 1,
        Off = 2,
        Toggle = 3,
    }

    public FullScreenAction fullScreenAction { get; set; }
}
