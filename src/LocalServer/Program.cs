using System.Net.Sockets;
using System.Runtime.InteropServices;
using Kestrune.LocalServer;

const int MostAtOnce = 200;

if (args.Contains("--help"))
{
    Console.WriteLine(CommandLine.Help);
    return 0;
}

try
{
    var options = CommandLine.Parse(args) with { Log = Console.Error.WriteLine };
    // The signals are handled before the server starts, since it may be asked to end meanwhile.
    var ended = new TaskCompletionSource();
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

    // Many players can wait for the disk at once, each on a thread.
    ThreadPool.SetMinThreads(MostAtOnce, MostAtOnce);
    await using var server = await GameServer.StartAsync(options);
    Console.WriteLine($"Kestrune Backgammon server: {server.Address}, game socket on port {server.Port}");
    await ended.Task;
    server.AnnounceStop();
    return 0;

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        ended.TrySetResult();
    }
}
catch (FormatException error)
{
    Console.Error.WriteLine($"{error.Message} --help lists the options.");
    return 2;
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
