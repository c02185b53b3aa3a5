using Kestrune.Stage;

namespace Kestrune.Desktop;

/// <summary>What keeps the program from starting, in words for its player.</summary>
internal static class Trouble
{
    /// <summary>Null for a fault of the program itself.</summary>
    public static string? Explain(Exception error) =>
        error switch
        {
            TypeInitializationException { InnerException: { } inner } => Explain(inner),
            AggregateException { InnerException: { } inner } => Explain(inner),
            DllNotFoundException => $"A library of the system is missing: {FirstLine(error.Message)}",
            PlatformException or IOException or UnauthorizedAccessException => FirstLine(error.Message),
            _ => null,
        };

    private static string FirstLine(string text) => text.Split('\n')[0].Trim();
}
