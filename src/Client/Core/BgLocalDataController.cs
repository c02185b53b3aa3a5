using System.Text.Json.Nodes;

namespace Kestrune.Client.Core;

/// <summary>The remote settings: named values that the server sends to this client.</summary>
public sealed class BgLocalDataController : LocalDataController
{
    private const string Document = "consts.json";

    protected override IReadOnlyDictionary<string, string> m_countries_table => CountryTextMap.Names;

    /// <summary>Loads the settings. The game doesn't wait for them, and also runs without them.</summary>
    public void LoadSettings() =>
        (ConstsManager.Instance ?? Node.Add<ConstsManager>()).LoadConsts(
            Bg.M.comms.url.xmlConfig + Document,
            isLoaded =>
            {
                if (isLoaded)
                    SetSettings(new JsonObject(ConstsManager.Instance!.consts!.Select(Read)));
            }
        );

    private static KeyValuePair<string, JsonNode?> Read(KeyValuePair<string, ConstsManager.Const> setting) =>
        new(setting.Key, setting.Value.data is ['[' or '{', ..] json ? JsonNode.Parse(json) : setting.Value.data);
}
