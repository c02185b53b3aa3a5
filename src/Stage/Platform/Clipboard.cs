using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>The system's clipboard; a scene without a window has one of its own.</summary>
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

    /// <summary>Copies a picture, together with a text for programs that can't paste pictures.</summary>
    /// <returns>Whether the system has accepted them.</returns>
    public bool Offer(byte[] png, string text)
    {
        if (IsShared)
            return ClipboardOffer.Make(png, text);
        _own = text;
        return true;
    }

    internal bool IsShared { get; set; }
}
