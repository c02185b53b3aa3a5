using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>What was copied last: the system's clipboard, or one of the scene's own when it has no window.</summary>
public sealed class Clipboard : SceneSystem
{
    private string _own = "";

    public string Text
    {
        get => IsShared ? SDL_GetClipboardText() ?? "" : _own;
        set
        {
            if (IsShared)
                SDL_SetClipboardText(value);
            else
                _own = value;
        }
    }

    /// <summary>Copies a picture, and a text for programs that take none.</summary>
    /// <returns>Whether the system has taken them.</returns>
    public bool Offer(byte[] png, string text)
    {
        if (IsShared)
            return ClipboardOffer.Make(png, text);
        _own = text;
        return true;
    }

    internal bool IsShared { get; set; }
}
