using System.Runtime.CompilerServices;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>Waits for what comes over a socket, which the scene's own clock knows nothing of.</summary>
internal static class RealWaits
{
    /// <param name="server">Gets its time between two frames.</param>
    /// <param name="why">Says more when it was in vain.</param>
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
