namespace Kestrune.Client.UI;

/// <summary>A view that lies over a screen or a popup for a while. The back key can close this view first.</summary>
public interface ILaidOver
{
    /// <returns>Whether the view has taken the back key, so that nothing else reacts to it.</returns>
    bool CloseIfOpen();
}
