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

    /// <summary>Which of the testers' sets of addresses a link has chosen; empty for what is stored.</summary>
    public string qaOverrideIndex { get; set; } = "";

    /// <summary>Where a link has the game server, whatever the configuration says. Only testers go there.</summary>
    public string qaOverrideServerHost { get; set; } = "";

    /// <summary>Testers have addresses of their own, if the settings name any.</summary>
    public URLConfig url => BgConsts.IsQA && qaUrl is var chosen && chosen.IsValid() ? chosen : prodUrl;

    /// <summary>Whether the game brings its own server.</summary>
    public bool isOnThisMachine => Uri.TryCreate(url.xmlConfig, UriKind.Absolute, out var server) && server.IsLoopback;

    public URLConfig prodUrl => Urls.prod;

    public URLConfig devUrl => Urls.dev;

    public URLConfig qaUrl
    {
        get
        {
            var stored = Bg.M.localData.LoadInt(Property.QaURLConfigIndexPref);
            var hasStored = Bg.M.localData.HasProperty(Property.QaURLConfigIndexPref);
            var index = qaOverrideIndex == "" && hasStored ? $"{stored}" : qaOverrideIndex;
            var chosen = Urls.qaOverrides.GetValueOrDefault(index, Urls.qa);
            Bg.Report($"QAENV: INIT: QaURLConfigIndexPref:{stored} qaOverrideIndex:{index}  configName::{chosen.name}");
            return chosen;
        }
    }

    public string qaConfigName => qaUrl.name;

    private static URLParams Urls => Bg.initParams.initParamsAsset.urls;
}
