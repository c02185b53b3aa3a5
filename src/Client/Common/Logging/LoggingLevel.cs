namespace Kestrune.Client.Common;

/// <summary>How important a line of the log is; as a limit, the least important lines that are logged.</summary>
public enum LoggingLevel
{
    Detailed = 0,
    Debug = 1,
    Info = 2,
    Warn = 3,
    Error = 4,
    Fatal = 5,
    Off = 6,
}
