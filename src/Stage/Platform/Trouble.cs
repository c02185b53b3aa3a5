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

    private static string FirstLine(string text) => text.Split('\n')[0].Trim();
}
