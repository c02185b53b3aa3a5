using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kestrune.Stage;

/// <summary>Finds out which of the libraries that the program needs are missing on a Linux machine.</summary>
public static unsafe class SystemLibraries
{
    /// <summary>
    /// The libraries without which the runtime crashes as soon as it compares texts or opens a secure connection.
    /// </summary>
    private static readonly Library[] OfRuntime =
    [
        new("libicu", "^libicu[0-9]+$", [.. Versions("libicuuc.so", 120, 50)]),
        new("libssl", "libssl3", [.. Versions("libssl.so", 9, 3), "libssl.so.1.1"]),
    ];

    private static readonly Library[] OfWindow =
    [
        new("libfontconfig", "libfontconfig1", "libfontconfig.so.1"),
        new("libfreetype", "libfreetype6", "libfreetype.so.6"),
        new("libX11", "libx11-6", "libX11.so.6"),
        new("libXext", "libxext6", "libXext.so.6"),
        new("libXrandr", "libxrandr2", "libXrandr.so.2"),
    ];

    /// <summary>Silences the sound library of Linux, which otherwise prints errors where there is no sound card.</summary>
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

    /// <summary>
    /// The sentence that tells the player which libraries to install; null when the runtime has those that it needs.
    /// </summary>
    public static string? MissingAtStart()
    {
        if (!OperatingSystem.IsLinux() || OfRuntime.All(library => library.IsThere(IsThere)))
            return null;
        // Otherwise the runtime would crash while this very sentence is put together.
        AppContext.SetSwitch("System.Globalization.Invariant", true);
        return Missing();
    }

    /// <summary>
    /// The sentence that tells the player which libraries of Linux to install on this machine; null when none is missing.
    /// </summary>
    public static string? Missing() => OperatingSystem.IsLinux() ? MissingBy(IsThere) : null;

    /// <summary>The sentence that tells the player which libraries to install; null when none is missing.</summary>
    /// <param name="isThere">Whether the library in a file can be loaded.</param>
    public static string? MissingBy(Predicate<string> isThere)
    {
        var missing = OfRuntime.Concat(OfWindow).Where(library => !library.IsThere(isThere)).ToArray();
        return missing.Length == 0
            ? null
            : $"This system lacks {string.Join(" and ", missing.Select(library => library.Name))}; on Debian and Ubuntu, "
                + $"'sudo apt install {string.Join(' ', missing.Select(library => library.Package))}' brings what is missing.";
    }

    /// <summary>Whether a message box can be shown: without the library libXrandr, it would crash the program.</summary>
    internal static bool CanShowBox => !OperatingSystem.IsLinux() || IsThere("libXrandr.so.2");

    private static bool IsThere(string file) => NativeLibrary.TryLoad(file, out _);

    private static IEnumerable<string> Versions(string file, int newest, int oldest)
    {
        for (var version = newest; version >= oldest; version--)
            yield return $"{file}.{version}";
    }

    /// <param name="Files">The names of the library's file, any one of which is enough.</param>
    private sealed record Library(string Name, string Package, params string[] Files)
    {
        public bool IsThere(Predicate<string> isThere) => Files.Any(file => isThere(file));
    }
}
