using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Kestrune.LocalServer;

/// <summary>The server as a program of its own, to which several players can connect.</summary>
public static class ServerProgram
{
    private const int MostAtOnce = 200;

    /// <summary>Runs the server until the user or the system asks the program to end.</summary>
    /// <param name="args">The options from the command line; <c>--help</c> lists them.</param>
    /// <returns>The program's exit code.</returns>
    public static async Task<int> RunAsync(string[] args)
    {
        if (args.Contains("--help"))
        {
            Console.WriteLine(CommandLine.Help);
            return 0;
        }

        ServerOptions options;
        try
        {
            options = CommandLine.Parse(args);
        }
        catch (FormatException error)
        {
            Console.Error.WriteLine($"{error.Message} --help lists the options.");
            return 2;
        }

        var path = Path.GetFullPath(Path.Combine(options.DataFolder, "log.txt"));
        var log = new LogFile(path);
        try
        {
            await ServeAsync(options with { Log = log.Write, LogFile = path }, log);
            return 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException)
        {
            log.Write(error.Message);
            return 1;
        }
    }

    private static async Task ServeAsync(ServerOptions options, LogFile log)
    {
        // The signals are handled before the server starts, since it may be asked to end meanwhile.
        var ended = new TaskCompletionSource();
        var isOver = new TaskCompletionSource();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        // The terminal or console window was closed.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);

        try
        {
            await ServeAsync(options, log, ended.Task);
        }
        finally
        {
            isOver.SetResult();
        }

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            ended.TrySetResult();
            // After anything but Ctrl+C, Windows ends the program as soon as this returns.
            if (OperatingSystem.IsWindows() && signal.Signal != PosixSignal.SIGINT)
                isOver.Task.Wait();
        }
    }

    private static async Task ServeAsync(ServerOptions options, LogFile log, Task end)
    {
        // Many players can wait for the disk at once, each on a thread.
        ThreadPool.SetMinThreads(MostAtOnce, MostAtOnce);
        await using var server = await GameServer.StartAsync(options);
        log.Write($"Kestrune Backgammon server, game socket on port {server.Port}. Its address:", Console.Out);
        foreach (var address in server.Addresses)
            log.Write($"  {address}", Console.Out);
        log.Write($"Accounts and log are in {Path.GetFullPath(options.DataFolder)}.", Console.Out);
        await end;
        log.Write("The server ends, since it was asked to.", Console.Out);
        server.AnnounceStop();
    }
}
