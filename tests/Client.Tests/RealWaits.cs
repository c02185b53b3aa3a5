using System.Runtime.CompilerServices;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>Runs a scene until something has come over the network, which takes real time instead of the scene's own.</summary>
internal static class RealWaits
{
    /// <param name="server">The server that gets real time between two frames; null if there is none.</param>
    /// <param name="why">Adds details to the message when the condition never holds.</param>
    public static void RunUntilReal(
        this Headless stage,
        Func<bool> condition,
        GameServer? server = null,
        Func<string>? why = null,
        [CallerArgumentExpression(nameof(condition))] string what = ""
    )
    {
        var end = Environment.TickCount64 + WholeClient.MostRealTime;
        while (!condition())
        {
            if (Environment.TickCount64 > end)
                Assert.Fail($"in vain: {what}\n{why?.Invoke()}");
            stage.Run();
            RealTime.Pass(server, stage.Scene);
        }
    }
}
