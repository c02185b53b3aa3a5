namespace Kestrune.Client.Common;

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
