using System.Diagnostics;

namespace Kestrune.Stage;

/// <summary>Opens addresses in the player's browser: web addresses only, whoever wrote them.</summary>
public static class Browser
{
    private static readonly AsyncLocal<Func<Uri, bool>?> Own = new();

    /// <summary>What opens an address; a test puts its own here, for itself alone.</summary>
    public static Func<Uri, bool> Opener
    {
        get => Own.Value ?? Start;
        set => Own.Value = value;
    }

    public static bool Open(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps)
        && Opener(uri);

    /// <summary>Begins a letter in the player's mail program.</summary>
    public static bool WriteMail(string subject, string body) =>
        Opener(new Uri($"mailto:?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}"));

    /// <summary>Opens an address of a program's own, of which <see cref="HasProgramFor"/> knows.</summary>
    public static bool OpenProgram(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && HasProgramFor(uri.Scheme) && Opener(uri);

    /// <summary>Whether a program of this machine takes addresses that begin with this word.</summary>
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
