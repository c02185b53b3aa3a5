using System.Net.Http.Headers;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Util;

/// <summary>Loads named settings from the server.</summary>
public sealed class ConstsManager : Component
{
    private static readonly HttpClient Http = new()
    {
        DefaultRequestHeaders = { CacheControl = new CacheControlHeaderValue { NoCache = true } },
        // A server that never stops sending mustn't fill the memory.
        MaxResponseContentBufferSize = 1_000_000,
    };

    /// <summary>The manager of the scene; null when there is none.</summary>
    public static ConstsManager? Instance => Scene.CurrentOrNull?.Single<ConstsManager>();

    /// <summary>
    /// The downloaded settings, by their names. Null before the first download, and empty after one that has failed or can't be read.
    /// </summary>
    public IReadOnlyDictionary<string, Const>? consts { get; private set; }

    public Const? this[string name] => consts?.GetValueOrDefault(name);

    /// <param name="url">The address of a JSON object with the settings.</param>
    /// <param name="loadCompletedDelegate">
    /// Called with true when the settings have arrived, or with false when the download has failed; not called when the answer
    /// is no JSON object.
    /// </param>
    public void LoadConsts(string url, Action<bool> loadCompletedDelegate)
    {
        LoggerController.Instance?.Log($"Trying to load consts from {url}");
        Errand
            .Run(() => Http.GetStringAsync(url))
            .Done(
                text =>
                {
                    // These stay when the answer can't be read.
                    consts = new Dictionary<string, Const>();
                    consts = Read(text);
                    LoggerController.Instance?.Log($"Const data received: {text}");
                    loadCompletedDelegate(true);
                },
                error =>
                {
                    consts = new Dictionary<string, Const>();
                    LoggerController.Instance?.LogError($"Cannot load consts: {error.Message}");
                    loadCompletedDelegate(false);
                }
            );
    }

    protected override void OnCreate()
    {
        if (Instance == null)
            Scene.SetSingle(this);
    }

    private static Dictionary<string, Const> Read(string json) =>
        JsonNode.Parse(json)!.AsObject().ToDictionary(entry => entry.Key, entry => new Const($"{entry.Value}"));

    /// <summary>A setting from the server, which can be used as a text or a number.</summary>
    public sealed record Const(string data)
    {
        public static implicit operator string(Const value) => value.data;

        public static implicit operator int(Const value) => value.data.ToIntOrDefault();

        public static implicit operator float(Const value) => value.data.ToFloatOrDefault();

        public override string ToString() => data;
    }
}
