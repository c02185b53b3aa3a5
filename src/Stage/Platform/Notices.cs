using System.ComponentModel;
using System.Diagnostics;
using System.Net;

namespace Kestrune.Stage;

/// <summary>
/// Shows notifications on the desktop at a planned time while the program runs, even when it is minimised. None is shown while
/// the player has the game's window in front, nor ever on Windows.
/// </summary>
public sealed class Notices : SceneSystem
{
    private const string LinuxCommand = "notify-send";
    private const int Minute = 60;

    private readonly Dictionary<int, Notice> _waiting = [];
    private int _last;

    /// <summary>
    /// Called with a title and a text to show a notification, possibly on another thread; null on a desktop that can't show
    /// any.
    /// </summary>
    public Action<string, string>? Poster { get; set; } = CanPost() ? Post : null;

    /// <summary>Plans a notification in this many real seconds. Returns the number by which it can be cancelled.</summary>
    /// <param name="holds">
    /// For how many seconds the text stays true. If the machine sleeps for longer, the notification isn't shown.
    /// </param>
    public int Schedule(double seconds, string title, string text, double holds = double.PositiveInfinity)
    {
        var notice = _waiting[++_last] = new Notice(Scene.Clock.UtcNow.AddSeconds(seconds), holds, title, text);
        Await(_last, notice);
        return _last;
    }

    public void Cancel(int id) => _waiting.Remove(id);

    public void CancelAll() => _waiting.Clear();

    protected internal override void OnCreate() => Scene.Paused += OnPaused;

    private double SecondsUntil(Notice notice) => Math.Max(0, (notice.Due - Scene.Clock.UtcNow).TotalSeconds);

    private void Await(int id, Notice notice)
    {
        notice.Alarm?.Cancel();
        notice.Alarm = Scene.After(
            SecondsUntil(notice),
            () =>
            {
                if (_waiting.Remove(id) && Scene.Single<Window>() is not { IsInFront: true })
                    Show(notice);
            }
        );
    }

    /// <summary>
    /// Hands the planned notifications to the system's timers while the scene is paused, since the scene's alarms don't ring
    /// then. A sleep of the machine, for which all of them stand still, also ends with a pause.
    /// </summary>
    private void OnPaused(bool isPaused)
    {
        foreach (var (id, notice) in _waiting)
        {
            notice.Timer?.Dispose();
            notice.Timer = isPaused ? LookEachMinute(notice) : null;
            if (!isPaused)
                Await(id, notice);
        }
    }

    /// <summary>
    /// Shows a notification at its time or, if the machine sleeps then, at most a minute after it has woken up. One that is overdue
    /// waits for a second, since a pause that only marks the end of a sleep is over by then.
    /// </summary>
    private Timer LookEachMinute(Notice notice) =>
        new(
            _ =>
            {
                if (SecondsUntil(notice) == 0)
                    Show(notice);
            },
            null,
            TimeSpan.FromSeconds(Math.Max(1, Math.Ceiling(SecondsUntil(notice)) % Minute)),
            TimeSpan.FromSeconds(Minute)
        );

    private void Show(Notice notice)
    {
        if (notice.Take() && (Scene.Clock.UtcNow - notice.Due).TotalSeconds <= notice.Holds)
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
        // The texts are separate arguments, so that nothing in them can be taken for a command.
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
            // The program that shows notifications was removed in the meantime.
        }
    }

    private sealed class Notice(DateTimeOffset due, double holds, string title, string text)
    {
        private int _isShown;

        public DateTimeOffset Due => due;

        public double Holds => holds;

        public string Title => title;

        public string Text => text;

        public Alarm? Alarm { get; set; }

        public Timer? Timer { get; set; }

        /// <summary>Whether the notification may be shown now: true for the first caller only.</summary>
        public bool Take() => Interlocked.Exchange(ref _isShown, 1) == 0;
    }
}
