using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>Settings for the connection to the game server. All times are in seconds.</summary>
public sealed record ConnectionParams
{
    public bool logConnectionEvents { get; init; }

    [JsonConverter(typeof(JsonStringEnumConverter<ClientSocket.SocketProtocol>))]
    public ClientSocket.SocketProtocol socketProtocol { get; init; }

    public float noResponseTimeout { get; init; } = 15;

    public float noResponseTimeoutRandomAddition { get; init; } = 15;

    public float checkBrowserTimeout { get; init; } = 5;

    public float slowConnectionTimeout { get; init; } = 3;

    /// <summary>
    /// The address of a page that is always up. The client loads it to find out whether the internet connection is lost.
    /// </summary>
    public string monitorUrl { get; init; } = "https://example.com/";

    public float commandLockDefaultTimeout { get; init; } = 10;

    public ReconnectProfile reconnect { get; init; } = new();

    /// <summary>
    /// The seconds without an answer after which the connection counts as lost. They vary, so that not all clients leave a slow
    /// server at once.
    /// </summary>
    public float NoResponseTimeout => noResponseTimeout + noResponseTimeoutRandomAddition * Random.Shared.NextSingle();

    public ConnectionParams OverWeb() => this with { socketProtocol = ClientSocket.SocketProtocol.Websocket };

    public float CheckBrowserTimeout => checkBrowserTimeout;

    public float SlowConnectionTimeout => slowConnectionTimeout;

    public float CommandLockDefaultTimeout => commandLockDefaultTimeout;
}
