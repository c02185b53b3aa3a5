using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>Explains to the player why the program can't start or has to end.</summary>
public static partial class Trouble
{
    private const uint ErrorIcon = 0x10;

    /// <summary>
    /// The explanation of an error that comes from the machine, such as a missing library or a full disk; null for any other.
    /// </summary>
    public static string? Explain(Exception error) =>
        error switch
        {
            TypeInitializationException { InnerException: { } inner } => Explain(inner),
            AggregateException { InnerException: { } inner } => Explain(inner),
            DllNotFoundException => SystemLibraries.Missing()
                ?? "Some of the game's files are missing. Unpack the whole archive, then start the game in the unpacked folder.",
            PlatformException or IOException or UnauthorizedAccessException => FirstLine(error.Message),
            _ => null,
        };

    /// <summary>
    /// Shows a sentence in a message box, since a player who started the program with a click sees no terminal. Without a
    /// screen, nothing happens.
    /// </summary>
    public static unsafe void Show(string title, string sentence)
    {
        if (!SystemLibraries.CanShowBox)
            return;
        try
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, sentence, null);
        }
        catch (DllNotFoundException)
        {
            // SDL itself is missing when Windows starts the program inside the archive.
            if (OperatingSystem.IsWindows())
                MessageBox(0, sentence, title, ErrorIcon);
        }
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);

    private static string FirstLine(string text) => text.Split('\n')[0].Trim();
}
