using System.Text.Json;

namespace Kestrune.Client.Common;

/// <summary>Keeps the level of the log for the next starts, in a file that can be edited.</summary>
public static class QuillmarLoggerPersistence
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true, IndentSize = 4 };

    /// <summary>The path of the file with the log's level; null while the program has no folders, as in most tests.</summary>
    public static string? configFilePath =>
        Scene.CurrentOrNull?.Single<Folders>() is { } folders
            ? Path.Combine(folders.Data, "QuillmarLoggerConfig.json")
            : null;

    public static LoggingLevel GetPersistentLoggingLevel()
    {
        if (configFilePath is not { } path || !File.Exists(path))
            return LoggingLevel.Info;
        try
        {
            return JsonSerializer.Deserialize<QuillmarLoggerConfig>(File.ReadAllText(path)).LoggingLevel;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            return LoggingLevel.Info;
        }
    }

    public static void SetPersistentLoggingLevel(LoggingLevel level)
    {
        if (configFilePath is { } path)
            File.WriteAllText(path, JsonSerializer.Serialize(new QuillmarLoggerConfig(level), Format));
    }
}

/// <summary>The content of the file in which the log's level is kept.</summary>
public readonly record struct QuillmarLoggerConfig(LoggingLevel LoggingLevel);
