using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Kestrune.LocalServer.Tests;

/// <summary>Starts the server as a program of its own, which can be killed.</summary>
internal static partial class ServerProcess
{
    public static Process Start(params string[] arguments)
    {
        var program = Path.ChangeExtension(
            typeof(GameServer).Assembly.Location,
            OperatingSystem.IsWindows() ? "exe" : null
        );
        return Process.Start(
            new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true }
        )!;
    }

    /// <summary>Reads the port of the server's game socket as soon as it is open.</summary>
    public static async Task<int> ReadPort(Process server)
    {
        var line = await server.StandardOutput.ReadLineAsync();
        return int.Parse(Port().Match(line ?? "").Groups[1].Value);
    }

    [GeneratedRegex(@"socket on port (\d+)")]
    private static partial Regex Port();
}
