/*
 * Gathers log lines from the client and writes them to RuntimeConsole. The public methods fill in
 * Module.General where no module is given, format the text if needed, and end in AddToLog, which
 * builds the line and picks the console method by level. Lines of the modules in KeptModules also
 * stay in memory for GetListLog. A derived class has to supply the sending to a server.
 */
using System.Globalization;

namespace Kestrune.Client.Util;

/// <summary>The part of the client to which a line of the log belongs.</summary>
public enum Module
{
    General = 0,
    Game = 1,
    Comm = 2,
    AI = 3,
    Contest = 4,
    chattingBrain = 5,
    Anim = 6,
    IMS = 7,
    IAP = 8,
}

/// <summary>How serious a line of the log is.</summary>
public enum LogLevel
{
    Log = 0,
    Warning = 1,
    Error = 2,
}

/// <summary>The log of all parts of the client.</summary>
public abstract class LoggerController : Component
{
    public const int MAX_LINES = 1000;
    public const int MAX_LINE_SIZE = 1000;

    private readonly LinkedList<string> m_log_lines = [];
    private readonly HashSet<string> m_clientLogTypesToSend = [];

    /// <summary>The log of the scene; null when there is none.</summary>
    public static LoggerController? Instance => Scene.CurrentOrNull?.Single<LoggerController>();

    /// <summary>The modules whose last lines are kept for <see cref="GetListLog"/>; none unless a derived log adds some.</summary>
    protected HashSet<Module> KeptModules { get; } = [];

    public virtual void Log(Module module, string message) => AddToLog(message, LogLevel.Log, module);

    public virtual void Log(string message) => Log(Module.General, message);

    /// <summary>
    /// The format is applied before AddToLog sees the text, so a malformed one throws
    /// FormatException here. Text with braces of its own belongs in Log, which doesn't format.
    /// </summary>
    public virtual void LogFormat(Module module, string format, params object?[] args) =>
        AddToLog(string.Format(format, args), LogLevel.Log, module);

    public virtual void LogFormat(string format, params object?[] args) => LogFormat(Module.General, format, args);

    public virtual void LogExceptionFormat(Exception exception) =>
        AddToLog(exception.ToString(), LogLevel.Error, Module.General);

    public virtual void LogError(Module module, string message) => AddToLog(message, LogLevel.Error, module);

    public virtual void LogError(string message) => LogError(Module.General, message);

    public virtual void LogErrorFormat(Module module, string format, params object?[] args) =>
        AddToLog(string.Format(format, args), LogLevel.Error, module);

    public abstract void SendLogDataToServer(string logType, string send_data_reason);

    public void LogErrorFormat(string format, params object?[] args) => LogErrorFormat(Module.General, format, args);

    public void LogWarning(string message) => LogWarning(Module.General, message);

    public void LogWarning(Module module, string message) => AddToLog(message, LogLevel.Warning, module);

    public void LogWarningFormat(Module module, string format, params object?[] args) =>
        AddToLog(string.Format(format, args), LogLevel.Warning, module);

    public void LogWarningFormat(string format, params object?[] args) =>
        LogWarningFormat(Module.General, format, args);

    /// <summary>
    /// No separator is needed, since each kept line ends with a line break.
    /// </summary>
    public string GetListLog() => string.Concat(m_log_lines);

    /// <summary>
    /// Registers without looking at Instance first, unlike LocalDataController, which leaves an
    /// existing one in place.
    /// </summary>
    protected override void OnCreate() => Scene.SetSingle<LoggerController>(this);

    protected override void OnStart()
    {
        // If the settings are loaded already, this assignment runs the callback at once, and
        // earlier subscribers again. GetSetting throws if AppVersion isn't set by then. UnionWith
        // only adds, so types from earlier settings stay.
        if (LocalDataController.Instance is { } settings)
            settings.OnRemoteSettingsLoaded += () =>
                m_clientLogTypesToSend.UnionWith(settings.GetSetting("ClientLogTypesToSend", "").Split(','));
    }

    private void AddToLog(string data, LogLevel logLevel, Module module)
    {
        if (string.IsNullOrEmpty(data))
            return;
        var time = Now.Local.ToString(CultureInfo.InvariantCulture);
        // The size limit applies to the message alone; time, level and module come on top.
        var line = $"{time} - {logLevel} - {module} - {data.Max(MAX_LINE_SIZE)}\n";
        if (KeptModules.Contains(module))
            m_log_lines.AddLast(line);
        // The 1000th kept line pushes out the oldest at once, so 999 remain between calls.
        if (m_log_lines.Count >= MAX_LINES)
            m_log_lines.RemoveFirst();
        Action<string> write = logLevel switch
        {
            LogLevel.Error => RuntimeConsole.Error,
            LogLevel.Warning => RuntimeConsole.Warning,
            _ => RuntimeConsole.Log,
        };
        write(line);
    }
}
