using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The memory that pictures and native libraries use, outside the runtime's heap.</summary>
public static unsafe class NativeMemory
{
    /// <summary>
    /// The number that stands for the option M_MMAP_THRESHOLD in glibc. The option is the size from which a block is returned
    /// to the system as soon as it is freed.
    /// </summary>
    private const int MmapThreshold = -3;

    private const int Large = 1024 * 1024;

    /// <summary>
    /// The most bytes of images that Skia may cache while it draws. Nearly all other images are in an <see cref="ImageStore"/>.
    /// </summary>
    private const int MostOfSkia = 12 * Large;

    private static readonly nint Trim = Find("malloc_trim");

    /// <summary>
    /// Called when the program starts, to have the memory of large pictures returned to the system as soon as it is freed.
    /// Otherwise small blocks in between would soon hold back a hundred megabytes.
    /// </summary>
    public static void Spare()
    {
        SKGraphics.SetResourceCacheTotalByteLimit(MostOfSkia);
        if (Find("mallopt") is not 0 and var set)
            ((delegate* unmanaged[Cdecl]<int, int, int>)set)(MmapThreshold, Large);
    }

    /// <summary>
    /// On Linux, returns freed memory to the system within milliseconds. Without this, the program would keep over a hundred
    /// megabytes after some games.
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
