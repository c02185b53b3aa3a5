using System.Net;
using Kestrune.LocalServer.Play;

namespace Kestrune.LocalServer;

/// <summary>How a game server is started. A port of 0 lets the system choose.</summary>
public sealed record ServerOptions
{
    public required string DataFolder { get; init; }
    public IPAddress Address { get; init; } = IPAddress.Loopback;
    public int Port { get; init; }
    public int HttpPort { get; init; }

    /// <summary>Makes the dice repeatable.</summary>
    public int? Seed { get; init; }

    /// <summary>Allows the test commands and the server's deliberate misbehaviour.</summary>
    public bool Debug { get; init; }

    /// <summary>How long players are looked for and opponents think.</summary>
    public Pace Pace { get; init; } = Pace.Load();

    public TimeProvider Time { get; init; } = TimeProvider.System;
    public Action<string> Log { get; init; } = _ => { };
}
