using System.Net;

namespace Kestrune.Client.Tests;

/// <summary>A listener for HTTP on a port of this machine that nobody else has.</summary>
internal static class LocalHttp
{
    /// <summary>The address ends without a slash.</summary>
    public static (HttpListener Listener, string Address) Listen()
    {
        while (true)
            try
            {
                var address = $"http://127.0.0.1:{Ports.Take()}";
                var listener = new HttpListener { Prefixes = { address + "/" } };
                listener.Start();
                return (listener, address);
            }
            catch (HttpListenerException) { }
    }
}
