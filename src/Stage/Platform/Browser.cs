using System.Diagnostics;

namespace Kestrune.Stage;

/// <summary>
/// Opens web addresses in the player's browser, and other addresses in the programs that the system has for them.
/// </summary>
public static class Browser
{
    /// <summary>How long a program may take to find a browser. One that runs longer has found it, or is the browser itself.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private static readonly AsyncLocal<Func<Uri, bool>?> Own = new();

    /// <summary>
    /// The function that opens an address and returns false when it can't. What one test sets here doesn't affect the others.
    /// </summary>
    public static Func<Uri, bool> Opener
    {
        get => Own.Value ?? Start;
        set => Own.Value = value;
    }

    /// <summary>
    /// Opens a page in the player's browser. Anything but a web address is refused, so that a text from outside can't start
    /// another program.
    /// </summary>
    public static bool Open(string address) => PageAt(address) is { } page && Opener(page);

    /// <summary>
    /// Opens a page like <see cref="Open"/>, and finds out whether it could really be opened: on Linux, another program looks for the
    /// browser, and may need seconds to find none.
    /// </summary>
    public static async Task<bool> OpenAndWatch(string address)
    {
        if (Own.Value != null || PageAt(address) is not { } page)
            return Open(address);
        if (!TryStart(page, out var finder))
            return false;
        if (finder == null)
            return true;
        using var _ = finder;
        using var patience = new CancellationTokenSource(Patience);
        try
        {
            await finder.WaitForExitAsync(patience.Token);
            return finder.ExitCode == 0;
        }
        catch (OperationCanceledException)
        {
            return true;
        }
    }

    /// <summary>Opens a new message in the player's mail program.</summary>
    public static bool WriteMail(string subject, string body) =>
        Opener(new Uri($"mailto:?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}"));

    /// <summary>
    /// Opens an address in the program that the system has for its scheme; false when <see cref="HasProgramFor"/> finds none, or
    /// it can't be started.
    /// </summary>
    public static bool OpenProgram(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && HasProgramFor(uri.Scheme) && Opener(uri);

    /// <summary>Whether this machine has a program for addresses that begin with this scheme. Always false on macOS.</summary>
    public static bool HasProgramFor(string scheme)
    {
        if (OperatingSystem.IsWindows())
        {
            using var known = Microsoft.Win32.Registry.ClassesRoot.OpenSubKey(scheme);
            return known?.GetValue("URL Protocol") != null;
        }
        if (!OperatingSystem.IsLinux())
            return false;
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);
        var shared = Environment.GetEnvironmentVariable("XDG_DATA_DIRS") ?? "/usr/local/share:/usr/share";
        return shared
            .Split(':')
            .Prepend(home)
            .Select(folder => Path.Combine(folder, "applications", "mimeinfo.cache"))
            .Where(File.Exists)
            .SelectMany(File.ReadLines)
            .Any(line => line.StartsWith($"x-scheme-handler/{scheme}=", StringComparison.Ordinal));
    }

    private static Uri? PageAt(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps)
            ? uri
            : null;

    private static bool Start(Uri address)
    {
        var isStarted = TryStart(address, out var process);
        process?.Dispose();
        return isStarted;
    }

    /// <param name="process">The started program; null when it was running already.</param>
    private static bool TryStart(Uri address, out Process? process)
    {
        process = null;
        try
        {
            process = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or PlatformNotSupportedException)
        {
            return false;
        }
    }
}
