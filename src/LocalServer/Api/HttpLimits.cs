using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Kestrune.LocalServer;

/// <summary>Limits how long requests over HTTP may be, and how slowly they may arrive, since anybody can send them.</summary>
internal static class HttpLimits
{
    /// <summary>
    /// The size in bytes of the largest request body that is accepted. Error reports are the largest requests.
    /// </summary>
    private const int LongestBody = 1024 * 1024;
    private const int LongestHeaders = 16 * 1024;
    private const int FewestBytesPerSecond = 1024;

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(5);

    public static void Set(KestrelServerOptions kestrel)
    {
        kestrel.AddServerHeader = false;
        kestrel.Limits.MaxRequestBodySize = LongestBody;
        kestrel.Limits.MaxRequestHeadersTotalSize = LongestHeaders;
        kestrel.Limits.RequestHeadersTimeout = Timeout;
        kestrel.Limits.MinRequestBodyDataRate = new(FewestBytesPerSecond, Timeout);
    }
}
