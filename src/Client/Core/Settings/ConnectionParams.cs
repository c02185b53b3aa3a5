using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>How long the game server may take, all in seconds.</summary>
public sealed record ConnectionParams
{
    public bool logConnectionEvents { get; init; }

    [JsonConverter(typeof(JsonStringEnumConverter<ClientSocket.SocketProtocol>))]
    public ClientSocket.SocketProtocol socketProtocol { get; init; }

    public float noResponseTimeout { get; init; } = 15;

    public float noResponseTimeoutRandomAddition { get; init; } = 15;

    public float checkBrowserTimeout { get; init; } = 5;

    public float slowConnectionTimeout { get; init; } = 3;

    /// <summary>A page that is always there: without it there is no internet, with it only the server is away.</summary>
    public string monitorUrl { get; init; } = "https://example.com/";

    public float commandLockDefaultTimeout { get; init; } = 10;

    public ReconnectProfile reconnect { get; init; } = new();

    /// <summary>Another one with every reading, so that not all clients give up a slow server in the same moment.</summary>
    public float NoResponseTimeout => noResponseTimeout + noResponseTimeoutRandomAddition * Random.Shared.NextSingle();

    public ConnectionParams OverWeb() => this with { socketProtocol = ClientSocket.SocketProtocol.Websocket };

    public float CheckBrowserTimeout => checkBrowserTimeout;

    public float SlowConnectionTimeout => slowConnectionTimeout;

    public float CommandLockDefaultTimeout => commandLockDefaultTimeout;
}
