namespace Kestrune.Client.UI;

/// <summary>A view that lies over a screen or a popup for a while, and that the back key can close before them.</summary>
public interface ILaidOver
{
    /// <returns>Whether the view was open and has been closed.</returns>
    bool CloseIfOpen();
}
