using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kestrune.Stage;

/// <summary>Libraries that a Linux desktop has and a bare machine may lack.</summary>
public static unsafe class SystemLibraries
{
    private static readonly (string File, string Package)[] Needed =
    [
        ("libfontconfig.so.1", "libfontconfig1"),
        ("libfreetype.so.6", "libfreetype6"),
        ("libX11.so.6", "libx11-6"),
        ("libXext.so.6", "libxext6"),
    ];

    /// <summary>The sound library of Linux writes eight lines for each card that isn't there; nobody needs them.</summary>
    public static void QuietSound()
    {
        if (
            OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler)
        )
            (
                (delegate* unmanaged[Cdecl]<
                    delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>,
                    int>)setHandler
            )(&Ignore);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
    }

    /// <summary>A sentence that says what to install; null when nothing is missing.</summary>
    public static string? Missing() =>
        OperatingSystem.IsLinux() ? MissingBy(file => NativeLibrary.TryLoad(file, out _)) : null;

    /// <summary>The same by another way to look for a library.</summary>
    public static string? MissingBy(Predicate<string> isThere)
    {
        var missing = Needed.Where(l => !isThere(l.File)).ToArray();
        return missing.Length == 0
            ? null
            : $"This system lacks {string.Join(" and ", missing.Select(l => l.File))}; on Debian and Ubuntu, "
                + $"'sudo apt install {string.Join(' ', missing.Select(l => l.Package))}' brings what is missing.";
    }
}
