using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What pictures and libraries take beside the runtime's own objects.</summary>
public static unsafe class NativeMemory
{
    /// <summary>What glibc calls the least size of what it gets from the system by itself, and gives back at once.</summary>
    private const int MmapThreshold = -3;

    private const int Large = 1024 * 1024;

    /// <summary>For what Skia makes while it draws. Nearly all pictures come from an <see cref="ImageStore"/>.</summary>
    private const int MostOfSkia = 12 * Large;

    private static readonly nint Trim = Find("malloc_trim");

    /// <summary>
    /// For the start of a program that pictures come and go in. Between them, small things would soon keep a hundred megabytes from
    /// being handed back.
    /// </summary>
    public static void Spare()
    {
        SKGraphics.SetResourceCacheTotalByteLimit(MostOfSkia);
        if (Find("mallopt") is not 0 and var set)
            ((delegate* unmanaged[Cdecl]<int, int, int>)set)(MmapThreshold, Large);
    }

    /// <summary>
    /// Hands back what is free. Linux keeps it for the program: over a hundred megabytes after some games. It takes
    /// milliseconds.
    /// </summary>
    public static void GiveBack()
    {
        if (Trim != 0)
            ((delegate* unmanaged[Cdecl]<nuint, int>)Trim)(0);
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libc.so.6", out var library)
        && NativeLibrary.TryGetExport(library, function, out var address)
            ? address
            : 0;
}
