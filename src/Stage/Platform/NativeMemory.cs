using System.Runtime.InteropServices;

namespace Kestrune.Stage;

/// <summary>What pictures and libraries take beside the runtime's own objects.</summary>
public static unsafe class NativeMemory
{
    private static readonly nint Trim = FindTrim();

    /// <summary>
    /// Hands back what is free. Linux keeps it for the program: over a hundred megabytes after some games. It takes
    /// milliseconds.
    /// </summary>
    public static void GiveBack()
    {
        if (Trim != 0)
            ((delegate* unmanaged[Cdecl]<nuint, int>)Trim)(0);
    }

    private static nint FindTrim() =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libc.so.6", out var library)
        && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim)
            ? trim
            : 0;
}
