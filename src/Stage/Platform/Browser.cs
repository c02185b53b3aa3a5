using System.Diagnostics;

namespace Kestrune.Stage;

/// <summary>Opens addresses in the player's browser. Only web addresses are allowed, whoever wrote them.</summary>
public static class Browser
{
    private static readonly AsyncLocal<Func<Uri, bool>?> Own = new();

    /// <summary>Opens an address; false when it can't. A test replaces this for its own scene.</summary>
    public static Func<Uri, bool> Opener
    {
        get => Own.Value ?? Start;
        set => Own.Value = value;
    }

    public static bool Open(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps)
        && Opener(uri);

    /// <summary>Opens a new message in the player's mail program.</summary>
    public static bool WriteMail(string subject, string body) =>
        Opener(new Uri($"mailto:?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}"));

    /// <summary>
    /// Opens an address with another program than the browser. <see cref="HasProgramFor"/> says whether there is one.
    /// </summary>
    public static bool OpenProgram(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && HasProgramFor(uri.Scheme) && Opener(uri);

    /// <summary>Whether this machine has a program for addresses that begin with this scheme.</summary>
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

    private static bool Start(Uri address)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or PlatformNotSupportedException)
        {
            return false;
        }
    }
}
