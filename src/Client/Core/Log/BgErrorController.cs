using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Kestrune.Client.Core;

/// <summary>Keeps the client's log, and sends it with a report when something fails or the player asks for it.</summary>
public class BgErrorController
{
    /// <summary>The seconds for which the last failure isn't reported again, as some come back with every frame.</summary>
    private const double RepeatTime = 60;

    private readonly Logger _logger = new();
    private (string Text, double Time) _lastFailure;

    public BgErrorController()
    {
        Scene.Current.Failed += problem =>
            OnLogMessageReceived(problem.Error.Message, $"{problem.Place}\n{problem.Error}");
        QuillmarLogger.OnLog += OnQuillmarLogReceived;
        // Developers see the log in the console, too.
        QuillmarLogger.WritesToConsole = Bg.initParams.debug.isOn;
    }

    /// <summary>The reasons for which a report is sent.</summary>
    public enum LogSource
    {
        Exception = 0,
        UserRequest = 1,
    }

    /// <summary>Whether the player allows reports. This is also true at the start, before anybody can be asked.</summary>
    private static bool mayReport => Bg.C?.sourcePoint?.mayReport != false;

    /// <summary>Adds a line to the log, and returns it as it was stored: with the time, and without secrets.</summary>
    public string Report(string msg) => _logger.Report(msg);

    /// <summary>Reports a failure, if the player allows reports, and lets the server's next messages run.</summary>
    public void HandleError(string description, Exception? e)
    {
        TrackError($"{description} error:{e}");
        if (mayReport)
            Quietly(() => CreateAndSendLog(LogSource.Exception, description, e, null));
        LetMessagesGoOn();
    }

    public void CreateErrorLog(string description, Exception? e, Action<bool>? callback = null) =>
        CreateAndSendLog(LogSource.Exception, description, e, callback);

    public void CreateUserLog(string description, Action<bool>? callback = null) =>
        CreateAndSendLog(LogSource.UserRequest, description, null, callback);

    /// <summary>Sends the log after a failure that the client has noticed itself, if the player allows reports.</summary>
    public void CreateFailureLog(string description)
    {
        if (mayReport)
            CreateUserLog(description);
    }

    public void CreateAndSendLog(LogSource reason, string description, Exception? e, Action<bool>? callback)
    {
        var log = Compose(reason, description, e);
        var error = Secrets.Current.Hide(e == null ? "Error Is Missing" : ComposeErrorLog(e));
        Quietly(() =>
            // If a failure to send were reported as well, it would cause the next report.
            Bg
                .C?.ims?.SendLog(
                    (int)reason,
                    Secrets.Current.Hide(description),
                    error,
                    GetCurrentState(),
                    GetCurrentPopup(),
                    log
                )
                .DoneQuietly()
        );
        SendLog(
            log,
            result =>
            {
                if (result.isSuccess)
                    RuntimeConsole.Log("Log Sent Successfully");
                else
                    RuntimeConsole.Error($"Log Sent Failed :(\n{result.error}");
                RuntimeConsole.Log(log);
                callback?.Invoke(result.isSuccess);
            }
        );
    }

    public void TrackError(string errorLog)
    {
        if (BgConsts.IsMobile)
            Bg.C?.firebase?.TrackError(Secrets.Current.Hide(errorLog));
    }

    public void TrackEvent(string msg)
    {
        if (BgConsts.IsMobile)
            Bg.C?.firebase?.TrackEvent(Secrets.Current.Hide(msg));
    }

    /// <summary>
    /// Writes a report with the lines of the log. They are removed from the log, so that each is sent only once.
    /// </summary>
    public string Compose(LogSource reason, string description, Exception? e)
    {
        var text = new StringBuilder(reason == LogSource.UserRequest ? "User Requested Log" : "Error Log");
        text.Append('\n').Append(description);
        if (reason == LogSource.Exception)
            text.Append(e == null ? "Error Missing" : ComposeErrorLog(e));
        text.Append("\nState:\n").Append(ComposeStateLog());
        text.Append("\nLogs:\n").AppendJoin('\n', _logger.Flush());
        return Secrets.Current.Hide(text.ToString());
    }

    public static string ComposeErrorLog(Exception e) => $"\nError:{e}\n{GetAllFootprints(e)}";

    /// <summary>Lists the file, method and line of each frame in an error's stack, as far as the line is known.</summary>
    public static string GetAllFootprints(Exception e) =>
        string.Concat(
            new StackTrace(e, fNeedFileInfo: true)
                .GetFrames()
                .Where(frame => frame.GetFileLineNumber() > 0)
                .Select(frame =>
                    $"File: {frame.GetFileName()}, Method:{frame.GetMethod()?.Name}, LineNumber: {frame.GetFileLineNumber()}  -->  "
                )
        );

