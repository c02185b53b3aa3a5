using System.Runtime.InteropServices;

namespace Kestrune.Desktop;

/// <summary>The terminal from which the program was started, if there is one.</summary>
internal static class Terminal
{
    private const uint ParentProcess = uint.MaxValue;

    /// <summary>
    /// Connects the program to its caller's terminal. Windows doesn't do this by itself for a program with a window.
    /// </summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(ParentProcess);
    }

    [DllImport("kernel32")]
    private static extern int AttachConsole(uint process);
}
