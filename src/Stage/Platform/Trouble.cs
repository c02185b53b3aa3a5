using SDL;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>Explains to the player why the program can't start or has to end.</summary>
public static class Trouble
{
    /// <summary>
    /// The explanation of an error that comes from the machine, such as a missing library or a full disk; null for any other.
    /// </summary>
    public static string? Explain(Exception error) =>
        error switch
        {
            TypeInitializationException { InnerException: { } inner } => Explain(inner),
            AggregateException { InnerException: { } inner } => Explain(inner),
            DllNotFoundException => SystemLibraries.Missing() ?? $"A library is missing: {FirstLine(error.Message)}",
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
            // SDL itself may be the missing library.
        }
    }

    private static string FirstLine(string text) => text.Split('\n')[0].Trim();
}
