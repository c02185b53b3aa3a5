namespace Kestrune.Client.UI;

/// <summary>Something that lies over a screen or a popup for a while. The key that leads back closes it first.</summary>
public interface ILaidOver
{
    /// <returns>False when it wasn't open.</returns>
    bool CloseIfOpen();
}
