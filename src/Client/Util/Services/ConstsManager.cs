using System.Net.Http.Headers;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Util;

/// <summary>Named values that the server may change at any time.</summary>
public sealed class ConstsManager : Component
{
    private static readonly HttpClient Http = new()
    {
        DefaultRequestHeaders = { CacheControl = new CacheControlHeaderValue { NoCache = true } },
        // A server that never stops sending mustn't fill the memory.
        MaxResponseContentBufferSize = 1_000_000,
    };

    /// <summary>The first one that was made.</summary>
    public static ConstsManager? Instance => Scene.CurrentOrNull?.Single<ConstsManager>();

    /// <summary>None before the first download has ended.</summary>
    public IReadOnlyDictionary<string, Const>? consts { get; private set; }

    public Const? this[string name] => consts?.GetValueOrDefault(name);

    /// <param name="url">Of a JSON object.</param>
    /// <param name="loadCompletedDelegate">Told whether there was an answer; never when it was no such object.</param>
    public void LoadConsts(string url, Action<bool> loadCompletedDelegate)
    {
        LoggerController.Instance?.Log($"Trying to load consts from {url}");
        Errand
            .Run(() => Http.GetStringAsync(url))
            .Done(
                text =>
                {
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

    /// <summary>A text, or the number that stands in it.</summary>
    public sealed record Const(string data)
    {
        public static implicit operator string(Const value) => value.data;

        public static implicit operator int(Const value) => value.data.ToIntOrDefault();

        public static implicit operator float(Const value) => value.data.ToFloatOrDefault();

        public override string ToString() => data;
    }
}