    public static string ComposeStateLog()
    {
        var text = new StringBuilder(Now.Local.ToString("D", CultureInfo.InvariantCulture));
        // The machine's own name is left out, since it is often that of its owner.
        text.Append($"\nDevice model: {RuntimeInformation.OSArchitecture} Device name: - Device type: Desktop");
        text.Append(" Graphics device name: - Graphics device vendor: - Graphics device version: -");
        text.Append($" OS: {RuntimeInformation.OSDescription} Processor count: {Environment.ProcessorCount}");
        text.Append($" Processor type: {RuntimeInformation.ProcessArchitecture}");
        text.Append($" Memory size: {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1024 / 1024}");
        text.Append($"\nversion:{Bg.consts.version.version}");
        text.Append($"\nisWeb:{BgConsts.IsWeb} isAnd:{BgConsts.IsAndroid} isIos:{BgConsts.IsIos}");
        text.Append($" isGameRoom:{Bg.C?.external?.IsGameRoom() ?? false}");
        text.Append($"\ndev:{BgConsts.IsDev} qa:{BgConsts.IsQA} prod:{BgConsts.IsProdcution}");
        if (Bg.M?.player is { } player)
            text.Append(
                $"\nnickname:{player.nickname}\nip:{player.ip}\nuser_id:{player.user_id}\nfbid:{player.GetFbId()}"
            );
        text.Append("\nLoadedBundles:").AppendJoin(';', Bg.C?.assetBundles?.loadedBundles ?? []);
        text.Append($"\ncurrentState:{GetCurrentState()}\ncurrentPopup:{GetCurrentPopup()}");
        text.Append($"\nPlatform:{Bg.M?.device?.platformId}");
        return text.ToString();
    }

    /// <summary>The name of the screen that is shown, or an empty text.</summary>
    public static string GetCurrentState()
    {
        if (Bg.V?.splash is { isDisplayed: true })
            return "Splash";
        var screen = Bg.V?.backLayer.Children<BgViewBehaviour>().FirstOrDefault(view => view.isDisplayed);
        return screen == null ? "" : $"{BgViewStates.FromView(screen)}";
    }

    public static string GetCurrentPopup() => Bg.C?.popups?.activePopup?.GetType().FullName ?? "";

    /// <summary>Lets the player describe a problem, and send it with the log.</summary>
    public static void ShowSendLogView(Node? parent = null) => SendLogView.CreateAsync(parent ?? Bg.V.viewport).Done();

    /// <summary>Posts a report, and calls back with whether the server has taken it.</summary>
    public void SendLog(string log, Action<Result>? onComplete)
    {
        var form = new Dictionary<string, string> { ["stack_trace"] = log };
        PostTools.PostForm(Bg.M.comms.url.errorLogger, form).ToCallback(onComplete);
    }

    private void OnLogMessageReceived(string condition, string stackTrace)
    {
        var (failure, now) = ($"{condition}\n{stackTrace}", Scene.Current.Clock.RealTime);
        if (failure == _lastFailure.Text && now - _lastFailure.Time < RepeatTime)
        {
            LetMessagesGoOn();
            return;
        }
        _lastFailure = (failure, now);
        Report($"[ERROR] {condition} \n stackTrace:{stackTrace}");
        HandleError(failure, null);
    }

    /// <summary>Unlocks the server's messages, in case the failed code held them up.</summary>
    private static void LetMessagesGoOn() => Quietly(() => Bg.C?.commander?.Unlock());

    private void OnQuillmarLogReceived(string data, LoggingLevel level)
    {
        if (level is LoggingLevel.Error or LoggingLevel.Fatal)
            Report($"[ERROR] {data}");
        else if (level < LoggingLevel.Error)
            Report(data);
    }

    /// <summary>Runs code whose errors only go to the console. Reporting them could cause one report after another.</summary>
    private static void Quietly(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            RuntimeConsole.Error($"{error}");
        }
    }

    /// <summary>Keeps the last lines of the log, the oldest first.</summary>
    private sealed class Logger
    {
        public const int MAX_LOG_LENGTH = 1000;

        private readonly Queue<string> _log = new(MAX_LOG_LENGTH);

        public string Report(string msg)
        {
            if (_log.Count == MAX_LOG_LENGTH)
                _log.Dequeue();
            var line = $"[{Scene.Current.Clock.Frame}]{FormatUtils.GetLogTime()} {Secrets.Current.Hide(msg)}";
            _log.Enqueue(line);
            return line;
        }

        public string[] Flush()
        {
            var lines = _log.ToArray();
            _log.Clear();
            return lines;
        }
    }
}
