namespace Kestrune.Client.Comms;

/// <summary>The game servers, the addresses of the services, and the quality of the connection.</summary>
public class CommsModel
{
    private double _responseLatency;
    private int _connectionMeterLevel = 3;

    /// <summary>A game server, with a port for TCP and one for web sockets.</summary>
    public sealed record ServerInfo(string id, string host, int port, int wsPort)
    {
        public override string ToString() => $"ServerInfo[id:{id} host:{host} port:{port} wsPort:{wsPort}]";
    }

    public event Action? onConnectionLevelChanged;

    public List<ServerInfo> serverInfo { get; set; } = [];

    public bool isSlowConnection => responseLatency >= Bg.initParams.connection.SlowConnectionTimeout;

    /// <summary>The seconds for which a ping had waited for an answer when the connection's speed last changed.</summary>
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

    /// <summary>The quality of the connection, from 0 (hardly anything comes through) to 3.</summary>
    public int connectionMeterLevel
    {
        get => _connectionMeterLevel;
        set
        {
            _connectionMeterLevel = value;
            onConnectionLevelChanged.SafeInvoke();
        }
    }

    /// <summary>The index of the environment that a tester's link has chosen; empty for the stored one.</summary>
    public string qaOverrideIndex { get; set; } = "";

    /// <summary>The game server that a tester's link has named, in place of those in the configuration.</summary>
    public string qaOverrideServerHost { get; set; } = "";

    /// <summary>The addresses of the services. Testers have their own, if the settings name any.</summary>
    public URLConfig url => BgConsts.IsQA && qaUrl is var chosen && chosen.IsValid() ? chosen : prodUrl;

    /// <summary>Whether the server with the game's configuration runs on this machine.</summary>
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
