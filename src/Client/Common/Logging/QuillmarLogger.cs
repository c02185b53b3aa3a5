using System.Diagnostics;

namespace Kestrune.Client.Common;

/// <summary>
/// A log whose lines have levels of importance. Each scene has its own, so that two clients in one process don't mix their lines.
/// </summary>
public static class QuillmarLogger
{
    /// <summary>The log's state for code that runs without a scene.</summary>
    private static readonly State Loose = new(LoggingLevel.Info);

    public static event Action<string, LoggingLevel> OnLog
    {
        add => Current.OnLog += value;
        remove => Current.OnLog -= value;
    }

    /// <summary>The lowest level that is logged. <see cref="LoggingLevel.Off"/> drops everything.</summary>
    public static LoggingLevel MinLogLevel
    {
        get => Current.Level;
        set => Current.Level = value;
    }

    /// <summary>Whether lines are written to the console. The game turns this off unless it was started for developers.</summary>
    public static bool WritesToConsole
    {
        get => Current.WritesToConsole;
        set => Current.WritesToConsole = value;
    }

    private static State Current =>
        Scene.CurrentOrNull?.Single(() => new State(QuillmarLoggerPersistence.GetPersistentLoggingLevel())) ?? Loose;

    public static void SetMinLoggingLevel(LoggingLevel level) => MinLogLevel = level;

    public static void Detailed(object? message) => Log(message, LoggingLevel.Detailed);

    public static void Debug(object? message) => Log(message, LoggingLevel.Debug);

    public static void Info(object? message) => Log(message, LoggingLevel.Info);

    public static void Warn(object? message) => Log(message, LoggingLevel.Warn);

    public static void Error(object? message) => Log(message, LoggingLevel.Error);

    public static void Fatal(object? message) => Log(message, LoggingLevel.Fatal);

    /// <summary>Logs a text in which the arguments replace placeholders such as <c>{0}</c>.</summary>
    public static void DetailedFormat(string message, params object?[] args) =>
        Log(message, LoggingLevel.Detailed, args);

    /// <inheritdoc cref="DetailedFormat"/>
    public static void DebugFormat(string message, params object?[] args) => Log(message, LoggingLevel.Debug, args);

    /// <inheritdoc cref="DetailedFormat"/>
    public static void InfoFormat(string message, params object?[] args) => Log(message, LoggingLevel.Info, args);

    /// <inheritdoc cref="DetailedFormat"/>
    public static void WarnFormat(string message, params object?[] args) => Log(message, LoggingLevel.Warn, args);

    /// <inheritdoc cref="DetailedFormat"/>
    public static void FatalFormat(string message, params object?[] args) => Log(message, LoggingLevel.Fatal, args);

    /// <inheritdoc cref="DetailedFormat"/>
    public static void ErrorFormat(string message, params object?[] args) => Log(message, LoggingLevel.Error, args);

    /// <param name="message">The text or object to log. A text may have placeholders such as <c>{0}</c>.</param>
    /// <param name="level">The importance of the line.</param>
    /// <param name="args">The values for the placeholders.</param>
    public static void Log(object? message, LoggingLevel level, params object?[] args)
    {
        var log = Current;
        if (level < log.Level || log.Level == LoggingLevel.Off)
            return;
        var text =
            args.Length > 0 && message is string format && !string.IsNullOrWhiteSpace(format)
                ? string.Format(format, args)
                : message?.ToString() ?? "";
        if (log.WritesToConsole)
            (level >= LoggingLevel.Warn ? Console.Error : Console.Out).WriteLine(
                $"[{Now.Local:HH:mm:ss}] {Caller()} {text}"
            );
        log.Raise(text, level);
    }

    private static string Caller()
    {
        var method = new StackTrace()
            .GetFrames()
            .Select(frame => frame.GetMethod())
            .FirstOrDefault(m => m?.DeclaringType != typeof(QuillmarLogger));
        return $"{method?.DeclaringType?.Name}:{method?.Name}";
    }

    private sealed class State(LoggingLevel level)
    {
        public event Action<string, LoggingLevel>? OnLog;

        public LoggingLevel Level { get; set; } = level;

        public bool WritesToConsole { get; set; } = true;

        public void Raise(string text, LoggingLevel level) => OnLog?.Invoke(text, level);
    }
}
