using System.Net;

namespace Kestrune.Client.Tests;

/// <summary>Starts HTTP listeners on this machine.</summary>
internal static class LocalHttp
{
    /// <summary>Starts a listener on a port of its own, and returns its address without a slash at the end.</summary>
    public static (HttpListener Listener, string Address) Listen()
    {
        var address = $"http://127.0.0.1:{Ports.Take()}";
        var listener = new HttpListener { Prefixes = { address + "/" } };
        listener.Start();
        return (listener, address);
    }
}
