/*
 * Sends ordinary lines to standard output, but warnings and errors to standard error, so the two
 * can be redirected separately. The switch is read at each call, so a change affects the next
 * line.
 */
namespace Kestrune.Client.Util;

/// <summary>Writes lines to the console, if <see cref="QuillmarLogger.WritesToConsole"/> is set.</summary>
public static class RuntimeConsole
{
    public static void Log(string text) => Write(Console.Out, text);

    public static void Warning(string text) => Write(Console.Error, text);

    public static void Error(string text) => Write(Console.Error, text);

    private static void Write(TextWriter console, string text)
    {
        if (QuillmarLogger.WritesToConsole)
            console.WriteLine(text);
    }
}
