using System.Runtime.InteropServices;

namespace Kestrune.Desktop;

/// <summary>Where the program writes to whoever started it from a command line.</summary>
internal static class Terminal
{
    private const uint ParentProcess = uint.MaxValue;

    /// <summary>Windows gives a program with a window no terminal, not even that of its caller, unless it asks.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(ParentProcess);
    }

    [DllImport("kernel32")]
    private static extern int AttachConsole(uint process);
}
