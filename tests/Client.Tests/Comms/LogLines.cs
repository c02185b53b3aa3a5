/*
 * Collects log messages in one list in the order they arrive, errors marked by an "[ERROR]" prefix
 * that lets them be picked out again, and sends nothing to a server.
 */
namespace Kestrune.Client.Tests;

/// <summary>Keeps what the client logs, for tests to read.</summary>
public sealed class LogLines : LoggerController
{
    public List<string> All { get; } = [];

    public IEnumerable<string> Errors => All.Where(line => line.StartsWith("[ERROR]"));

    public override void Log(string message) => All.Add(message);

    public override void LogError(string message) => All.Add($"[ERROR]{message}");

    public override void SendLogDataToServer(string logType, string send_data_reason) { }
}
