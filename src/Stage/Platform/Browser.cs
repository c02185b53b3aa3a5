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
