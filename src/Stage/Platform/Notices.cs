using System.ComponentModel;
using System.Diagnostics;
using System.Net;

namespace Kestrune.Stage;

/// <summary>
/// The desktop's own notices, shown at their time while the program runs, also when it is minimised. Whoever has its window
/// before him sees for himself.
/// </summary>
public sealed class Notices : SceneSystem
{
    private const string LinuxCommand = "notify-send";

    private readonly Dictionary<int, Notice> _waiting = [];
    private int _last;

    /// <summary>
    /// What puts a notice on the desktop: title, then text. Any thread may call it. Null where a desktop can't show any.
    /// </summary>
    public Action<string, string>? Poster { get; set; } = CanPost() ? Post : null;

    /// <summary>Shows a notice in so many real seconds; the number it gives can cancel it.</summary>
    public int Schedule(double seconds, string title, string text)
    {
        var notice = _waiting[++_last] = new Notice(Scene.Clock.RealTime + seconds, title, text);
        var id = _last;
        Scene.After(
            seconds,
            () =>
            {
                if (_waiting.Remove(id) && Scene.Single<Window>() is not { IsInFront: true })
                    Show(notice);
            }
        );
        return id;
    }

    public void Cancel(int id) => _waiting.Remove(id);

    public void CancelAll() => _waiting.Clear();

    protected internal override void OnCreate() => Scene.Paused += OnPaused;

    /// <summary>A scene that rests rings no alarms, so the system's own clock does.</summary>
    private void OnPaused(bool isPaused)
    {
        foreach (var notice in _waiting.Values)
        {
            notice.Alarm?.Dispose();
            notice.Alarm = isPaused
                ? new Timer(
                    _ => Show(notice),
                    null,
                    TimeSpan.FromSeconds(Math.Max(0, notice.Due - Scene.Clock.RealTime)),
                    Timeout.InfiniteTimeSpan
                )
                : null;
        }
    }

    private void Show(Notice notice)
    {
        if (notice.Take())
            Poster?.Invoke(notice.Title, notice.Text);
    }

    private static bool CanPost() =>
        OperatingSystem.IsMacOS()
        || OperatingSystem.IsLinux()
            && (Environment.GetEnvironmentVariable("PATH") ?? "")
                .Split(Path.PathSeparator)
                .Any(folder => File.Exists(Path.Combine(folder, LinuxCommand)));

    private static void Post(string title, string text)
    {
        // The words are arguments of their own: nothing in them can be taken for a command.
        string[] command = OperatingSystem.IsMacOS()
            ?
            [
                "osascript",
                "-e",
                "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run",
                title,
                text,
            ]
            : [LinuxCommand, $"--app-name={title}", "--", title, WebUtility.HtmlEncode(text)];
        try
        {
            using var process = Process.Start(new ProcessStartInfo(command[0], command[1..]));
        }
        catch (Win32Exception)
        {
            // It was taken away meanwhile.
        }
    }

    private sealed class Notice(double due, string title, string text)
    {
        private int _isShown;

        public double Due => due;

        public string Title => title;

        public string Text => text;

        public Timer? Alarm { get; set; }

        /// <summary>True once.</summary>
        public bool Take() => Interlocked.Exchange(ref _isShown, 1) == 0;
    }
}
