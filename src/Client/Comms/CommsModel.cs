namespace Kestrune.Client.Comms;

/// <summary>Game servers, the addresses of the services, and how well the connection does.</summary>
public class CommsModel
{
    private double _responseLatency;
    private int _connectionMeterLevel = 3;

    public sealed record ServerInfo(string id, string host, int port, int wsPort)
    {
        public override string ToString() => $"ServerInfo[id:{id} host:{host} port:{port} wsPort:{wsPort}]";
    }

    public event Action? onConnectionLevelChanged;

    public List<ServerInfo> serverInfo { get; set; } = [];

    public bool isSlowConnection => responseLatency >= Bg.initParams.connection.SlowConnectionTimeout;

    /// <summary>Seconds for which the last question to the server had been open when the connection changed its speed.</summary>
    public double responseLatency
    {
        get => _responseLatency;
        set
        {
            _responseLatency = value;
            connectionMeterLevel = value switch
            {
                < 1 => 3,
                < 2 => 2,
                < 10 => 1,
                _ => 0,
            };
        }
    }

    /// <summary>From 0, hardly anything comes through, to 3.</summary>
    public int connectionMeterLevel
    {
        get => _connectionMeterLevel;
        set
        {
            _connectionMeterLevel = value;
            onConnectionLevelChanged.SafeInvoke();
        }
    }

    public URLConfig url => prodUrl;

    public URLConfig prodUrl => Urls.prod;

    public URLConfig devUrl => Urls.dev;

    public URLConfig qaUrl => Urls.qa;

    private static URLParams Urls => Bg.initParams.initParamsAsset.urls;
}
