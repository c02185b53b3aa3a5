using System.ComponentModel;
using System.Diagnostics;
using System.Net;

namespace Kestrune.Stage;

/// <summary>
/// The desktop's own notices, shown at their time while the program runs. Where a desktop has none, nothing happens.
/// </summary>
public sealed class Notices : SceneSystem
{
    private readonly HashSet<int> _waiting = [];
    private int _last;

    /// <summary>What puts a notice on the desktop: title, then text.</summary>
    public Action<string, string> Poster { get; set; } = Post;

    /// <summary>Shows a notice in so many real seconds; the number it gives can cancel it.</summary>
    public int Schedule(double seconds, string title, string text)
    {
        var id = ++_last;
        _waiting.Add(id);
        Scene.After(
            seconds,
            () =>
            {
                if (_waiting.Remove(id))
                    Poster(title, text);
            }
        );
        return id;
    }

    public void Cancel(int id) => _waiting.Remove(id);

    public void CancelAll() => _waiting.Clear();

    private static void Post(string title, string text)
    {
        // The words are arguments of their own: nothing in them can be taken for a command.
        string[]? command =
            OperatingSystem.IsLinux()
                ? ["notify-send", "--app-name=Kestrune Backgammon", "--", title, WebUtility.HtmlEncode(text)]
            : OperatingSystem.IsMacOS()
                ?
                [
                    "osascript",
                    "-e",
                    "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run",
                    title,
                    text,
                ]
            : null;
        if (command == null)
            return;
        try
        {
            using var process = Process.Start(new ProcessStartInfo(command[0], command[1..]));
        }
        catch (Win32Exception)
        {
            // This desktop shows no notices.
        }
    }
}
