using SDL;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>What keeps a program from starting, in words for its player.</summary>
public static class Trouble
{
    /// <summary>Null for a fault of the program itself.</summary>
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
    /// Tells it where everybody sees it: who started the program with a click has no terminal. Without a screen nothing
    /// happens.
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
            // That may be the trouble.
        }
    }

    private static string FirstLine(string text) => text.Split('\n')[0].Trim();
}
