using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>Waits for what comes over a socket, which the scene's own clock knows nothing of.</summary>
internal static class RealWaits
{
    /// <param name="server">Gets its time between two frames, for clients whose patience counts in the scene's.</param>
    public static bool RunUntilReal(
        this Headless stage,
        Func<bool> condition,
        double mostSeconds = 20,
        GameServer? server = null
    )
    {
        var end = Environment.TickCount64 + mostSeconds * 1000;
        while (!condition())
        {
            if (Environment.TickCount64 > end)
                return false;
            stage.Run();
            Thread.Sleep(1);
            if (server != null)
                RealTime.Pass(server);
        }
        return true;
    }
}
